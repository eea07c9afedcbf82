#include "api/IGameState.h"
#include "player/demos/Demos.h"
#include "player/demos/keeping/TankCare.h"
#include "player/demos/living/Showing.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "tank/ITank.h"
#include "tank/time/TankEquipment.h"
#include <cstdio>

namespace game {

namespace {
constexpr int MonthsPerYear = 12;
/// From then on the neglected twin is looked after, too.
constexpr int MendingMonth = 8;

void PrintColumns(const ITank& tank) {
    using enum ParameterKind;
    auto& water = WaterOf(tank);
    std::printf(" |%8.3f%8.1f%6.2f%7.1f%7.2f", water.Value(Ammonia), water.Value(Nitrate), water.Value(Ph), water.Value(Waste),
                MeanStress(tank));
}

void PrintHeading() {
    constexpr auto titles = " | ammonia nitrate    pH  waste stress";
    std::printf("      | %-36s| %s\nmonth%s%s\n", "kept", "neglected", titles, titles);
}
}

void PlayTankDemo(ServiceContainer& services) {
    auto game = BeginPicturedGame(services);
    auto kept = StartingTanks::GiveCopy(game, TankDesigns::Planted);
    auto neglected = kept->Clone(game, true);
    std::printf("One of two equal tanks gets new water every week and a clean filter every month; the other only from month %d on.\n",
                MendingMonth);

    PrintHeading();
    for (int month = 0, day = 0; month <= MonthsPerYear; ++month) {
        for (; day < month * DaysPerYear / MonthsPerYear; ++day) {
            CareFor(*kept, day);
            if (month > MendingMonth) CareFor(*neglected, day);
            for (auto& tank : {kept, neglected}) tank->GetEquipment().AdvanceStep(TimeSpanKind::Day);
        }
        std::printf("%5d", month);
        PrintColumns(*kept);
        PrintColumns(*neglected);
        std::puts("");
    }
    RunDemoFor(DemoFrameSeconds);   // the water follows the last changes of the records in the next frame
}

}
