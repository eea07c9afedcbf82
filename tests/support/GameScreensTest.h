#pragma once
#include "base/EnumName.h"
#include "settings/DisplaySettings.h"
#include "settings/options/OptionsService.h"
#include "settings/player/PlayerSettings.h"
#include "support/FakeAppServices.h"
#include "support/PrefabTest.h"
#include "support/TankFixture.h"
#include "support/TempFolder.h"
#include "tank/TankSet.h"
#include "ui/kit/Box.h"
#include "ui/screens/ScreenTable.h"
#include "ui/service/UiService.h"

namespace game {

/// A fixture with the whole user interface above a real game with one stocked tank, and the player's settings. Every screen opens, also one
/// that is not built yet.
struct GameScreensTest : TankFixture, engine::PrefabTest {
    struct EmptyScreen : ScreenView {
        void Refresh() override {}
    };

    GameScreensTest() {
        services.Register<IAppServices>(New<FakeAppServices>(folder.path));
        services.Register<IGameStateService>(states);
        services.Register<IDisplaySettings>(New<DisplaySettings>(services, PortraitWarning::Off));
        for (int id = 0; id < EnumCount<ScreenId>; ++id) {
            auto built = GetScreenTable();
            auto row = std::ranges::find(built, ScreenId(id), &ScreenRow::screen);
            // the title menu needs the files of saved games
            auto isReal = row != built.end() && row->screen != ScreenId::TitleMenu;
            rows.push_back(isReal ? *row : ScreenRow{ScreenId(id), [](auto& object) { object.template AddComponent<EmptyScreen>(); }, {}});
        }
        ui = UiService::Register(services, rows);
        services.Register<IOptionsService>(New<OptionsService>(services));
        services.Register<IPlayerSettings, IUnitChoices>(New<PlayerSettings>(services));
        ui->Start(canvasObject);
        Begin(GameKind::Simulation);
    }
    ~GameScreensTest() override { engine::Object::DestroyImmediate(canvasObject); }

    /// Continues in a new game, with one stocked tank unless that is staged.
    void Begin(GameKind kind) {
        ui->screens->CloseAll();
        states->game = game = New<GameState>(services, kind, 0);
        ui->SetGameState(game);
        tank = kind == GameKind::Staged ? nullptr : TankModel::Create(game, StockedConfig());
        if (!tank) return;
        game->GetTankSet().AddUnchecked(tank);
        game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
        ui->OnTargetChanged(game->GetTarget());
    }

    /// Runs frames and posted actions until panels have appeared or disappeared.
    void Settle() {
        scheduler->RunAll();
        RunFor(2 * Style::PanelTime);
        scheduler->RunAll();
        Run(2);
    }
    /// Clicks the button with this caption, the topmost if there are several.
    void Press(std::string_view caption) {
        Settle();
        auto labels = canvasObject->GetComponentsInChildren<TextLabel>();
        std::ranges::reverse(labels);
        for (auto& label : labels) {
            auto button = label->GetGameObject().GetComponentInParent<engine::Button>();
            if (label->GetText() != caption || !button || !label->IsActiveAndEnabled()) continue;
            Click(button->GetGameObject());
            return Settle();
        }
        ADD_FAILURE() << "There is no button “" << caption << "”.";
    }
    bool IsShown(std::string_view text) const {
        for (auto& label : canvasObject->GetComponentsInChildren<engine::TextGraphic>())
            if (label->IsActiveAndEnabled() && label->GetText().find(text) != std::string::npos) return true;
        return false;
    }
    /// The topmost one, or `Notice` if none is open.
    ScreenId TopScreen() const {
        auto& open = ui->screens->OpenScreens();
        return open.empty() ? ScreenId::Notice : open.back()->GetRequest().screen;
    }

    static constexpr DialogOptions All{true, true, true};

    TempFolder folder;
    std::vector<ScreenRow> rows;
    Ref<FakeGameStates> states = New<FakeGameStates>();
    Ref<UiService> ui;
    Ref<ITank> tank;
};

}
