#include "tests/support/TestServer.h"

#include <fstream>

#include "engine/device/Device.h"
#include "engine/time/WallClock.h"
#include "game/network/NetworkEngine.h"
#include "game/network/NetworkSettings.h"

namespace tests {

using namespace game;

TestServer::TestServer(const std::map<std::string, std::string>& content) : Folder(Device::DataFolder()) {
    for (const auto& [path, text] : content) {
        const std::filesystem::path file = Folder / "server" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file, std::ios::binary) << text;
    }
    _options = {.Database = Folder / "server.db",
                .Content = Folder / "server",
                .HashRounds = 10,
                .Now = WallClock::Now,
                .OnRequest = [this](const std::string& path, const std::string& body) {
                    const std::scoped_lock lock(_mutex);
                    _paths.push_back(path);
                    _bodies[path] = body;
                }};
    Restart();
}

TestServer::~TestServer() {
    NetworkEngine::EndSession();
    NetworkSettings::UseServer("");
    SetTrouble({});
    Web::WaitUntilIdle();
}

void TestServer::Restart() {
    const std::string address = _server.emplace(_options).Address();
    _options.Port = std::stoi(address.substr(address.rfind(':') + 1));
    NetworkSettings::UseServer(address);
}

void TestServer::Settle() {
    // One answer may lead to background work, and that to the next request.
    for (int quietFrames = 0; quietFrames < 3;) {
        quietFrames = Web::IsQuiet() ? quietFrames + 1 : 0;
        Web::WaitUntilIdle();
        RunFrames();
    }
}

void TestServer::Wait(float seconds) {
    for (float waited = 0; waited < seconds; waited += Clock::LongestFrame) {
        Web::WaitUntilIdle();
        RunQuarters(1);
    }
    Settle();
}

void TestServer::LogIn() {
    NetworkEngine::LoadNetworkSettings();
    NetworkEngine::StartAuthSequence();
    Settle();
    ASSERT_TRUE(NetworkEngine::IsLoggedIn());
}

void TestServer::LogInOn(const std::string& device) {
    Device::SetDataFolder(Folder / device);
    LogIn();
}

std::string TestServer::TakePaths() {
    const std::scoped_lock lock(_mutex);
    return fmt::format("{}", fmt::join(std::exchange(_paths, {}), " "));
}

TestServer::Json TestServer::Sent(const std::string& path) {
    const std::scoped_lock lock(_mutex);
    return Json::parse(_bodies.at(path));
}

}  // namespace tests
