/*
 * Holds both parts of a tank's light at once and derives the kind in use from whether the list of
 * lamps is empty. A lighting is built from a definition, a snapshot or another lighting without a
 * tank; AttachTank must follow before the parts can change. The mode belongs to neither part, but
 * reaches the scene through the bar light.
 */
#include "tank/lighting/TankLighting.h"

namespace game {

static Ref<TankLighting> Create(const Ref<IGameState>& owner, const TankLightingSnapshot& values) {
    return New<TankLighting>(values.mode, New<LampList>(owner, values.lamps), New<BarLight>(owner, values.bar));
}

TankLighting::TankLighting(LightingMode mode, Ref<LampList> lamps, Ref<BarLight> bar)
    : mode_(mode), lamps_(std::move(lamps)), bar_(std::move(bar)) {
    // The parts arrive with their first lamps already added, before this subscription, so
    // RefreshKind must also run once by hand.
    lamps_->Lamps().Items().Changes().Add(Bind<&TankLighting::RefreshKind>(this));
    RefreshKind();
}

Ref<TankLighting> TankLighting::FromDefinition(const Ref<IGameState>& owner, const TankLightingDefinition& definition,
                                               const VesselShape& shape) {
    const BarLightValues bar{.level = definition.bar.defaultLevel, .colour = definition.bar.defaultColour};
    return New<TankLighting>(definition.defaultMode, LampList::CreateDefault(owner, definition, shape), New<BarLight>(owner, bar));
}

Ref<TankLighting> TankLighting::FromSnapshot(const Ref<IGameState>& owner, const TankLightingSnapshot& saved,
                                             const TankLightingDefinition& definition, const VesselShape& shape) {
    auto lighting = Create(owner, saved);
    // The capacity may depend on the lamps present, so the lighting is built before it is checked.
    // With a maximum of 2, a save with 3 lamps throws although the stored form allows 4.
    if (std::ssize(saved.lamps.lamps) > lighting->lamps_->CapacityFor(*definition.lamps, shape))
        throw DataFormatException("The tank has more lamps than its kind allows.");
    return lighting;
}

TankLightingSnapshot TankLighting::ToSnapshot() const { return {.mode = mode_, .lamps = lamps_->ToSnapshot(), .bar = bar_->ToValues()}; }

Ref<TankLighting> TankLighting::Clone() const { return Clone(lamps_->Owner()); }

// Going through a snapshot gives the copy new parts, without the tank or the observers of this
// one.
Ref<TankLighting> TankLighting::Clone(const Ref<IGameState>& owner) const { return Create(owner, ToSnapshot()); }

void TankLighting::AttachTank(const WeakRef<ILightingHost>& tank) {
    // Each part keeps its own weak reference, so both must be set, whichever is in use.
    lamps_->SetTank(tank);
    bar_->SetTank(tank);
}

ChangeStatus TankLighting::CheckMode(LightingMode mode) const { return bar_->Tank()->SceneModel().CheckMode(mode); }

ChangeStatus TankLighting::SetMode(LightingMode mode) {
    // An unchanged mode returns before the tank is needed, and notifies nobody.
    if (mode == mode_) return ChangeStatus::Done;
    if (auto status = CheckMode(mode); status != ChangeStatus::Done) return status;
    // The mode is stored first so that whatever the scene or the tank calls back already reads the
    // new one; an exception from either restores the old one.
    const auto previous = std::exchange(mode_, mode);
    UndoOnError([&] { bar_->ChangeScene(&ITankSceneModel::SetMode, mode); }, [&] { mode_ = previous; });
    return ChangeStatus::Done;
}

void TankLighting::RefreshKind() { kind_.Set(lamps_->Lamps().Items().IsEmpty() ? bar_->Kind() : lamps_->Kind()); }

}
