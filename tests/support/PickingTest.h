#pragma once
#include "base/EnumName.h"
#include "support/ControllerTest.h"
#include "support/FakeUiService.h"
#include "ui/picking/PickerRequest.h"

namespace game {

/// A ControllerTest in which every screen opens; those that need more services are empty. `Pick` completes the topmost request.
struct PickingTest : ControllerTest {
    struct EmptyScreen : ScreenView {
        void Refresh() override {}
    };

    PickingTest() {
        services.Register<IUiService>(New<FakeUiService>());
        for (int id = 0; id < EnumCount<ScreenId>; ++id) {
            auto row = NeedsWholeGame(ScreenId(id)) ? nullptr : screens->FindRow(ScreenId(id));
            rows.push_back(row ? *row
                               : ScreenRow{ScreenId(id), [](engine::GameObject& object) { object.AddComponent<EmptyScreen>(); }, {}});
        }
        screens = New<UiManager>(services, rows);
        screens->SetRoot(canvasObject);
        services.Register<UiManager>(screens);
    }

    static bool NeedsWholeGame(ScreenId screen) {
        using enum ScreenId;
        return screen == Options || screen == Help || screen == TankDetails || screen == WaterParameters || screen == PairWorkshop;
    }

    /// Continues in a new game, with one stocked tank unless that is staged.
    void Begin(GameKind kind) {
        CloseAll();
        game = New<GameState>(services, kind, 0);
        modes->SetGame(game);
        tank = kind == GameKind::Staged ? nullptr : AddTank();
        if (tank) game->SetTarget(TargetRef::ForTank(tank), TargetNotice::Silent);
    }
    /// Returns 0 if none is open.
    ScreenId TopScreen() const { return screens->OpenScreens().empty() ? ScreenId{} : screens->OpenScreens().back()->GetRequest().screen; }
    template <class Request> Request& TopRequest() const { return dynamic_cast<Request&>(screens->OpenScreens().back()->GetRequest()); }
    template <class Item, class Listed = Item> void Pick(const Ref<Item>& item) {
        Ref request = &TopRequest<PickerRequest<Listed, Item>>();
        screens->OpenScreens().back()->Close();
        request->Answer(item);
    }

    std::vector<ScreenRow> rows;
};

}
