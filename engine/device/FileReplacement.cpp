#include "engine/device/FileReplacement.h"

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <system_error>

#include <fcntl.h>
#include <unistd.h>

namespace engine {

FileReplacement::FileReplacement(std::filesystem::path file)
    : _file(std::move(file)), _temporary(_file.string() + ".part-XXXXXX") {
    _descriptor = mkostemp(_temporary.data(), O_CLOEXEC);
    if (_descriptor < 0)
        Fail();
}

FileReplacement::~FileReplacement() {
    close(_descriptor);
    if (!_isCommitted)
        unlink(_temporary.c_str());
}

void FileReplacement::Write(std::string_view bytes) {
    while (!bytes.empty()) {
        if (const ssize_t written = write(_descriptor, bytes.data(), bytes.size()); written >= 0)
            bytes.remove_prefix(written);
        else if (errno != EINTR)
            Fail();
    }
}

void FileReplacement::Commit() {
    if (fsync(_descriptor) != 0)
        Fail();
    CommitUnsynced();
}

void FileReplacement::CommitUnsynced() {
    if (std::rename(_temporary.c_str(), _file.c_str()) != 0)
        Fail();
    _isCommitted = true;
}

void FileReplacement::Fail() const {
    const int error = errno;
    throw std::system_error(error, std::generic_category(), "Cannot write " + _file.string());
}

void ReplaceFile(const std::filesystem::path& file, std::string_view bytes) {
    FileReplacement replacement(file);
    replacement.Write(bytes);
    replacement.Commit();
}

}  // namespace engine
