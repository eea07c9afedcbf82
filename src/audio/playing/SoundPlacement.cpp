/*
 * Maps a placement setting to the matching call of the sound player, with the caller's own
 * transform as the place; `ByName` ignores that transform.
 */
#include "audio/playing/SoundPlacement.h"
#include "audio/AudioManager.h"
#include "audio/playing/SoundPlayer.h"

namespace game {

PlayResult PlayPlaced(SoundPlacement placement, engine::Transform& own, std::string_view groupName, const PlayRequest& request) {
    auto manager = AudioManager::GetInstance();
    if (!manager) return {};
    switch (placement) {
        case SoundPlacement::ByName: return manager->Sounds().PlaySoundByName(groupName, request);
        case SoundPlacement::AtTransform: return manager->Sounds().PlaySoundAtTransform(groupName, own, request);
        case SoundPlacement::FollowTransform: return manager->Sounds().PlaySoundFollowing(groupName, own, request);
    }
    // Reached only with a value outside the enum, which plays nothing.
    return {};
}

}
