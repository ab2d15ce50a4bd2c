#pragma once

#include <functional>
#include <memory>

#include "engine/core/Object.h"
#include "engine/web/Request.h"

/// Web requests, any number at once. They run in the background and answer on the frame thread.
namespace engine::Web {

class Transfer;

/// A request on its way. Dropping the handle cancels nothing; cancelling twice is harmless.
class PendingRequest {
public:
    PendingRequest() = default;
    explicit PendingRequest(std::shared_ptr<Transfer> transfer) : _transfer(std::move(transfer)) {}

    /// No answer comes after this, and what was half downloaded is removed.
    void Cancel();
    /// Whether an answer is still to come: false once the request is answered or cancelled, or its owner is gone.
    bool IsPending() const;
    /// How much of the answer has arrived, 0 to 1.
    float Progress() const;

private:
    std::shared_ptr<Transfer> _transfer;
};

/// What is done with the response. It is called exactly once and in a later frame, whatever goes wrong, unless the
/// request is cancelled or its owner goes, which cancels it too. It may be empty.
using Answer = std::function<void(const Response&)>;

PendingRequest Send(const Object* owner, Request request, Answer answer);

PendingRequest Get(const Object* owner, std::string address, Answer answer);
PendingRequest PostJson(const Object* owner, std::string address, std::string json, Answer answer);
PendingRequest Download(const Object* owner, std::string address, std::filesystem::path file, Answer answer);

/// Called once a frame: gives the answers that have arrived, in the order in which they were asked for.
void DeliverAnswers();

/// Blocks until all requests so far have ended, or so many seconds have passed: for those who run frames faster than
/// real time, and for a last request before the program ends.
void WaitUntilIdle(float atMostSeconds = 30);
/// How many requests have not ended yet.
int RunningRequests();
/// Whether no request is running, and no answer waits for its frame.
bool IsQuiet();

}  // namespace engine::Web
