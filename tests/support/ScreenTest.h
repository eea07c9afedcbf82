#pragma once
#include "core/services/ActionScheduler.h"
#include "support/PrefabTest.h"
#include "support/TextContext.h"
#include "ui/kit/Box.h"
#include "ui/lists/GraphicStyleCache.h"
#include "ui/lists/ListSettings.h"
#include "ui/panels/PanelTracker.h"
#include "ui/panels/UiManager.h"
#include "ui/screens/ScreenTable.h"

namespace game {

/// The services of the fixture, which outlive its world.
struct ScreenServices {
    TextContext services;
};

/// A fixture with the game's screens on a canvas of 1600 by 900 units, and the services that they need:
///
///     services.Resolve<UiManager>().Open(request);
///     Press("Yes");
struct ScreenTest : ScreenServices, engine::PrefabTest {
    ScreenTest() {
        services.Register<IActionScheduler>(New<engine::GameObject>("Scheduler")->AddComponent<ActionScheduler>(services));
        services.Register<UiManager>(screens);
        services.Register<PanelTracker>(New<PanelTracker>(services));
        services.Register<ListSettings>(New<ListSettings>());
        services.Register<GraphicStyleCache>(New<GraphicStyleCache>());
        screens->SetRoot(canvasObject);
    }

    /// Clicks the visible button with this caption.
    void Press(std::string_view caption) {
        Run(2);
        for (auto& button : canvasObject->GetComponentsInChildren<TextButton>())
            if (button->label->GetText() == caption) return Click(button->GetGameObject());
        ADD_FAILURE() << "There is no button “" << caption << "”.";
    }
    /// Whether the text can be read on any screen.
    bool IsShown(std::string_view text) const {
        for (auto& label : canvasObject->GetComponentsInChildren<engine::TextGraphic>())
            if (label->GetText() == text) return true;
        return false;
    }
    /// Until panels have appeared or disappeared.
    void WaitForPanels() { RunFor(2 * Style::PanelTime); }

    TempFolder folder;
    Ref<UiManager> screens = New<UiManager>(services, GetScreenTable());
};

}
