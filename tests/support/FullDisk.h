#pragma once

#include <csignal>

#include <sys/resource.h>

namespace tests {

/// While it lives, this process can write no file beyond its first kilobyte.
class FullDisk {
public:
    FullDisk() {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_usual);
        const rlimit small{1024, _usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    FullDisk(const FullDisk&) = delete;
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_usual); }

private:
    rlimit _usual{};
};

}  // namespace tests
