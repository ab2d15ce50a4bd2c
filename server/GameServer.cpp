#include "server/GameServer.h"

#include <algorithm>
#include <list>
#include <thread>

#include <fmt/format.h>
#include <httplib.h>

#include "server/Service.h"

namespace server {

using namespace std::chrono_literals;

namespace {

const char* ContentTypeOf(const httplib::Request& request) {
    if (request.method == "POST" || request.path.ends_with(".json"))
        return "application/json";
    return request.path.ends_with(".html") ? "text/html" : "application/octet-stream";
}

/// The status with which a request is refused before its body is read; none for one that may go on. The library counts
/// neither what a packed body unpacks to nor a body of unknown length, so that either could take all memory.
std::optional<int> RefusalOf(const httplib::Request& request) {
    constexpr uint64_t LongestBody = 4 << 20;
    constexpr int LengthRequired = 411, TooLong = 413, UnsupportedEncoding = 415, NoRanges = 416;
    if (request.has_header("Content-Encoding"))
        return UnsupportedEncoding;
    const bool hasBody = request.method != "GET" && request.method != "HEAD";
    if (request.has_header("Transfer-Encoding") || (hasBody && !request.has_header("Content-Length")))
        return LengthRequired;
    if (request.get_header_value<uint64_t>("Content-Length") > LongestBody)
        return TooLong;
    // Thousands of overlapping ranges fit into one line, and each would be sent.
    if (request.has_header("Range"))
        return NoRanges;
    return std::nullopt;
}

}  // namespace

class GameServer::Listener {
public:
    explicit Listener(Options options)
        : _options(std::move(options)),
          _content(_options.Content),
          _service(
              _options.StartsAtAnyCost ? Database::OpenAtAnyCost(_options.Database) : Database::Open(_options.Database),
              _content, _options.HashRounds) {
        Route();
        Bind();
        _thread = std::jthread([this] { _http.listen_after_bind(); });
        // A server that is stopped before it runs would run for ever.
        while (!_http.is_running())
            std::this_thread::sleep_for(100us);
    }

    ~Listener() {
        SetTrouble({});
        _http.stop();
    }

    std::string Address() const { return fmt::format("http://{}:{}", _options.Interface, _options.Port); }

    void SetTrouble(Trouble trouble) {
        const std::scoped_lock lock(_mutex);
        _trouble = std::move(trouble);
        std::ranges::fill(_delayEnds, Time::min());
    }

    int DelayedRequests() {
        const std::scoped_lock lock(_mutex);
        return static_cast<int>(std::ranges::count_if(_delayEnds, [&](Time end) { return end > _options.Now(); }));
    }

private:
    using Answer = std::function<std::optional<std::string>(const httplib::Request&)>;

    void Route() {
        _http.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
            const std::optional<int> refusal = RefusalOf(request);
            if (!refusal)
                return httplib::Server::HandlerResponse::Unhandled;
            response.status = *refusal;
            return httplib::Server::HandlerResponse::Handled;
        });
        _http.Post("/.{1,64}", Serving([this](const httplib::Request& request) {
                       return _service.Answer(request.path, request.body, Now());
                   }));
        _http.Get(R"(/\d{1,20}\.json)", Serving([this](const httplib::Request& request) {
                      const bool isBehindHttps = request.get_header_value("X-Forwarded-Proto") == "https";
                      const std::string scheme = isBehindHttps ? "https://" : "http://";
                      return _content.BundleList(scheme + request.get_header_value("Host"), Now()).dump();
                  }));
        _http.Get("/.{1,255}",
                  Serving([this](const httplib::Request& request) { return _content.ReadPublic(request.path); }));
    }

    void Bind() {
        constexpr int Threads = 16;
        _http.new_task_queue = [] { return new httplib::ThreadPool(Threads); };
        _http.set_tcp_nodelay(true);
        _http.set_keep_alive_max_count(1);  // an idle connection would hold up the end for seconds

        socket_t listening = -1;
        _http.set_socket_options([&listening](socket_t socket) {
            // SO_REUSEADDR takes the place of the library's SO_REUSEPORT, with which a second server would share the
            // port unnoticed.
            const int yes = 1;
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
            listening = socket;
        });
        const int wanted = _options.Port;
        if (wanted == 0)
            _options.Port = _http.bind_to_any_port(_options.Interface);
        if (wanted == 0 ? _options.Port < 0 : !_http.bind_to_port(_options.Interface, wanted))
            throw std::runtime_error(fmt::format("The server cannot listen on {}:{}", _options.Interface, wanted));
        // The library lets five connections wait, and a sixth would lose a second.
        listen(listening, SOMAXCONN);
    }

    httplib::Server::Handler Serving(Answer answer) {
        return [this, answer](const httplib::Request& request, httplib::Response& response) {
            if (_options.OnRequest)
                _options.OnRequest(request.path, request.body);
            const Trouble trouble = WaitOutTrouble(request.path);
            if (trouble.HangsUp)
                return response.set_content_provider(1, "text/plain", [](size_t, size_t, auto&) { return false; });
            if (trouble.Status) {
                response.status = *trouble.Status;
                return;
            }

            std::optional<std::string> body = trouble.Answer ? trouble.Answer : answer(request);
            response.status = body ? 200 : 404;
            if (body)
                response.set_content(trouble.Lie ? trouble.Lie(std::move(*body)) : *body, ContentTypeOf(request));
        };
    }

    /// Gives the trouble that a request for this path is in, after waiting out its delay.
    Trouble WaitOutTrouble(const std::string& path) {
        std::unique_lock lock(_mutex);
        if (path.find(_trouble.Path) == path.npos)
            return {};
        Trouble trouble = _trouble;
        const auto end = _delayEnds.insert(_delayEnds.end(), _options.Now() + trouble.Delay);
        // The clock is polled, because a test's clock tells nobody when it moves.
        while (trouble.Delay > 0ms && _options.Now() < *end) {
            lock.unlock();
            std::this_thread::sleep_for(500us);
            lock.lock();
        }
        _delayEnds.erase(end);
        return trouble;
    }

    int64_t Now() const { return _options.Now().time_since_epoch() / 1ms; }

    Options _options;
    const Catalogue _content;
    Service _service;

    std::mutex _mutex;
    Trouble _trouble;
    std::list<Time> _delayEnds;

    httplib::Server _http;
    std::jthread _thread;
};

GameServer::GameServer(Options options) : _listener(std::make_unique<Listener>(std::move(options))) {}

GameServer::~GameServer() = default;

std::string GameServer::Address() const {
    return _listener->Address();
}

void GameServer::SetTrouble(Trouble trouble) {
    _listener->SetTrouble(std::move(trouble));
}

int GameServer::DelayedRequests() const {
    return _listener->DelayedRequests();
}

}  // namespace server
