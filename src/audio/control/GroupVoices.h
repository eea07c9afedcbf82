#pragma once

namespace game {
struct SoundGroupEntry;
}

/// What the operations by group and those by bus both do to the voices of one group.
namespace game::GroupVoices {

/// Stops the playing and paused voices that started more than `age` unscaled seconds ago; after a fade if `fadeSeconds` is above 0.
void EndOlderThan(SoundGroupEntry& group, float age, float fadeSeconds);
/// Adds the offset to the pitch of the active voices, after ending their present glides. Returns how many there were.
int GlidePitch(SoundGroupEntry& group, float offset, float seconds);
/// Logs an error and returns false for an offset beyond the range of pitches.
bool CheckPitchOffset(float offset);

}
