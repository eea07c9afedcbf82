/*
 * Checks a map that iterates in insertion order, refuses null keys and notices changes made while
 * it is being iterated. Small cases fix the single rules, and a long random run then compares the
 * map with a plain list that follows the same rules.
 */
#include "base/Map.h"
#include "base/Ref.h"
#include <functional>
#include <gtest/gtest.h>
#include <list>
#include <memory>
#include <random>

using namespace game;

static std::string Describe(const Map<std::string, int>& map) {
    std::string text;
    for (auto [key, value] : map) text += key + std::to_string(value) + ' ';
    return text;
}

TEST(Map, IteratesInInsertionOrder) {
    Map<std::string, int> map;
    for (auto key : {"d", "a", "c", "b"}) map.Add(key, 1);
    // Setting an existing key changes its value but keeps its place. Removing a key and adding it
    // again moves it to the end, as d shows below.
    map.Set("a", 2);
    EXPECT_EQ(Describe(map), "d1 a2 c1 b1 ");
    EXPECT_TRUE(map.Remove("d"));
    EXPECT_FALSE(map.Remove("d"));
    map.Add("d", 3);
    map.Add("e", 4);
    EXPECT_EQ(Describe(map), "a2 c1 b1 d3 e4 ");
    EXPECT_EQ(map.KeysToArray(), (std::vector<std::string>{"a", "c", "b", "d", "e"}));
    EXPECT_EQ(map.ValuesToArray(), (std::vector{2, 1, 1, 3, 4}));

    // The arrays replace the earlier content. The second x overwrites the value of the first but
    // keeps its position, and the surplus 4 has no key and is ignored.
    map.SetFromArrays({"x", "y", "x"}, {1, 2, 3, 4});
    EXPECT_EQ(Describe(map), "x3 y2 ");
}

TEST(Map, RejectsMissingDuplicateAndNullKeys) {
    Map<std::string, int> map;
    EXPECT_EQ(map.TryGetValue("a"), nullptr);
    EXPECT_THROW(map.Get("a"), KeyNotFoundError);
    map.Add("a", 1);
    EXPECT_THROW(map.Add("a", 2), DuplicateKeyError);
    EXPECT_EQ(map.Get("a"), 1);

    struct Thing : virtual Shared {};
    Map<Ref<Thing>, int> byThing;
    auto thing = New<Thing>();
    byThing.Set(thing, 5);
    EXPECT_EQ(byThing.Get(thing), 5);
    EXPECT_FALSE(byThing.ContainsKey(New<Thing>()));
    // Even a mere lookup rejects a null key, rather than reporting it as absent.
    EXPECT_THROW(byThing.ContainsKey(nullptr), ArgumentError);
    EXPECT_THROW(byThing.Set(nullptr, 1), ArgumentError);
}

TEST(Map, ThrowsWhenChangedDuringIteration) {
    Map<int, int> map;
    for (int i = 0; i < 4; ++i) map.Add(i, i);
    EXPECT_THROW(for (auto [key, value] : map) map.Add(key + 10, value), InvalidOperationError);
    EXPECT_THROW(for (auto [key, value] : map) map.Remove(value), InvalidOperationError);
    // Overwriting the value of an existing key adds and removes no entry, so iteration may go on.
    for (auto [key, value] : map) map.Set(key, value + 1);
}

TEST(Map, ValueDestructorsMayUseTheMap) {
    struct DestructorHook {
        std::function<void()> onDestroy;
        explicit DestructorHook(std::function<void()> action) : onDestroy(std::move(action)) {}
        ~DestructorHook() { onDestroy(); }
    };
    Map<int, std::unique_ptr<DestructorHook>> map;
    int found = 0;
    for (int key : {1, 2, 3}) {
        // Runs when the stored value is destroyed, and uses the map in the middle of its own
        // Remove or Clear. The key is copied because the loop variable is gone by then.
        auto useMap = [&, key] {
            found += map.ContainsKey(key);
            map.Set(100 + key, nullptr);
        };
        map.Set(key, std::make_unique<DestructorHook>(useMap));
    }
    // The destructor of value 2 adds key 102, which Clear then removes. The destructors run by
    // Clear add 101 and 103 to the emptied map, so those two remain. No destructor may still find
    // its own key, which keeps found at zero.
    map.Remove(2);
    map.Clear();
    EXPECT_EQ(found, 0);
    EXPECT_EQ(map.KeysToArray(), (std::vector{101, 103}));
}

TEST(Map, AgreesWithAPlainListOfPairs) {
    Map<int, int> map;
    std::list<std::pair<int, int>> plain;
    // The fixed seed gives the same sequence in each run, so a failure can be repeated.
    std::mt19937 random(1);
    for (int step = 0; step < 20000; ++step) {
        // With 200 keys, hits and misses both occur often. Of the five actions, two set, two
        // remove and one looks up.
        int key = int(random() % 200), action = int(random() % 5);
        auto at = std::find_if(plain.begin(), plain.end(), [&](auto& pair) { return pair.first == key; });
        if (action < 2) {
            map.Set(key, step);
            if (at == plain.end()) plain.emplace_back(key, step);
            else at->second = step;
        } else if (action < 4) {
            ASSERT_EQ(map.Remove(key), at != plain.end());
            if (at != plain.end()) plain.erase(at);
        } else {
            auto value = map.TryGetValue(key);
            // Steps are never negative, so -1 can stand for a missing key.
            ASSERT_EQ(value ? *value : -1, at == plain.end() ? -1 : at->second);
        }
        if (step % 5000 == 4999) {
            map.Clear();
            plain.clear();
        }
        // Order and count are compared on every hundredth step, while removals and lookups are
        // checked as they happen.
        if (step % 100) continue;
        std::vector<int> keys;
        for (auto& pair : plain) keys.push_back(pair.first);
        ASSERT_EQ(map.KeysToArray(), keys);
        ASSERT_EQ(map.Count(), int(keys.size()));
    }
}
