/*
 * Times adding, finding and removing in a KeyedRecordSet of ten thousand records, each beside the
 * same work on a vector of references. Every benchmark builds its own PebbleFixture, whose set and
 * vector start with the same records in the same order. Each round leaves both sides full again,
 * so that the next one finds as much to do.
 */
#include "Ratio.h"
#include "core/IErrorReporter.h"
#include "modules/decorations/DecorationGroupLinks.h"
#include "records/ModuleRecord.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/SetCodes.h"
#include "support/GameFixture.h"
#include <list>

using namespace game;

/// Ten thousand records in a checked set, beside the same references in a plain vector.
namespace {

// Naming the record here also declares it, which breaks the circle: Pebble's base class needs this
// module, and the module needs Pebble.
struct PebbleModule : SetCodes {
    using Record = class Pebble;
};
class Pebble : public ModuleRecord<PebbleModule> {
public:
    using ModuleRecord::ModuleRecord;
};
struct Rule : IRecordListRule<PebbleModule>, IRecordSetRule<PebbleModule> {};

struct PebbleFixture {
    static constexpr int Count = 10000;
    ServiceContainer services;
    Rule rule;
    KeyedRecordSet<PebbleModule> set{services, rule, rule};
    std::vector<Ref<Pebble>> plain;
    Ref<Pebble> one;

    PebbleFixture() {
        auto game = New<GameFixture::Game>(services);
        for (int i = 0; i < Count; ++i) plain.push_back(New<Pebble>(game));
        set.ReplaceAll(plain);
        one = plain[Count / 2];
    }
};

void AddTenThousand(benchmark::State& state) {
    PebbleFixture fixture;
    // A copy, because the vector's side clears fixture.plain and refills it from here. Clearing
    // keeps the capacity, so refilling does not allocate.
    auto pebbles = fixture.plain;
    MeasureBeside(
        state, "a vector",
        [&] {
            fixture.set.ReplaceAll({});
            for (auto& pebble : pebbles) fixture.set.Add(pebble);
        },
        [&] {
            fixture.plain.clear();
            for (auto& pebble : pebbles) fixture.plain.push_back(pebble);
        });
}
void FindAmongTenThousand(benchmark::State& state) {
    PebbleFixture fixture;
    MeasureBeside(
        state, "a vector", [&] { benchmark::DoNotOptimize(fixture.set.Items().IndexOf(fixture.one)); },
        [&] { benchmark::DoNotOptimize(std::find(fixture.plain.begin(), fixture.plain.end(), fixture.one)); });
}
void RemoveAmongTenThousand(benchmark::State& state) {
    PebbleFixture fixture;
    MeasureBeside(
        state, "a vector",
        [&] {
            fixture.set.Remove(fixture.one);
            fixture.set.AddUnchecked(fixture.one);
        },
        [&] {
            // The first search stops halfway, at index 5000. The record then goes to the back, so
            // later searches pass the 9999 others first.
            fixture.plain.erase(std::find(fixture.plain.begin(), fixture.plain.end(), fixture.one));
            fixture.plain.push_back(fixture.one);
        });
}
BENCHMARK(AddTenThousand);
BENCHMARK(FindAmongTenThousand);
BENCHMARK(RemoveAmongTenThousand);

}
