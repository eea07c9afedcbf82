#include "audio/playing/SoundPlayer.h"

namespace game {

PlayResult SoundPlayer::PlaySoundByName(std::string_view /*groupName*/, const PlayRequest& /*request*/) {
    // TODO(playing): build
    return {};
}

PlayResult SoundPlayer::PlaySoundAtTransform(std::string_view /*groupName*/, engine::Transform& /*origin*/,
                                             const PlayRequest& /*request*/) {
    // TODO(playing): build
    return {};
}

PlayResult SoundPlayer::PlaySoundFollowing(std::string_view /*groupName*/, engine::Transform& /*origin*/, const PlayRequest& /*request*/) {
    // TODO(playing): build
    return {};
}

PlayResult SoundPlayer::PlaySoundAtPosition(std::string_view /*groupName*/, const engine::Vector3& /*position*/,
                                            const PlayRequest& /*request*/) {
    // TODO(playing): build
    return {};
}

}
