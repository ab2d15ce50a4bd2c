#pragma once

#include <stdexcept>
#include <string_view>

#include <fmt/format.h>

namespace engine {

/// Thrown where our own content is wrong. The message names the bad value and its place.
class ContentError : public std::runtime_error {
public:
    template <class... Args>
    explicit ContentError(fmt::format_string<Args...> message, Args&&... args)
        : std::runtime_error(fmt::format(message, std::forward<Args>(args)...)) {}
};

/// Logs the exception that is being handled as "<what> failed: …".
void LogFailure(std::string_view what);

/// Calls somebody else's code and logs what it throws, so that one faulty listener doesn't rob the others.
template <class Function>
void Guarded(std::string_view what, Function&& function) {
    try {
        function();
    } catch (...) {
        LogFailure(what);
    }
}

}  // namespace engine
