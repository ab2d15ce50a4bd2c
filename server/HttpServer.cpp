#include "server/HttpServer.h"

#include <algorithm>
#include <optional>
#include <ranges>

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <fmt/format.h>
#include <spdlog/spdlog.h>

namespace server {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::ip::tcp;
using namespace std::chrono_literals;

namespace {

using RequestParser = http::request_parser<http::string_body>;

constexpr auto AndGoOn = asio::use_awaitable;
/// Gives an error to the caller instead of throwing it.
constexpr auto AndTell = asio::as_tuple(asio::use_awaitable);

/// The game gives a request up after so long.
constexpr auto LongestRequest = 30s;
constexpr int SlowestBytesPerSecond = 50'000;

/// The status with which a request is refused before its body is read; none for one that may go on.
std::optional<http::status> RefusalOf(const RequestParser& request) {
    constexpr uint64_t LongestBody = 4 << 20;
    const auto& headers = request.get();
    const bool isPost = headers.method() == http::verb::post;
    if (!isPost && headers.method() != http::verb::get)
        return http::status::method_not_allowed;
    if (headers.count(http::field::content_encoding))
        return http::status::unsupported_media_type;
    if (request.chunked() || (isPost && !request.content_length()))
        return http::status::length_required;
    if (request.content_length().value_or(0) > LongestBody)
        return http::status::payload_too_large;
    // Thousands of overlapping ranges fit into one line, and each would be sent.
    if (headers.count(http::field::range))
        return http::status::range_not_satisfiable;
    return std::nullopt;
}

std::string PathOf(std::string_view target) {
    std::string path;
    target = target.substr(0, target.find('?'));
    for (size_t place = 0; place < target.size(); ++place) {
        int letter = target[place];
        if (letter == '%' && std::sscanf(std::string(target.substr(place + 1, 2)).c_str(), "%2x", &letter) == 1)
            place += 2;
        path += static_cast<char>(letter);
    }
    return path;
}

/// The address that a request comes from. A proxy on this machine adds for whom it asks to what the caller claims.
std::string SenderOf(const http::request<http::string_body>& message, const tcp::socket& socket) {
    boost::system::error_code error;
    const auto caller = socket.remote_endpoint(error).address();
    const auto [first, end] = message.equal_range("X-Forwarded-For");
    if (first == end || !caller.is_loopback())
        return caller.to_string();
    const std::string_view names = std::prev(end)->value();
    const auto named = asio::ip::make_address(names.substr(names.find_last_of(", ") + 1), error);
    return (error ? caller : named).to_string();
}

HttpRequest RequestOf(RequestParser& parser, const tcp::socket& socket) {
    auto& message = parser.get();
    return {.Method = message.method_string(),
            .Path = PathOf(message.target()),
            .Body = std::move(message.body()),
            .Sender = SenderOf(message, socket),
            .Host = message[http::field::host],
            .CameByHttps = message["X-Forwarded-Proto"] == "https"};
}

}  // namespace

HttpServer::HttpServer(Options options)
    : _options(std::move(options)), _quickWork(16), _longWork(std::max(2u, std::thread::hardware_concurrency())) {
    try {
        const tcp::endpoint place =
            *tcp::resolver(_context).resolve(_options.Interface, std::to_string(_options.Port)).begin();
        _acceptor.open(place.protocol());
        _acceptor.set_option(tcp::acceptor::reuse_address(true));
        _acceptor.bind(place);
        _acceptor.listen();
    } catch (const boost::system::system_error& error) {
        throw std::runtime_error(fmt::format("The server cannot listen on {}:{}: {}", _options.Interface, _options.Port,
                                             error.code().message()));
    }
    asio::co_spawn(_context, Listen(), asio::detached);
    _thread = std::jthread([this] { _context.run(); });
}

HttpServer::~HttpServer() {
    constexpr auto LongestFarewell = 2s;
    _context.stop();
    _thread.join();
    _acceptor.close();
    for (Caller& caller : _callers) {
        if (caller.Step == Caller::Asks)
            caller.Line.close();
    }
    _quickWork.join();
    _longWork.join();
    // A long answer takes several steps to send.
    _context.restart();
    _context.run_for(LongestFarewell);
}

asio::awaitable<void> HttpServer::Listen() {
    while (true) {
        auto [error, socket] = co_await _acceptor.async_accept(AndTell);
        if (!_acceptor.is_open())
            co_return;
        if (error) {  // too many files are open, or the caller has gone already
            co_await asio::steady_timer(_context, 10ms).async_wait(AndGoOn);
            continue;
        }
        socket.set_option(tcp::no_delay(true), error);
        _callers.push_back({.Line = boost::beast::tcp_stream(std::move(socket))});
        Keep(_callers.back(), 0);
        asio::co_spawn(_context, Serve(std::prev(_callers.end())), asio::detached);
    }
}

asio::awaitable<void> HttpServer::Serve(std::list<Caller>::iterator caller) {
    try {
        co_await Converse(*caller);
    } catch (const boost::system::system_error&) {
        // The caller has gone, or was too slow.
    } catch (const std::exception& error) {
        spdlog::warn("The server leaves a request unanswered: {}", error.what());
    }
    _callers.erase(caller);
}

asio::awaitable<void> HttpServer::Converse(Caller& caller) {
    RequestParser parser;
    parser.body_limit(boost::none);  // `RefusalOf` knows the limit, and refuses by the right status
    boost::beast::flat_buffer buffer;
    caller.Line.expires_after(LongestRequest);
    const auto [error, size] = co_await http::async_read_header(caller.Line, buffer, parser, AndTell);
    if (const auto refusal = error ? http::status::bad_request : RefusalOf(parser))
        co_return co_await Send(caller, {.Status = static_cast<int>(*refusal)});

    if (parser.get()[http::field::expect] == "100-continue")
        co_await asio::async_write(caller.Line, asio::buffer("HTTP/1.1 100 Continue\r\n\r\n", 25), AndGoOn);
    buffer.reserve(std::min<size_t>(parser.content_length().value_or(0), 64 << 10));  // it reads as much at a time
    while (!parser.is_done()) {
        co_await http::async_read_some(caller.Line, buffer, parser, AndGoOn);
        Keep(caller, parser.get().body().size());
    }

    if (!_acceptor.is_open())  // the server ends, and nobody works on answers any more
        co_return;
    if (HttpReply reply = co_await AnswerTo(caller, RequestOf(parser, caller.Line.socket())); !reply.HangsUp)
        co_await Send(caller, std::move(reply));
}

/// Takes the request, so that its memory is free again before the answer is sent: a caller may dawdle over that.
asio::awaitable<HttpReply> HttpServer::AnswerTo(Caller& caller, HttpRequest request) {
    const auto answer = [&]() -> asio::awaitable<HttpReply> { co_return _options.Answer(request); };
    const bool takesLong = _options.TakesLong(request);
    const auto step = takesLong ? Caller::WaitsLong : Caller::Waits;
    // Without this limit, one stranger could take all places, and everybody else would be sent away.
    const int mostForOneSender = takesLong ? 100 : 300;
    const auto isAlike = [&](const Caller& each) { return each.Step == step && each.Sender == request.Sender; };
    if (std::ranges::count_if(_callers, isAlike) >= mostForOneSender)
        co_return HttpReply{.Status = static_cast<int>(http::status::service_unavailable)};
    caller.Sender = request.Sender;
    caller.Step = step;
    co_return co_await asio::co_spawn(takesLong ? _longWork : _quickWork, answer, AndGoOn);
}

asio::awaitable<void> HttpServer::Send(Caller& caller, HttpReply reply) {
    caller.Step = Caller::Hears;
    const auto send = [&](auto response) -> asio::awaitable<void> {
        response.result(reply.Status);
        response.keep_alive(false);
        if (!reply.ContentType.empty())
            response.set(http::field::content_type, reply.ContentType);
        response.prepare_payload();
        caller.Line.expires_after(LongestRequest + 1s * (response.payload_size().value_or(0) / SlowestBytesPerSecond));
        co_await http::async_write(caller.Line, response, AndGoOn);
        caller.Line.socket().shutdown(tcp::socket::shutdown_send);
    };
    if (reply.File.empty()) {
        Keep(caller, reply.Body.size());
        co_return co_await send(http::response<http::string_body>(http::status::ok, 11, std::move(reply.Body)));
    }
    http::response<http::file_body> response;
    boost::system::error_code error;
    response.body().open(reply.File.c_str(), boost::beast::file_mode::scan, error);
    if (error)
        throw std::runtime_error(fmt::format("cannot read {}: {}", reply.File.string(), error.message()));
    co_await send(std::move(response));
}

/// Notes how much is kept for a caller. Where there are too many, the one goes that has been at it longest, and where
/// they need too much memory, the one that needs most: a player is done in a moment, and a farm is small.
void HttpServer::Keep(Caller& caller, size_t bytes) {
    constexpr size_t MostCallers = 500, MostBytes = 32 << 20;
    caller.Bytes = bytes;
    size_t kept = 0;
    Caller *oldest = &caller, *largest = &caller;
    for (Caller& each : _callers | std::views::reverse) {
        if (!each.Line.socket().is_open())  // it is about to go
            continue;
        kept += each.Bytes;
        if (each.Step == Caller::Waits || each.Step == Caller::WaitsLong)
            continue;
        oldest = &each;
        if (each.Bytes > largest->Bytes)
            largest = &each;
    }
    if (kept > MostBytes)
        largest->Line.close();
    else if (_callers.size() > MostCallers)
        oldest->Line.close();
}

}  // namespace server
