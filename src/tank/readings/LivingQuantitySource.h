#pragma once
#include "modules/decorations/Decoration.h"
#include "modules/fish/Fish.h"
#include "tank/readings/QuantitySource.h"

namespace game {

/// The size and the stress of a fish or a decoration, and the tank's water with the bands that this record needs.
/// `PresetOf` selects the bands of the parameters for which the record has no requirement.
template <class Record, WaterPreset (*PresetOf)(WaterTypes)> class LivingQuantitySource final : public QuantitySource {
public:
    /// Without a record, size and stress are 0, and the bands that depend on it are 0 to 1.
    LivingQuantitySource(Ref<Record> record, const Ref<ITank>& tank) : QuantitySource(tank), record_(std::move(record)) {}

    float GetValue(QuantityKind kind) const override;
    FloatRange GetLimits(QuantityKind kind) const override;
    FloatRange GetInnerRange(QuantityKind kind) const override { return Bands(kind).preferred.template To<float>(); }
    FloatRange GetOuterRange(QuantityKind kind) const override { return Bands(kind).tolerated.template To<float>(); }
    BandStyle GetBandStyle(QuantityKind kind) const override { return kind == QuantityKind::Size ? BandStyle::Size : BandStyle::Ranges; }

private:
    ParameterRanges Bands(QuantityKind kind) const;

    Ref<Record> record_;
};

using FishQuantitySource = LivingQuantitySource<Fish, FishPresetOf>;
using DecorationQuantitySource = LivingQuantitySource<Decoration, DecorationPresetOf>;

}
