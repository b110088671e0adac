#pragma once

#include <memory>
#include <span>
#include <vector>

#include <glm/glm.hpp>

#include "packer/sounds/Score.h"

namespace packer {

using Samples = std::vector<glm::vec2>;
constexpr int kSampleRate = 48000;  ///< that of the program's mixer

/// Recorded instruments, from a Debian package. A score sounds the same as long as this file does.
constexpr const char* kInstruments = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3";

/// One of the recorded instruments, in its place and room.
class Synthesizer {
public:
    explicit Synthesizer(const Instrument& instrument);
    ~Synthesizer();

    bool IsReady() const { return isReady; }  ///< false if the recording is missing
    void Press(int key, int strength);        ///< 0 … 127
    void Release(int key);
    void Silence(int key);
    void TurnDown(int key, double decibels);
    void Write(std::span<glm::vec2> samples);  ///< what sounds next

private:
    struct Parts;
    std::unique_ptr<Parts> parts;
    bool isReady = true;
};

}  // namespace packer
