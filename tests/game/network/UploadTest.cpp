#include <thread>

#include <httplib.h>

#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "game/developer/spare/CDNNetworkEngine.h"
#include "game/network/NetworkSettings.h"
#include "tests/support/TestServer.h"

namespace tests {
namespace {

using namespace game;

TEST(ContentUpload, SendsTheKeyAndOnlyTheFilesName) {
    httplib::Server host;
    host.set_keep_alive_max_count(1);
    host.Put(".*", [](auto& request, auto& answer) {
        answer.body = request.path + " " + request.body + " " + request.get_header_value("AuthKey");
    });
    host.Get("/files/", [](auto&, auto& answer) { answer.body = R"([{"name": "hen.png", "fileSize": 3}])"; });
    DefinesPage& settings = NetworkSettings::Instance().CurrentBuild;
    settings.CDN_CdnServerHost = fmt::format("http://127.0.0.1:{}/files/", host.bind_to_any_port("127.0.0.1"));
    settings.CDN_AuthKey = "key";
    const std::jthread listener([&] { host.listen_after_bind(); });

    std::vector<std::string> told;
    const auto tell = [&](const std::string& text) { told.push_back(text); };
    const Object tool;
    ReplaceFile(Device::DataFolder() / "picture", "hen");
    CDNNetworkEngine::PutFile(&tool, "news/hen.png", Device::DataFolder() / "picture", {.OnSuccess = tell});
    CDNNetworkEngine::GetFileList(&tool, [&](auto& files) { tell(files.at(0).name); }, {});
    CDNNetworkEngine::DeleteFile(&tool, "fox.png", {.OnError = tell});
    TestServer::Settle();
    host.stop();
    EXPECT_THAT(told, testing::ElementsAre("/files/hen.png hen key", "hen.png",
                                           testing::StartsWith("Response with error code (404): ")));
}

}  // namespace
}  // namespace tests
