#pragma once
#include "engine/scene/LayerMask.h"
#include "rendering/SceneLayers.h"

namespace game {

/// The layers of the scene, and what its cameras, lights and creatures meet there.
struct WorldLayers : SceneLayers {
    /// Seen by the main camera and lit by the scene's light, whatever the profile says.
    static constexpr int SharedLayer = 4;
    static constexpr int GizmoLayer = 20;
    /// Seen and lit only by the showcase.
    static constexpr int ShowcaseLayer = 21;

    /// A `RenderProfile` has the layers of its scene.
    static constexpr WorldLayers Of(const SceneLayers& layers) { return {layers}; }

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
