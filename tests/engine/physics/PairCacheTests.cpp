/*
 * Runs the same random additions and removals on PairCache and on Bullet's own hashed pair cache,
 * and compares their lists after each step. Bullet fills the gap of a removed pair with the last
 * one, so the order depends on the whole history and one deviation shows up soon. The seed is
 * fixed, which makes a failing step repeatable.
 */
#include "engine/physics/bullet/PairCache.h"
#include <array>
#include <gtest/gtest.h>
#include <random>

namespace engine::bullet {
namespace {

using Pairs = std::vector<std::pair<int, int>>;

// Keeps the order of the array and of the two proxies within a pair, since both are part of the
// comparison.
Pairs PairsOf(btHashedOverlappingPairCache& cache) {
    Pairs pairs;
    for (int i = 0; i < cache.getNumOverlappingPairs(); ++i) {
        auto& pair = cache.getOverlappingPairArray()[i];
        pairs.emplace_back(pair.m_pProxy0->getUid(), pair.m_pProxy1->getUid());
    }
    return pairs;
}

TEST(PairCache, ListsThePairsInTheSameOrderAsBulletsOwnWhateverComesAndGoes) {
    // The caches hold pointers to these proxies, so the array is declared first and outlives them.
    std::array<btBroadphaseProxy, 12> bodies;
    for (int i = 0; i < int(bodies.size()); ++i) {
        bodies[i].m_uniqueId = i;
        bodies[i].m_collisionFilterGroup = 1;
        bodies[i].m_collisionFilterMask = i == 0 ? 0 : 1;   // the first meets nobody
    }
    btHashedOverlappingPairCache plain;
    PairCache cache;
    std::mt19937 random(1);
    std::size_t mostPairs = 0;
    for (int step = 0; step < 3000; ++step) {
        auto first = &bodies[random() % bodies.size()];
        auto second = &bodies[random() % bodies.size()];
        const auto action = random() % 20;
        // The action and both bodies are drawn before this loop, so the two caches receive
        // identical calls. They go through virtual functions, so PairCache's own overrides run.
        for (btHashedOverlappingPairCache* each : {&plain, static_cast<btHashedOverlappingPairCache*>(&cache)}) {
            if (action == 0) each->removeOverlappingPairsContainingProxy(first, nullptr);
            else if (first == second) each->cleanProxyFromPairs(first, nullptr);
            else if (action < 4) each->removeOverlappingPair(first, second, nullptr);
            else each->addOverlappingPair(first, second);
        }
        ASSERT_EQ(PairsOf(cache), PairsOf(plain)) << "after step " << step;
        mostPairs = std::max(mostPairs, PairsOf(cache).size());
    }
    // Eleven bodies can form at most 11 * 10 / 2 = 55 pairs. More than 30 at once proves that the
    // comparison saw well-filled lists.
    EXPECT_GT(mostPairs, 30u);
}

}
}
