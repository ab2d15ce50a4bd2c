/*
 * Takes one request through libcurl, from its options to its outcome. TryStart configures the
 * handle, opens the file if one is wanted and joins the running transfers; libcurl then passes
 * each piece of the answer to Receive, which stores it. End checks the result, frees the handle
 * and fulfils the promise, so it may run only once per transfer. Failures are thrown as exceptions
 * inside and caught at the borders, where they become the response's error text.
 */
#include "engine/web/Transfer.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include <fmt/format.h>

#include "engine/device/Device.h"

namespace engine::Web {
namespace {

/// Twice what the game's server takes for a farm. Whoever answers more wants to fill the memory.
constexpr int64_t MostBytesInMemory = 8 << 20;
// 1 GiB, for successful answers that go to a file.
constexpr int64_t MostBytesInFile = 1 << 30;

bool IsSuccess(int status) {
    return status >= 200 && status < 300;
}

// At least 1, because libcurl takes 0 for its default, which for the whole transfer means no
// limit: 0.0004 seconds would round to 0.
long Milliseconds(float seconds) {
    return std::max(1L, std::lround(seconds * 1000));
}

/// A server on this machine is out of a proxy's reach, whether or not the user has said so.
std::string HostsWithoutProxy() {
    // The option replaces what libcurl would read from the environment, so the user's list is
    // added to ours. A "*" must stay alone, as it means all hosts only when it is the whole text.
    const char* chosen = std::getenv("no_proxy") ? std::getenv("no_proxy") : std::getenv("NO_PROXY");
    return chosen && std::string_view(chosen) == "*" ? "*"
                                                     : fmt::format("localhost,127.0.0.1,{}", chosen ? chosen : "");
}

}  // namespace

// On failure the transfer has already ended and its outcome is set, so the caller must not keep it
// among the running ones.
bool Transfer::TryStart(CURLM* running) {
    try {
        Configure();
        if (!_request.File.empty())
            _file.emplace(_request.File);
        if (const CURLMcode result = curl_multi_add_handle(running, Handle()); result != CURLM_OK)
            throw std::runtime_error(curl_multi_strerror(result));
        return true;
    } catch (const std::exception& error) {
        _response.Error = error.what();
        End(running, CURLE_FAILED_INIT);
        return false;
    }
}

void Transfer::Configure() {
    if (!Device::IsWebAddress(_request.Address))
        throw std::runtime_error(fmt::format("{:?} is no web address", _request.Address));
    for (const std::string& header : _request.Headers) {
        // A line break inside would start another header in the request.
        if (header.find_first_of("\r\n") != header.npos)
            throw std::runtime_error("A header has more than one line");
        _headers.reset(curl_slist_append(_headers.release(), header.c_str()));
    }

    _curl.reset(curl_easy_init());
    // The value goes through C varargs with exactly the type it has here, so numbers must be
    // passed as long or curl_off_t, as the option demands. Strings are copied by libcurl, but the
    // header list, the body and the error buffer are not; they are members so that they outlive
    // the handle.
    const auto set = [this](CURLoption option, auto value) {
        if (const CURLcode result = curl_easy_setopt(Handle(), option, value); result != CURLE_OK)
            throw std::runtime_error(curl_easy_strerror(result));
    };
    set(CURLOPT_URL, _request.Address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOPROXY, HostsWithoutProxy().c_str());
    set(CURLOPT_HTTPHEADER, _headers.get());
    set(CURLOPT_CONNECTTIMEOUT_MS, Milliseconds(_request.SecondsToConnect));
    set(CURLOPT_TIMEOUT_MS, Milliseconds(_request.SecondsInAll));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);  // or ending a transfer waits for a name server that doesn't answer
    set(CURLOPT_ERRORBUFFER, _errorText);
    set(CURLOPT_WRITEFUNCTION, Receive);
    set(CURLOPT_WRITEDATA, this);
    if (!_request.Method.empty())
        set(CURLOPT_CUSTOMREQUEST, _request.Method.c_str());
    // A request with both a body and a method sends the body under that method. The size is given
    // explicitly, so the body may contain zero bytes.
    if (_request.Body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.Body->size()));
        set(CURLOPT_POSTFIELDS, _request.Body->data());
    } else if (_request.Method.empty()) {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
    }
}

// No exception may pass through libcurl's C code. The error value makes libcurl abort the
// transfer, and End keeps the message stored here.
size_t Transfer::Receive(char* bytes, size_t size, size_t count, void* self) {
    Transfer& transfer = *static_cast<Transfer*>(self);
    try {
        transfer.Store({bytes, size * count});
        return size * count;
    } catch (const std::exception& error) {
        transfer._response.Error = error.what();
        return CURL_WRITEFUNC_ERROR;
    }
}

void Transfer::Store(std::string_view bytes) {
    // The status is known before the body arrives. The text of a 404 thus goes into the response,
    // even if a file was asked for.
    const bool isForFile = _file && IsSuccess(Status());
    _bytesReceived += std::ssize(bytes);
    if (_bytesReceived > (isForFile ? MostBytesInFile : MostBytesInMemory))
        throw std::runtime_error("The answer is too long");
    if (isForFile)
        _file->Write(bytes);
    else
        _response.Body += bytes;

    curl_off_t announced = 0;
    curl_easy_getinfo(Handle(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &announced);
    // Without an announced length libcurl reports -1, and the progress stays where it is until
    // Complete sets it to 1.
    if (const int64_t total = _request.ExpectedBytes.value_or(announced); total > 0)
        Progress = std::min(1.0f, static_cast<float>(_bytesReceived) / static_cast<float>(total));
}

void Transfer::End(CURLM* running, CURLcode result) {
    _response.Status = Status();
    try {
        // An error from TryStart or Receive tells more than libcurl's result code, so it is not
        // overwritten.
        if (_response.IsOk())
            Complete(result);
    } catch (const std::exception& error) {
        _response.Error = error.what();
    }
    curl_multi_remove_handle(running, Handle());
    _curl.reset();
    _file.reset();
    // Comes last, since the waiting thread may go on at once: by now the file is closed and the
    // handle freed.
    _outcome.set_value(std::move(_response));
}

void Transfer::Complete(CURLcode result) {
    // Checked before the status, because a connection that breaks half way may already have
    // brought a 200. The file is committed only after all checks have passed.
    if (result != CURLE_OK)
        throw std::runtime_error(*_errorText ? _errorText : curl_easy_strerror(result));
    if (!IsSuccess(_response.Status))
        throw std::runtime_error(fmt::format("The server answered with status {}", _response.Status));
    if (_request.ExpectedBytes && _bytesReceived != *_request.ExpectedBytes)
        throw std::runtime_error(fmt::format("{} bytes came instead of {}", _bytesReceived, *_request.ExpectedBytes));
    if (_file)
        _file->Commit();
    Progress = 1;
}

int Transfer::Status() const {
    long status = 0;
    if (_curl)
        curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

}  // namespace engine::Web
