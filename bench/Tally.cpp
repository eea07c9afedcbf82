/*
 * Times three tally events, raised through the ITally interface, against one increment in an
 * unordered map keyed by text. Each benchmark builds its own fixture, whose Measure hands the
 * event and the increment to MeasureBeside as the two sides.
 */
#include "state/tally/Tally.h"
#include "Ratio.h"
#include "content/ContentFixture.h"
#include "support/TankFixture.h"
#include <unordered_map>

using namespace game;

/// Events of a tally, each beside one increment in a map of texts.
namespace {

struct TallyFixture : TankFixture {
    TallyFixture() {
        // Keys "Species:0" to "Species:99" go in first, so the measured increment finds its key in
        // a filled map.
        for (int i = 0; i < 100; ++i) ++plain["Species:" + std::to_string(i)];
        // Keeps the compiler from assuming that the pointer still leads to tally when it compiles
        // the calls.
        benchmark::DoNotOptimize(events);
    }
    void Measure(benchmark::State& state, auto raise) {
        MeasureBeside(state, "std::unordered_map", raise, [&] { ++plain[species]; });
    }

    Ref<Fish> fish = NewRecord<FishModule>(*EmptyTank());
    std::string species = fish->GetLink()->GetIdentity().GetText();
    std::unordered_map<std::string, std::int64_t> plain;
    Tally tally;
    ITally* events = &tally;
};

void PlainCounter(benchmark::State& state) {
    TallyFixture fixture;
    fixture.Measure(state, [&] { fixture.events->OnPairComposed(); });
}
BENCHMARK(PlainCounter);

void KeyedCounter(benchmark::State& state) {
    TallyFixture fixture;
    fixture.Measure(state, [&] { fixture.events->OnFishChosen(*fixture.fish); });
}
BENCHMARK(KeyedCounter);

void SetOfIdentities(benchmark::State& state) {
    TallyFixture fixture;
    fixture.Measure(state, [&] { fixture.events->OnFishResized(*fixture.fish); });
}
BENCHMARK(SetOfIdentities);

}
