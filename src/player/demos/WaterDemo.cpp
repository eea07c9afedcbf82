#include "persistence/streams/Serializer.h"
#include "player/demos/Demos.h"
#include "water/VesselShape.h"
#include "water/WaterBody.h"
#include "water/WaterBodySnapshot.h"
#include "water/treatments/DoseProcess.h"
#include <cstdio>

namespace game {

namespace {
using enum ParameterKind;

struct Column {
    const char* title;
    ParameterKind kind;
    int decimals;
};
// clang-format off
constexpr Column Columns[] = {
    {.title = "pH",       .kind = Ph,                .decimals = 2},
    {.title = "hardness", .kind = CarbonateHardness, .decimals = 1},
    {.title = "oxygen",   .kind = Oxygen,            .decimals = 2},
    {.title = "CO2",      .kind = CarbonDioxide,     .decimals = 2},
    {.title = "ammonia",  .kind = Ammonia,           .decimals = 3},
    {.title = "nitrite",  .kind = Nitrite,           .decimals = 3},
    {.title = "nitrate",  .kind = Nitrate,           .decimals = 1},
    {.title = "bacteria", .kind = AmmoniaBacteria,   .decimals = 1},
};
// clang-format on

void PrintDay(const WaterBody& water) {
    std::printf("%5d", int(water.Clock() / WaterBody::SecondsPerDay));
    for (auto& column : Columns) std::printf("%10.*f", column.decimals, water.Value(column.kind));
    std::puts("");
}

/// Adds small fish, plants, a filter with room for bacteria, a heater and light.
void StockTank(WaterBody& water) {
    auto& tank = water.Inputs();
    for (int fish = 0; fish < 6; ++fish) tank.fish = tank.fish + FishLoad::Of(2, 0, 0);
    tank.plants.SetDecorations(PlantLoad::Of(20));
    tank.nitrifyingRoom.SetFilterMedia(500, 1);
    tank.denitrifyingRoom.Set(SourceGroup::Ground, 200);
    tank.heaters = {{.threshold = 25, .amount = 8}};
    water.SetFlow({.waterFilters = {0.4}});
    water.SetLightPerLitre(30);
}
}

void PlayWaterDemo(ServiceContainer& services) {
    auto vessel = VesselShape::Box(80, 35, 45);
    WaterBody water(vessel, WaterType::Fresh);
    water.StartStandingProcesses();
    StockTank(water);
    StartDose(water, {.kind = TreatmentKind::Ammonia, .amount = 4, .hours = 24}, Repetition::Once, nullptr);

    std::printf("A tank of %.0f litres, dosed with ammonia on its first day:\n  day", water.Litres());
    for (auto& column : Columns) std::printf("%10s", column.title);
    std::puts("");
    for (int day : {0, 1, 2, 3, 5, 7, 10, 15, 20, 30}) {
        while (water.Clock() < day * WaterBody::SecondsPerDay) water.AdvanceBySpan(TimeSpanKind::Hour);
        PrintDay(water);
    }

    Serializer serializer(services, StreamMode::Plain);
    auto saved = water.CreateSnapshot();
    auto bytes = serializer.SerializeToBytes(saved).Value();
    WaterBody restored(vessel, WaterType::Fresh);
    auto corrected = restored.ApplySnapshot(serializer.DeserializeFromBytes<WaterBodySnapshot>(bytes).Value());
    bool isSame = corrected.empty() && restored.CreateSnapshot().values == saved.values;
    std::printf("Saved in %zu bytes and read back: %s.\n", bytes.size(),
                isSame ? "every value and its curve are the same" : "something was lost");
}

}
