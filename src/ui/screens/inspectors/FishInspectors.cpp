#include "modules/fish/FishSet.h"
#include "records/catalogue/NameText.h"
#include "ui/controllers/FishController.h"
#include "ui/fields/EditedValue.h"
#include "ui/picking/RecordPickers.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"

namespace game {

using namespace Inspectors;

static Refusal RefusedWhileLocked(const Inspected<Fish>& it) { return RefusedIf(it.subject->IsLocked(), CommonKeys::Locked); }

static constexpr InspectorEditor<Fish> FishEditors[] = {
    {.parts = {.hasField = true, .hasApply = true, .hasLimits = true},
     .host = [](auto& it) { return HostOf(EditedValue::StagedFishLength, it.Context(), it.subject, it.tank); }},
};

static constexpr InspectorAction<Fish> FishButtons[] = {
    {.icon = Icon::Sliders,
     .captionKey = "Inspector.Edit",
     .hintKey = "Inspector.EditFish",
     .run = [](auto& it) { it.ui.fish->OpenChange(Dialogs::All, it.tank, it.subject); }},
    {.icon = Icon::Palette,
     .captionKey = "Inspector.Colours",
     .hintKey = "Inspector.EditFishColours",
     .run = [](auto& it) { it.ui.fish->OpenColours(Dialogs::All, it.tank, it.subject); }},
    {.icon = Icon::Copy,
     .captionKey = "Inspector.Copy",
     .hintKey = "Inspector.CopyFish",
     .run = [](auto& it) { it.ui.fish->Copy(Dialogs::All, it.tank, it.subject); }},
    {.icon = Icon::Swap,
     .captionKey = "Inspector.Move",
     .hintKey = "Inspector.MoveFish",
     .run = [](auto& it) { it.ui.fish->MoveToOtherTank(Dialogs::All, it.tank, it.subject); },
     .refusal = [](auto& it) { return RefusedIf(PickerLists::TanksFor(*it.tank, it.subject).empty(), "Fish.NoOtherTank"); }},
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Delete,
     .captionKey = "Inspector.Sell",
     .hintKey = "Inspector.SellFish",
     .run = [](auto& it) { it.ui.fish->SellSelected(it.tank); },
     .refusal = RefusedWhileLocked},
    {.look = ActionButtonLook::Soft,
     .captionKey = "Inspector.SellAllFish",
     .hintKey = "Inspector.SellAllHint",
     .run = [](auto& it) { it.ui.fish->SellInScope(Dialogs::All, it.tank, RecordScope::Unlocked); },
     .refusal = [](auto& it) { return RefusedWithoutUnlocked(it.tank->GetFish()); }},
};

static const InspectorFacts<Fish> FishFacts{
    .name = [](auto& it) -> Text { return New<NameText<SpeciesLink>>(it.subject->GetLink()); },
    .find = [](UiService& ui) { return FindSelected(ui, *ui.fish); },
    .exchanges = [](auto& it, const RowObserver& observe) { observe(it.tank->GetFish().Items().Changes()); },
    .changes = [](auto& it) -> InspectorSources { return [fish = it.subject](const RowObserver& observe) { observe(fish->Flag()); }; },
    .toggleLock = [](auto& it) { it.ui.fish->ToggleLock(Dialogs::All, it.subject); },
    .editors = FishEditors,
    .steps = {.hasOthers = [](auto& it) { return it.subject->GetChoice().count > 1; },
              .step = [](auto& it, ListDirection direction) { it.ui.fish->StepChoice(Dialogs::WithoutQuestion, it.subject, direction); },
              .refusal =
                  [](auto& it, ListDirection direction) {
                      if (auto refusal = RefusedWhileLocked(it)) return refusal;
                      return RefusedIf(!ChoiceSteps::Find(*it.subject, direction, StepMode::Stop));
                  }},
    .actions = FishButtons,
};

static constexpr InspectorAction<ITank> FishTankButtons[] = {
    {.look = ActionButtonLook::Soft,
     .icon = Icon::Delete,
     .captionKey = "Inspector.SellAllFish",
     .hintKey = "Inspector.SellAllHint",
     .run = [](auto& it) { it.ui.fish->SellInScope(Dialogs::All, it.tank, RecordScope::Unlocked); },
     .refusal = [](auto& it) { return RefusedWithoutUnlocked(it.tank->GetFish()); }},
};

static const InspectorFacts<ITank> FishTankFacts{
    .headingKey = "Action.Fish",
    .find = FindTank,
    .changes = [](auto& it) -> InspectorSources {
        return [tank = it.tank](const RowObserver& observe) { observe(tank->GetFish().Items().Changes()); };
    },
    .actions = FishTankButtons,
};

Ref<ModePanel> Inspectors::BuildFish(const Box& at) { return InspectorPanel<Fish>::Build(at, FishFacts); }
Ref<ModePanel> Inspectors::BuildFishTank(const Box& at) { return InspectorPanel<ITank>::Build(at, FishTankFacts); }

}
