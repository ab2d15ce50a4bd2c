#pragma once

#include <filesystem>
#include <functional>
#include <list>
#include <string>
#include <thread>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/beast/core/tcp_stream.hpp>

namespace server {

struct HttpRequest {
    std::string Method;
    std::string Path;  ///< without a query, and with its %20s decoded
    std::string Body;
    std::string Host;  ///< what the sender calls this server
    bool CameByHttps = false;
};

struct HttpReply {
    int Status = 200;
    std::string ContentType;
    std::string Body;
    std::filesystem::path File;  ///< sent instead of the body, if there is one
    bool HangsUp = false;        ///< no answer at all
};

/// Answers HTTP, one request for each connection. A request is collected whole, within limits of time and size, before
/// any thread works on it, and so is its answer sent: however slow callers are, they keep nobody else waiting. However
/// many requests one sender has, they wait for each other, and are the first to go where there are too many.
class HttpServer {
public:
    struct Options {
        std::string Interface;
        int Port = 0;  ///< any free one
        /// Called on many threads at once.
        std::function<HttpReply(const HttpRequest&)> Answer;
        /// Requests that take long wait for each other, but no others wait for them.
        std::function<bool(const HttpRequest&)> TakesLong;
    };

    /// Throws where it cannot listen.
    explicit HttpServer(Options options);
    /// Whatever has been asked by then is answered, unless the caller takes too long to hear it.
    ~HttpServer();

    boost::asio::ip::tcp::endpoint Place() const { return _acceptor.local_endpoint(); }

private:
    /// The threads for one kind of request.
    struct Team {
        explicit Team(int size) : Threads(size), Idle(size) {}
        boost::asio::thread_pool Threads;
        int Idle;
        int64_t Round = 0;  ///< Each sender who waits has one request answered in each round.
    };

    struct Caller {
        boost::beast::tcp_stream Line;
        std::string Sender;  ///< the address, or of IPv6 its first half, which is a household's
        size_t Bytes = 0;    ///< what is kept in memory for this one
        enum { Asks, Waits, IsServed, Hears } Step = Asks;

        // While it waits:
        const Team* WaitsFor = nullptr;
        int64_t Round = 0;
        boost::asio::steady_timer Turn{Line.get_executor()};  ///< runs out when it is served, or sent away
    };

    boost::asio::awaitable<void> Listen();
    boost::asio::awaitable<void> Serve(std::list<Caller>::iterator caller);
    boost::asio::awaitable<void> Converse(Caller& caller);
    void QueueUp(Caller& caller, Team& team);
    void ServeNext(Team& team);
    boost::asio::awaitable<HttpReply> AnswerTo(Caller& caller, HttpRequest request);
    boost::asio::awaitable<void> Send(Caller& caller, HttpReply reply);
    void Keep(Caller& caller, size_t bytes);
    void SendOneAway(size_t (*need)(const Caller&));

    Options _options;
    // All but the answers happens on one thread, which never waits for anybody.
    boost::asio::io_context _context{1};
    boost::asio::ip::tcp::acceptor _acceptor{_context};
    std::list<Caller> _callers;
    Team _quickWork, _longWork;
    std::jthread _thread;
};

}  // namespace server
