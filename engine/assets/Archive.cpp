#include "engine/assets/Archive.h"

#include <memory>
#include <mutex>

#include <zip.h>

#include "engine/core/Errors.h"

namespace engine::Files {
namespace {

// A few packed bytes can claim to be terabytes.
constexpr zip_uint64_t LargestFile = 256 << 20;

class Archive {
public:
    explicit Archive(const std::filesystem::path& file) : _name(file.string()) {
        int code = 0;
        _zip.reset(zip_open(file.c_str(), ZIP_RDONLY, &code));
        if (_zip)
            return;
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        const std::string reason = zip_error_strerror(&error);
        zip_error_fini(&error);
        throw ContentError("The archive {} cannot be opened: {}", _name, reason);
    }

    std::vector<zip_stat_t> Entries() const {
        std::vector<zip_stat_t> entries(zip_get_num_entries(_zip.get(), 0));
        for (size_t index = 0; index < entries.size(); ++index) {
            if (zip_stat_index(_zip.get(), index, 0, &entries[index]) != 0)
                throw ContentError("The archive {} cannot be listed: {}", _name, zip_strerror(_zip.get()));
        }
        return entries;
    }

    std::string Read(const zip_stat_t& entry) {
        const auto failure = [&](std::string_view reason) {
            return ContentError("{} cannot be read from {}: {}", entry.name, _name, reason);
        };
        if (entry.size > LargestFile)
            throw failure("it is too large");

        const std::scoped_lock lock(_mutex);
        const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(_zip.get(), entry.index, 0),
                                                                      zip_fclose);
        if (!file)
            throw failure(zip_strerror(_zip.get()));
        std::string bytes(entry.size, '\0');
        // The checksum is compared only by a read beyond the end.
        if (char beyond = 0; zip_fread(file.get(), bytes.data(), bytes.size()) != std::ssize(bytes) ||
                             zip_fread(file.get(), &beyond, 1) != 0)
            throw failure("it is damaged");
        return bytes;
    }

private:
    std::string _name;
    std::mutex _mutex;
    std::unique_ptr<zip_t, decltype(&zip_discard)> _zip{nullptr, zip_discard};
};

}  // namespace

std::vector<ContentFile> OpenArchive(const std::filesystem::path& archive) {
    const auto opened = std::make_shared<Archive>(archive);
    std::vector<ContentFile> files;
    for (const zip_stat_t& entry : opened->Entries()) {
        if (!std::string_view(entry.name).ends_with('/'))
            files.push_back({entry.name, [opened, entry] { return opened->Read(entry); }});
    }
    return files;
}

}  // namespace engine::Files
