#pragma once
#include <BulletCollision/BroadphaseCollision/btOverlappingPairCache.h>
#include <unordered_map>
#include <vector>

namespace engine::bullet {

/// Bullet's cache of overlapping bodies, which searches all pairs of the world whenever a body leaves it. This one knows the pairs of
/// each body. It keeps them in the same order, on which the solver's results depend.
class PairCache final : public btHashedOverlappingPairCache {
public:
    btBroadphasePair* addOverlappingPair(btBroadphaseProxy* proxy, btBroadphaseProxy* other) override;
    void* removeOverlappingPair(btBroadphaseProxy* proxy, btBroadphaseProxy* other, btDispatcher* dispatcher) override;
    void cleanProxyFromPairs(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;
    void removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;

private:
    void Forget(btBroadphaseProxy* proxy, btBroadphaseProxy* other);
    /// Returns the positions of the proxy's pairs, in ascending order.
    std::vector<int> PositionsOf(btBroadphaseProxy* proxy);

    std::unordered_map<btBroadphaseProxy*, std::vector<btBroadphaseProxy*>> partners_;
};

}
