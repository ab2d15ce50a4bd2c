#include "server/GameServer.h"

#include <algorithm>
#include <list>
#include <thread>

#include <boost/asio/ip/host_name.hpp>
#include <fmt/ostream.h>

#include "server/HttpServer.h"
#include "server/Service.h"

namespace server {

using namespace std::chrono_literals;

namespace {

const char* ContentTypeOf(const HttpRequest& request) {
    if (request.Method == "POST" || request.Path.ends_with(".json"))
        return "application/json";
    return request.Path.ends_with(".html") ? "text/html" : "application/octet-stream";
}

/// The game asks for it under changing names, like "/1798363.json".
bool IsBundleList(std::string_view path) {
    const size_t number = path.find_first_not_of("0123456789", 1);
    return number > 1 && number != path.npos && path.substr(number) == ".json";
}

}  // namespace

class GameServer::Listener {
public:
    explicit Listener(Options options)
        : _options(std::move(options)),
          _content(_options.Content),
          _service(
              _options.StartsAtAnyCost ? Database::OpenAtAnyCost(_options.Database) : Database::Open(_options.Database),
              _content, _options.HashRounds),
          _http({.Interface = _options.Interface,
                 .Port = _options.Port,
                 .Answer = [this](const HttpRequest& request) { return Answer(request); },
                 .TakesLong = [](const HttpRequest& request) { return Service::TakesLong(request.Path); }}) {}

    ~Listener() { SetTrouble({}); }

    std::string Address() const {
        const boost::asio::ip::tcp::endpoint place = _http.Place();
        // "Any of its interfaces" is no place for others to go to.
        if (place.address().is_unspecified())
            return fmt::format("http://{}:{}", boost::asio::ip::host_name(), place.port());
        return fmt::format("http://{}", fmt::streamed(place));
    }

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
    HttpReply Answer(const HttpRequest& request) {
        if (_options.OnRequest)
            _options.OnRequest(request.Path, request.Body);
        const Trouble trouble = WaitOutTrouble(request.Path);
        if (trouble.HangsUp)
            return {.HangsUp = true};
        if (trouble.Status)
            return {.Status = *trouble.Status};

        HttpReply reply = trouble.Answer ? HttpReply{.Body = *trouble.Answer} : TrueAnswer(request);
        reply.ContentType = ContentTypeOf(request);
        if (trouble.Lie && !reply.Body.empty())
            reply.Body = trouble.Lie(std::move(reply.Body));
        return reply;
    }

    HttpReply TrueAnswer(const HttpRequest& request) {
        constexpr int NotFound = 404;
        if (request.Method == "POST") {
            std::optional<std::string> reply = _service.Answer(request.Path, request.Body, Now());
            return reply ? HttpReply{.Body = std::move(*reply)} : HttpReply{.Status = NotFound};
        }
        if (IsBundleList(request.Path)) {
            const std::string address = (request.CameByHttps ? "https://" : "http://") + request.Host;
            return {.Body = _content.BundleList(address, Now()).dump()};
        }
        const std::filesystem::path file = _content.FindPublic(request.Path);
        return file.empty() ? HttpReply{.Status = NotFound} : HttpReply{.File = file};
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

    HttpServer _http;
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
