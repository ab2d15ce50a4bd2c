/*
 * Runs web requests on one network thread and gives their answers on the frame thread. Send makes
 * a Transfer that is shared by a job, the network thread and the caller's handle. The network
 * thread drives it with libcurl and fulfils its promise; DeliverAnswers later finds the future
 * ready and calls the answer. The list of jobs has no lock and belongs to the frame thread, while
 * the queue of new transfers is guarded by a mutex.
 */
#include "engine/web/Web.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <list>
#include <mutex>
#include <thread>

#include "engine/core/Errors.h"
#include "engine/web/Transfer.h"

namespace engine::Web {
namespace {

/// Carries out all transfers, so that they go on while frames are slow or the window is hidden.
class NetworkThread {
public:
    static NetworkThread& Shared() {
        static NetworkThread thread;
        return thread;
    }

    void Take(std::shared_ptr<Transfer> transfer) {
        const std::scoped_lock lock(_mutex);
        _waiting.push_back(std::move(transfer));
        Wake();
    }

    // May be called from any thread. If the network thread is not asleep just then, its next poll
    // returns at once, so no wake-up is lost.
    void Wake() { curl_multi_wakeup(_multi.get()); }

private:
    using Transfers = std::vector<std::shared_ptr<Transfer>>;

    static CURLM* StartLibrary() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }

    /// Writing to a connection that the server has closed must fail, not end the program.
    static void BlockBrokenPipes() {
        sigset_t signals;
        sigemptyset(&signals);
        sigaddset(&signals, SIGPIPE);
        // The mask holds for the calling thread only, so this has to run on the network thread
        // itself.
        pthread_sigmask(SIG_BLOCK, &signals, nullptr);
    }

    // Cancelled transfers end before Advance, so one cancelled while it was waiting sends nothing.
    // The poll returns early for network traffic, libcurl's own timeouts or Wake.
    void Work(std::stop_token stop) {
        constexpr int LongestSleepMilliseconds = 60'000;
        BlockBrokenPipes();
        // Without this, stopping could take until the end of a sleep of 60 seconds.
        const std::stop_callback wakeToStop(stop, [this] { Wake(); });
        while (!stop.stop_requested()) {
            StartWaiting();
            EndWhere([](const Transfer& transfer) { return transfer.IsCancelled.load(); }, CURLE_ABORTED_BY_CALLBACK);
            Advance();
            curl_multi_poll(_multi.get(), nullptr, 0, LongestSleepMilliseconds, nullptr);
        }
        EndWhere([](const Transfer&) { return true; }, CURLE_ABORTED_BY_CALLBACK);
    }

    // Empties the queue under the lock but starts the transfers without it, so that Take doesn't
    // hold up a frame meanwhile.
    void StartWaiting() {
        std::unique_lock lock(_mutex);
        const Transfers waiting = std::exchange(_waiting, {});
        lock.unlock();
        for (const auto& transfer : waiting) {
            if (transfer->TryStart(_multi.get()))
                _running.push_back(transfer);
        }
    }

    void Advance() {
        int count = 0;
        curl_multi_perform(_multi.get(), &count);
        while (const CURLMsg* done = curl_multi_info_read(_multi.get(), &count)) {
            // Copied, because the message is no longer valid once End removes the handle.
            const CURL* handle = done->easy_handle;
            EndWhere([&](const Transfer& transfer) { return transfer.Handle() == handle; }, done->data.result);
        }
    }

    template <class Predicate>
    void EndWhere(Predicate concerns, CURLcode result) {
        // The predicate runs exactly once for each transfer, so End does too.
        std::erase_if(_running, [&](const std::shared_ptr<Transfer>& transfer) {
            const bool ends = concerns(*transfer);
            if (ends)
                transfer->End(_multi.get(), result);
            return ends;
        });
    }

    std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> _multi{StartLibrary(), curl_multi_cleanup};
    std::mutex _mutex;
    Transfers _waiting;
    Transfers _running;
    // Declared last: the thread starts when all it uses exists, and is stopped and joined before
    // any of that is destroyed.
    std::jthread _thread{[this](std::stop_token stop) { Work(stop); }};
};

struct Job {
    std::shared_ptr<Transfer> Work;
    std::future<Response> Outcome;
    Answer Done;

    // Asks without waiting. The future must not have been taken yet, which holds for all jobs
    // still in the list.
    bool HasEnded() const { return Outcome.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
};

std::list<Job> jobs;

// Clearing the owner silences the answer at once, even if the outcome is already there. The job
// stays in the list until the network thread has ended the transfer.
void Abort(Transfer& transfer) {
    transfer.Owner = {};
    if (!transfer.IsCancelled.exchange(true))
        NetworkThread::Shared().Wake();
}

void AbortOrphans() {
    for (const Job& job : jobs) {
        if (!job.Work->Owner.IsAlive())
            Abort(*job.Work);
    }
}

}  // namespace

void PendingRequest::Cancel() {
    if (IsPending())
        Abort(*_transfer);
}

bool PendingRequest::IsPending() const {
    return _transfer && _transfer->Owner.IsAlive();
}

float PendingRequest::Progress() const {
    return _transfer ? _transfer->Progress.load() : 0;
}

PendingRequest Send(const Object* owner, Request request, Answer answer) {
    const auto transfer = std::make_shared<Transfer>(owner, std::move(request));
    jobs.push_back({transfer, transfer->Outcome(), std::move(answer)});
    NetworkThread::Shared().Take(transfer);
    return PendingRequest(transfer);
}

PendingRequest Get(const Object* owner, std::string address, Answer answer) {
    return Send(owner, {.Address = std::move(address)}, std::move(answer));
}

PendingRequest PostJson(const Object* owner, std::string address, std::string json, Answer answer) {
    return Send(owner,
                {.Address = std::move(address), .Body = std::move(json), .Headers = {"Content-Type: application/json"}},
                std::move(answer));
}

PendingRequest Download(const Object* owner, std::string address, std::filesystem::path file, Answer answer) {
    return Send(owner, {.Address = std::move(address), .File = std::move(file)}, std::move(answer));
}

void DeliverAnswers() {
    AbortOrphans();
    std::list<Job> ended;
    for (auto next = jobs.begin(); next != jobs.end();) {
        // Steps on before the splice, which moves this node into the other list. Answers run only
        // after this loop, so they may send new requests.
        if (const auto job = next++; job->HasEnded())
            ended.splice(ended.end(), jobs, job);
    }
    for (Job& job : ended) {
        // The owner is checked only now, because an earlier answer in this round may have
        // destroyed it or cancelled this request. It is cleared before the call, so IsPending is
        // already false inside the answer.
        if (std::exchange(job.Work->Owner, {}).IsAlive() && job.Done)
            Guarded("The answer to a web request", [&] { job.Done(job.Outcome.get()); });
    }
}

void WaitUntilIdle(float atMostSeconds) {
    AbortOrphans();
    // One deadline for all jobs together, not for each. The answers themselves still need
    // DeliverAnswers.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::duration<double>(atMostSeconds);
    for (const Job& job : jobs)
        job.Outcome.wait_until(deadline);
}

bool IsQuiet() {
    return jobs.empty();
}

// An answer that has arrived but waits for its frame no longer counts here, though IsQuiet is
// still false.
int RunningRequests() {
    return static_cast<int>(std::ranges::count_if(jobs, [](const Job& job) { return !job.HasEnded(); }));
}

}  // namespace engine::Web
