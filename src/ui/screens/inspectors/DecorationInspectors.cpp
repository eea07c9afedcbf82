#include "modules/decorations/DecorationChecks.h"
#include "modules/decorations/DecorationSet.h"
#include "records/catalogue/NameText.h"
#include "ui/controllers/DecorationController.h"
#include "ui/fields/EditedValue.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"

namespace game {

using namespace Inspectors;

namespace {

Refusal RefusalFor(DecorationCheck check, std::string_view whyWater = "") {
    switch (check) {
        case DecorationCheck::Possible: return {};
        case DecorationCheck::Locked: return CommonKeys::Locked;
        case DecorationCheck::WrongWaterMode: return whyWater;
        case DecorationCheck::NotApplicable: return "";
    }
    return "";
}
DecorationChecks ChecksOf(const Inspected<Decoration>& it) { return DecorationChecks(*it.subject); }
Refusal RefusedWhileLocked(const Inspected<Decoration>& it) { return RefusalFor(ChecksOf(it).CheckActive()); }

/// Living things have one while the water is simulated, even if there is nothing to do yet.
bool HasAction(const Inspected<Decoration>& it) {
    return DecorationChecks::CheckWaterMode(*it.tank) == DecorationCheck::Possible &&
           (it.subject->CanGrow() || it.subject->CheckAction() == PricedCode::Done);
}

void Step(const Inspected<Decoration>& it, ListDirection direction) {
    if (it.ui.decorations->StepChoice(Dialogs::WithoutQuestion, it.subject, direction) == ActionStatus::Done)
        it.subject->Owner()->GetTally().OnDecorationVaried(it.subject.Get());
}

constexpr InspectorAction<Decoration> SellButton{
    .look = ActionButtonLook::Wide,
    .icon = Icon::Delete,
    .captionKey = "Inspector.Sell",
    .hintKey = "Inspector.SellDecoration",
    .run = [](auto& it) { it.ui.decorations->Sell(Dialogs::WithoutQuestion, it.tank, it.subject); },
    .refusal = RefusedWhileLocked};

constexpr InspectorChoice<Decoration> Coatings[] = {
    {.look = ChoiceButton::Look::Name,
     .captionKey = "Decoration.Coating",
     .hintKey = "Inspector.ChooseDecorationCoating",
     .present = [](auto& it) { return PresentOf<Decoration>(it.subject->CoatingSlot().CurrentRecord()); },
     .choose = [](auto& it) { it.ui.decorations->ChooseCoating(Dialogs::WithoutQuestion, it.tank, it.subject); },
     .refusal = [](auto& it) { return RefusalFor(ChecksOf(it).CheckCoatingUse(*it.tank), "Inspector.CoatingGrows"); },
     .isShown = [](auto& it) { return it.subject->GetData().HasCoatings(); }},
};

constexpr InspectorEditor<Decoration> Editors[] = {
    {.host = [](auto& it) { return HostOf(EditedValue::DecorationCoatingShare, it.Context(), it.subject, it.tank); },
     .isShown = [](auto& it) { return it.subject->CoatingSlot().HasCurrent(); }},
    {.parts = {.hasField = true, .hasApply = true, .hasLimits = true},
     .host = [](auto& it) { return HostOf(EditedValue::StagedDecorationSize, it.Context(), it.subject, it.tank); }},
};

constexpr InspectorAction<Decoration> Buttons[] = {
    {.icon = Icon::Sliders,
     .captionKey = "Inspector.Edit",
     .hintKey = "Inspector.EditDecoration",
     .run = [](auto& it) { it.ui.decorations->OpenChange(Dialogs::All, it.tank, it.subject); }},
    {.icon = Icon::Leaf,
     .captionKey = "Inspector.Trim",
     .hintKey = "Inspector.TrimDecoration",
     .run = [](auto& it) { it.ui.decorations->RunAction(Dialogs::WithoutQuestion, it.subject); },
     .refusal = [](auto& it) { return RefusalFor(ChecksOf(it).CheckAction(*it.tank)); },
     .isShown = HasAction},
    SellButton,
};

InspectorSources Changes(const Inspected<Decoration>& it) {
    return [decoration = it.subject](const RowObserver& observe) {
        observe(decoration->Flag());
        observe(decoration->CoatingSlot().Current());
        observe(decoration->size.Observable());
    };
}
Text NameOfSelected(const Inspected<Decoration>& it) { return New<NameText<DecorationLink>>(it.subject->GetLink()); }
void Exchanges(const Inspected<Decoration>& it, const RowObserver& observe) { observe(it.tank->GetDecorations().Items().Changes()); }

const InspectorFacts<Decoration> DecorationFacts{
    .name = NameOfSelected,
    .find = [](UiService& ui) { return FindSelected(ui, *ui.decorations); },
    .exchanges = Exchanges,
    .changes = Changes,
    .toggleLock = [](auto& it) { it.ui.decorations->ToggleLock(Dialogs::All, it.subject); },
    .choices = Coatings,
    .editors = Editors,
    .steps = {.hasOthers = [](auto& it) { return it.subject->GetChoice().count > 1; },
              .step = Step,
              .refusal =
                  [](auto& it, ListDirection direction) {
                      if (auto refusal = RefusedWhileLocked(it)) return refusal;
                      return RefusedIf(!ChoiceSteps::Find(*it.subject, direction, StepMode::Stop));
                  }},
    .hasMoves = true,
    .actions = Buttons,
};

/// What a stage has in store costs nothing: it returns to the list.
constexpr InspectorAction<Decoration> PutBackButton = [] {
    auto button = SellButton;
    button.captionKey = "Stage.PutBack";
    button.hintKey = "Stage.PutBackHint";
    return button;
}();

const InspectorFacts<Decoration> StageDecorationFacts{
    .name = NameOfSelected,
    .find = [](UiService& ui) { return FindSelected(ui, *ui.decorations); },
    .exchanges = Exchanges,
    .changes = Changes,
    .hasMoves = true,
    .actions = {&PutBackButton, 1},
};

constexpr InspectorAction<ITank> TankButtons[] = {
    {.look = ActionButtonLook::Soft,
     .icon = Icon::Delete,
     .captionKey = "Inspector.SellAllDecorations",
     .hintKey = "Inspector.SellAllHint",
     .run = [](auto& it) { it.ui.decorations->SellInScope(Dialogs::All, it.tank, RecordScope::Unlocked); },
     .refusal = [](auto& it) { return RefusedWithoutUnlocked(it.tank->GetDecorations()); }},
};

constexpr InspectorAction<ITank> StageTankButtons[] = {
    {.look = ActionButtonLook::Soft,
     .icon = Icon::Delete,
     .captionKey = "Stage.PutAllBack",
     .hintKey = "Stage.PutAllBackHint",
     .run = [](auto& it) { it.ui.decorations->SellInScope(Dialogs::All, it.tank, RecordScope::All); },
     .refusal = [](auto& it) { return RefusedIf(it.tank->GetDecorations().Items().IsEmpty(), "Stage.NothingToPutBack"); }},
};

InspectorSources TankChanges(const Inspected<ITank>& it) {
    return [tank = it.tank](const RowObserver& observe) { observe(tank->GetDecorations().Items().Changes()); };
}

const InspectorFacts<ITank> TankFacts{.headingKey = "Action.Decorations", .find = FindTank, .changes = TankChanges, .actions = TankButtons};
const InspectorFacts<ITank> StageTankFacts{
    .headingKey = "Action.Decorations", .find = FindTank, .changes = TankChanges, .actions = StageTankButtons};

}

Ref<ModePanel> Inspectors::BuildDecoration(const Box& at) { return InspectorPanel<Decoration>::Build(at, DecorationFacts); }
Ref<ModePanel> Inspectors::BuildStageDecoration(const Box& at) { return InspectorPanel<Decoration>::Build(at, StageDecorationFacts); }
Ref<ModePanel> Inspectors::BuildDecorationTank(const Box& at) { return InspectorPanel<ITank>::Build(at, TankFacts); }
Ref<ModePanel> Inspectors::BuildStageDecorationTank(const Box& at) { return InspectorPanel<ITank>::Build(at, StageTankFacts); }

}
