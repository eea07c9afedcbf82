#pragma once
#include "base/Ref.h"
#include "engine/math/Shapes.h"
#include "world/food/FlakeLook.h"
#include <vector>

namespace game {

class DriftingFlake;
class ISceneCreature;
class SceneHost;
class WorldManager;
enum class FlakeStart : std::uint8_t;

/// The world's 40 flakes of food, and which creature is drawn to which. `WorldManager::Food` returns it.
class FoodPool {
public:
    static constexpr int Capacity = 40;
    static constexpr int PelletsPerDrop = 2;

    explicit FoodPool(WorldManager& world);
    ~FoodPool();
    /// Makes the flakes. No further one is ever made.
    void CreatePelletPool();
    const FlakeLook& GetLook() const { return look_; }

    // Dropping. Both do nothing without a host or a free flake, or so soon after the last drop that the pool could run dry.
    /// Drops flakes on the surface above or below the point; anywhere on the surface if the point is beside the tank.
    void DropFoodAtPoint(const engine::Vector3& point, int kind);
    /// Drops flakes near the ray's way through a tank, but none into the ground. Returns whether any was dropped.
    bool DropFoodAlongRay(const engine::Ray& ray, int kind);
    /// Drops flakes before the creature's mouth. One that wants food is drawn to them at once.
    void DropFoodBefore(const Ref<ISceneCreature>& creature, int kind);

    // The flakes.
    /// In the order in which they were dropped.
    const std::vector<Ref<DriftingFlake>>& ActivePellets() const { return activePellets_; }
    const std::vector<Ref<DriftingFlake>>& FreePellets() const { return freePellets_; }
    /// For the flake itself. These move it to the other list, and return false if it is there already.
    bool TakePellet(DriftingFlake& pellet);
    bool ReleasePellet(DriftingFlake& pellet);
    void ReleaseAllPellets();
    void SetPelletsPaused(bool paused);

    // Who wants what. At night no creature is drawn to a flake.
    /// Returns the flake that the creature is drawn to; empty when there is none.
    Ref<DriftingFlake> GetPelletFor(const ISceneCreature& creature) const;
    /// Offers the flakes in turn, one in a quarter of a second. Called in every frame.
    void AttractionStep();
    /// Draws to the flake those creatures that notice it and have no nearer one.
    void OfferPellet(DriftingFlake& pellet);

private:
    struct Attraction {
        WeakRef<ISceneCreature> creature;
        Ref<DriftingFlake> pellet;
    };

    /// Returns the current host if food may be dropped now.
    SceneHost* HostToFeed() const;
    Ref<DriftingFlake> Launch(const engine::Vector3& position, int kind, FlakeStart start);
    void Attract(const Ref<ISceneCreature>& creature, DriftingFlake& pellet);
    bool Prefers(const ISceneCreature& creature, const DriftingFlake& pellet) const;

    WorldManager& world_;
    FlakeLook look_;
    std::vector<Ref<DriftingFlake>> activePellets_;
    std::vector<Ref<DriftingFlake>> freePellets_;
    std::vector<Attraction> attractions_;   ///< at most one for each creature
    double lastDropTime_ = 0;
    double lastAttractionTime_ = 0;
    std::size_t attractionIndex_ = 0;   ///< of the active flake that was offered last
};

}
