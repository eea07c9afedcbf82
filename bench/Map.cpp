/*
 * Compares the game's map with the standard hash map on the same keys and values, in lookup,
 * iteration, and removal with refilling. One helper fills both maps from one list of keys, so both
 * sides also visit the keys in the same order where they go by that list.
 */
#include "base/Map.h"
#include "Ratio.h"
#include <unordered_map>

using namespace game;

namespace {

// Multiples of 7919 leave gaps between the keys: 0, 7919, 15838. The largest here, 9999 * 7919 =
// 79,182,081, still fits an int. As strings they share a long beginning, so a comparison has to
// read past it.
template <class K> K KeyOf(int i) {
    if constexpr (std::is_same_v<K, std::string>) return "Decoration:" + std::to_string(i * 7919);
    else return i * 7919;
}

template <class K> struct FilledMaps {
    explicit FilledMaps(int count) {
        for (int i = 0; i < count; ++i) {
            keys.push_back(KeyOf<K>(i));
            map.Set(keys[i], i);
            plain[keys[i]] = i;
        }
    }
    std::vector<K> keys;
    Map<K, int> map;
    std::unordered_map<K, int> plain;
};

template <class K> void Find(benchmark::State& state) {
    FilledMaps<K> filled(int(state.range(0)));
    MeasureBeside(
        state, "std::unordered_map",
        [&] {
            // Looks up present keys only, so the result is used without a test for a miss.
            for (auto& key : filled.keys) benchmark::DoNotOptimize(*filled.map.TryGetValue(key));
        },
        [&] {
            for (auto& key : filled.keys) benchmark::DoNotOptimize(filled.plain.find(key)->second);
        });
}
BENCHMARK(Find<int>)->Arg(8)->Arg(10000);
BENCHMARK(Find<std::string>)->Arg(8)->Arg(10000);

void Iterate(benchmark::State& state) {
    FilledMaps<int> filled(int(state.range(0)));
    MeasureBeside(
        state, "std::unordered_map",
        [&] {
            for (auto [key, value] : filled.map) benchmark::DoNotOptimize(value);
        },
        [&] {
            for (auto& [key, value] : filled.plain) benchmark::DoNotOptimize(value);
        });
}
BENCHMARK(Iterate)->Arg(8)->Arg(10000);

void FillAndRemove(benchmark::State& state) {
    FilledMaps<int> filled(int(state.range(0)));
    MeasureBeside(
        state, "std::unordered_map",
        [&] {
            // Empties the map before refilling it, so each round starts and ends with the same
            // full set of keys.
            for (auto key : filled.keys) filled.map.Remove(key);
            for (auto key : filled.keys) filled.map.Set(key, 1);
        },
        [&] {
            for (auto key : filled.keys) filled.plain.erase(key);
            for (auto key : filled.keys) filled.plain[key] = 1;
        });
}
BENCHMARK(FillAndRemove)->Arg(8)->Arg(10000);

}
