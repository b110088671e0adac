#pragma once

#include <memory>
#include <span>

#include <glm/glm.hpp>

namespace engine {

/// Measures sound as people hear it, after the recommendation EBU R 128. Silence has −infinity.
class LoudnessMeter {
public:
    explicit LoudnessMeter(int rate);  ///< samples a second
    ~LoudnessMeter();

    void Add(std::span<const glm::vec2> samples);
    double Overall() const;                     ///< LUFS, without the pauses
    double Loudest() const { return loudest; }  ///< LUFS of the loudest 0.4 s
    double Peak() const;                        ///< dB; 0 is the loudest sample that can be stored

private:
    struct State;
    std::unique_ptr<State> state;
    std::size_t step;  ///< samples between two looks at the loudness
    double loudest;
};

}  // namespace engine
