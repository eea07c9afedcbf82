/*
 * Runs user-interface code against a real game and canvas, without the app around it. The base
 * fixtures come first, then the members in the order of their declaration, and the constructor's
 * body last, so `parts` can refer to the objects above it, and `tank` is already in the game when
 * `modes` is given that game. A test builds its subject with `Make`, acts through `Press`, and
 * reads the result with `IsShown`.
 */
#pragma once
#include "support/PrefabTest.h"
#include "support/TankFixture.h"
#include "tank/TankSet.h"
#include "ui/controllers/ControllerParts.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/kit/Box.h"
#include "ui/lists/GraphicStyleCache.h"
#include "ui/lists/ListSettings.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/screens/ScreenTable.h"
#include "ui/switches/CommandGate.h"
#include "ui/switches/ModeSwitch.h"
#include "ui/switches/ViewSwitches.h"

namespace game {

/// A fixture with what the controllers need: a real game with one stocked tank, and screens that can be read and pressed.
struct ControllerTest : TankFixture, engine::PrefabTest {
    ControllerTest() {
        services.Register<UiManager>(screens);
        services.Register<PanelTracker>(New<PanelTracker>(services));
        services.Register<ListSettings>(New<ListSettings>());
        services.Register<GraphicStyleCache>(New<GraphicStyleCache>());
        screens->SetRoot(canvasObject);
        modes->SetGame(game);
    }

    Ref<ITank> AddTank() {
        auto tank = TankModel::Create(game, StockedConfig());
        game->GetTankSet().AddUnchecked(tank);
        return tank;
    }
    template <class T> Ref<T> Make() { return New<T>(parts); }

    // Lets time run first, so that pending changes reach the canvas. The caption must match
    // exactly, and the first match is clicked; if there is none, the test fails but goes on.
    void Press(std::string_view caption) {
        RunFor(1);
        for (auto& button : canvasObject->GetComponentsInChildren<TextButton>())
            if (button->label->GetText() == caption) return Click(button->GetGameObject());
        ADD_FAILURE() << "There is no button “" << caption << "”.";
    }
    // A part of a label is enough: "Fish" is found in "Fish: 3", which `Press` would not accept as
    // that caption. No time passes here.
    bool IsShown(std::string_view text) const {
        for (auto& label : canvasObject->GetComponentsInChildren<engine::TextGraphic>())
            if (label->GetText().find(text) != std::string::npos) return true;
        return false;
    }
    void CloseAll() {
        screens->CloseAll();
        RunFor(1);
    }

    static constexpr DialogOptions All{true, true, true};

    Ref<UiManager> screens = New<UiManager>(services, GetScreenTable());
    Ref<Dialogs> dialogs = New<Dialogs>(services);
    Ref<ViewSwitches> switches = New<ViewSwitches>(services);
    Ref<ModeSwitch> modes = New<ModeSwitch>(services, *switches);
    Ref<CameraCommands> camera = New<CameraCommands>(services, *modes, *switches);
    ControllerParts parts{services, *dialogs, *modes, *switches, *camera};
    Ref<ITank> tank = AddTank();
};

}
