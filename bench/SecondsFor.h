#pragma once

#include <chrono>

/// How long something takes. Benchmarks compare two things in one run, whatever machine it is.
template <class Work>
double SecondsFor(const Work& work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
