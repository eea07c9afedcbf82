#pragma once
#include "rendering/RenderManager.h"

namespace game {

enum class RenderQuality : std::uint8_t {
    Full,
    Small   ///< for tests: coarse meshes and tiny textures
};

/// This folder's content.
namespace RenderStock {

/// Needs no world.
Ref<RenderProfile> CreateProfile(RenderQuality quality = RenderQuality::Full);
/// Puts the render manager into the current world, with its profile, baking rig, thumbnail camera and light, and registers the material
/// library and the effects' textures. They survive scene loads. Nothing is painted or drawn yet. When the world has a manager already, that one is returned.
Ref<RenderManager> AddToScene(RenderQuality quality = RenderQuality::Full);

}

}
