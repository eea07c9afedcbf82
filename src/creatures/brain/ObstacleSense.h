#pragma once
#include "base/Ref.h"
#include "engine/math/Vector.h"
#include <optional>
#include <vector>

namespace engine {
class Collider;
struct Ray;
struct RaycastHit;
}

namespace game {

class CreatureBrain;

/// Looks along a fish's heading, and finds the way past what lies there. It keeps to each way for a second, while the fish turns.
class ObstacleSense {
public:
    explicit ObstacleSense(CreatureBrain& brain);

    /// Returns a unit direction; nothing when the way is clear or the fish clings.
    std::optional<engine::Vector3> SenseObstacle();
    /// The collider of the water's surface; empty while the host has none.
    Ref<engine::Collider> GetBoundaryCollider();

    /// An engaged collider is being grazed, and is no obstacle.
    void Engage(const WeakRef<engine::Collider>& collider);
    void Disengage(const WeakRef<engine::Collider>& collider) { std::erase(engaged_, collider); }
    bool IsEngaged(const WeakRef<engine::Collider>& collider) const;

private:
    struct AvoidMemory {
        WeakRef<engine::Collider> collider;
        engine::Vector3 direction;
        float expiry = 0;   ///< game time
    };

    std::optional<engine::RaycastHit> FindObstacle(const engine::Ray& ahead, float reach);
    bool Remembers(const WeakRef<engine::Collider>& collider) const;
    /// Returns the way along the obstacle or away from it.
    engine::Vector3 Deflect(const engine::RaycastHit& hit, const engine::Vector3& origin) const;
    /// Returns the way, flattened and turned from a second obstacle and from the water's surface.
    engine::Vector3 Clear(engine::Vector3 way, const engine::Vector3& origin, float reach) const;

    CreatureBrain& brain_;
    std::vector<AvoidMemory> memories_;
    std::vector<WeakRef<engine::Collider>> engaged_;
    WeakRef<engine::Collider> boundary_;
};

}
