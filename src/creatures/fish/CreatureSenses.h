#pragma once
#include "engine/math/Shapes.h"
#include "engine/physics/QueryTypes.h"
#include "world/manager/WorldLayers.h"
#include <array>
#include <optional>
#include <span>
#include <vector>

namespace game {

class Creature;
class ISceneCreature;

/// What a fish perceives: its neighbours, its prey, and what lies in its way. Without a host it finds no spots and no mates.
class CreatureSenses {
public:
    explicit CreatureSenses(Creature& creature);
    ~CreatureSenses();

    /// How far it sees: from 20 to 100, growing with the fish.
    float GetRange() const;
    /// Half the body's height or width, whichever is larger.
    float Radius() const;
    /// The layers of the fish's render profile.
    const WorldLayers& Layers() const { return layers_; }

    /// Looks for the fish in range, at most once in ten frames.
    void RefreshNearby();
    void ClearNearby();

    /// Returns the prey that is most nearly straight ahead, within 50 units and in clear sight; empty when there is none.
    Ref<Creature> FindBestTarget();
    /// Draws one of the host's dressing spots, and returns it unless an item hides it or it is within one unit.
    std::optional<engine::Vector3> TryClearPathToSpot() const;
    /// Returns where the fish would meet an item, if that surface faces it within 60 degrees.
    std::optional<engine::RaycastHit> LookAhead() const;
    /// Fills `mates` from its start with the host's fish of the same design, this one included, and returns their number.
    int CollectMates(std::span<WeakRef<Creature>> mates) const;
    std::span<const Ref<ISceneCreature>> GetHostCreatures() const;

private:
    /// Whether an obstacle is in the way of the fish's body.
    bool IsBlocked(const engine::Vector3& start, const engine::Vector3& way) const;
    std::optional<engine::RaycastHit> CastAtItems(const engine::Ray& ray, float distance) const;

    Creature& creature_;
    WorldLayers layers_;
    std::vector<WeakRef<Creature>> nearby_;
    std::array<Ref<engine::Collider>, 30> hitBuffer_;
    int lastRefreshFrame_ = 0;
};

}
