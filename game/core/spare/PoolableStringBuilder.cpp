/*
 * Lends out string buffers from one queue that all threads share under a mutex.
 */
#include "game/core/spare/PoolableStringBuilder.h"

#include <mutex>
#include <queue>

namespace game {
namespace {

constexpr size_t FirstCapacity = 1024;

std::mutex mutex;
std::queue<std::string> pool;

}  // namespace

std::string PoolableStringBuilder::Get() {
    std::string buffer;
    if (const std::scoped_lock lock(mutex); !pool.empty()) {
        buffer = std::move(pool.front());
        pool.pop();
    }
    // Buffers are queued with their old text, so it has to go here.
    buffer.clear();
    // Done after the lock has ended, so an allocation holds up no other thread.
    buffer.reserve(FirstCapacity);
    return buffer;
}

void PoolableStringBuilder::Release(std::string buffer) {
    const std::scoped_lock lock(mutex);
    pool.push(std::move(buffer));
}

}  // namespace game
