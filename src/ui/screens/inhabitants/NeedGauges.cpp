#include "ui/screens/inhabitants/NeedGauges.h"
#include "ui/lists/ListCell.h"

namespace game {

Ref<NeedGauges> NeedGauges::AddTo(const Box& row) {
    auto view = row.Add<NeedGauges>();
    view->sign = ThresholdIconView::AddTo(row, StressLevels);
    auto texts = row.Object().GetComponent<ListCell>()->title->GetTransform().Parent();
    Box(texts->GetGameObject()).Part("Gap", {.height = Style::Small});
    auto line = Box(texts->GetGameObject()).Row({.spacing = Style::Large});   // room for the tint of those that are bad
    for (auto& gauge : view->gauges) {
        gauge = ValueKindGauge::AddTo(line.Column({.extent = {.width = 1, .grow = 1}}), /*showsEnds=*/false, /*isNarrow=*/true);
        gauge->tint->raycastTarget = false;   // a click there is one on the row
    }
    return view;
}

void NeedGauges::Show(const RequirementTracker& needs, const Kinds& usual, const Ref<IQuantitySource>& readings) {
    sign->SetValue(needs.Level());
    const auto kinds = Choose(needs.ParameterKinds(), usual);
    for (std::size_t i = 0; i < Count; ++i) {
        gauges[i]->SetValue(kinds[i]);
        gauges[i]->Bind(readings);
    }
}

NeedGauges::Kinds NeedGauges::Choose(std::span<const ParameterKind> causes, const Kinds& usual) {
    Kinds chosen{};
    std::size_t count = 0;
    auto add = [&](std::optional<QuantityKind> kind) {
        const auto last = chosen.begin() + std::ptrdiff_t(count);
        if (kind && count < Count && std::find(chosen.begin(), last, *kind) == last) chosen[count++] = *kind;
    };
    for (auto cause : causes) add(QuantityKindMap::ToQuantity(cause));
    for (auto kind : usual) add(kind);
    return chosen;
}

}
