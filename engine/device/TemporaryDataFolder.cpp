#include "engine/device/TemporaryDataFolder.h"

#include <cstdlib>
#include <system_error>

#include "engine/device/Device.h"

namespace engine {

TemporaryDataFolder::TemporaryDataFolder() : _path(std::filesystem::temp_directory_path() / "data-XXXXXX") {
    if (!mkdtemp(_path.data()))
        throw std::system_error(errno, std::generic_category(), "Cannot make " + _path);
    Device::SetDataFolder(_path);
}

TemporaryDataFolder::~TemporaryDataFolder() {
    Device::SetDataFolder({});
    std::error_code leftBehind;
    std::filesystem::remove_all(_path, leftBehind);
}

}  // namespace engine
