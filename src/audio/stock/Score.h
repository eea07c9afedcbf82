#pragma once
#include "base/Ref.h"
#include <array>
#include <string_view>
#include <vector>

namespace engine {
class AudioClip;
}

namespace game {

/// A note by its letter and octave, such as "A4". Only the white keys, so that any two pieces can overlap in a cross-fade.
struct Pitch {
    int semitonesFromA4;

    consteval Pitch(const char (&name)[3]) : semitonesFromA4(SemitonesFromA.at(name[0] - 'A') + 12 * (name[1] - '4')) {}
    float Hertz() const;

private:
    static constexpr std::array SemitonesFromA = {0, 2, -9, -7, -5, -4, -2};
};

/// One bar of a piece.
struct Bar {
    struct Note {
        float beat;   ///< counted from 0
        Pitch pitch;
    };

    Pitch bass;
    std::array<Pitch, 3> chord;   ///< held softly, and plucked by the score's pattern
    std::vector<Note> melody;
};

/// A short piece for bells, harp, bass and a held chord.
struct Score {
    std::string_view title;
    int beatsPerBar = 4;
    float secondsPerBeat = 1;   ///< a multiple of 1/64, which makes the clip's length exact in a float
    /// What the harp plays on each half beat of a bar: '1' to '3' for a note of the chord, '.' for nothing.
    std::string_view pattern;
    std::vector<Bar> bars;

    /// A stereo clip that is computed when it is first played, and that loops without a click.
    Ref<engine::AudioClip> MakeClip() const;
};

}
