#include "Ratio.h"
#include "core/IErrorReporter.h"
#include "records/ModuleRecord.h"
#include "records/containers/KeyedRecordSet.h"
#include "records/containers/SetCodes.h"
#include <list>

using namespace game;

/// Ten thousand records in a checked set, beside the same references in a plain vector.
namespace {

struct PebbleModule : SetCodes {
    using Record = class Pebble;
};
class Pebble : public ModuleRecord<PebbleModule> {
public:
    using ModuleRecord::ModuleRecord;
};
struct Rule : IRecordListRule<PebbleModule>, IRecordSetRule<PebbleModule> {};
struct Game : IGameState, ITally {
    explicit Game(ServiceContainer& context) : context(context) {}
    ServiceContainer& Context() const override { return context; }
    AmountSlots& GetAmounts() override { return amounts; }
    ITally& GetTally() override { return *this; }
    int CountOf(RecordKind) const override { return 0; }
    void SetMark(std::uint8_t) override {}
    void OnRecordAdded(const Shared&, const Amount&) override {}
    void OnRecordRemoved(const Shared&, const Amount&) override {}
    ServiceContainer& context;
    AmountSlots amounts;
};

struct Beach {
    static constexpr int Count = 10000;
    ServiceContainer services;
    Rule rule;
    KeyedRecordSet<PebbleModule> set{services, rule, rule};
    std::vector<Ref<Pebble>> plain;
    Ref<Pebble> one;

    Beach() {
        auto game = New<Game>(services);
        for (int i = 0; i < Count; ++i) plain.push_back(New<Pebble>(game));
        set.ReplaceAll(plain);
        one = plain[Count / 2];
    }
};

void AddTenThousand(benchmark::State& state) {
    Beach beach;
    auto pebbles = beach.plain;
    MeasureBeside(
        state, "a vector",
        [&] {
            beach.set.ReplaceAll({});
            for (auto& pebble : pebbles) beach.set.Add(pebble);
        },
        [&] {
            beach.plain.clear();
            for (auto& pebble : pebbles) beach.plain.push_back(pebble);
        });
}
void FindAmongTenThousand(benchmark::State& state) {
    Beach beach;
    MeasureBeside(
        state, "a vector", [&] { benchmark::DoNotOptimize(beach.set.Items().IndexOf(beach.one)); },
        [&] { benchmark::DoNotOptimize(std::find(beach.plain.begin(), beach.plain.end(), beach.one)); });
}
void RemoveAmongTenThousand(benchmark::State& state) {
    Beach beach;
    MeasureBeside(
        state, "a vector",
        [&] {
            beach.set.Remove(beach.one);
            beach.set.AddUnchecked(beach.one);
        },
        [&] {
            beach.plain.erase(std::find(beach.plain.begin(), beach.plain.end(), beach.one));
            beach.plain.push_back(beach.one);
        });
}
BENCHMARK(AddTenThousand);
BENCHMARK(FindAmongTenThousand);
BENCHMARK(RemoveAmongTenThousand);

}
