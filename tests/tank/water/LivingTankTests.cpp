#include "tank/water/TankWaterFixture.h"
#include "water/WaterBodySnapshot.h"
#include <gmock/gmock.h>
#include <random>
#include <sanitizer/allocator_interface.h>

using namespace game;
using Kind = ParameterKind;

namespace {

/// Returns all numbers of the inputs.
std::vector<double> Flatten(const WaterInputs& inputs) {
    std::vector<double> all;
    auto add = [&](auto... values) { (all.push_back(values), ...); };
    auto addEach = [&](auto& values) { all.insert(all.end(), values.begin(), values.end()); };
    add(inputs.fish.size, inputs.fish.breath, inputs.fish.waste, inputs.fish.softAlgaeAppetite, inputs.fish.corallineAppetite);
    for (auto& load : {inputs.plants.Decorations(), inputs.plants.Dressing()})
        add(load.size, load.oxygen, load.waste, load.ammonia, load.nitrate);
    add(inputs.corals.Total().Amount(), inputs.corals.Total().Value(), inputs.fishStress, inputs.plantStress, inputs.coralStress);
    for (auto& room : {inputs.nitrifyingRoom, inputs.denitrifyingRoom}) {
        add(room.Capacity(), room.ActiveShare());
        for (auto& surface : BacteriaRoom::Surfaces) add(room.Get(surface.source));
    }
    addEach(inputs.algaeRoom.Amounts());
    addEach(inputs.tannin.amounts);
    addEach(inputs.flow.waterFilters);
    addEach(inputs.flow.regulators);
    addEach(inputs.filtration);
    add(inputs.flow.decorations, inputs.carbonDioxideFeedRate, inputs.oxygenFeedRate);

    // The order of the devices has no effect
    std::vector<std::array<double, 4>> devices;
    for (auto& heater : inputs.heaters) devices.push_back({0, heater.threshold, heater.amount});
    for (auto& cooler : inputs.coolers) devices.push_back({1, cooler.threshold, cooler.amount});
    for (auto& thermostat : inputs.thermostats) devices.push_back({2, thermostat.target, thermostat.heat, thermostat.cool});
    std::sort(devices.begin(), devices.end());
    for (auto& device : devices) addEach(device);
    return all;
}

/// A player who buys, changes and removes things at random. Whatever the tank refuses is simply not done.
class RandomKeeper : public TankWaterFixture {
public:
    explicit RandomKeeper(unsigned seed) : random_(seed) {
        tank->GetGroundSlot().Add(CreateDefaultGround(*tank));
        tank->GetDressingSlot().Add(CreateDefaultDressing(*tank));
    }

    void Act() {
        auto chosen = Below(std::tuple_size_v<decltype(TankCollections)>);
        ForEachCollection([&](auto& row) {
            if (chosen-- == 0) ActOn(row);
        });
        scheduler->RunAll();
    }
    int Below(int count) { return int(random_() % unsigned(count)); }

    /// Returns a new tank with the saved forms of this tank's records, at the same time.
    Ref<ITank> Rebuild() const {
        auto twin = EmptyTank();
        LoadRecords(*twin, SaveRecords(*tank));
        twin->GetEquipment().ConsumeSeconds(std::int32_t(tank->Now().ToInt64()));
        twin->GetEquipment().GetWaterBody().Refresh();
        return twin;
    }

private:
    auto Pick(const auto& items) { return items[Below(int(std::distance(items.begin(), items.end())))]; }
    float Within(const FloatRange& range) { return range.minimum + range.GetLength() * float(Below(5)) / 4; }

    template <class M> auto AnyLink() {
        return Links().Get(Pick(services.Resolve<IModuleContent<M>>().List({.scope = CatalogueScope::Complete})));
    }
    template <class M> Ref<typename M::Record> AnyRecord() {
        if constexpr (std::same_as<M, GroundModule>) return New<Ground>(game, GroundSeed{.materials = {AnyLink<M>(), AnyLink<M>()}});
        else if constexpr (std::same_as<M, WallBackgroundModule>)
            return New<WallBackground>(game, WallBackgroundSeed::Of(AnyWall(), 0, {}));
        else return NewRecord<M>(*tank, AnyLink<M>());
    }
    Ref<WallBackgroundLink> AnyWall() {
        const auto kind = Below(2) ? WallBackgroundKind::Modelled : WallBackgroundKind::Coloured;
        return FirstLink<WallBackgroundModule>([&](auto& wall) { return wall.kind == kind; });
    }

    template <class Row> void ActOn(const Row& row) {
        auto& held = row.Of(*tank);
        auto record = AnyRecord<typename Row::Module>();
        const int action = Below(8);
        if constexpr (Row::IsList) {
            if (action < 2 || held.Items().IsEmpty()) held.Buy(record);
            else if (action == 2) held.Sell(Pick(held.Items()));
            else if (action == 3) held.Exchange(Pick(held.Items()), record);
            else Change(*Pick(held.Items()));
        } else {
            if (!held.HasCurrent()) held.Buy(record);
            else if (action < 4) held.Exchange(record);
            else Change(*held.CurrentRecord());
        }
    }

    void Change(Shared&) {}
    void Change(Decoration& plant) { plant.size.Set(Within(plant.GetData().size.RangeFor(100)), tank->Shape()); }
    void Change(Dressing& dressing) { dressing.ChangeLink(AnyLink<DressingModule>()); }
    void Change(Ground& ground) { ground.Replace(0, ground.GetItems()[0], AnyLink<GroundModule>()); }
    void Change(WaterFilter& filter) {
        switch (Below(5)) {
            case 0: filter.enabled.Set(!filter.enabled.Get()); break;
            case 1: filter.level.Set(Within({0, 1})); break;
            case 2: filter.MarkServiced(); break;
            case 3:
                if (!filter.Entries().IsEmpty()) filter.ReplaceEntry(Pick(filter.Entries()), Pick(filter.FittingMedia()));
                break;
            default:
                if (!filter.subLevels.Values().IsEmpty()) filter.subLevels.Set(Within(filter.Facts().SubLevelRanges()[0]), 0);
        }
    }
    void Change(Regulator& regulator) {
        switch (Below(3)) {
            case 0: regulator.enabled.Set(!regulator.enabled.Get()); break;
            case 1: regulator.level.Set(Within(regulator.Facts().levelRange)); break;
            default:
                if (!regulator.setpoints.Values().IsEmpty()) regulator.setpoints.Set(Within(regulator.Facts().SetpointRanges()[0]), 0);
        }
    }
    void Change(DosingUnit& unit) {
        unit.ReplaceChannel(Pick(unit.Items()), Pick(unit.CandidateEntries()));
        Pick(unit.Items())->SetDuration(Below(4));
        Pick(unit.Items())->SetDaily(Below(2));
    }
    void Change(WaterChanger& changer) {
        if (changer.Items().IsEmpty()) changer.AddItem(New<WaterChangerPlan>(Pick(changer.GetItemChoices()), 100));
        else if (Below(3) == 0) changer.ReplaceItem(changer.Items()[0], Pick(changer.GetItemChoices()));
        else changer.Items()[0]->SetDuration(Below(3));
    }

    std::mt19937 random_;
};

std::vector<SourceKind> SortedSources(const WaterBody& water) {
    std::vector<SourceKind> sources;
    for (auto& process : water.Processes()) sources.push_back(process->Facts().source);
    std::sort(sources.begin(), sources.end());
    return sources;
}

TEST(LivingTankTest, AfterAnyChangesTheWaterIsThatOfARebuiltTank) {
    for (unsigned seed : {1, 2, 3}) {
        RandomKeeper keeper(seed);
        int mostProcesses = 0;
        for (int round = 0; round < 60; ++round) {
            SCOPED_TRACE(testing::Message() << "seed " << seed << ", round " << round);
            for (int action = 0; action < 5; ++action) keeper.Act();
            mostProcesses = std::max(mostProcesses, keeper.CountTimedProcesses());
            keeper.Pass(std::uint32_t(keeper.Below(4 * keeper.Hour)));

            auto twin = keeper.Rebuild();
            auto& rebuilt = twin->GetEquipment().GetWaterBody();
            ASSERT_THAT(Flatten(keeper.inputs), testing::Pointwise(testing::DoubleNear(1e-9), Flatten(rebuilt.Inputs())));
            ASSERT_EQ(SortedSources(keeper.water), SortedSources(rebuilt));
        }
        EXPECT_GT(mostProcesses, 1);
        EXPECT_EQ(keeper.Errors(), 0);
    }
}

TEST(LivingTankTest, TheSameSeedGivesTheSameWater) {
    auto live = [](unsigned seed) {
        RandomKeeper keeper(seed);
        for (int round = 0; round < 50; ++round) {
            for (int action = 0; action < 2; ++action) keeper.Act();
            keeper.Pass(4 * keeper.Hour);   // in all more than a week, the period of a water change
        }
        return std::pair(keeper.water.CreateSnapshot(), Flatten(keeper.inputs));
    };
    const auto first = live(7);
    EXPECT_TRUE(live(7) == first);
    EXPECT_FALSE(live(8) == first);
}

/// A tank with a few of everything, and the first minute behind it.
struct StockedTank : TankWaterFixture {
    StockedTank() {
        for (int i = 0; i < 3; ++i) {
            BuyFish()->SetSize(0);
            BuyPlant()->SetSize(0);
        }
        BuyFilter();
        BuyFilter()->enabled.Set(false);
        BuyRegulator(RegulatorKind::Heater);
        auto unit = BuyDosingUnit();
        unit->AddChannel(NewChannel(*unit));
        auto changer = BuyChanger();
        changer->AddItem(NewPlan(*changer, WaterRecipeKind::MatchedWater));
        changer->Items()[0]->SetDuration(5);
        Pass(60);
    }
};

TEST(LivingTankTest, TimePassesWithoutAllocating) {
    static int allocations;
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});
    StockedTank stocked;
    ASSERT_GT(std::exchange(allocations, 0), 0);
    stocked.Pass(2 * stocked.Day);
    EXPECT_EQ(allocations, 0);
}

/// The ammonia, nitrite and nitrate of each day in a tank of 20 litres with ten fish, whose filter is kept clean.
struct Cycle {
    explicit Cycle(bool changesWater) {
        TankWaterFixture fixture(10);
        fixture.water.Parameter(Kind::Nitrate).SetValue(0);
        for (int i = 0; i < 10; ++i) fixture.BuyFish();
        auto filter = fixture.BuyFilter();
        fixture.BuyRegulator(RegulatorKind::Heater);
        if (changesWater) {
            auto changer = fixture.BuyChanger();
            changer->AddItem(fixture.NewPlan(*changer, WaterRecipeKind::PureWater));
        }
        for (int day = 0; day < 42; ++day) {
            fixture.Pass(fixture.Day);
            filter->MarkServiced();
            filter->Entries()[0]->Refresh();
            ammonia.push_back(fixture.water.Value(Kind::Ammonia));
            nitrite.push_back(fixture.water.Value(Kind::Nitrite));
            nitrate.push_back(fixture.water.Value(Kind::Nitrate));
        }
    }
    static auto PeakDay(const std::vector<double>& values) { return std::max_element(values.begin(), values.end()) - values.begin(); }

    std::vector<double> ammonia, nitrite, nitrate;
};

TEST(LivingTankTest, AmmoniaPeaksThenNitriteThenNitrateGathersAndLessSoWithWaterChanges) {
    const Cycle neglected(false), kept(true);
    const auto ammoniaPeak = Cycle::PeakDay(neglected.ammonia), nitritePeak = Cycle::PeakDay(neglected.nitrite);
    EXPECT_GT(ammoniaPeak, 0);
    EXPECT_GT(nitritePeak, ammoniaPeak);
    EXPECT_LT(neglected.ammonia.back(), neglected.ammonia[ammoniaPeak] / 4);
    EXPECT_LT(neglected.nitrite.back(), neglected.nitrite[nitritePeak] / 4);
    EXPECT_GT(neglected.nitrate.back(), 2 * neglected.nitrate[nitritePeak]);
    EXPECT_LT(kept.nitrate.back(), 0.9 * neglected.nitrate.back());
}

}
