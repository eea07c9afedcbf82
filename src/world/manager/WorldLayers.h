#pragma once
#include "engine/scene/LayerMask.h"

namespace game {

class RenderProfile;

/// The layers of the scene. Colliders and what is drawn lie on different ones.
struct WorldLayers {
    /// Seen by the main camera and lit by the scene's light, whatever the profile says.
    static constexpr int SharedLayer = 4;
    static constexpr int GizmoLayer = 20;
    /// Seen and lit only by the showcase.
    static constexpr int ShowcaseLayer = 21;

    // Colliders.
    int creatureLayer = 0;
    int groundLayer = 0;   ///< also the tank's boundary
    int itemLayer = 0;
    int plantLayer = 0;

    // What is drawn.
    int creatureRenderLayer = 9;
    int itemRenderLayer = 11;   ///< also the ground and walls with a background
    int glassLayer = 0;
    int waterLayer = 0;
    int roomLayer = 17;
    int mirrorCopyLayer = 0;   ///< seen only in mirrors

    static WorldLayers Of(const RenderProfile& profile);

    /// What a camera in a host's scene shows while nothing is edited.
    constexpr engine::LayerMask ViewMask() const {
        return engine::LayerMask::Of({SharedLayer, creatureRenderLayer, itemRenderLayer, glassLayer, waterLayer, roomLayer});
    }
    /// What mirrors show.
    constexpr engine::LayerMask ReflectionMask() const { return engine::LayerMask::Of({creatureRenderLayer, itemRenderLayer}); }
    /// What a creature can't swim through.
    constexpr engine::LayerMask ObstacleMask() const { return engine::LayerMask::Of({itemLayer, groundLayer}); }
    /// The obstacles and the plants.
    constexpr engine::LayerMask SolidMask() const { return ObstacleMask() | engine::LayerMask::Of({plantLayer}); }
    /// Everything that has colliders.
    constexpr engine::LayerMask PhysicalMask() const { return SolidMask() | engine::LayerMask::Of({creatureLayer}); }
};

}
