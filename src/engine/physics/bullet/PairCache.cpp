/*
 * Mirrors Bullet's pair array in a map from each proxy to its partners, so that the pairs of one
 * proxy are found without a scan. Both overrides that add and remove let Bullet act first and
 * change the map only if the pair count changed. Each pair is listed under both of its proxies.
 */
#include "engine/physics/bullet/PairCache.h"
#include <algorithm>

namespace engine::bullet {

btBroadphasePair* PairCache::addOverlappingPair(btBroadphaseProxy* proxy, btBroadphaseProxy* other) {
    const auto count = GetCount();
    auto pair = btHashedOverlappingPairCache::addOverlappingPair(proxy, other);
    if (GetCount() == count) return pair;   // refused, or known
    partners_[proxy].push_back(other);
    partners_[other].push_back(proxy);
    return pair;
}

void* PairCache::removeOverlappingPair(btBroadphaseProxy* proxy, btBroadphaseProxy* other, btDispatcher* dispatcher) {
    const auto count = GetCount();
    auto userInfo = btHashedOverlappingPairCache::removeOverlappingPair(proxy, other, dispatcher);
    if (GetCount() == count) return userInfo;
    Forget(proxy, other);
    Forget(other, proxy);
    return userInfo;
}

// The proxy must have `other` as a partner. The order of partners is lost, which is harmless
// because `PositionsOf` sorts.
void PairCache::Forget(btBroadphaseProxy* proxy, btBroadphaseProxy* other) {
    auto entry = partners_.find(proxy);
    auto& partners = entry->second;
    *std::find(partners.begin(), partners.end(), other) = partners.back();
    partners.pop_back();
    if (partners.empty()) partners_.erase(entry);
}

std::vector<int> PairCache::PositionsOf(btBroadphaseProxy* proxy) {
    std::vector<int> positions;
    auto entry = partners_.find(proxy);
    if (entry == partners_.end()) return positions;
    // Positions hold only until a pair is removed, since removal moves the last pair.
    for (auto other : entry->second) positions.push_back(int(findPair(proxy, other) - getOverlappingPairArrayPtr()));
    std::sort(positions.begin(), positions.end());
    return positions;
}

void PairCache::cleanProxyFromPairs(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
    // Cleaning leaves the pairs in place, so the positions stay valid throughout.
    for (auto position : PositionsOf(proxy)) cleanOverlappingPair(getOverlappingPairArray()[position], dispatcher);
}

void PairCache::removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
    auto positions = PositionsOf(proxy);
    // With 8 pairs and positions 2, 5, 7, removing 2 moves pair 7 there. The 7 is dropped and 2 is
    // removed again, then 5, just as Bullet's own scan would go.
    for (std::size_t next = 0; next < positions.size();) {
        // the world's last pair takes the removed one's place, and may be the next to go
        const auto isLastOwn = next + 1 < positions.size() && positions.back() == GetCount() - 1;
        auto& pair = getOverlappingPairArray()[positions[next]];
        removeOverlappingPair(pair.m_pProxy0, pair.m_pProxy1, dispatcher);
        if (isLastOwn) positions.pop_back();
        else ++next;
    }
}

}
