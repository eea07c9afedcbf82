#pragma once

namespace engine {
class AudioSource;
}

/// The values of `AudioSource::priority`, where a smaller number is more important.
namespace game::VoicePriority {

inline constexpr int Top = 0;
inline constexpr int High = 16;
inline constexpr int Low = 128;

/// With `Counts`, a voice that doesn't loop fades to a tenth of its audibility while its clip plays.
enum class Age { Ignored, Counts };

/// Sets a priority from `High` to `Low` by how loud the source is at the listener. A flat source gets `High`.
/// Changes nothing without a listener.
void SetAudibilityPriority(engine::AudioSource& source, Age age);

}
