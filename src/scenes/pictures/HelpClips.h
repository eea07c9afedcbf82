#pragma once
#include "api/IVideoClipService.h"
#include "engine/effects/VideoClip.h"

/// The help videos: simple drawings of what the player does with the pointer.
namespace game::HelpClips {

/// Returns null for an unknown kind.
Ref<engine::VideoClip> Create(ClipKind kind);

}
