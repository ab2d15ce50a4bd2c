#include "engine/device/DataFolderLock.h"

#include <cerrno>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/device/Device.h"

namespace engine {

DataFolderLock::DataFolderLock()
    : _folder(open(Device::DataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)),
      _isHeldByAnother(_folder >= 0 && flock(_folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {}

DataFolderLock::~DataFolderLock() {
    if (_folder >= 0)
        close(_folder);
}

}  // namespace engine
