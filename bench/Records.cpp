#include "Ratio.h"
#include "api/IGameOptions.h"
#include "core/IErrorReporter.h"
#include "modules/decorations/DecorationGroupLinks.h"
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
struct Game : IGameState, ITally, IGameOptions {
    explicit Game(ServiceContainer& context) : context(context) {}
    ServiceContainer& Context() const override { return context; }
    AmountSlots& GetAmounts() override { return amounts; }
    ITally& GetTally() override { return *this; }
    const IGameOptions& GetOptions() const override { return *this; }
    OptionStatus CheckWallCoatings() const override { return OptionStatus::Allowed; }
    TypedValue NewIdentity(IdentityKind kind) override { return TypedValue::DefaultOf(kind); }
    int CountOf(RecordKind) const override { return 0; }
    Ref<BredSpeciesLink> FindBredSpeciesLink(const TypedValue&) override { return {}; }
    DecorationGroupLinks& GetDecorationGroups() override { return decorationGroups; }
    const WaterBody* CurrentWater() const override { return nullptr; }
    void SetMark(std::uint8_t) override {}
    void OnRecordAdded(const Shared&, const Amount&) override {}
    void OnRecordRemoved(const Shared&, const Amount&) override {}
    ServiceContainer& context;
    AmountSlots amounts;
    DecorationGroupLinks decorationGroups;
};

struct PebbleFixture {
    static constexpr int Count = 10000;
    ServiceContainer services;
    Rule rule;
    KeyedRecordSet<PebbleModule> set{services, rule, rule};
    std::vector<Ref<Pebble>> plain;
    Ref<Pebble> one;

    PebbleFixture() {
        auto game = New<Game>(services);
        for (int i = 0; i < Count; ++i) plain.push_back(New<Pebble>(game));
        set.ReplaceAll(plain);
        one = plain[Count / 2];
    }
};

void AddTenThousand(benchmark::State& state) {
    PebbleFixture fixture;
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
            fixture.plain.erase(std::find(fixture.plain.begin(), fixture.plain.end(), fixture.one));
            fixture.plain.push_back(fixture.one);
        });
}
BENCHMARK(AddTenThousand);
BENCHMARK(FindAmongTenThousand);
BENCHMARK(RemoveAmongTenThousand);

}
