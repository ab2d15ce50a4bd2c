#include "bench/Bench.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <map>
#include <vector>

#include <spdlog/spdlog.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/Background.h"
#include "engine/device/Device.h"
#include "engine/device/TemporaryDataFolder.h"
#include "engine/draw/textures/models/KeptPictures.h"
#include "game/core/Content.h"
#include "game/core/Unasked.h"

namespace bench {
namespace {

auto& Measurements() {
    static std::map<std::string_view, std::function<void()>> measurements;
    return measurements;
}

void Measure(const std::function<void()>& run) {
    const engine::TemporaryDataFolder data;
    const engine::Background::Shift workers;  // they write into that folder, and end before it goes
    engine::KeptPictures::KeepIn(engine::Device::DataFolder() / "pictures");
    game::MountContent();
    run();
}

}  // namespace

bool RunApart(const std::function<void()>& run) {
    const pid_t child = fork();
    if (child == 0) {
        {
            const engine::Background::Shift workers;
            run();
        }
        std::exit(EXIT_SUCCESS);
    }
    int status = 0;
    return child > 0 && waitpid(child, &status, 0) == child && status == 0;
}

void Report(std::string_view name, double value, std::string_view unit) {
    fmt::print("{:<44} {:>12.2f} {}\n", name, value, unit);
    std::fflush(stdout);
}

double MedianMilliseconds(int runs, const std::function<void()>& work) {
    std::vector<double> durations;
    for (int run = 0; run < runs; ++run) {
        const auto start = std::chrono::steady_clock::now();
        work();
        durations.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(durations);
    return durations[durations.size() / 2];
}

double ProcessorMilliseconds(int runs, const std::function<void()>& work) {
    const std::clock_t start = std::clock();
    for (int run = 0; run < runs; ++run)
        work();
    return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC / runs;
}

double ThreadMilliseconds() {
    timespec taken{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &taken);
    return 1e3 * static_cast<double>(taken.tv_sec) + 1e-6 * static_cast<double>(taken.tv_nsec);
}

double PeakMegabytes(std::string_view process) {
    std::ifstream status(fmt::format("/proc/{}/status", process));
    for (std::string word; status >> word;) {
        if (double kilobytes = 0; word == "VmHWM:" && status >> kilobytes)
            return kilobytes / 1024;
    }
    throw std::runtime_error("the system does not tell how much memory the program uses");
}

Measurement::Measurement(std::string_view name, std::function<void()> run) {
    Measurements().emplace(name, std::move(run));
}

}  // namespace bench

int main(int argc, char** argv) {
    // With large pages, as `./play` starts the game; the C library reads this before main.
    if (!std::getenv("GLIBC_TUNABLES")) {
        setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", true);
        execv("/proc/self/exe", argv);
    }

    spdlog::set_level(spdlog::level::warn);
    game::Unasked::Lesson = [](std::string_view) { return false; };  // a lesson would hold the farm still
    const std::string_view wanted = argc > 1 ? argv[1] : "";
    bool allRan = true, anyRan = false;
    for (const auto& [name, run] : bench::Measurements()) {
        if (!name.starts_with(wanted))
            continue;
        anyRan = true;
        if (!bench::RunApart([work = run] { bench::Measure(work); })) {
            spdlog::error("The measurement '{}' failed", name);
            allRan = false;
        }
    }
    if (!anyRan)
        spdlog::error("No measurement's name starts with '{}'", wanted);
    return allRan && anyRan ? EXIT_SUCCESS : EXIT_FAILURE;
}
