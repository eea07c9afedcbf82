#pragma once
#include "base/Ref.h"

namespace engine {
class Camera;
}

namespace game {

/// The diver as the world steers it: a camera that takes the view from the rig while a dive site is shown.
class IDiver : public virtual Shared {
public:
    virtual void SetActive(bool on) = 0;
    virtual bool IsCameraEnabled() const = 0;
    virtual engine::Camera& GetCamera() const = 0;
    /// A frozen diver ignores all input.
    virtual void SetFrozen(bool frozen) = 0;
    /// The rays of light near the surface.
    virtual void SetSurfaceEffectEnabled(bool enabled) = 0;
};

}
