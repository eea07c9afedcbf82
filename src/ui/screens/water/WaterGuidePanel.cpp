#include "ui/screens/water/WaterGuidePanel.h"
#include "core/texts/LocalizedText.h"
#include "tank/readings/TankQuantitySource.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "text/measures/MeasureMessages.h"
#include "text/measures/QuantityText.h"
#include "text/measures/ValueText.h"
#include "water/parameters/ParameterKinds.h"

namespace game {

using namespace engine;

/// Returns all that the guide explains.
static std::vector<QuantityKey> GuideEntries() {
    std::vector<QuantityKey> entries;
    for (auto kind : ParameterKinds::ListedWithoutNone()) entries.push_back(ParameterKinds::KeyOfKind(kind));
    for (int group = 0; group < SourceGroupCount; ++group)
        if (!StandsForParameter(SourceGroup(group))) entries.push_back(SourceGroup(group));
    for (int source = 0; source < SourceKindCount; ++source)
        if (!IsHidden(SourceKind(source))) entries.push_back(SourceKind(source));
    return entries;
}

/// Lets all columns of a row be as high as the row.
static Box Columns(const Box& at) {
    auto row = at.Row({.spacing = Style::Large, .extent = {.height = 1, .grow = 1}});
    row.Object().GetComponent<Stack>()->stretchesBreadth = true;
    return row;
}

Ref<WaterGuidePanel> WaterGuidePanel::AddTo(const Box& at) {
    auto page = at.Column({.spacing = Style::Medium, .extent = {.height = 1, .grow = 1}});
    auto guide = page.Add<WaterGuidePanel>();
    guide->selector_ = ChoiceView::AddTo(page, 480);

    auto card = page.Card();
    auto head = card.Row();
    guide->name_ = head.Label(TextLook::Title, {}, {.width = 1, .grow = 1});
    guide->total_ = head.Label(TextLook::Body);
    guide->gauge_ = ValueKindGauge::AddTo(card, true);
    guide->gauge_->title->GetTransform().Parent()->GetGameObject().SetActive(false);   // name and value are above

    guide->description_ = card.Paragraph(TextLook::Body);

    guide->hint_ = page.Label(TextLook::Caption);
    auto columns = Columns(page);
    guide->changes_ = InfluenceList::AddTo(columns, true);
    guide->links_ = InfluenceList::AddTo(columns, false);
    for (auto& list : {guide->changes_, guide->links_})
        list->chosen = [guide = guide.Get()](const QuantityKey& key) { guide->Select(key); };
    return guide;
}

void WaterGuidePanel::Select(const QuantityKey& key) {
    auto* kind = std::get_if<ParameterKind>(&key);
    selected_ = kind ? ParameterKinds::KeyOfKind(*kind) : key;
    if (auto tank = GetTank()) Refresh(tank);
}

void WaterGuidePanel::Refresh(const Ref<ITank>& tank) {
    if (selected_ == QuantityKey())
        selected_ = ParameterKinds::KeyOfKind(ParameterKinds::OrderByName(ParameterKinds::ListedWithoutNone(), Context()).front());
    if (selected_ != shown_) ShowSelector();
    const auto source = SourceOf(selected_);
    if (source == SourceKey()) ShowParameter(ParameterOrNone(selected_), tank);
    else ShowSource(source, tank);
    shown_ = selected_;

    const bool hasRecords = tank->GetEquipment().GetWaterBody().LastDay().HasData();
    hint_->Show(LocalizedText::Create(hasRecords ? "Water.GuideHasRecords" : "Water.GuideNoRecords", Context()));
}

void WaterGuidePanel::ShowSelector() {
    selector_->Show(ChoiceList<QuantityKey>{
        .title = LocalizedText::Create("Water.GuideSelector", Context()),
        .values = SortByText(GuideEntries(), Context()),
        .current = selected_,
        .label = [](const QuantityKey& key, ServiceContainer& context) { return TextOf(key, context); },
        .chosen = [this](const QuantityKey& key) { Select(key); },
    });
}

void WaterGuidePanel::ShowParameter(ParameterKind kind, const Ref<ITank>& tank) {
    const WaterBody& water = tank->GetEquipment().GetWaterBody();
    const auto name = ParameterName(kind, true, Context());
    const auto quantity = QuantityKindMap::ToQuantity(kind);
    gauge_->GetGameObject().SetActive(quantity.has_value());
    name_->Show(name);
    if (quantity) {
        const auto value = ValueText(*quantity, Context()).FormatWithUnit(water.Value(kind), {.precision = 2});
        name_->Show(LocalizedText::Create("Water.ValueHeading", Context(), TextParam::FromText(name), TextParam::FromText(value)));
        gauge_->SetValue(*quantity);
        gauge_->Bind(New<TankQuantitySource>(tank));
    }
    description_->GetGameObject().SetActive(quantity.has_value());
    if (quantity) description_->Show(QuantityText::DescriptionText(*quantity, Context()));
    const auto total = Influences::TotalOf(kind, water, Context());
    total_->GetGameObject().SetActive(bool(total));
    total_->Show(total ? LocalizedText::Create("Water.DailyChange", Context(), TextParam::FromText(total)) : nullptr);

    const bool keepsPlace = selected_ == shown_;
    auto heading = kind == ParameterKind::Flow ? "Water.FlowHeading" : "Water.DailyChangeHeading";
    changes_->Show(LocalizedText::Create(heading, Context()), Influences::SourcesOf(kind, water, Context()), keepsPlace);
    links_->Show(LocalizedText::Create("Water.InfluencesHeading", Context()), Influences::ReadersOf(kind, Context()), keepsPlace);
}

void WaterGuidePanel::ShowSource(const SourceKey& source, const Ref<ITank>& tank) {
    const WaterBody& water = tank->GetEquipment().GetWaterBody();
    gauge_->GetGameObject().SetActive(false);
    total_->GetGameObject().SetActive(false);
    description_->GetGameObject().SetActive(false);
    name_->Show(TextOf(source, Context()));

    const bool keepsPlace = selected_ == shown_;
    changes_->Show(LocalizedText::Create("Water.SourceChanges", Context()), Influences::EffectsOf(source, water, Context()), keepsPlace);
    links_->Show(LocalizedText::Create("Water.SourceHeading", Context()), Influences::NeedsOf(source, Context()), keepsPlace);
}

}
