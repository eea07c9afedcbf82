#pragma once
#include "engine/math/Quaternion.h"
#include "engine/scene/Component.h"

namespace engine {
class MeshFilter;
class Rigidbody;
}

namespace game {

class SceneHost;
class WorldManager;

/// How a flake enters the water.
enum class FlakeStart : std::uint8_t {
    Floating,    ///< flat on the surface, where it stays for up to 2.5 seconds
    Submerged,   ///< turned at random
};

/// One piece of food from the `FoodPool`. It hovers, sinks with the current, and dissolves in its last second.
class DriftingFlake : public engine::Component {
public:
    static constexpr float Lifetime = 15;   ///< seconds

    /// For the pool only.
    explicit DriftingFlake(WorldManager& world);

    /// Does nothing unless the flake is free. `meshIndex` chooses its picture; every number is valid.
    void Spawn(const engine::Vector3& position, int meshIndex, int kind, FlakeStart start);
    /// Returns the flake to the pool, if it is in the water.
    void DeactivateIfAllowed();

    engine::Vector3 GetPosition() const;
    /// The kind of food, as `ICreatureHolder` takes it.
    int GetKind() const { return kind_; }
    bool IsKinematic() const;
    void SetKinematic(bool kinematic);

    void Awake() override;
    void FixedUpdate() override;

private:
    void PlaceAtRest(const engine::Vector3& position, const engine::Quaternion& rotation);
    void Drift(const SceneHost& host);

    WorldManager& world_;
    Ref<engine::Rigidbody> body_;
    Ref<engine::MeshFilter> quad_;
    int kind_ = 0;
    float hoverTime_ = 0;   ///< seconds left
    float life_ = 0;        ///< seconds left
    float sinkSpeed_ = 0;   ///< an acceleration; also the phase of the bobbing
    engine::Vector3 spinAxis_;
};

}
