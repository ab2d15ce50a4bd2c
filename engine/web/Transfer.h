#pragma once

#include <atomic>
#include <future>
#include <memory>
#include <optional>

#include <curl/curl.h>

#include "engine/core/Object.h"
#include "engine/device/FileReplacement.h"
#include "engine/web/Request.h"

namespace engine::Web {

/// One request as libcurl carries it out. The functions belong to the network thread.
class Transfer {
public:
    Transfer(const Object* owner, Request request) : Owner(owner), _request(std::move(request)) {}

    Lifetime Owner;  ///< for the frame thread only; cleared when nobody waits any more
    std::atomic<bool> IsCancelled = false;
    std::atomic<float> Progress = 0;

    /// The response to come. It can be taken only once.
    std::future<Response> Outcome() { return _outcome.get_future(); }

    /// Joins the running transfers; where that fails, the transfer ends at once.
    bool TryStart(CURLM* running);
    CURL* Handle() const { return _curl.get(); }
    /// Leaves the running transfers and gives the outcome.
    void End(CURLM* running, CURLcode result);

private:
    static size_t Receive(char* bytes, size_t size, size_t count, void* self);

    void Configure();
    void Store(std::string_view bytes);
    void Complete(CURLcode result);
    int Status() const;

    Request _request;
    Response _response;
    std::promise<Response> _outcome;
    int64_t _bytesReceived = 0;
    std::optional<FileReplacement> _file;
    char _errorText[CURL_ERROR_SIZE] = "";
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> _headers{nullptr, curl_slist_free_all};
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> _curl{nullptr, curl_easy_cleanup};
};

}  // namespace engine::Web
