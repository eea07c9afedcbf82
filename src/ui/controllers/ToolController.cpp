#include "ui/controllers/ToolController.h"
#include "modules/dressing/Dressing.h"
#include "modules/ground/Ground.h"
#include "tank/ITank.h"
#include "text/keys/GroundKeys.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

namespace {

/// What the controllers have to know about a kind of record.
template <class Record> struct ToolFacts;

template <> struct ToolFacts<Ground> {
    static constexpr std::string_view MissingKey = GroundKeys::Missing;
    static constexpr BrushFacts<Ground> Sliders[]{
        {PricedChange::GroundBrushSetting, &IGameControls::SetGroundBrushRadius, &ITally::OnGroundBrushRadiusEdited},
        {PricedChange::GroundBrushSetting, &IGameControls::SetGroundBrushStrength, &ITally::OnGroundBrushStrengthEdited}};

    static GroundSlot& SlotOf(const ITank& tank) { return tank.GetGroundSlot(); }
    static auto& ContentOf(Ground& ground) { return ground.Items(); }
    static bool IsEditor(UiMode mode) { return UiModes::Is<ModeRole::Ground>(mode); }
    static std::vector<BrushSetting> SettingsFor(const IGameControls& scene, const ITank& tank, const Ground& ground) {
        std::vector<const GroundMaterialData*> materials;
        for (auto& material : ground.GetItems()) materials.push_back(material->GetOrCreate().Get());
        auto settings = scene.GetGroundBrushSettings(tank.Shape(), materials);
        return {settings.radius, settings.strength};
    }
};

template <> struct ToolFacts<Dressing> {
    static constexpr std::string_view MissingKey = DressingKeys::Missing;
    static constexpr BrushFacts<Dressing> Sliders[]{
        {PricedChange::DressingBrushSetting, &IGameControls::SetDressingBrushRadius, &ITally::OnDressingBrushRadiusEdited},
        {PricedChange::DressingBrushSetting, &IGameControls::SetDressingBrushStrength, &ITally::OnDressingBrushStrengthEdited},
        {PricedChange::DressingBrushSetting, &IGameControls::SetDressingBrushFalloff, &ITally::OnDressingBrushFalloffEdited}};

    static DressingSlot& SlotOf(const ITank& tank) { return tank.GetDressingSlot(); }
    static auto& ContentOf(Dressing& dressing) { return dressing.ObservableLink(); }
    static bool IsEditor(UiMode mode) { return UiModes::Is<ModeRole::Dressing>(mode); }
    static std::vector<BrushSetting> SettingsFor(const IGameControls& scene, const ITank& tank, const Dressing& dressing) {
        auto settings = scene.GetDressingBrushSettings(tank.Shape(), dressing.GetData());
        return {settings.radius, settings.strength, settings.falloff};
    }
};

}

template <class Record> ToolController<Record>::ToolController(const ControllerParts& parts) : Controller(parts) {
    for (auto& facts : ToolFacts<Record>::Sliders) sliders_.push_back(New<BrushSlider<Record>>(context_, facts));
    modes_.Observable().SubscribeValue(Bind<&ToolController::OnModeChanged>(this));
}

template <class Record> Ref<Record> ToolController<Record>::Current(const ITank* tank) {
    return tank ? ToolFacts<Record>::SlotOf(*tank).CurrentRecord() : nullptr;
}

template <class Record> Ref<Record> ToolController<Record>::Require(const DialogOptions& options, const ITank* tank) const {
    if (!RequireTank(options, tank)) return {};
    auto record = Current(tank);
    if (!record) ReportKey(options, ToolFacts<Record>::MissingKey);
    return record;
}

// The brush follows the record of the tank, and what that is made of

template <class Record> void ToolController<Record>::OnTargetChanged(const Ref<ITank>& tank) {
    const auto handler = Bind<&ToolController::OnRecordChanged>(this);
    if (auto former = tank_.Lock()) ToolFacts<Record>::SlotOf(*former).Current().Unsubscribe(handler);
    tank_ = tank;
    if (tank) ToolFacts<Record>::SlotOf(*tank).Current().Subscribe(handler);
    OnRecordChanged();
}

template <class Record> void ToolController<Record>::OnRecordChanged() {
    const auto handler = Bind<&ToolController::OnContentChanged>(this);
    if (auto former = record_.Lock()) ToolFacts<Record>::ContentOf(*former).Unsubscribe(handler);
    auto record = Current(tank_.Lock().Get());
    record_ = record;
    if (record) ToolFacts<Record>::ContentOf(*record).Subscribe(handler);
    OnContentChanged();
}

template <class Record> void ToolController<Record>::OnContentChanged() {
    auto record = record_.Lock();
    std::vector<BrushSetting> settings(sliders_.size());
    if (record) settings = ToolFacts<Record>::SettingsFor(context_.Resolve<IGameControls>(), *tank_.Lock(), *record);
    for (std::size_t i = 0; i < sliders_.size(); ++i) sliders_[i]->Follow(record, settings[i]);
}

template <class Record> void ToolController<Record>::OnModeChanged(const UiMode& mode) {
    if (!ToolFacts<Record>::IsEditor(mode)) return;
    for (auto& slider : sliders_) slider->Reapply();   // another tank may have come with a brush of its own
}

template <class Record> BrushControls ToolController<Record>::GetControls(bool isInUse) const {
    BrushControls controls{.isInUse = isInUse};
    double* const values[]{&controls.radius, &controls.strength, &controls.falloff};
    for (std::size_t i = 0; i < sliders_.size(); ++i)
        if (sliders_[i]->HasValue()) *values[i] = sliders_[i]->Get();
    return controls;
}

template class ToolController<Ground>;
template class ToolController<Dressing>;

}
