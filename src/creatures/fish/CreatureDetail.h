#pragma once
#include "engine/scene/Coroutine.h"

namespace engine {
class Camera;
}

namespace game {

class Creature;

enum class DetailMode : std::uint8_t {
    Full,
    Reduced,   ///< stiff, without skinning and without cloth
};

/// Chooses how much of a fish is simulated from its size on the screen.
class CreatureDetail {
public:
    explicit CreatureDetail(Creature& creature) : creature_(creature) {}

    DetailMode GetMode() const { return mode_; }
    /// Reducing locks the joints at once, and swaps the renderers at the end of the next frame that has a fixed step.
    void SetMode(DetailMode mode);
    /// Reduces a fish that is behind the camera or spans less than a twentieth of its view. An invisible one keeps its mode.
    void Update(const engine::Camera& camera);

private:
    bool IsInsignificant(const engine::Camera& camera) const;
    void ReduceLookLater();

    Creature& creature_;
    DetailMode mode_ = DetailMode::Full;
    Ref<engine::Coroutine> pendingReduction_;
};

}
