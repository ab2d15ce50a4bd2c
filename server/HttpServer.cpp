#include "server/HttpServer.h"

#include <algorithm>
#include <bit>
#include <map>
#include <optional>
#include <ranges>

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/post.hpp>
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
    constexpr uint64_t LongestBody = 512 << 10;  // five times a finished farm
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

/// Who has an address. A household has all IPv6 addresses that share the first 64 bits.
std::string SenderAt(const asio::ip::address& address) {
    if (address.is_v4() || address.is_loopback())
        return address.to_string();
    // Where both kinds are taken, IPv4 looks like this.
    if (address.to_v6().is_v4_mapped())
        return make_address_v4(asio::ip::v4_mapped, address.to_v6()).to_string();
    auto bytes = address.to_v6().to_bytes();
    const int household = bytes[6] << 8 | bytes[7];
    std::fill(bytes.begin() + 6, bytes.end(), 0);
    return fmt::format("{}{:x}", asio::ip::address_v6(bytes).to_string(), household);
}

/// What the sender shares with others that may be the same stranger: of IPv6 the first 48 bits, which end in "::".
std::string_view NeighboursOf(std::string_view sender) {
    return sender.substr(0, sender.find("::"));
}

std::string SenderOf(const tcp::socket& socket) {
    boost::system::error_code error;
    return SenderAt(socket.remote_endpoint(error).address());
}

/// Whom a request comes from. A proxy on this machine adds for whom it asks to what the caller claims.
std::string SenderOf(const http::request<http::string_body>& message, const tcp::socket& socket) {
    const std::string caller = SenderOf(socket);
    const auto [first, end] = message.equal_range("X-Forwarded-For");
    if (first == end || !asio::ip::make_address(caller).is_loopback())
        return caller;
    const std::string_view names = std::prev(end)->value();
    boost::system::error_code error;
    const auto named = asio::ip::make_address(names.substr(names.find_last_of(", ") + 1), error);
    return error ? caller : SenderAt(named);
}

HttpRequest RequestOf(RequestParser& parser) {
    auto& message = parser.get();
    return {.Method = message.method_string(),
            .Path = PathOf(message.target()),
            .Body = std::move(message.body()),
            .Host = message[http::field::host],
            .CameByHttps = message["X-Forwarded-Proto"] == "https"};
}

}  // namespace

HttpServer::HttpServer(Options options)
    : _options(std::move(options)),
      _quickWork(16),
      _longWork(std::max(2, static_cast<int>(std::thread::hardware_concurrency()))) {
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
    _context.restart();
    const auto isToBeAnswered = [](const Caller& each) {
        return each.Step == Caller::Waits || each.Step == Caller::IsServed;
    };
    while (std::ranges::any_of(_callers, isToBeAnswered))
        _context.run_one();
    // A long answer takes several steps to send.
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
        std::string sender = SenderOf(socket);
        _callers.push_back({.Line = boost::beast::tcp_stream(std::move(socket)), .Sender = std::move(sender)});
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
    caller.Sender = SenderOf(parser.get(), caller.Line.socket());

    if (parser.get()[http::field::expect] == "100-continue")
        co_await asio::async_write(caller.Line, asio::buffer("HTTP/1.1 100 Continue\r\n\r\n", 25), AndGoOn);
    buffer.reserve(std::min<size_t>(parser.content_length().value_or(0), 64 << 10));  // it reads as much at a time
    while (!parser.is_done()) {
        co_await http::async_read_some(caller.Line, buffer, parser, AndGoOn);
        Keep(caller, parser.get().body().size());
    }

    // The server ends, and takes nothing new; or the caller was sent away with the last byte.
    if (!_acceptor.is_open() || !caller.Line.socket().is_open())
        co_return;
    if (HttpReply reply = co_await AnswerTo(caller, RequestOf(parser)); !reply.HangsUp)
        co_await Send(caller, std::move(reply));
}

/// Takes the request, so that its memory is free again before the answer is sent: a caller may dawdle over that.
asio::awaitable<HttpReply> HttpServer::AnswerTo(Caller& caller, HttpRequest request) {
    Team& team = _options.TakesLong(request) ? _longWork : _quickWork;
    QueueUp(caller, team);
    ServeNext(team);
    co_await caller.Turn.async_wait(AndTell);
    if (caller.Step != Caller::IsServed)  // sent away
        co_return HttpReply{.HangsUp = true};

    const auto answer = [&]() -> asio::awaitable<HttpReply> { co_return _options.Answer(request); };
    auto [error, reply] = co_await asio::co_spawn(team.Threads, answer, AndTell);
    ++team.Idle;
    ServeNext(team);
    if (error)
        std::rethrow_exception(error);
    co_return std::move(reply);
}

/// Gives the caller a place in the next round in which no other request of the same sender has one. The present round
/// takes nobody new: it would never end where senders ask again as soon as they are answered.
void HttpServer::QueueUp(Caller& caller, Team& team) {
    caller.Round = team.Round + 1;
    for (const Caller& each : _callers) {
        if (each.Step == Caller::Waits && each.WaitsFor == &team && each.Sender == caller.Sender)
            caller.Round = std::max(caller.Round, each.Round + 1);
    }
    caller.Step = Caller::Waits;
    caller.WaitsFor = &team;
    caller.Turn.expires_at(asio::steady_timer::time_point::max());
}

void HttpServer::ServeNext(Team& team) {
    const auto isInLine = [&](const Caller& each) {
        return each.Step == Caller::Waits && each.WaitsFor == &team && each.Line.socket().is_open();
    };
    auto line = _callers | std::views::filter(isInLine);
    const auto next = std::ranges::min_element(line, {}, &Caller::Round);
    if (team.Idle == 0 || next == line.end())
        return;
    --team.Idle;
    team.Round = next->Round;
    next->Step = Caller::IsServed;
    next->Turn.expires_at(asio::steady_timer::time_point::min());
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

/// Notes how much is kept for a caller. Where there are too many, or they need too much memory, one has to go.
void HttpServer::Keep(Caller& caller, size_t bytes) {
    constexpr size_t MostCallers = 500, MostBytes = 32 << 20;
    caller.Bytes = bytes;
    size_t callers = 0, kept = 0;
    for (const Caller& each : _callers) {
        if (each.Line.socket().is_open()) {  // any other is about to go
            ++callers;
            kept += each.Bytes;
        }
    }
    if (kept > MostBytes)
        SendOneAway([](const Caller& each) { return each.Bytes; });
    else if (callers > MostCallers)
        SendOneAway([](const Caller&) -> size_t { return 1; });
}

/// Whose callers together need most loses the one of them that needs most: a player has few, and his farm is small.
/// What a household may need is never too much. Where nobody needs more, strangers at many addresses fill the place,
/// and they are alike: one of the largest group has to go, and of that the oldest, since a player is soon done.
void HttpServer::SendOneAway(size_t (*need)(const Caller&)) {
    constexpr size_t Household = 20;  // callers; so few bytes make no difference
    std::map<std::string_view, size_t> needsOfNeighbours, needs;
    for (const Caller& each : _callers) {
        const size_t needed = each.Line.socket().is_open() ? need(each) : 0;
        needsOfNeighbours[NeighboursOf(each.Sender)] += needed;
        needs[each.Sender] += needed;
    }
    // Alike are those at the same step whose addresses need about as much.
    const auto groupOf = [&](const Caller& each) { return std::pair(each.Step, std::bit_width(needs[each.Sender])); };
    std::map<std::pair<int, int>, size_t> groups;
    for (const Caller& each : _callers)
        ++groups[groupOf(each)];
    const auto canGo = [](const Caller& each) { return each.Step != Caller::IsServed && each.Line.socket().is_open(); };
    auto candidates = _callers | std::views::filter(canGo);
    const auto most = std::ranges::max_element(candidates, {}, [&](const Caller& each) {
        return std::tuple(std::max(needsOfNeighbours[NeighboursOf(each.Sender)], Household),
                          std::max(needs[each.Sender], Household), need(each), groups[groupOf(each)]);
    });
    if (most == candidates.end())
        return;
    most->Line.close();
    most->Turn.expires_at(asio::steady_timer::time_point::min());
}

}  // namespace server
