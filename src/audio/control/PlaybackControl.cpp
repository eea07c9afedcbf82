#include "audio/control/PlaybackControl.h"

namespace game {

void PlaybackControl::StopGroup(std::string_view /*groupName*/) {
    // TODO(playing): build
}

void PlaybackControl::StopGroupOfTransform(const engine::Transform& /*transform*/, std::string_view /*groupName*/) {
    // TODO(playing): build
}

void PlaybackControl::PauseGroupOfTransform(const engine::Transform& /*transform*/, std::string_view /*groupName*/) {
    // TODO(playing): build
}

void PlaybackControl::UnpauseGroupOfTransform(const engine::Transform& /*transform*/, std::string_view /*groupName*/) {
    // TODO(playing): build
}

}
