// Not in use: the game builds no texts so often that it would pay.
#pragma once

#include <string>
#include <utility>

namespace game {

/// An empty text for the length of a scope, whose memory is reused: for code that builds texts often, on any thread.
class PoolableStringBuilder {
public:
    PoolableStringBuilder() = default;
    PoolableStringBuilder(const PoolableStringBuilder&) = delete;
    PoolableStringBuilder& operator=(const PoolableStringBuilder&) = delete;
    ~PoolableStringBuilder() { Release(std::move(Builder)); }

    std::string Builder = Get();
    operator std::string&() { return Builder; }

    /// The buffer that was released longest ago, emptied; or a new one.
    static std::string Get();
    static void Release(std::string buffer);
};

}  // namespace game
