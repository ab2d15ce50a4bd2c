#include <zip.h>

#include "engine/assets/Archive.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

std::filesystem::path Pack(const std::map<std::string, std::string>& files, int method = ZIP_CM_DEFLATE) {
    const std::filesystem::path archive = Device::DataFolder() / "bundle";
    zip_t* zip = zip_open(archive.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    for (const auto& [path, text] : files) {
        const auto index = zip_file_add(zip, path.c_str(), zip_source_buffer(zip, text.data(), text.size(), 0), 0);
        zip_set_file_compression(zip, index, method, 0);
    }
    zip_close(zip);
    return archive;
}

TEST(Archive, HidesTheContentBelowItAndIsReadFromManyThreads) {
    Files::MountText("pages/0.txt", "built in");
    Files::MountText("kept.txt", "built in");
    std::map<std::string, std::string> pages;
    for (int page = 0; page < 20; ++page)
        pages[fmt::format("Pages/{}.txt", page)] = std::string(page * 5000, static_cast<char>('a' + page));
    const std::filesystem::path archive = Pack(pages);
    ASSERT_TRUE(Files::TryMountArchive(archive));
    std::filesystem::remove(archive);

    Object owner;
    std::map<std::string, std::string> read;
    for (const std::string& path : Files::List("pages"))
        LoadAsync<TextAsset>(&owner, path, [&](Asset<TextAsset> page) { read[page->Path] = page->Text; });
    RunFrames();
    EXPECT_TRUE(read == pages);
    EXPECT_EQ(Load<TextAsset>("kept")->Text, "built in");
}

TEST(Archive, ABrokenOneGivesOneMessageAndMountsNothing) {
    const std::filesystem::path archive = Pack({{"page.txt", "hay"}});
    const std::string whole = Files::ReadFromDisk(archive);
    for (const std::string& bytes : {std::string(), std::string("<html>"), whole.substr(0, whole.size() - 10)}) {
        ReplaceFile(archive, bytes);
        CaughtLog log;
        EXPECT_FALSE(Files::TryMountArchive(archive));
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr(archive.string())));
        EXPECT_FALSE(Exists<TextAsset>("page"));
    }
}

TEST(Archive, ADamagedFileInItIsNotHandedOut) {
    const std::filesystem::path archive = Pack({{"page.txt", "haystack"}}, ZIP_CM_STORE);
    std::string bytes = Files::ReadFromDisk(archive);
    bytes[bytes.find("haystack")] = 'd';
    ReplaceFile(archive, bytes);
    ASSERT_TRUE(Files::TryMountArchive(archive));
    CaughtLog log;
    EXPECT_FALSE(Load<TextAsset>("page"));
    EXPECT_THAT(log.Lines, ElementsAre(AllOf(HasSubstr("page.txt"), HasSubstr(archive.string()))));
}

}  // namespace
}  // namespace tests
