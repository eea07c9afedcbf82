#pragma once
#include "engine/physics/bullet/ColliderProxy.h"
#include <BulletCollision/BroadphaseCollision/btDispatcher.h>
#include <BulletCollision/NarrowPhaseCollision/btPersistentManifold.h>
#include <array>

namespace engine::bullet {

/// Collects the pairs that touch in a step, compares them with the step before, and makes the collision and trigger calls.
/// The calls come only after everything is collected, so they may change and destroy whatever they like.
class ContactMessages {
public:
    static bool ListensToTriggers(const ColliderProxy& proxy);

    /// Adds the touching pairs that have a listener.
    void AddCollisions(btDispatcher& dispatcher);
    void AddTriggerOverlap(const ColliderProxy& trigger, const ColliderProxy& other) { overlaps_.emplace_back(trigger, other); }
    void Send();

private:
    using PairKey = std::pair<std::uint64_t, std::uint64_t>;
    struct Pair {
        Ref<Collider> first;
        Ref<Collider> second;
        PairKey key;   ///< the same in either order

        Pair(const ColliderProxy& first, const ColliderProxy& second);
        bool operator<(const Pair& other) const { return key < other.key; }
    };
    struct Point {
        Vector3 position;
        Vector3 normal;   ///< from the second collider to the first
        float separation = 0;
    };
    struct Touch : Pair {
        using Pair::Pair;
        Vector3 relativeVelocity;   ///< of the second collider against the first
        std::array<Point, MANIFOLD_CACHE_SIZE> points;
        std::size_t pointCount = 0;
        bool isAsleep = false;
    };

    void AddCollision(const btPersistentManifold& manifold);
    static void SendCollision(const Touch& touch, bool toFirst, bool isNew);
    void SendCollisions();
    void SendTriggers();

    std::vector<Touch> touches_;
    std::vector<PairKey> previousTouches_;   ///< sorted
    std::vector<Pair> overlaps_;
    std::vector<Pair> previousOverlaps_;   ///< sorted
};

}
