/*
 * Describes the game's sounds as constant data: arrays of tones, noises and bubble swarms, which
 * one table joins into recipes with their playing rules. Nothing is computed here; a recipe only
 * points to its arrays, which therefore have to be static. The layers of an effect must end within
 * its recipe's seconds, since the rest would be mixed into its start. The loops use that same
 * wrapping to hide their seam.
 */
#include "audio/stock/StockSounds.h"

namespace game::StockSounds {

namespace {
using Synthesis::Envelope;
using Synthesis::Noise;
using Synthesis::Tone;

// In seconds. A steady tone needs a whole number of periods in it, so its frequency must be a
// multiple of 1/8 Hz: 98.25 Hz gives 786 periods. The fades of `Steady` overlap for 0.05 s and add
// up to 1 there, so such a tone keeps its level across the seam.
constexpr float LoopSeconds = 8;
/// Ends by crossing into its own start. A tone under it must fit into the loop a whole number of times.
constexpr Envelope Steady = {.length = LoopSeconds + 0.05f, .attack = 0.05f, .release = 0.05f};

/// The envelope of something that is struck, and dies away within the length.
constexpr Envelope Struck(float length, float attack = 0.002f) {
    // The decay and the release scale with the length. For 0.7 s the half-life is 0.1 s and the
    // release begins at 0.525 s, when only about 3% of the loudness is left to fade. The attack
    // doesn't scale, so it has to be short compared with the length.
    return {.length = length, .attack = attack, .halfLife = length / 7, .release = length / 4};
}
/// The envelope of something that comes and goes.
constexpr Envelope Swell(float length) { return {.length = length, .attack = length * 0.4f, .release = length * 0.6f}; }

// For sounds that must keep their exact pitch. The tank loop needs it: tuned by 0.92, its 98 Hz
// tone would have 721.28 periods in the loop and no longer meet its own start.
constexpr float OneVariation[] = {1};
// Factors for the frequencies. Starts and envelopes of tones and noises stay as they are, but
// bubbles ring longer at 0.92, so that variation decides whether a swarm fits into its recipe.
constexpr float ThreeVariations[] = {1, 0.92f, 1.09f};
// Steps that are heard as a melody: a note of 784 Hz becomes 882 Hz and then about 1045 Hz.
constexpr float ThreeNotes[] = {1, 9.0f / 8, 4.0f / 3};

// clang-format off
// Flakes patter on the surface.
constexpr Noise FoodDropNoises[] = {
    {.start = 0,     .hertz = 4200, .sharpness = 1.2f, .gain = 0.10f, .envelope = Struck(0.16f, 0.01f)},
};
// The few low bubbles carry the sound, and the weaker high ones follow for slightly longer. The
// last can start at 0.36 s and rings for at most 0.026 s, well within the 0.45 s of the recipe.
constexpr BubbleSwarm FoodDropBubbles[] = {
    {.count = 5,  .start = 0.01f, .spread = 0.26f, .lowHertz = 900,  .highHertz = 1900, .gain = 1, .fadeTo = 0.5f},
    {.count = 9,  .start = 0.02f, .spread = 0.34f, .lowHertz = 2000, .highHertz = 3600, .gain = 0.4f, .fadeTo = 0.3f},
};

// A pinch of food flies, and lands.
constexpr Noise FoodThrowNoises[] = {
    {.start = 0,     .hertz = 1400, .glide = 2.2f, .sharpness = 1.5f, .gain = 0.08f, .envelope = Swell(0.13f)},
};
constexpr BubbleSwarm FoodThrowBubbles[] = {
    {.count = 1,  .start = 0.09f,                  .lowHertz = 560,  .highHertz = 640,  .gain = 1},
    {.count = 6,  .start = 0.13f, .spread = 0.24f, .lowHertz = 1100, .highHertz = 2600, .gain = 0.5f, .fadeTo = 0.4f},
};

// The slap on the surface, the hollow that closes, and the spray that falls back.
constexpr Noise SplashNoises[] = {
    {.start = 0,     .hertz = 1300, .glide = 0.6f, .sharpness = 0.7f, .gain = 0.45f, .envelope = Struck(0.2f, 0.004f)},
    {.start = 0.03f, .hertz = 3600, .glide = 0.7f, .sharpness = 0.8f, .gain = 0.12f, .envelope = Struck(0.7f, 0.05f)},
};
// The second swarm nearly fills the recipe: a start at 0.63 s and a ring of 0.105 s at the lowest
// tuning end at 0.735 of 0.75 s. A wider spread or a lower pitch needs more seconds.
constexpr BubbleSwarm SplashBubbles[] = {
    {.count = 2,  .start = 0.04f, .spread = 0.08f, .lowHertz = 280,  .highHertz = 420,  .gain = 0.9f},
    {.count = 22, .start = 0.08f, .spread = 0.55f, .lowHertz = 650,  .highHertz = 2800, .gain = 0.45f, .fadeTo = 0.2f},
};

// A knuckle strikes the pane twice. The water damps the glass, and rumbles for a while.
constexpr Tone KnockTones[] = {
    {.start = 0,     .hertz = 196,  .gain = 1,     .envelope = Struck(0.16f)},
    {.start = 0,     .hertz = 467,  .gain = 0.7f,  .envelope = Struck(0.1f)},
    {.start = 0,     .hertz = 1130, .gain = 0.4f,  .envelope = Struck(0.07f)},
    {.start = 0,     .hertz = 2380, .gain = 0.15f, .envelope = Struck(0.09f)},
    {.start = 0.19f, .hertz = 188,  .gain = 0.85f, .envelope = Struck(0.18f)},
    {.start = 0.19f, .hertz = 452,  .gain = 0.55f, .envelope = Struck(0.1f)},
    {.start = 0.19f, .hertz = 1130, .gain = 0.3f,  .envelope = Struck(0.07f)},
    {.start = 0.19f, .hertz = 2380, .gain = 0.1f,  .envelope = Struck(0.09f)},
};
// Starts at 0.02 s in the only layer that uses it, and so ends at 1.47 s, just before the recipe's
// 1.5 s.
constexpr Envelope Rumble = {.length = 1.45f, .attack = 0.1f, .halfLife = 0.35f, .release = 0.6f};
// The two short clicks coincide with the two groups of tones, at 0 and 0.19 s. To move the second
// knock, change its tones and its click together. One rumble spans both.
constexpr Noise KnockNoises[] = {
    {.start = 0,     .hertz = 1800, .sharpness = 0.6f, .gain = 0.5f,  .envelope = Struck(0.025f)},
    {.start = 0.19f, .hertz = 1700, .sharpness = 0.6f, .gain = 0.4f,  .envelope = Struck(0.025f)},
    {.start = 0.02f, .hertz = 110,  .sharpness = 2,    .gain = 0.2f,  .envelope = Rumble},
};

// The second note is higher by a ratio of about 3/2 and enters while the first still rings. It
// ends at 0.24 s, just inside the 0.25 s of the recipe.
constexpr Tone CameraTargetTones[] = {
    {.start = 0,     .hertz = 784,  .gain = 0.8f,  .envelope = Struck(0.14f, 0.006f)},
    {.start = 0.06f, .hertz = 1175, .gain = 1,     .envelope = Struck(0.18f, 0.006f)},
};

// Grains slide.
constexpr Noise BrushNoises[] = {
    {.start = 0,     .hertz = 1500, .glide = 1.5f, .sharpness = 1,    .gain = 1,    .envelope = Swell(0.3f)},
    {.start = 0.02f, .hertz = 4200, .glide = 0.8f, .sharpness = 1.5f, .gain = 0.4f, .envelope = Swell(0.26f)},
};

// A gulp, and two bright notes.
constexpr Tone FishTendedTones[] = {
    {.start = 0.08f, .hertz = 784,  .gain = 0.5f,  .envelope = Struck(0.4f, 0.008f)},
    {.start = 0.18f, .hertz = 1175, .gain = 0.45f, .envelope = Struck(0.55f, 0.008f)},
    {.start = 0.18f, .hertz = 2350, .gain = 0.06f, .envelope = Struck(0.25f, 0.008f)},
};
// One bubble falls in each half of the spread, and the last starts by 0.085 s, about when the
// first note enters. The tuning raises the gulp along with the notes.
constexpr BubbleSwarm FishTendedBubbles[] = {
    {.count = 2,  .start = 0.005f, .spread = 0.08f, .lowHertz = 380, .highHertz = 520,  .gain = 0.9f},
};

// A rising chord, whose last note returns like an echo sounder's.
constexpr Tone ScanTones[] = {
    {.start = 0,     .hertz = 523.25f, .gain = 0.7f,  .envelope = Struck(0.7f, 0.008f)},
    {.start = 0.1f,  .hertz = 784,     .gain = 0.7f,  .envelope = Struck(0.7f, 0.008f)},
    {.start = 0.2f,  .hertz = 1046.5f, .gain = 0.7f,  .envelope = Struck(0.8f, 0.008f)},
    {.start = 0.3f,  .hertz = 1568,    .gain = 0.8f,  .envelope = Struck(1.1f, 0.008f)},
    {.start = 0.65f, .hertz = 1568,    .gain = 0.25f, .envelope = Struck(0.8f, 0.02f)},
    {.start = 1,     .hertz = 1568,    .gain = 0.08f, .envelope = Struck(0.7f, 0.03f)},
};

// The pump hums, the water trickles, and an air stone bubbles. Its smallest bubbles burst at the surface: they sparkle.
constexpr Tone TankTones[] = {
    {.hertz = 98,      .gain = 0.07f,  .envelope = Steady},
    {.hertz = 98.25f,  .gain = 0.015f, .envelope = Steady},
    {.hertz = 196,     .gain = 0.03f,  .envelope = Steady},
    {.hertz = 294,     .gain = 0.01f,  .envelope = Steady},
};
// Each noise crosses into itself at its own start, one at 1 s and the other at 5 s. Its end and
// its beginning are unrelated noise, whose sum is briefly weaker than either alone, so the two
// dips are kept apart from each other and from the seam of the tones at 0 s.
constexpr Noise TankNoises[] = {
    {.start = 1,     .hertz = 420,  .sharpness = 0.6f, .gain = 0.035f, .pan = -0.8f, .envelope = Steady},
    {.start = 5,     .hertz = 480,  .sharpness = 0.6f, .gain = 0.035f, .pan = 0.8f,  .envelope = Steady},
};
// Each swarm covers the whole loop, and what still rings at its end goes on at the start. `fadeTo`
// has to stay 1 here, or the loudness would jump at each repeat. The slots keep the flow even: 17
// bubbles get 0.47 s each, and 900 get about 9 ms.
constexpr BubbleSwarm TankBubbles[] = {
    {.count = 17,  .spread = LoopSeconds, .lowHertz = 300,  .highHertz = 560,  .gain = 0.4f},
    {.count = 150, .spread = LoopSeconds, .lowHertz = 520,  .highHertz = 1400, .gain = 0.5f},
    {.count = 330, .spread = LoopSeconds, .lowHertz = 1300, .highHertz = 3200, .gain = 0.2f},
    {.count = 900, .spread = LoopSeconds, .lowHertz = 2600, .highHertz = 6500, .gain = 0.16f},
};

// The sea rumbles; the diver draws one slow breath, and its bubbles rise.
constexpr Noise DiveNoises[] = {
    {.start = 1,     .hertz = 95,   .sharpness = 0.7f, .gain = 0.12f, .pan = -0.8f, .envelope = Steady},
    {.start = 5,     .hertz = 110,  .sharpness = 0.7f, .gain = 0.12f, .pan = 0.8f,  .envelope = Steady},
    {.start = 0.6f,  .hertz = 1500, .glide = 1.35f, .sharpness = 2.5f, .gain = 0.075f, .envelope = Swell(2)},
    {.start = 3.4f,  .hertz = 260,  .glide = 1.3f,  .sharpness = 1,    .gain = 0.2f,   .envelope = Swell(2.6f)},
};
// The first two swarms belong to the breath out, whose noise lasts from 3.4 to 6 s. They may fade
// because they end before the loop does. The third covers the whole loop and so keeps its gain.
constexpr BubbleSwarm DiveBubbles[] = {
    {.count = 55, .start = 3.6f, .spread = 2.2f,        .lowHertz = 150,  .highHertz = 520,  .gain = 0.6f,  .fadeTo = 0.35f},
    {.count = 70, .start = 3.9f, .spread = 3.2f,        .lowHertz = 480,  .highHertz = 1400, .gain = 0.3f,  .fadeTo = 0.1f},
    {.count = 90,                .spread = LoopSeconds, .lowHertz = 1800, .highHertz = 5200, .gain = 0.08f},
};

// A new `SoundId` needs an entry here and a case in `GroupNameOf`. The entries aren't in the order
// of the ids, so look one up by its id, not by its index. The peak alone sets how large a sound's
// samples get; raising all gains of its layers by the same factor changes nothing.
constexpr Sound Sounds[] = {
    {.id = SoundId::FoodDrop,
     .recipe = {.seconds = 0.45f, .peak = 0.34f, .noises = FoodDropNoises, .bubbles = FoodDropBubbles},
     .tunings = ThreeVariations, .minGap = 0.16f},
    {.id = SoundId::FoodThrow,
     .recipe = {.seconds = 0.45f, .peak = 0.34f, .noises = FoodThrowNoises, .bubbles = FoodThrowBubbles},
     .tunings = ThreeVariations, .minGap = 0.16f},
    {.id = SoundId::Splash,
     .recipe = {.seconds = 0.75f, .peak = 0.4f, .noises = SplashNoises, .bubbles = SplashBubbles},
     .tunings = ThreeVariations, .minGap = 0.27f},
    {.id = SoundId::Knock,
     .recipe = {.seconds = 1.5f, .peak = 0.5f, .tones = KnockTones, .noises = KnockNoises},
     .tunings = ThreeVariations, .minGap = 0.3f, .musicDucking = -14},
    {.id = SoundId::CameraTarget,
     .recipe = {.seconds = 0.25f, .peak = 0.14f, .tones = CameraTargetTones},
     .tunings = OneVariation},
    {.id = SoundId::Brush,
     .recipe = {.seconds = 0.32f, .peak = 0.14f, .noises = BrushNoises},
     .tunings = ThreeVariations, .minGap = 0.13f},
    {.id = SoundId::FishTended,
     .recipe = {.seconds = 0.75f, .peak = 0.22f, .tones = FishTendedTones, .bubbles = FishTendedBubbles},
     .tunings = ThreeNotes, .minGap = 0.1f},
    {.id = SoundId::Scan,
     .recipe = {.seconds = 1.75f, .peak = 0.3f, .tones = ScanTones},
     .tunings = OneVariation, .musicDucking = -10},
    {.id = SoundId::TankLoop, .role = Role::Ambience,
     .recipe = {.seconds = LoopSeconds, .channels = 2, .peak = 0.14f, .tones = TankTones, .noises = TankNoises, .bubbles = TankBubbles},
     .tunings = OneVariation, .fadeInTime = 0.4f},
    // The world plays this one at a third of its volume.
    {.id = SoundId::DiveLoop, .role = Role::Ambience,
     .recipe = {.seconds = LoopSeconds, .channels = 2, .peak = 0.8f, .noises = DiveNoises, .bubbles = DiveBubbles},
     .tunings = OneVariation},
};
// clang-format on
}

// The view stays valid for the whole run, and the constant table can be read even during static
// initialization.
std::span<const Sound> All() { return Sounds; }

}
