#include "tests/support/Pack.h"

#include "engine/device/Device.h"

namespace tests {

std::filesystem::path Pack(const std::map<std::string, std::string>& files, int method) {
    static int count = 0;
    const std::filesystem::path archive = engine::Device::DataFolder() / ("bundle" + std::to_string(++count));
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [path, text] : files) {
        const auto index = zip_file_add(zip, path.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0), 0);
        zip_set_file_compression(zip, index, method, 0);
    }
    zip_close(zip);
    return archive;
}

}  // namespace tests
