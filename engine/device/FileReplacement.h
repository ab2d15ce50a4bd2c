#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace engine {

/// Writes a file so that it is whole or as it was before, whenever the program or the power fails: the bytes go to a
/// temporary file beside it, which only the user can read. Every step throws a std::system_error that names the file.
class FileReplacement {
public:
    explicit FileReplacement(std::filesystem::path file);
    FileReplacement(const FileReplacement&) = delete;
    FileReplacement& operator=(const FileReplacement&) = delete;
    /// Removes what was written unless it was committed.
    ~FileReplacement();

    void Write(std::string_view bytes);
    /// Puts the new file in the place of the old one, once the disk has it.
    void Commit();
    /// Like `Commit`, but without waiting for the disk, for what can be made again: if the power fails, the file may be
    /// damaged.
    void CommitUnsynced();

private:
    [[noreturn]] void Fail() const;

    std::filesystem::path _file;
    std::string _temporary;
    int _descriptor = -1;
    bool _isCommitted = false;
};

/// Replaces the whole content of a file in one step, as safely as a `FileReplacement`.
void ReplaceFile(const std::filesystem::path& file, std::string_view bytes);

}  // namespace engine
