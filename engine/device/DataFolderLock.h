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

    /// Whether another program has locked the data folder before. On a file system that knows no locks, that is never
    /// so.
    bool IsHeldByAnother() const { return _isHeldByAnother; }

private:
    int _folder;
    bool _isHeldByAnother;
};

}  // namespace engine
