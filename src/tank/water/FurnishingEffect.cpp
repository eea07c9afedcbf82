/*
 * Reads what a furnishing record does to the water, keeps it as numbers and loads, and adds these
 * up for a group of records. Each record is synced first; then a FurnishingSum collects the
 * effects and writes them to the group's entries in the water's inputs. Bacteria take another
 * path: Sync settles them directly in the water, once for each kind and only for a new record.
 */
#include "tank/water/FurnishingEffect.h"
#include <cmath>

namespace game {
namespace {

// One NaN or infinity would otherwise spread through the sum to the whole group.
double FiniteOrZero(double value) { return std::isfinite(value) ? value : 0; }

constexpr AlgaeRoomSource AlgaeRoomSourceOf(SourceGroup group) {
    switch (group) {
        case SourceGroup::WallBackground: return AlgaeRoomSource::WallBackgrounds;
        case SourceGroup::Dressing: return AlgaeRoomSource::Dressing;
        case SourceGroup::Ground: return AlgaeRoomSource::Ground;
        default: return AlgaeRoomSource::Decorations;
    }
}

}

// Records that were already present start with both flags cleared, so loading them again doesn't
// settle bacteria a second time.
FurnishingEffect::FurnishingEffect(SourceGroup group, Arrival arrival)
    : group_(group), bringsNitrifyingBacteria_(arrival == Arrival::New), bringsDenitrifyingBacteria_(arrival == Arrival::New) {}

void FurnishingEffect::Sync(WaterEffectSource& service, WaterBody& water) {
    auto& effect = service.ReadWaterEffect();
    nitrifyingRoom_ = FiniteOrZero(effect.nitrifyingRoom);
    denitrifyingRoom_ = FiniteOrZero(effect.denitrifyingRoom);
    tannin_ = FiniteOrZero(effect.tannin);
    flow_ = FiniteOrZero(effect.flow);
    algaeRoom_ = effect.algaeRoom;
    SyncLoads(effect);

    // While the room is 0 the flag stays set, and the bacteria wait for a later Sync. With a room
    // of 200 and a share of 0.25, 50 settle, and later growth of the room adds none.
    if (nitrifyingRoom_ != 0 && bringsNitrifyingBacteria_) {
        bringsNitrifyingBacteria_ = false;
        water.SettleNitrifyingBacteria(group_, FiniteOrZero(nitrifyingRoom_ * effect.nitrifyingBacteriaShare));
    }
    if (denitrifyingRoom_ != 0 && bringsDenitrifyingBacteria_) {
        bringsDenitrifyingBacteria_ = false;
        water.SettleDenitrifyingBacteria(group_, FiniteOrZero(denitrifyingRoom_ * effect.denitrifyingBacteriaShare));
    }
}

// An unchanged size ends the check early. A changed one is remembered, but the load is rebuilt
// only if it no longer matches.
void FurnishingEffect::SyncLoads(const WaterEffect& effect) {
    if (effect.plantSize != plantSize_) {
        plantSize_ = effect.plantSize;
        if (!Matches(plants_, plantSize_)) plants_ = PlantLoad::Of(plantSize_);
    }
    if (effect.coralSize != coralSize_ || effect.coralMagnesiumShare != coralMagnesiumShare_) {
        coralSize_ = effect.coralSize;
        coralMagnesiumShare_ = effect.coralMagnesiumShare;
        if (!corals_.Matches(coralSize_, coralMagnesiumShare_)) corals_ = WeightedAmount::Of(coralSize_, coralMagnesiumShare_);
    }
}

void FurnishingSum::Add(const FurnishingEffect& effect) {
    nitrifyingRoom_ += effect.nitrifyingRoom_;
    denitrifyingRoom_ += effect.denitrifyingRoom_;
    tannin_ += effect.tannin_;
    flow_ += effect.flow_;
    algaeRoom_.Add(effect.algaeRoom_);
    plants_.Add(effect.plants_);
    coralSize_ += effect.corals_.Amount();
    // Weighted by amount, so that Corals can divide by the total: 2 with a share of 0.1 and 6 with
    // 0.3 give (0.2 + 1.8) / 8 = 0.25.
    coralMagnesium_ += effect.corals_.Amount() * effect.corals_.Value();
}

WeightedAmount FurnishingSum::Corals() const {
    // Without corals the division below would be 0 / 0.
    if (coralSize_ == 0) return {};
    return WeightedAmount::Mix({}, WeightedAmount::Of(coralSize_, coralMagnesium_ / coralSize_));
}

// The flow is not written here: DecorationPool takes it from Flow and scales it to the tank's
// shape first.
void FurnishingSum::WriteTo(WaterInputs& inputs, SourceGroup group) const {
    inputs.nitrifyingRoom.Set(group, nitrifyingRoom_);
    inputs.denitrifyingRoom.Set(group, denitrifyingRoom_);
    inputs.tannin.amounts.at(std::size_t(group)) = tannin_;
    inputs.algaeRoom.Set(AlgaeRoomSourceOf(group), algaeRoom_);
    if (group == SourceGroup::Decoration) {
        inputs.plants.SetDecorations(plants_.Total());
        inputs.corals.SetDecorations(Corals());
    } else if (group == SourceGroup::Dressing) {
        inputs.plants.SetDressing(plants_.Total());
        inputs.corals.SetDressing(Corals());
    }
}

}
