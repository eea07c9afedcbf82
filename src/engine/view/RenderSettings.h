#pragma once
#include "engine/assets/Material.h"

namespace engine {

/// The ambient light, fog and sky of a world. A camera reads them after its pre-render calls.
struct RenderSettings {
    static RenderSettings& Current();

    Color ambientLight = {0.2f, 0.2f, 0.2f};
    bool fog = false;
    Color fogColor = {0.5f, 0.5f, 0.5f};
    float fogStartDistance = 0;   ///< fog grows linearly with the distance from the eye
    float fogEndDistance = 300;
    /// Drawn behind everything by cameras that clear to the sky. In its shader, `worldPosition` is the direction from the eye.
    Ref<Material> skybox;
};

}
