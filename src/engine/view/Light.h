#pragma once
#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"

namespace engine {

enum class LightType : std::uint8_t { Directional, Spot };

/// Shines along its transform's z axis. A renderer is lit by the strongest directional light whose mask contains its layer;
/// spot lights light nothing.
class Light : public Component {
public:
    LightType type = LightType::Directional;
    Color color = Color::white;
    float intensity = 1;
    LayerMask cullingMask = LayerMask::All();

    void OnEnable() override;
    void OnDisable() override;
};

}
