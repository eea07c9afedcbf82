#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
}

namespace game {

/// Where the haze of cloudy water lies, in world units from the camera. The defaults are clear water.
struct HazeSettings {
    float distance = 1000;   ///< from here on the haze is full
    float range = 10;        ///< it begins this much nearer
    float spread = 1.75f;    ///< the full blur's radius, in thousandths of the image's height

    bool operator==(const HazeSettings&) const = default;
};

/// Blurs what lies far from the camera on the same object. Add it before a `PostEffect`.
class HazeEffect final : public engine::Component {
public:
    HazeSettings settings;

    HazeEffect();
    ~HazeEffect() override;

    void OnEnable() override;
    void OnRenderImage(const Ref<engine::RenderTexture>& source, const Ref<engine::RenderTexture>& destination) override;

private:
    Ref<engine::Material> material_;
};

}
