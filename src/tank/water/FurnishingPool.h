#pragma once
#include "tank/collections/TankRecordTypes.h"
#include "tank/water/FurnishingEffect.h"
#include "tank/water/MirrorPool.h"

namespace game {

/// A record that offers surfaces to the water, and its effect.
template <class Record, SourceGroup Group> class FurnishingMirror {
public:
    explicit FurnishingMirror(Record& record, Arrival arrival = Arrival::Present) : record_(&record), effect_(Group, arrival) {}

    const Record& GetRecord() const { return *record_; }
    const FurnishingEffect& Effect() const { return effect_; }
    void Sync(WaterBody& water) { effect_.Sync(record_->GetService(), water); }

private:
    Ref<Record> record_;
    FurnishingEffect effect_;
};

/// The records of a group that doesn't live. The pool of a slot holds one record or none.
template <class Record, SourceGroup Group> class FurnishingPool final : public MirrorPool<FurnishingMirror<Record, Group>> {
private:
    void Apply(WaterBody& water) const override {
        FurnishingSum sum;
        for (auto& mirror : this->mirrors_) sum.Add(mirror->Effect());
        sum.WriteTo(water.Inputs(), Group);
    }
};

using WallBackgroundPool = FurnishingPool<WallBackground, SourceGroup::WallBackground>;
using GroundPool = FurnishingPool<Ground, SourceGroup::Ground>;
using DressingPool = FurnishingPool<Dressing, SourceGroup::Dressing>;

}
