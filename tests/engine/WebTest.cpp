#include <thread>

#include <httplib.h>

#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/FileReplacement.h"
#include "engine/web/Web.h"
#include "tests/support/Support.h"

namespace tests {
namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;

/// Runs frames until something is so, for at most five seconds.
bool Eventually(const std::function<bool()>& isSo) {
    for (int round = 0; round < 5000 && !isSo(); ++round) {
        std::this_thread::sleep_for(1ms);
        RunFrames();
    }
    return isSo();
}

/// A server on this machine. "/slow" sends the first half of its answer, and the rest once the gate is opened.
struct WebRequests : testing::Test {
    WebRequests() {
        Server.Get("/hay", [](auto&, auto& answer) { answer.set_content("hay", "text/plain"); });
        Server.Get("/stack", [](auto&, auto& answer) { answer.set_content(std::string(9 << 20, 'h'), "text/plain"); });
        Server.Get("/moved", [](auto&, auto& answer) { answer.set_redirect("/hay"); });
        Server.Get("/circle", [](auto&, auto& answer) { answer.set_redirect("/circle"); });
        Server.Get("/to-file", [](auto&, auto& answer) { answer.set_redirect("file:///etc/passwd"); });
        Server.Get("/refused", [](auto&, auto& answer) {
            answer.status = 403;
            answer.set_content("no", "text/plain");
        });
        Server.Get("/slow", [this](auto&, auto& answer) { SendInHalves(answer, true); });
        Server.Get("/cut", [this](auto&, auto& answer) { SendInHalves(answer, false); });
        Server.Post("/moved", [](auto&, auto& answer) { answer.set_redirect("/echo", 307); });
        Server.Post("/echo", [](auto& request, auto& answer) {
            answer.set_content(request.get_header_value("Content-Type") + request.body, "text/plain");
        });
        Server.set_keep_alive_max_count(1);
        Host = fmt::format("http://127.0.0.1:{}", Server.bind_to_any_port("127.0.0.1"));
        Listener = std::jthread([this] { Server.listen_after_bind(); });
        Eventually([this] { return Server.is_running(); });
    }

    ~WebRequests() override {
        IsGateOpen = true;
        Server.stop();
    }

    void SendInHalves(httplib::Response& answer, bool sendsSecond) {
        answer.set_content_provider(8, "text/plain", [=, this](size_t sent, size_t, httplib::DataSink& sink) {
            for (int round = 0; round < 5000 && sent > 0 && sendsSecond && !IsGateOpen; ++round)
                std::this_thread::sleep_for(1ms);
            return (sent == 0 || sendsSecond) && sink.write("half", 4);
        });
    }

    Web::Answer Collect() {
        return [this](const Web::Response& response) { Answers.push_back(response); };
    }

    Web::Response Ask(Web::Request request) {
        Answers.clear();
        Web::Send(&Owner, std::move(request), Collect());
        Web::WaitUntilIdle();
        EXPECT_TRUE(Answers.empty());
        RunFrames(2);
        EXPECT_EQ(Answers.size(), 1u);
        return Answers.at(0);
    }

    static ptrdiff_t FileCount() {
        return std::distance(std::filesystem::directory_iterator(Device::DataFolder()), {});
    }

    httplib::Server Server;
    std::atomic<bool> IsGateOpen = false;
    std::string Host;
    std::jthread Listener;
    Object Owner;
    std::vector<Web::Response> Answers;
    std::filesystem::path File = Device::DataFolder() / "bundle";
};

TEST_F(WebRequests, AreAnsweredOnceWhateverHappens) {
    struct Case {
        Web::Request Request;
        int Status;
        std::string Body, Error;
    };
    const std::string binary("a\0b", 3);
    const Case cases[] = {
        {{Host + "/hay"}, 200, "hay"},
        {{Host + "/moved"}, 200, "hay"},
        {{Host + "/echo", binary, {"Content-Type: bytes"}}, 200, "bytes" + binary},
        {{Host + "/moved", "password"}, 307, "", "status 307"},
        {{Host + "/refused"}, 403, "no", "status 403"},
        {{Host + "/circle"}, 302, "", "redirects"},
        {{Host + "/to-file"}, 302, "", "file"},
        {{Host + "/cut"}, 200, "half", "4 bytes"},
        {{.Address = Host + "/slow", .SecondsInAll = 0.5f}, 200, "half", "timed out"},
        {{.Address = Host + "/hay", .Headers = {"A: b\r\nC: d"}}, 0, "", "header"},
        {{.Address = Host + "/hay", .File = File / "no/folder"}, 0, "", "Cannot write"},
        {{"http://127.0.0.1:1/"}, 0, "", "connect"},
        {{"file:///etc/passwd"}, 0, "", "no web address"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.Request.Address);
        const Web::Response response = Ask(c.Request);
        EXPECT_EQ(response.Status, c.Status);
        EXPECT_EQ(response.Body, c.Body);
        EXPECT_EQ(response.IsOk(), c.Error.empty());
        EXPECT_THAT(response.Error, HasSubstr(c.Error));
    }
}

TEST_F(WebRequests, ADownloadShowsProgressAndHoldsUpNoOther) {
    const Web::PendingRequest download = Web::Download(&Owner, Host + "/slow", File, Collect());
    Web::PostJson(&Owner, Host + "/echo", "{}", Collect());
    ASSERT_TRUE(Eventually([&] { return download.Progress() == 0.5f && Answers.size() == 1; }));
    EXPECT_EQ(Answers[0].Body, "application/json{}");
    EXPECT_FALSE(std::filesystem::exists(File));

    IsGateOpen = true;
    ASSERT_TRUE(Eventually([&] { return !download.IsPending(); }));
    EXPECT_EQ(download.Progress(), 1);
    EXPECT_EQ(Files::ReadFromDisk(File), "halfhalf");
}

TEST_F(WebRequests, AFailedDownloadLeavesTheOldFileAndNothingElse) {
    ReplaceFile(File, "old");
    for (const char* path : {"/cut", "/refused", "/hay"}) {
        EXPECT_FALSE(Ask({.Address = Host + path, .File = File, .ExpectedBytes = 8}).IsOk()) << path;
        EXPECT_EQ(Files::ReadFromDisk(File), "old") << path;
        EXPECT_EQ(FileCount(), 1) << path;
    }
}

TEST_F(WebRequests, OnlyAFileMayBeLong) {
    EXPECT_THAT(Ask({Host + "/stack"}).Error, HasSubstr("too long"));
    EXPECT_TRUE(Ask({.Address = Host + "/stack", .File = File}).IsOk());
}

TEST_F(WebRequests, EndUnansweredWhenCancelledOrWhenTheOwnerGoes) {
    auto leaver = Make<Object>();
    Web::PendingRequest cancelled = Web::Download(&Owner, Host + "/slow", File, Collect());
    const Web::PendingRequest orphaned = Web::Download(leaver.Get(), Host + "/slow", File, Collect());
    ASSERT_TRUE(Eventually([&] { return cancelled.Progress() > 0 && orphaned.Progress() > 0; }));
    cancelled.Cancel();
    leaver.Reset();

    // The second answer has arrived by the time the first one cancels it.
    Web::PendingRequest late;
    Web::Get(&Owner, Host + "/hay", [&](auto&) { late.Cancel(); });
    late = Web::Get(&Owner, Host + "/hay", Collect());
    Web::WaitUntilIdle();
    RunFrames();
    EXPECT_TRUE(Answers.empty());
    EXPECT_EQ(FileCount(), 0);
}

}  // namespace
}  // namespace tests
