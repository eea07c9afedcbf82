#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "text/keys/GroundKeys.h"
#include "ui/controllers/DressingController.h"
#include "ui/controllers/GroundController.h"
#include "ui/screens/inspectors/InspectorHelp.h"
#include "ui/screens/inspectors/Inspectors.h"

namespace game {

using namespace Inspectors;

namespace {

using It = const Inspected<ITank>&;
using Present = InspectorChoice<ITank>::Present;

// The ground

Ref<Ground> GroundOf(It it) { return it.tank->GetGroundSlot().CurrentRecord(); }

Refusal RefusalFor(GroundCheck check) {
    switch (check) {
        case GroundCheck::Possible: return {};
        case GroundCheck::WaterRunning: return "Inspector.CoatingGrows";
        case GroundCheck::NoGround: return GroundKeys::Missing;
        case GroundCheck::NotApplicable: return "";
    }
    return "";
}

template <std::size_t Index> bool HasMaterial(It it) {
    auto ground = GroundOf(it);
    return ground && Index < ground->GetItems().size();
}
template <std::size_t Index> Present MaterialOf(It it) {
    auto& material = GroundOf(it)->GetItems()[Index];
    auto pictured = dynamic_cast<const IPictured*>(material->GetOrCreate().Get());
    return {New<NameText<GroundMaterialLink>>(material), pictured ? pictured->GetPicture(0) : nullptr};
}
template <std::size_t Index> constexpr InspectorChoice<ITank> MaterialRow(std::string_view captionKey) {
    return {.captionKey = captionKey,
            .hintKey = "Inspector.ChooseMaterial",
            .present = MaterialOf<Index>,
            .choose = [](It it) { it.ui.ground->ChooseMaterial(Dialogs::WithoutQuestion, it.tank, Index); },
            .isShown = HasMaterial<Index>};
}

Present GroundCoatingOf(It it) {
    auto ground = GroundOf(it);
    return ground ? PresentOf<ITank>(ground->GetGroundCoatingSlot().CurrentRecord()) : Present();
}
constexpr InspectorChoice<ITank> GroundChoices[] = {
    MaterialRow<0>("Ground.FirstMaterial"),
    MaterialRow<1>("Ground.SecondMaterial"),
    {.look = ChoiceButton::Look::Name,
     .captionKey = "Ground.Coating",
     .hintKey = "Inspector.ChooseGroundCoating",
     .present = GroundCoatingOf,
     .choose = [](It it) { it.ui.ground->ChooseCoating(Dialogs::WithoutQuestion, it.tank); },
     .refusal = [](It it) { return RefusalFor(it.ui.ground->CheckCoating(it.tank.Get())); }},
};

constexpr InspectorAction<ITank> GroundButtons[] = {
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Refresh,
     .captionKey = "Inspector.Reshape",
     .hintKey = "Inspector.ReshapeHint",
     .run = [](It it) { it.ui.ground->Reshape(Dialogs::All, it.tank); },
     .refusal = [](It it) { return RefusedIf(!GroundOf(it), GroundKeys::Missing); }},
};

InspectorSources GroundChanges(It it) {
    auto ground = GroundOf(it);
    if (!ground) return {};
    return [ground](const RowObserver& observe) {
        observe(ground->Items());
        observe(ground->GetGroundCoatingSlot().Current());
    };
}

const InspectorFacts<ITank> GroundFacts{
    .headingKey = "Inspector.Materials",
    .find = FindTank,
    .part = [](It it) -> Ref<Shared> { return GroundOf(it); },
    .exchanges = [](It it, const RowObserver& observe) { observe(it.tank->GetGroundSlot().Current()); },
    .changes = GroundChanges,
    .choices = GroundChoices,
    .actions = GroundButtons,
};

// The dressing

Ref<Dressing> DressingOf(It it) { return it.tank->GetDressingSlot().CurrentRecord(); }

constexpr InspectorChoice<ITank> DressingChoices[] = {
    {.captionKey = "Inspector.DressingPieces",
     .hintKey = "Inspector.ChooseDressing",
     .present = [](It it) { return PresentOf<ITank>(DressingOf(it)); },
     .choose = [](It it) { it.ui.dressing->Choose(Dialogs::WithoutQuestion, it.tank); }},
};

constexpr InspectorAction<ITank> DressingButtons[] = {
    {.look = ActionButtonLook::Wide,
     .icon = Icon::Delete,
     .captionKey = "Inspector.ClearDressing",
     .hintKey = "Inspector.ClearDressingHint",
     .run = [](It it) { it.ui.dressing->ClearAll(Dialogs::All, it.tank); },
     .refusal = [](It it) { return RefusedIf(!DressingOf(it), DressingKeys::Missing); }},
};

InspectorSources DressingChanges(It it) {
    auto dressing = DressingOf(it);
    if (!dressing) return {};
    return [dressing](const RowObserver& observe) { observe(dressing->ObservableLink()); };
}

const InspectorFacts<ITank> DressingFacts{
    .headingKey = "Action.Dressing",
    .find = FindTank,
    .part = [](It it) -> Ref<Shared> { return DressingOf(it); },
    .exchanges = [](It it, const RowObserver& observe) { observe(it.tank->GetDressingSlot().Current()); },
    .changes = DressingChanges,
    .choices = DressingChoices,
    .actions = DressingButtons,
};

}

Ref<ModePanel> Inspectors::BuildGround(const Box& at) { return InspectorPanel<ITank>::Build(at, GroundFacts); }
Ref<ModePanel> Inspectors::BuildDressing(const Box& at) { return InspectorPanel<ITank>::Build(at, DressingFacts); }

}
