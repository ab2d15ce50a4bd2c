#include "engine/assets/Archive.h"
#include "engine/assets/Assets.h"
#include "engine/device/FileReplacement.h"
#include "tests/support/Pack.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Archive, HidesTheContentBelowItAndIsReadFromManyThreads) {
    Files::MountText("pages/0.txt", "built in");
    Files::MountText("kept.txt", "built in");
    std::map<std::string, std::string> pages;
    for (int page = 0; page < 20; ++page)
        pages[fmt::format("Pages/{}.txt", page)] = std::string(page * 5000, static_cast<char>('a' + page));
    const std::filesystem::path archive = Pack(pages);
    Files::Mount(Files::OpenArchive(archive));
    std::filesystem::remove(archive);

    Object owner;
    std::map<std::string, std::string> read;
    for (const std::string& path : Files::List("pages"))
        LoadAsync<TextAsset>(&owner, path, [&](Asset<TextAsset> page) { read[page->Path] = page->Text; });
    RunFrames();
    EXPECT_TRUE(read == pages);
    EXPECT_EQ(Load<TextAsset>("kept")->Text, "built in");
}

TEST(Archive, ABrokenOneIsNamed) {
    const std::filesystem::path archive = Pack({{"page.txt", "hay"}});
    const std::string whole = Files::ReadFromDisk(archive);
    for (const std::string& bytes : {std::string(), std::string("<html>"), whole.substr(0, whole.size() - 10)}) {
        ReplaceFile(archive, bytes);
        EXPECT_THAT([&] { Files::OpenArchive(archive); }, ThrowsMessage<ContentError>(HasSubstr(archive.string())));
    }
}

TEST(Archive, ADamagedFileInItIsNotHandedOut) {
    const std::filesystem::path archive = Pack({{"page.txt", "haystack"}}, ZIP_CM_STORE);
    std::string bytes = Files::ReadFromDisk(archive);
    bytes[bytes.find("haystack")] = 'd';
    ReplaceFile(archive, bytes);
    Files::Mount(Files::OpenArchive(archive));
    CaughtLog log;
    EXPECT_FALSE(Load<TextAsset>("page"));
    EXPECT_THAT(log.Lines, ElementsAre(AllOf(HasSubstr("page.txt"), HasSubstr(archive.string()))));
}

}  // namespace
}  // namespace tests
