#include "Ratio.h"
#include "content/ContentFixture.h"
#include "core/values/SeededRandom.h"
#include "modules/fish/FishSet.h"
#include "modules/fish/FishSorting.h"
#include "water/VesselShape.h"

using namespace game;

/// Saving, loading and sorting ten thousand fish, beside the same work on their bare fields.
namespace {

constexpr int Count = 10000;

/// What is stored of a fish, as plain values.
struct BareFish : StoredObject<BareFish> {
    std::string name, identity, species, tag;
    Bytes serviceState;
    float size = 0, progress = 0, stress = 0;
    std::uint8_t state = 0, stage = 0;

    static void Fields(auto& stream, auto& fish) {
        stream.Fields(fish.name, fish.identity, fish.species, Limited(fish.serviceState, 10), fish.size, fish.state, fish.stage,
                      fish.progress, fish.stress, fish.tag);
    }
};

struct Shoal : ContentFixture, IRecordListRule<FishModule>, IRecordSetRule<FishModule> {
    Shoal() {
        auto species = Links().List<FishModule>();
        SeededRandom random(1);
        for (int i = 0; i < Count; ++i) {
            auto seed = FishSeed::Of(species[i % species.size()], 0, vessel);
            auto range = seed.link->GetOrCreate()->size.RangeFor(vessel.Litres());
            seed.values.size = range.minimum + random.NextFloat01() * range.GetLength();
            set.AddUnchecked(New<Fish>(game, seed, vessel));
        }
    }

    template <class Stored> Bytes Write(const std::vector<Stored>& fish) {
        DataWriter writer(services);
        writer.Fields(SaveVersion, Limited(fish, Count));
        return writer.Finish();
    }
    template <class Stored> std::vector<Stored> Read(const Bytes& bytes) {
        DataReader reader(services, bytes);
        reader.ReadVersion(SaveVersion);
        return reader.ReadObjectArray<Stored>(Count);
    }

    VesselShape vessel = VesselShape::OfVolume(VesselKind::Container, 100);
    FishSet set{services, *this, *this};
};

void SaveTenThousandFish(benchmark::State& state) {
    Shoal shoal;
    auto bare = shoal.Read<BareFish>(shoal.Write(shoal.set.ToSnapshots()));
    MeasureBeside(
        state, "writing the bare fields", [&] { benchmark::DoNotOptimize(shoal.Write(shoal.set.ToSnapshots())); },
        [&] { benchmark::DoNotOptimize(shoal.Write(bare)); });
}

void LoadTenThousandFish(benchmark::State& state) {
    Shoal shoal;
    auto bytes = shoal.Write(shoal.set.ToSnapshots());
    MeasureBeside(
        state, "reading the bare fields", [&] { shoal.set.LoadSnapshots(shoal.game, shoal.Read<FishSnapshot>(bytes), shoal.vessel); },
        [&] { benchmark::DoNotOptimize(shoal.Read<BareFish>(bytes)); });
}

void SortTenThousandFish(benchmark::State& state) {
    using Key = std::pair<float, Fish*>;
    Shoal shoal;
    auto unsorted = shoal.set.Items().ToArray();
    std::vector<Key> readyKeys;
    for (auto& fish : unsorted) readyKeys.emplace_back(fish->Size(), fish.Get());
    MeasureBeside(
        state, "a stable sort on ready keys",
        [&] {
            auto fish = unsorted;
            SortFish(fish, SortCode::SizeAscending, shoal.services);
        },
        [&] {
            auto keys = readyKeys;
            std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.first < b.first; });
            benchmark::DoNotOptimize(keys);
        });
}

BENCHMARK(SaveTenThousandFish);
BENCHMARK(LoadTenThousandFish);
BENCHMARK(SortTenThousandFish);

}
