#pragma once

namespace engine {

/// As long as one of these stands, scaled time stands still, whatever time scale is set meanwhile.
class TimeHold {
public:
    TimeHold() { ++count; }
    ~TimeHold() { --count; }
    TimeHold(const TimeHold&) = delete;
    TimeHold& operator=(const TimeHold&) = delete;

    static bool Stands() { return count > 0; }

private:
    static inline int count = 0;
};

}  // namespace engine
