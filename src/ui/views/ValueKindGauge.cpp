#include "ui/views/ValueKindGauge.h"
#include "text/measures/QuantityText.h"

namespace game {

using namespace engine;

static Color Faded(Color color, float alpha) {
    color.a = alpha;
    return color;
}

void BandGauge::Show(const GaugeRanges& ranges, float value) {
    const auto marker = ranges.FractionOf(value);
    const bool isOtherBar = !bar_ || bands_ != ranges.Bands() || background_ != ranges.background;
    if (!isOtherBar && marker == marker_) return;
    if (isOtherBar) {
        bands_ = ranges.Bands();
        background_ = ranges.background;
        bar_ = GaugeTexture(bands_, background_, PalettePaints);
    }
    marker_ = marker;
    SetDirty();
}

void BandGauge::OnPopulateMesh(UiMesh& mesh) {
    constexpr float MarkerWidth = 6, MarkerHeight = 14, Edge = 2, BarAlpha = 0.5f;
    auto area = GetRectTransform().GetRect();
    auto middle = area.Center().y;
    auto addBar = [&](float left, float width, float height, const Color& color, UiFill fill = UiFill::Color) {
        mesh.AddBox({left, middle - height / 2, width, height},
                    {.top = color, .bottom = color, .radius = std::min(width, height) / 2, .fill = fill});
    };
    if (GetColor().a == 0 || !bar_) return addBar(area.x, area.width, Style::TrackHeight, Style::Track);
    addBar(area.x, area.width, Style::TrackHeight, Faded(Color::white, BarAlpha), UiFill::Texture);
    auto left = area.x + (area.width - MarkerWidth) * marker_;
    addBar(left - Edge, MarkerWidth + 2 * Edge, MarkerHeight + 2 * Edge, Style::DeepGlass);
    addBar(left, MarkerWidth, MarkerHeight, ShownColor());
}

Ref<ValueKindGauge> ValueKindGauge::AddTo(const Box& at, bool showsEnds, bool isNarrow) {
    constexpr float HeadHeight = 24, GaugeHeight = 16, SideRoom = 12, TopRoom = 5;
    auto row = at.Column({.spacing = 0});
    auto view = row.Add<ValueKindGauge>();

    auto back = row.Part("Tint");
    back.Object().GetComponent<LayoutElement>()->ignored = true;
    back.Rect().Stretch(-SideRoom, -TopRoom, -SideRoom, -TopRoom);
    view->tint = back.Surface(Color::clear, Style::ControlRadius);

    auto head = row.Row({.spacing = Style::Tight, .extent = {.height = HeadHeight}});
    if (!isNarrow) view->marker = &head.Symbol(Icon::Alert, Style::Danger, 18)->GetGameObject();
    view->title = head.Label(TextLook::Caption, {}, {.width = 1, .grow = 1});
    if (!isNarrow) view->value = head.Label(TextLook::Caption);
    if (!isNarrow) view->unit = head.Label(TextLook::Caption);
    view->gauge = row.Part("Gauge", {.height = GaugeHeight}).Add<BandGauge>();
    view->gauge->raycastTarget = false;
    if (showsEnds) {
        auto ends = row.Row();
        view->lowest = ends.Label(TextLook::Caption, {}, {.width = 1, .grow = 1});
        view->highest = ends.Label(TextLook::Caption);
    }

    view->button = row.Add<Button>();
    view->button->group = row.Add<CanvasGroup>();
    view->button->SetTargetGraphic(view->tint);
    view->button->onClick.Add(game::Bind<&ValueKindGauge::OnClick>(view.Get()));
    view->look.widgets = {view->button};
    view->Bind({});
    return view;
}

void ValueKindGauge::OnClick() {
    if (clicked) clicked(kind_);
}

void ValueKindGauge::SetValue(QuantityKind kind) {
    kind_ = kind;
    title->Show(QuantityText::Create(kind, false, Context()));
}

void ValueKindGauge::Bind(const Ref<IQuantitySource>& source) {
    source_ = source;
    auto ranges = GaugeRanges::Of(source.Get(), kind_);
    auto present = source ? source->GetValue(kind_) : 0;
    auto isOutside = source && ranges.IsOutside(present);
    auto isGood = !source || ranges.good.Contains(present);
    auto color = isOutside ? Style::Danger : isGood ? Style::Ink : Style::Warning;

    if (Alive(marker)) marker->SetActive(isOutside);
    tint->SetColor(isGood ? Color::clear : Faded(color, isOutside ? 0.2f : 0.11f));
    title->SetColor(isGood ? Style::SoftInk : Style::Ink);
    for (auto& label : {value, unit})
        if (Alive(label)) label->SetColor(color);
    auto show = [&](const Ref<TextLabel>& label, const Text& text) {
        if (!Alive(label)) return;
        label->Show(text);
        label->GetGameObject().SetActive(!label->GetText().empty());
    };
    auto format = [&](float number) { return source ? source->Format(kind_, number, false, 1) : nullptr; };
    show(value, format(present));
    show(unit, source ? source->GetUnitText(kind_) : nullptr);
    show(lowest, format(ranges.scale.minimum));
    show(highest, format(ranges.scale.maximum));
    gauge->SetColor(source ? color : Color::clear);
    gauge->Show(ranges, present);
}

}
