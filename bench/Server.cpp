#include <atomic>
#include <csignal>
#include <cstdlib>
#include <list>
#include <mutex>
#include <random>
#include <thread>

#include <fcntl.h>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/Bench.h"
#include "engine/core/Digest.h"
#include "engine/device/Device.h"
#include "game/core/Content.h"
#include "tests/support/Line.h"

namespace bench {
namespace {

using namespace std::chrono_literals;
using Json = nlohmann::json;
using Clock = std::chrono::steady_clock;

double MillisecondsFrom(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

/// `hollowbeck-server` by itself, as it runs for several devices.
class ServerProgram {
public:
    ServerProgram() { Start(); }
    ~ServerProgram() { Kill(); }

    void Start() {
        const std::filesystem::path program =
            std::filesystem::read_symlink("/proc/self/exe").parent_path() / "hollowbeck-server";
        const std::string port = fmt::format("--port={}", _port),
                          content = fmt::format("--content={}", (game::HomeFolder() / "content/server").string()),
                          database = fmt::format("--database={}", (engine::Device::DataFolder() / "farms.db").string());
        _process = fork();
        if (_process == 0) {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
            execl(program.c_str(), program.c_str(), port.c_str(), content.c_str(), database.c_str(), nullptr);
            std::_Exit(EXIT_FAILURE);
        }
        while (!IsAnswering())
            std::this_thread::sleep_for(1ms);
        _run = ++_runs;
    }

    void Kill() {
        _run = 0;
        _peakMegabytes = PeakMegabytes();
        kill(_process, SIGKILL);
        waitpid(_process, nullptr, 0);
    }

    /// The most that any of the runs so far has used.
    double PeakMegabytes() const { return std::max(_peakMegabytes, bench::PeakMegabytes(std::to_string(_process))); }

    int Port() const { return _port; }
    /// The number of the run that answers now; 0 while none does.
    int Run() const { return _run; }

private:
    bool IsAnswering() const {
        tests::Line line(_port);
        line.Send(tests::Post("/time/current", "{}"));
        return !line.Answer().empty();
    }

    /// Below those from which calls go out: a player who calls while the server is gone could reach himself.
    const int _port = 20'000 + getpid() % 10'000;
    pid_t _process = 0;
    int _runs = 0;
    std::atomic<int> _run = 0;
    double _peakMegabytes = 0;
};

/// How long the players have waited for their answers.
class Waits {
public:
    void Add(double milliseconds) {
        const std::scoped_lock lock(_mutex);
        _waits.push_back(milliseconds);
    }
    void AddUnanswered() { ++_unanswered; }

    size_t Count() const { return _waits.size(); }

    void Report() {
        std::ranges::sort(_waits);
        bench::Report("server.answers", static_cast<double>(_waits.size()), "answers");
        bench::Report("server.unanswered", _unanswered, "requests");
        bench::Report("server.wait_median", _waits.at(_waits.size() / 2), "ms");
        bench::Report("server.wait_longest", _waits.back(), "ms");
    }

private:
    std::mutex _mutex;
    std::vector<double> _waits;
    std::atomic<int> _unanswered = 0;
};

/// A device with its account and its farm. It notices when a farm is gone that the server has confirmed.
class Player {
public:
    Player(const ServerProgram& server, Waits& waits, unsigned number, in_addr_t address = INADDR_LOOPBACK)
        : _server(server), _waits(waits), _dice(number), _address(address) {}

    /// Empty until the server knows the device.
    std::string User;
    std::string Password = "abcdefghijklmnopqrst";

    void LogIn() {
        if (User.empty()) {
            const Json created = Ask("/uuid/create", {});
            if (!IsOk(created))
                return;
            User = created.at("payload");
        }
        // Sent again where its answer was lost: then the server says that it knows the player already.
        _isRegistered = _isRegistered || !Ask("/register", {{"pass", Password}}).is_null();
        if (!_isRegistered)
            return;
        if (const Json reply = Ask("/login", {{"pass", Password}}); !reply.is_null()) {
            RequireKept(IsOk(reply));
            _token = reply.at("payload").at("token");
        }
    }

    /// The answer; null for none, as the server may have been killed meanwhile.
    Json Ask(const char* path, const Json& payload) {
        const int64_t time = ++_time;
        const std::string signature = engine::Digest::Md5(fmt::format("{}{}{}", User, time, _token));
        const Json request = {{"userId", User}, {"time", time}, {"signature", signature}, {"payload", payload}};
        const int run = _server.Run();
        const auto start = Clock::now();
        tests::Line line(_server.Port(), _address);
        line.Send(tests::Post(path, request.dump()));
        const std::string answer = line.Answer();
        const Json reply = Json::parse(answer.substr(std::min(answer.size(), answer.find("\r\n\r\n"))), nullptr, false);
        if (reply.is_discarded()) {
            if (run != 0 && run == _server.Run())
                _waits.AddUnanswered();
            return {};
        }
        _waits.Add(MillisecondsFrom(start));
        return reply;
    }

    void Play(std::stop_token stop) {
        Pause(4s);
        while (!stop.stop_requested()) {
            if (_token.empty())
                LogIn();
            else
                Visit();
            Pause(4s);
        }
    }

private:
    void Pause(std::chrono::milliseconds atMost) {
        std::this_thread::sleep_for(std::uniform_int_distribution(0, static_cast<int>(atMost.count()))(_dice) * 1ms);
    }

    static bool IsOk(const Json& reply) { return reply.is_object() && reply.at("code") == 0; }

    static void RequireKept(bool isKept) {
        if (!isKept)
            throw std::runtime_error("the server has lost what it had confirmed");
    }

    void Visit() {
        if (!IsOk(Ask("/ping", {}))) {
            _token.clear();
            return;
        }
        if (!_confirmed.empty())
            CheckFarm();
        _sent = fmt::format("{}{}", _time, std::string(100'000, 'f'));
        if (IsOk(Ask("/storage/put", {{"buckets", {{{"id", "save"}, {"data", _sent}}}}})))
            _confirmed = _sent;
    }

    void CheckFarm() {
        constexpr int SessionNotFound = 3;  // the server was killed just now
        const Json reply = Ask("/storage/get", {{"ownerId", User}, {"bucketIds", {"save"}}});
        if (reply.is_null() || reply.at("code") == SessionNotFound)
            return;
        RequireKept(IsOk(reply));
        const std::string found = reply.at("payload").at("buckets").at(0).at("data");
        RequireKept(found == _confirmed || found == _sent);
        _confirmed = found;
    }

    const ServerProgram& _server;
    Waits& _waits;
    std::mt19937 _dice;
    in_addr_t _address;
    bool _isRegistered = false;
    std::string _token;
    int64_t _time = 0;
    std::string _sent, _confirmed;
};

/// Sends the beginning, and then the rest over and over, for as long as the server takes it.
void Pester(const ServerProgram& server, std::stop_token stop, std::string beginning, std::string rest,
            std::chrono::milliseconds pause) {
    while (!stop.stop_requested()) {
        tests::Line line(server.Port());
        for (bool isTaken = line.Send(beginning); isTaken && !stop.stop_requested(); isTaken = line.Send(rest))
            std::this_thread::sleep_for(pause);
        std::this_thread::sleep_for(pause);
    }
}

/// Asks from one address on many lines at once, and again as soon as all are answered.
void Crowd(const ServerProgram& server, std::stop_token stop, in_addr_t address, int lines,
           const std::function<std::string()>& request) {
    while (!stop.stop_requested()) {
        std::list<tests::Line> crowd;
        while (std::ssize(crowd) < lines)
            crowd.emplace_back(server.Port(), address).Send(request());
        for (tests::Line& line : crowd)
            line.Answer();
    }
}

/// Two hundred players, two in each household, log in, ping, store and fetch their farms, while others do what they can
/// to stop the server, and in the middle it is killed.
const Measurement server("server", [] {
    const char* wanted = std::getenv("BENCH_SERVER_SECONDS");
    const std::chrono::seconds half(wanted ? std::atoi(wanted) / 2 : 10);

    ServerProgram program;
    Waits waits, guesses;
    std::list<Player> players;
    std::vector<std::jthread> threads;
    const auto inBackground = [&](auto work) { threads.emplace_back(std::move(work)); };
    for (unsigned number = 0; number < 200; ++number)
        players.emplace_back(program, waits, number, INADDR_LOOPBACK + 256 + number / 2);
    const std::string& victim = players.front().User;
    while (victim.empty())
        players.front().LogIn();
    for (Player& player : players)
        inBackground([&](std::stop_token stop) { player.Play(stop); });

    const auto post = [](std::string_view headers) {
        return fmt::format("POST /ping HTTP/1.1\r\n{}\r\n\r\n", headers);
    };
    const auto pester = [&](int count, std::string beginning, std::string rest, std::chrono::milliseconds pause) {
        while (count-- > 0)
            inBackground([=, &program](std::stop_token stop) { Pester(program, stop, beginning, rest, pause); });
    };
    const std::string megabyte(1 << 20, ' ');
    pester(20, post("Content-Length: 100"), " ", 2s);
    pester(4, post("Content-Length: 500000"), std::string(50'000, ' '), 100ms);
    pester(2, post("Content-Encoding: gzip\r\nContent-Length: 1048576"), megabyte, 100ms);
    pester(2, post("Transfer-Encoding: chunked"), "100000\r\n" + megabyte + "\r\n", 100ms);

    for (int guesser = 0; guesser < 12; ++guesser) {
        inBackground([&, stranger = Player(program, guesses, 0, INADDR_LOOPBACK + 1)](std::stop_token stop) mutable {
            stranger.User = victim;
            while (!stop.stop_requested())
                stranger.Ask("/login", {{"pass", "wrong"}});
        });
    }
    // The server takes long over an account whose password an earlier game has made.
    for (in_addr_t caller = 0; caller < 30; ++caller) {
        inBackground(
            [&, player = Player(program, guesses, 0, INADDR_LOOPBACK + 20 + caller)](std::stop_token stop) mutable {
                player.Password = "abcdefghijk";
                while (!stop.stop_requested())
                    player.LogIn();
            });
    }
    inBackground([&, request = tests::Post("/ping", Json(std::string(500'000, 'f')).dump())](std::stop_token stop) {
        Crowd(program, stop, INADDR_LOOPBACK + 10, 100, [&] { return request; });
    });
    // Some addresses that together have more lines open than the server takes.
    const std::string manyNames = [] {
        std::string names = "{\"0\":0";
        for (int number = 1; number < 5000; ++number)
            names += fmt::format(",\"{}\":0", number);
        return tests::Post("/ping", names + "}");
    }();
    for (in_addr_t stranger = 2; stranger < 10; ++stranger) {
        inBackground([&, address = INADDR_LOOPBACK + stranger, isReader = stranger < 4](std::stop_token stop) {
            Player caller(program, guesses, 0, address);
            const auto logIn = [&] {
                const Json created = caller.Ask("/uuid/create", {});
                const std::string user = created.is_object() ? created.value("payload", victim) : victim;
                return tests::Post("/login", Json{{"userId", user}, {"payload", {{"pass", "wrong"}}}}.dump());
            };
            if (isReader)
                Crowd(program, stop, address, 300, [&] { return manyNames; });
            else
                Crowd(program, stop, address, 100, logIn);
        });
    }
    // What the machine itself costs, which may have other work: how long it keeps a thread that sleeps for a moment and
    // writes a letter to the disk.
    double longestStall = 0;
    inBackground([&, file = open((engine::Device::DataFolder() / "letter").c_str(), O_CREAT | O_WRONLY, 0600)](
                     std::stop_token stop) {
        while (!stop.stop_requested()) {
            const auto start = Clock::now();
            std::this_thread::sleep_for(1ms);
            pwrite(file, ".", 1, 0);
            fdatasync(file);
            longestStall = std::max(longestStall, MillisecondsFrom(start) - 1);
        }
    });

    std::this_thread::sleep_for(half);
    program.Kill();
    program.Start();
    std::this_thread::sleep_for(half);
    for (std::jthread& thread : threads)
        thread.request_stop();
    threads.clear();
    waits.Report();
    Report("server.machine_stall", longestStall, "ms");
    Report("server.guesses", static_cast<double>(guesses.Count()), "answers");
    Report("server.peak_memory", program.PeakMegabytes(), "MB");
});

}  // namespace
}  // namespace bench
