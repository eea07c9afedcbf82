#pragma once
#include "settings/player/PlayerSettings.h"
#include "support/FakeAppServices.h"
#include "support/PrefabTest.h"
#include "support/TankFixture.h"
#include "tank/TankSet.h"
#include "ui/screens/PanelTable.h"
#include "ui/screens/ScreenTable.h"
#include "ui/service/UiService.h"
#include "ui/views/ModePanel.h"
#include <set>

namespace game {

/// A fixture with the user interface over a real game, which has one stocked tank.
struct TankScreensTest : TankFixture, engine::PrefabTest {
    TankScreensTest() {
        services.Register<IAppServices>(app);
        services.Register<IPlayerSettings>(New<PlayerSettings>(services));
        ui = UiService::Register(services, GetScreenTable());
        ui->Start(canvasObject);
        ui->SetGameState(game);
        TurnTo(StockedConfig());
    }
    /// Continues with a new tank.
    void TurnTo(const TankConfig& config) {
        tank = TankModel::Create(game, config);
        game->GetTankSet().AddUnchecked(tank);
        ui->OnTargetChanged(TargetRef::ForTank(tank));
    }
    /// The same, stocked, without a simulation of its water.
    void TurnToStillWater() {
        auto config = StockedConfig();
        config.simulatesWater = false;
        TurnTo(config);
    }

    Ref<FakeAppServices> app = New<FakeAppServices>("");
    Ref<UiService> ui;
    Ref<ITank> tank;
};

/// The same with the panels over the tank.
struct TankPanelsTest : TankScreensTest {
    /// The rows of the table whose panels are open in one of the places, in the table's order.
    std::vector<std::size_t> OpenRows(std::set<PanelPlace> places) const {
        std::vector<std::size_t> open;
        for (std::size_t row = 0; row < GetPanelTable().size(); ++row)
            if (panels->FindOpen(row) && places.contains(GetPanelTable()[row].place)) open.push_back(row);
        return open;
    }
    /// What builds these panels.
    auto OpenBuilders(std::set<PanelPlace> places) const {
        std::vector<decltype(PanelRow::build)> builders;
        for (auto row : OpenRows(std::move(places))) builders.push_back(GetPanelTable()[row].build);
        return builders;
    }

    Ref<TankPanels> panels = TankPanels::AddTo(*canvasObject, services, GetPanelTable());
};

}
