#include "ui/screens/tools/SceneClick.h"
#include "tank/ITank.h"
#include "ui/actions/ItemActions.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/service/UiService.h"

namespace game {

using engine::Vector2;

namespace {

/// A kind of things that the player can click.
template <class Record, class Controller> struct ClickFacts {
    Record* (IGameControls::*find)(const Vector2& screenPoint) const;
    const Ref<Controller> UiService::*controller;
    ItemAction editor;
    bool (*isEditor)(UiMode);
    void (ITally::*counted)(const Record*) = nullptr;   ///< may be missing
};
constexpr ClickFacts<Fish, FishController> FishClick{&IGameControls::FindFishAt, &UiService::fish, ItemAction::Fish,
                                                     UiModes::Is<ModeRole::Fish>, &ITally::OnFishActionRun};
constexpr ClickFacts<Decoration, DecorationController> DecorationClick{&IGameControls::FindDecorationAt, &UiService::decorations,
                                                                       ItemAction::Decorations, UiModes::Is<ModeRole::Decorations>,
                                                                       &ITally::OnDecorationActionRun};
constexpr ClickFacts<Lamp, LampController> LampClick{&IGameControls::FindLampAt, &UiService::lamps, ItemAction::Lighting,
                                                     UiModes::Is<ModeRole::Lighting>};

struct ClickedTank {
    UiService& ui;
    Ref<ITank> tank;
    IGameControls& scene;
    Vector2 point;

    template <class Record, class Controller> Ref<Record> Find(const ClickFacts<Record, Controller>& facts) const {
        return (scene.*facts.find)(point);
    }

    /// Null selects nothing.
    template <class Record, class Controller>
    static bool Select(UiService& ui, const ITank& tank, const ClickFacts<Record, Controller>& facts, const Ref<Record>& record) {
        auto& controller = *(ui.*facts.controller);
        if (record == controller.Selected().Value() || !controller.TrySelect(&tank, record)) return false;
        auto game = tank.Owner();
        if (record && facts.counted && game) (game->GetTally().*facts.counted)(record.Get());
        return true;
    }

    /// Returns whether there is such a thing.
    template <class Record, class Controller> bool OpenEditor(const ClickFacts<Record, Controller>& facts) const {
        auto record = Find(facts);
        if (!record) return false;
        auto game = tank->Owner();
        auto mode = game ? ItemActions::ModeFor(facts.editor, *game) : std::nullopt;
        if (!mode) return true;
        ui.modes->NoteActivity();
        ui.modes->TrySet(*mode, [&facts, self = WeakRef(&ui), clicked = WeakRef(tank), record = WeakRef(record)](bool isAllowed) {
            auto ui = self.Lock();
            auto tank = clicked.Lock();
            // the player may have turned to another tank meanwhile
            if (isAllowed && ui && tank && record.Peek() && ui->GetTank() == tank) Select(*ui, *tank, facts, record.Lock());
        });
        return true;
    }
};

}

bool ClickOnTank(UiService& ui, IGameControls& scene, const Vector2& screenPoint) {
    auto tank = ui.GetTank();
    if (!tank) return false;
    const ClickedTank click{ui, tank, scene, screenPoint};
    const auto mode = ui.modes->Get();
    if (UiModes::IsMainBase(mode) || mode == UiMode::StageTankMain)
        return click.OpenEditor(FishClick) || click.OpenEditor(DecorationClick) || click.OpenEditor(LampClick);
    auto select = [&](auto& facts) { return facts.isEditor(mode) && ClickedTank::Select(ui, *tank, facts, click.Find(facts)); };
    return select(FishClick) || select(DecorationClick) || select(LampClick);
}

}
