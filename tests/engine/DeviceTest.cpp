#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "engine/device/Keyboard.h"
#include "engine/device/Preferences.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// Makes the preferences read their file anew, as at the next start.
void ForgetPreferences() {
    const std::filesystem::path folder = Device::DataFolder();
    Device::SetDataFolder(folder / "elsewhere");
    EXPECT_FALSE(Preferences::Has("language"));
    Device::SetDataFolder(folder);
}

TEST(Preferences, AreWrittenAtOnce) {
    Preferences::SetText("language", "русский \"ru\"\n");
    Preferences::SetInt("starts", -3);
    Preferences::SetInt("gone", 1);
    Preferences::Remove("gone");
    ForgetPreferences();
    EXPECT_EQ(Preferences::GetText("language"), "русский \"ru\"\n");
    EXPECT_EQ(Preferences::GetInt("starts"), -3);
    EXPECT_EQ(Preferences::GetInt("language", 7), 7);
    EXPECT_FALSE(Preferences::Has("gone"));
}

TEST(Preferences, ABrokenFileIsReportedAndPutAside) {
    for (const char* broken : {"", "{\"language\": \"d", "[1]"}) {
        ForgetPreferences();
        ReplaceFile(Device::DataFolder() / "preferences.json", broken);
        CaughtLog log;
        EXPECT_EQ(Preferences::GetText("language", "en"), "en");
        Preferences::SetText("language", "de");
        EXPECT_THAT(log.Lines, ElementsAre(HasSubstr("preferences.json")));
        EXPECT_EQ(Files::ReadFromDisk(Device::DataFolder() / "preferences.json.broken"), broken);
    }
}

TEST(Device, OpensOnlyWebAddresses) {
    Object listener;
    std::vector<std::string> opened;
    Device::OnLinkOpened().Add(&listener, [&](const std::string& link) { opened.push_back(link); });
    for (const char* link : {"", "https", "https://", "http:///etc", "file:///etc/passwd", "--help", " http://a.test",
                             "javascript:a('http://')", "http://a.test --flag", "http://a.test\nb"})
        EXPECT_FALSE(Device::TryOpenLink(link)) << link;
    EXPECT_TRUE(Device::TryOpenLink("HTTPS://a.test/?b=1&c"));
    EXPECT_THAT(opened, ElementsAre("HTTPS://a.test/?b=1&c"));
}

TEST(Keyboard, TypesToTheLatestOwnerOnly) {
    std::string heard;
    const auto start = [&](const Object* owner, std::string name) {
        Keyboard::Start(owner,
                        {[&heard, name](std::string_view text) { heard += fmt::format("{}:{} ", name, text); },
                         [owner](EditKey) { Keyboard::Stop(owner); }, [&heard, name] { heard += name + " lost "; }});
    };
    Object first;
    auto second = Make<Object>();
    start(&first, "first");
    Keyboard::Type("ä");
    start(second.Get(), "second");
    Keyboard::Stop(&first);
    Device::SetClipboard("a\r\nb");
    Keyboard::Paste();
    second.Reset();
    Keyboard::Type("unheard");
    start(&first, "first");
    Keyboard::Press(EditKey::Enter);
    EXPECT_FALSE(Keyboard::IsOpen());
    EXPECT_EQ(heard, "first:ä first lost second:ab ");
}

}  // namespace
}  // namespace tests
