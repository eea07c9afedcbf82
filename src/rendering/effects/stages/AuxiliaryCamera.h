#pragma once
#include "engine/view/Camera.h"

namespace game {

/// A hidden camera that renders masks and glow layers from another camera's point of view. It is created at first use.
class AuxiliaryCamera {
public:
    /// Returns it with the other's settings, set to fill its whole target with these layers on the background.
    engine::Camera& Imitate(const engine::Camera& other, engine::LayerMask layers, const engine::Color& background);
    void Destroy();

private:
    WeakRef<engine::GameObject> object_;
    WeakRef<engine::Camera> camera_;
};

}
