/*
 * Renders a written score into a stereo music clip by adding up sine tones. MakeClip only measures
 * the piece and stores a function; when the clip calls it, Render goes through the bars and fills
 * the samples. Bells and harp are written first, then the echo is applied, then bass and held
 * chords are added, and the level is set last. The gains are therefore relative to each other and
 * don't give the final loudness.
 */
#include "audio/stock/Score.h"
#include "audio/stock/Synthesis.h"
#include "engine/audio/AudioClip.h"
#include <cmath>

namespace game {

namespace {
using Synthesis::Envelope;
using Synthesis::SampleBuffer;
using Synthesis::Tone;

/// One sine of an instrument's sound, at a multiple of the note's frequency.
struct Partial {
    float ratio;
    float gain;
    Envelope envelope;
};

// clang-format off
constexpr Partial Bell[] = {
    {.ratio = 1,     .gain = 1,     .envelope = {.length = 3.5f, .attack = 0.008f, .halfLife = 0.65f, .release = 1}},
    {.ratio = 2,     .gain = 0.22f, .envelope = {.length = 1.6f, .attack = 0.008f, .halfLife = 0.3f,  .release = 0.5f}},
    {.ratio = 4.01f, .gain = 0.07f, .envelope = {.length = 0.5f, .attack = 0.006f, .halfLife = 0.08f, .release = 0.2f}},
};
// Higher partials are weaker and die away sooner, so a note starts bright and grows softer in
// tone.
constexpr Partial Harp[] = {
    {.ratio = 1,     .gain = 0.42f, .envelope = {.length = 2,    .attack = 0.012f, .halfLife = 0.4f,  .release = 0.7f}},
    {.ratio = 2,     .gain = 0.15f, .envelope = {.length = 1,    .attack = 0.012f, .halfLife = 0.2f,  .release = 0.4f}},
    {.ratio = 3,     .gain = 0.05f, .envelope = {.length = 0.5f, .attack = 0.012f, .halfLife = 0.1f,  .release = 0.2f}},
};
constexpr Partial Bass[] = {
    {.ratio = 1,     .gain = 0.45f, .envelope = {.length = 3.2f, .attack = 0.06f,  .halfLife = 1.4f,  .release = 1}},
    {.ratio = 2,     .gain = 0.18f, .envelope = {.length = 3,    .attack = 0.06f,  .halfLife = 0.9f,  .release = 1}},
};
// clang-format on

constexpr float HeldGain = 0.11f;
constexpr float HeldSwell = 1.1f;    ///< in seconds
// Each pitch sounds twice, at 439.6 and 440.4 Hz for an A of 440, and the difference of 0.8 Hz
// makes it swell about every 1.25 seconds.
constexpr float HeldDetune = 0.4f;   ///< in hertz; lets the chord shimmer slowly
constexpr float HarpSpread = 0.45f;
constexpr float OffBeatGain = 0.7f;
// With beats of 0.5 seconds the echo follows after 0.75 seconds.
constexpr float EchoBeats = 1.5f;
constexpr float EchoGain = 0.25f;
constexpr float Peak = 0.5f;
constexpr int Channels = 2;

// Adds one tone per partial, scaling both frequency and gain: an off-beat harp note has a lowest
// partial of 0.7 * 0.42 = 0.294.
void Strike(SampleBuffer& buffer, std::span<const Partial> instrument, Pitch pitch, float start, float gain = 1, float pan = 0) {
    for (auto& partial : instrument)
        buffer.Add(Tone{
            .start = start, .hertz = pitch.Hertz() * partial.ratio, .gain = gain * partial.gain, .pan = pan, .envelope = partial.envelope});
}

/// The notes that are struck above the bass, and echo.
void AddPluckedNotes(SampleBuffer& buffer, const Score& score, const Bar& bar, float start) {
    for (auto& note : bar.melody) Strike(buffer, Bell, note.pitch, start + note.beat * score.secondsPerBeat);
    for (std::size_t step = 0; step < score.pattern.size(); ++step) {
        if (score.pattern[step] == '.') continue;
        // A digit picks a chord note, counted from 1, and each character lasts half a beat. With
        // beats of 0.5 seconds, a '2' at step 3 plays note 1 of the chord 0.75 seconds into the
        // bar, at the off-beat gain and in the middle. Note 0 is panned to -0.45 and note 2 to
        // 0.45.
        auto string = score.pattern[step] - '1';
        auto time = start + float(step) * score.secondsPerBeat / 2;
        Strike(buffer, Harp, bar.chord.at(string), time, step % 2 == 0 ? 1 : OffBeatGain, float(string - 1) * HarpSpread);
    }
}

void AddHeldChord(SampleBuffer& buffer, const Bar& bar, float start, float barLength) {
    // The chord outlasts its bar by 0.55 seconds, so it overlaps the next one while that is still
    // swelling. A bar of 2 seconds gives a length of 2.55.
    Envelope swell{.length = barLength + HeldSwell / 2, .attack = HeldSwell, .release = HeldSwell};
    for (auto pitch : bar.chord)
        for (float side : {-1, 1})
            buffer.Add(
                Tone{.start = start, .hertz = pitch.Hertz() + side * HeldDetune, .gain = HeldGain, .pan = side * 0.8f, .envelope = swell});
}

void Render(const Score& score, std::span<float> values) {
    SampleBuffer buffer(values, Channels);
    auto barLength = float(score.beatsPerBar) * score.secondsPerBeat;
    for (std::size_t i = 0; i < score.bars.size(); ++i) AddPluckedNotes(buffer, score, score.bars[i], float(i) * barLength);
    // The echo works on what the buffer holds so far. It must come before the loop below, or bass
    // and chords would echo too and blur.
    buffer.AddEcho(EchoBeats * score.secondsPerBeat, EchoGain);
    for (std::size_t i = 0; i < score.bars.size(); ++i) {
        Strike(buffer, Bass, score.bars[i].bass, float(i) * barLength);
        AddHeldChord(buffer, score.bars[i], float(i) * barLength, barLength);
    }
    // Must stay last, since tones added afterwards could exceed the peak.
    buffer.Normalize(Peak);
}
}

// Twelve semitones double the frequency: 0 gives 440, 12 gives 880 and -12 gives 220.
float Pitch::Hertz() const { return 440 * std::exp2(float(semitonesFromA4) / 12); }

Ref<engine::AudioClip> Score::MakeClip() const {
    // The clip lasts exactly as long as its bars: 8 bars of 4 beats at 0.5 seconds make 16
    // seconds.
    auto samples = engine::AudioSettings::SampleAt(double(bars.size()) * beatsPerBar * secondsPerBeat);
    return New<engine::AudioClip>(std::string(title), engine::AudioClipFormat{.samples = int(samples), .channels = Channels},
                                  [score = *this](std::span<float> values) { Render(score, values); });
}

}
