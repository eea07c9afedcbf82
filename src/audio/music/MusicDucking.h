#pragma once
#include "audio/support/Fade.h"
#include "audio/support/IdList.h"
#include <optional>

namespace game {

struct MusicDuckGroup;

enum class DuckState : std::uint8_t { Idle, Begin, Holding, Rising };

/// The factor by which a sound lowers one player's music, over unscaled time.
class MusicDucking {
public:
    DuckState State() const { return state_; }
    /// 1 while idle.
    float GetFactor() const { return factor_; }

    /// The factor drops with the next step, and is back at 1 when the sound ends at the latest.
    void Begin(InstanceId sound, float soundSeconds, const MusicDuckGroup& rule);
    /// Starts the rise at once if this sound is holding the music down.
    void OnSoundEnded(InstanceId sound);
    void Step();
    void Reset() { *this = {}; }

private:
    DuckState state_ = DuckState::Idle;
    float factor_ = 1;
    Fade rise_;
    float riseTime_ = 0;
    std::optional<InstanceId> sound_;
};

}
