#include "engine/core/Background.h"

#include <chrono>
#include <condition_variable>
#include <deque>
#include <future>
#include <list>
#include <mutex>
#include <optional>
#include <thread>

#include <sys/resource.h>

#include "engine/core/Errors.h"

namespace engine::Background {
namespace {

constexpr int Niceness = 10;

class Workers {
public:
    Workers() {
        for (std::jthread& thread : _threads)
            thread = std::jthread([this](std::stop_token stop) { Work(stop); });
    }

    std::future<void> Take(std::function<void()> work) {
        const std::scoped_lock lock(_mutex);
        _wake.notify_one();
        return _waiting.emplace_back(std::move(work)).get_future();
    }

private:
    void Work(std::stop_token stop) {
        // Without a graphics card, drawing wants every core: it goes first. (Linux takes this as the thread's own.)
        setpriority(PRIO_PROCESS, 0, Niceness);
        std::unique_lock lock(_mutex);
        while (_wake.wait(lock, stop, [this] { return !_waiting.empty(); }) && !stop.stop_requested()) {
            std::packaged_task<void()> task = std::move(_waiting.front());
            _waiting.pop_front();
            lock.unlock();
            task();
            lock.lock();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _wake;
    std::deque<std::packaged_task<void()>> _waiting;
    std::jthread _threads[3];
};

struct Job {
    Lifetime Owner;
    std::future<void> Work;
    std::function<void()> Done;
};

std::list<Job> jobs;
std::optional<Workers> workers;

}  // namespace

Shift::~Shift() {
    workers.reset();
    jobs.clear();
}

void Run(const Object* owner, std::function<void()> work, std::function<void()> done) {
    if (!workers)
        workers.emplace();
    jobs.push_back({Lifetime(owner), workers->Take(std::move(work)), std::move(done)});
}

void DeliverAnswers() {
    std::list<Job> finished;
    for (auto next = jobs.begin(); next != jobs.end();) {
        const auto job = next++;
        if (job->Work.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            finished.splice(finished.end(), jobs, job);
    }
    for (Job& job : finished) {
        Guarded("Background work", [&] { job.Work.get(); });
        if (job.Owner.IsAlive())
            Guarded("The answer to background work", job.Done);
    }
}

void WaitUntilIdle() {
    for (const Job& job : jobs)
        job.Work.wait();
}

}  // namespace engine::Background
