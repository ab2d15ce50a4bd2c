#pragma once

namespace engine {

/// Keeps other programs off the data folder for as long as it lives. It writes nothing there, and the system lets go
/// of it however the program ends.
class DataFolderLock {
public:
    DataFolderLock();
    DataFolderLock(const DataFolderLock&) = delete;
    DataFolderLock& operator=(const DataFolderLock&) = delete;
    ~DataFolderLock();

    /// Another program was there first. A file system that knows no locks keeps nobody out.
    bool IsHeldByAnother() const { return _isHeldByAnother; }

private:
    int _folder;
    bool _isHeldByAnother;
};

}  // namespace engine
