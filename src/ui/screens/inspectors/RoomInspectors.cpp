/*
 * Describes two inspectors as tables, for the background on the back wall and for the room around
 * the tank. In both the subject is the tank, and the wall or room is looked up again in each
 * lambda, since it can be missing or exchanged while the panel is open. `exchanges` observes the
 * place where the part sits, `changes` the part itself. Choosing and selling go through
 * controllers, whereas colours are set directly on the part.
 */
#include "modules/room/Room.h"
#include "modules/walls/WallActions.h"
#include "modules/walls/WallBackgroundSet.h"
#include "ui/controllers/RoomController.h"
#include "ui/controllers/WallBackgroundController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"

namespace game {

using namespace Inspectors;

namespace {

using It = const Inspected<ITank>&;

// The background behind the tank

constexpr MountClass BackWall{};

// Null if nothing is mounted there. Choosing, editing and selling pass the same `BackWall`, so all
// of them mean the background that is found here.
Ref<WallBackground> WallOf(It it) { return it.tank->GetWallBackgrounds().FindByMountClass(BackWall); }
Refusal RefusedWithoutWall(It it) { return RefusedIf(!WallOf(it), "Inspector.NoWall"); }
// Decides for both the choice of a coating and the editor of its strength, so that these rows
// appear under the same condition.
bool CanCoat(It it) { return WallBackgroundActions(WallOf(it).Get()).CanEditWallCoating() == WallAvailability::Available; }

constexpr InspectorChoice<ITank> WallChoices[] = {
    {.captionKey = "Tank.WallBackground",
     .hintKey = "Inspector.ChooseWall",
     .present =
         [](It it) {
             // Starts from what the background shows by itself. The player's own picture replaces
             // that only if the slot reports a picture and its texture is there too; otherwise the
             // first picture stays.
             auto wall = WallOf(it);
             auto present = PresentOf<ITank>(wall);
             auto own = wall ? wall->PictureSlot() : nullptr;
             if (own && own->Status().HasPicture())
                 if (auto picture = own->GetTexture()) present.picture = picture;
             return present;
         },
     .choose = [](It it) { it.ui.wallBackgrounds->Choose(Dialogs::All, it.tank, BackWall); }},
    {.captionKey = "Inspector.WallCoating",
     .hintKey = "Inspector.ChooseWallCoating",
     .present =
         [](It it) {
             // Without a wall a null record is presented, so the lambda is valid in that case as
             // well.
             auto wall = WallOf(it);
             return PresentOf<ITank>(wall ? wall->CoatingSlot().CurrentRecord() : nullptr);
         },
     .choose = [](It it) { it.ui.wallBackgrounds->ChooseCoating(Dialogs::WithoutQuestion, it.tank, WallOf(it)); },
     .isShown = CanCoat},
};

// The strength needs a coating that is already chosen. The order in the condition matters: the
// slot is read only after `CanCoat` has agreed.
constexpr InspectorEditor<ITank> WallEditors[] = {
    {.host = [](It it) { return HostOf(EditedValue::WallCoatingStrength, it.Context(), WallOf(it), it.tank); },
     .isShown = [](It it) { return CanCoat(it) && WallOf(it)->CoatingSlot().HasCurrent(); }},
};

using WallColours = WallBackground::ColourSettings;
// Returns a reference, so that `Set` in the colour row changes the wall's setting and not a copy.
constexpr auto FirstColour = [](auto& colours) -> auto& { return colours.first; };
constexpr auto SecondColour = [](auto& colours) -> auto& { return colours.second; };

// Makes one row for either colour. The lambdas can't capture and still fit the table, so the
// colour and its filter are template arguments: `SecondColour` goes with `secondFilter`, and a
// mixed pair would apply the wrong rules.
template <const auto& Which, ColourMapping WallColourOptions::*Filter>
constexpr InspectorColour<ITank> WallColourRow(std::string_view captionKey) {
    return {.captionKey = captionKey,
            .hintKey = "Inspector.WallColourHint",
            .value = [](It it) -> std::optional<engine::Color32> {
                auto wall = WallOf(it);
                // No value means that there is no colour to edit. The two lambdas below
                // dereference the wall unchecked, so they may be called only while this one gives
                // a value.
                if (!wall || !wall->HasEditableColours()) return {};
                return Which(*wall->Colours()).Get();
            },
            .rules = [](It it) { return WallOf(it)->GetData().colourOptions.*Filter; },
            .set = [](It it, engine::Color32 colour) { Which(*WallOf(it)->Colours()).Set(colour); }};
}
constexpr InspectorColour<ITank> WallColourRows[] = {
    WallColourRow<FirstColour, &WallColourOptions::firstFilter>("Inspector.FirstWallColour"),
    WallColourRow<SecondColour, &WallColourOptions::secondFilter>("Inspector.SecondWallColour"),
};

constexpr InspectorAction<ITank> WallButtons[] = {
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Picture,
     .captionKey = "Inspector.EditWall",
     .hintKey = "Inspector.EditWallHint",
     .run = [](It it) { it.ui.wallBackgrounds->Edit(Dialogs::All, it.tank, BackWall); },
     .isShown =
         [](It it) {
             // Only a background of the kind `Picture` can be edited; for other kinds, or with no
             // wall, the button is hidden.
             auto wall = WallOf(it);
             return wall && wall->BackgroundKind() == WallBackgroundKind::Picture;
         }},
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Delete,
     .captionKey = "Inspector.Sell",
     .hintKey = "Inspector.SellWall",
     .run = [](It it) { it.ui.wallBackgrounds->Sell(Dialogs::All, it.tank, BackWall); },
     .refusal = RefusedWithoutWall},
};

// Without a wall there is nothing to observe, and the arrival of one is noticed through
// `exchanges` in the table.
InspectorSources WallChanges(It it) {
    auto wall = WallOf(it);
    if (!wall) return {};
    return [wall, controller = it.ui.wallBackgrounds](const RowObserver& observe) {
        observe(wall->CoatingSlot().Current());
        observe(controller->PictureChanged());
        // Some walls have no colours. This return ends the list, so a source that doesn't depend
        // on colours belongs above it.
        if (!wall->Colours()) return;
        observe(wall->Colours()->first.Observable());
        observe(wall->Colours()->second.Observable());
    };
}

// `part` tells the panel which wall the facts describe, as the subject stays the tank when the
// wall is exchanged. The step functions dereference the wall and so rely on `hasOthers`, which is
// false without one.
const InspectorFacts<ITank> WallFacts{
    .headingKey = "Action.Walls",
    .find = FindTank,
    .part = [](It it) -> Ref<Shared> { return WallOf(it); },
    .exchanges = [](It it, const RowObserver& observe) { observe(it.tank->GetWallBackgrounds().Items().Changes()); },
    .changes = WallChanges,
    .choices = WallChoices,
    .editors = WallEditors,
    .colours = WallColourRows,
    .steps = {.hasOthers =
                  [](It it) {
                      // One choice alone gives nothing to step to, so the count must be at least
                      // 2.
                      auto wall = WallOf(it);
                      return wall && wall->GetChoice().count > 1;
                  },
              .step = [](It it,
                         ListDirection direction) { it.ui.wallBackgrounds->StepChoice(Dialogs::WithoutQuestion, WallOf(it), direction); },
              .refusal = [](It it,
                            ListDirection direction) { return RefusedIf(!ChoiceSteps::Find(*WallOf(it), direction, StepMode::Stop)); }},
    .actions = WallButtons,
};

// The room

Ref<Room> RoomOf(It it) { return it.tank->GetRoomSlot().CurrentRecord(); }

// A tank without a room presents a null record here, and the player can still choose one.
constexpr InspectorChoice<ITank> RoomChoices[] = {
    {.captionKey = "Tank.Room",
     .hintKey = "Inspector.ChooseRoom",
     .present = [](It it) { return PresentOf<ITank>(RoomOf(it)); },
     .choose = [](It it) { it.ui.rooms->Choose(Dialogs::All, it.tank); }},
};

// the room warms and cools simulated water only
constexpr InspectorEditor<ITank> RoomEditors[] = {
    {.host = [](It it) { return HostOf(EditedValue::RoomTemperature, it.Context(), it.tank); },
     .isShown = [](It it) { return it.tank->IsWaterRunning(); }},
};

constexpr InspectorColour<ITank> RoomColours[] = {
    {.captionKey = "Colour.Caption",
     .hintKey = "Tank.RoomColourHint",
     .value = [](It it) -> std::optional<engine::Color32> {
         // Empty without a room or if its colour can't be chosen. The rules and the setter below
         // use the room without a check and depend on this.
         auto room = RoomOf(it);
         if (!room || !room->CanChooseColour()) return {};
         return room->colour.Get();
     },
     .rules = [](It it) { return RoomOf(it)->GetData().colourRule; },
     .set =
         [](It it, engine::Color32 colour) {
             auto room = RoomOf(it);
             // A colour that isn't accepted leaves the tally as it was.
             if (room->colour.Set(colour) == ValueStatus::Accepted) it.tank->Owner()->GetTally().OnRoomColourEdited(room.Get());
         }},
};

// Removing a room is a sale by the controller. It is refused while the tank has none.
constexpr InspectorAction<ITank> RoomButtons[] = {
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Delete,
     .captionKey = "Inspector.RemoveRoom",
     .hintKey = "Inspector.RemoveRoomHint",
     .run = [](It it) { it.ui.rooms->Sell(Dialogs::All, it.tank); },
     .refusal = [](It it) { return RefusedIf(!RoomOf(it), "Inspector.NoRoom"); }},
};

// The captured room stays the one that was found now; a later room needs a new call.
InspectorSources RoomChanges(It it) {
    auto room = RoomOf(it);
    if (!room) return {};
    return [room](const RowObserver& observe) { observe(room->colour.Observable()); };
}

// The slot is observed even while it is empty, which is how a first room gets noticed.
const InspectorFacts<ITank> RoomFacts{
    .headingKey = "Tank.Room",
    .find = FindTank,
    .part = [](It it) -> Ref<Shared> { return RoomOf(it); },
    .exchanges = [](It it, const RowObserver& observe) { observe(it.tank->GetRoomSlot().Current()); },
    .changes = RoomChanges,
    .choices = RoomChoices,
    .editors = RoomEditors,
    .colours = RoomColours,
    .actions = RoomButtons,
};

}

Ref<ModePanel> Inspectors::BuildWallBackground(const Box& at) { return InspectorPanel<ITank>::Build(at, WallFacts); }
Ref<ModePanel> Inspectors::BuildRoom(const Box& at) { return InspectorPanel<ITank>::Build(at, RoomFacts); }

}
