#pragma once

#include <functional>
#include <string_view>

/// Measurements. `bench` runs them all, `bench NAME` those whose name starts with NAME.
namespace bench {

/// Prints one figure as a line: name, value, unit.
void Report(std::string_view name, double value, std::string_view unit);

/// The median duration of `runs` calls of `work`, in milliseconds.
double MedianMilliseconds(int runs, const std::function<void()>& work);

/// The processor time of one call over all threads, in milliseconds: the mean of `runs` calls. Unlike the duration, it
/// hardly depends on what else the machine does.
double ProcessorMilliseconds(int runs, const std::function<void()>& work);

/// The processor time that the calling thread has taken so far, in milliseconds.
double ThreadMilliseconds();

/// In a process of its own, which leaves nothing behind in this one's memory. Whether it succeeded.
bool RunApart(const std::function<void()>& run);

/// The most memory that a process has used: this one, or the one of that number.
double PeakMegabytes(std::string_view process = "self");

/// The median duration of one call of something very short, in microseconds.
template <class Work>
double Microseconds(Work work) {
    return MedianMilliseconds(51, [&] {
        for (int call = 0; call < 1000; ++call)
            work();
    });
}

/// Makes a measurement known: `const bench::Measurement hub("hub", [] { … });`. Each runs in a process of its own, so
/// that memory and start-up times are its alone.
struct Measurement {
    Measurement(std::string_view name, std::function<void()> run);
};

}  // namespace bench
