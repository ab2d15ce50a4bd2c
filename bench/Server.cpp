#include <csignal>
#include <cstdlib>
#include <list>
#include <mutex>
#include <random>
#include <thread>

#include <boost/asio/ip/tcp.hpp>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "bench/Bench.h"
#include "engine/core/Digest.h"
#include "engine/device/Device.h"
#include "game/core/Content.h"

namespace bench {
namespace {

using namespace std::chrono_literals;
using Json = nlohmann::json;
using Clock = std::chrono::steady_clock;
using boost::asio::ip::tcp;

double MillisecondsFrom(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

/// `hollowbeck-server` by itself, as it runs for several devices.
class ServerProgram {
public:
    ServerProgram() {
        boost::asio::io_context context;
        _port = tcp::acceptor(context, {boost::asio::ip::address_v4::loopback(), 0}).local_endpoint().port();
        Start();
    }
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
            std::freopen("/dev/null", "w", stdout);
            execl(program.c_str(), program.c_str(), port.c_str(), content.c_str(), database.c_str(), nullptr);
            std::_Exit(EXIT_FAILURE);
        }
    }

    void Kill() {
        _peakMegabytes = PeakMegabytes();
        kill(_process, SIGKILL);
        waitpid(_process, nullptr, 0);
    }

    /// The most that any of the runs so far has used.
    double PeakMegabytes() const { return std::max(_peakMegabytes, bench::PeakMegabytes(std::to_string(_process))); }

    tcp::iostream Connect() const {
        tcp::iostream line;
        line.expires_after(10s);
        line.connect(tcp::endpoint(boost::asio::ip::address_v4::loopback(), _port));
        return line;
    }

private:
    uint16_t _port = 0;
    pid_t _process = 0;
    double _peakMegabytes = 0;
};

/// How long the players have waited for their answers.
class Waits {
public:
    void Add(double milliseconds) {
        const std::scoped_lock lock(_mutex);
        _waits.push_back(milliseconds);
    }

    size_t Count() const { return _waits.size(); }

    void Report() {
        std::ranges::sort(_waits);
        bench::Report("server.answers", static_cast<double>(_waits.size()), "answers");
        bench::Report("server.wait_median", _waits.at(_waits.size() / 2), "ms");
        bench::Report("server.wait_longest", _waits.back(), "ms");
    }

private:
    std::mutex _mutex;
    std::vector<double> _waits;
};

/// A device with its account and its farm. It notices when a farm is gone that the server has confirmed.
class Customer {
public:
    Customer(const ServerProgram& server, Waits& waits, int number)
        : _server(server), _waits(waits), _dice(static_cast<unsigned>(number)) {}

    /// Empty until the server knows the device.
    std::string User;

    void LogIn() {
        if (User.empty()) {
            const Json created = Ask("/uuid/create", {});
            if (!IsOk(created))
                return;
            User = created.at("payload");
            Ask("/register", {{"pass", Password}});
        }
        if (const Json reply = Ask("/login", {{"pass", Password}}); IsOk(reply))
            _token = reply.at("payload").at("token");
    }

    /// The answer; null for none, as the server may have been killed meanwhile.
    Json Ask(const char* path, Json payload) {
        const int64_t time = ++_time;
        const std::string body = Json{
            {"userId", User},
            {"time", time},
            {"signature", engine::Digest::Md5(fmt::format("{}{}{}", User, time, _token))},
            {"payload",
             std::move(payload)}}.dump();
        const auto start = Clock::now();
        tcp::iostream line = _server.Connect();
        line << fmt::format("POST {} HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", path, body.size(), body) << std::flush;
        const std::string answer(std::istreambuf_iterator<char>(line), {});
        const Json reply = Json::parse(answer.substr(std::min(answer.size(), answer.find("\r\n\r\n"))), nullptr, false);
        if (reply.is_discarded())
            return {};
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
    static constexpr const char* Password = "abcdefghijk";

    void Pause(std::chrono::milliseconds atMost) {
        std::this_thread::sleep_for(std::uniform_int_distribution(0, static_cast<int>(atMost.count()))(_dice) * 1ms);
    }

    static bool IsOk(const Json& reply) { return reply.is_object() && reply.at("code") == 0; }

    void Visit() {
        if (const Json reply = Ask("/ping", {}); !IsOk(reply)) {
            _token.clear();
            return;
        }
        _sent = fmt::format("{}{}", _time, std::string(100'000, 'f'));
        if (IsOk(Ask("/storage/put", {{"buckets", {{{"id", "save"}, {"data", _sent}}}}})))
            _confirmed = _sent;
        const Json reply = Ask("/storage/get", {{"ownerId", User}, {"bucketIds", {"save"}}});
        if (_confirmed.empty() || !IsOk(reply))
            return;
        const std::string found = reply.at("payload").at("buckets").at(0).at("data");
        if (found != _confirmed && found != _sent)
            throw std::runtime_error("the server has lost a farm that it had confirmed");
    }

    const ServerProgram& _server;
    Waits& _waits;
    std::mt19937 _dice;
    std::string _token;
    int64_t _time = 0;
    std::string _sent, _confirmed;
};

/// Sends the beginning, and then the rest over and over, for as long as the server takes it.
void Pester(const ServerProgram& server, std::stop_token stop, std::string beginning, std::string rest,
            std::chrono::milliseconds pause) {
    while (!stop.stop_requested()) {
        tcp::iostream line = server.Connect();
        line << beginning << std::flush;
        while (line && !stop.stop_requested()) {
            std::this_thread::sleep_for(pause);
            line << rest << std::flush;
        }
        std::this_thread::sleep_for(pause);
    }
}

/// Two hundred players log in, ping, store and fetch their farms, while others do what they can to stop the server, and
/// in the middle it is killed.
const Measurement server("server", [] {
    const char* wanted = std::getenv("BENCH_SERVER_SECONDS");
    const std::chrono::seconds half(wanted ? std::atoi(wanted) / 2 : 10);

    ServerProgram program;
    Waits waits, guesses;
    std::list<Customer> customers;
    std::vector<std::jthread> threads;
    const auto inBackground = [&](auto work) { threads.emplace_back(std::move(work)); };
    Customer& victim = customers.emplace_back(program, waits, 0);
    while (victim.User.empty())
        victim.LogIn();
    for (int number = 1; number < 200; ++number)
        inBackground([&customer = customers.emplace_back(program, waits, number)](std::stop_token stop) {
            customer.Play(stop);
        });

    const auto post = [](std::string_view headers) {
        return fmt::format("POST /ping HTTP/1.1\r\n{}\r\n\r\n", headers);
    };
    const auto pester = [&](int count, std::string beginning, std::string rest, std::chrono::milliseconds pause) {
        while (count-- > 0)
            inBackground([=, &program](std::stop_token stop) { Pester(program, stop, beginning, rest, pause); });
    };
    const std::string megabyte(1 << 20, ' ');
    pester(20, post("Content-Length: 100"), " ", 2s);
    pester(4, post("Content-Length: 4000000"), megabyte, 100ms);
    pester(2, post("Content-Encoding: gzip\r\nContent-Length: 1048576"), megabyte, 100ms);
    pester(2, post("Transfer-Encoding: chunked"), "100000\r\n" + megabyte + "\r\n", 100ms);

    for (int guesser = 0; guesser < 12; ++guesser) {
        inBackground([&, stranger = Customer(program, guesses, 0)](std::stop_token stop) mutable {
            stranger.User = victim.User;
            while (!stop.stop_requested())
                stranger.Ask("/login", {{"pass", "wrong"}});
        });
    }
    double longestStall = 0;
    inBackground([&](std::stop_token stop) {
        while (!stop.stop_requested()) {
            const auto start = Clock::now();
            std::this_thread::sleep_for(1ms);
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
    Report("server.machine_stall", longestStall, "ms");  // how late the machine woke a thread that only sleeps
    Report("server.guesses", static_cast<double>(guesses.Count()), "answers");
    Report("server.peak_memory", program.PeakMegabytes(), "MB");
});

}  // namespace
}  // namespace bench
