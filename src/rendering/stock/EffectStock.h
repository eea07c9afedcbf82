#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

class PostEffectProfile;

enum class EffectLook : std::uint8_t {
    Tank,   ///< clear and rich, with glowing lamps
    Room,   ///< warm and soft, for a walk around the tank
    Dive    ///< deep blue shadows, a mask's vignette, and the sun's rays
};

/// The content of the post effect.
namespace EffectStock {

/// Registers the dirt and the shafts' pattern with the current world. They are painted when an effect first draws.
void RegisterTextures();
Ref<PostEffectProfile> CreateProfile(EffectLook look);

}

}
