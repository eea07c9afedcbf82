#pragma once
#include "tank/readings/QuantitySource.h"

namespace game {

/// The water of a tank, with the bands of a preset.
class TankQuantitySource final : public QuantitySource {
public:
    explicit TankQuantitySource(const Ref<ITank>& tank, WaterPreset preset = WaterPreset::Inhabitants)
        : QuantitySource(tank), preset_(preset) {}

    float GetValue(QuantityKind kind) const override { return WaterValue(kind); }
    FloatRange GetLimits(QuantityKind kind) const override { return WaterLimits(kind); }
    FloatRange GetInnerRange(QuantityKind kind) const override { return WaterRanges(kind, preset_).preferred.To<float>(); }
    FloatRange GetOuterRange(QuantityKind kind) const override { return WaterRanges(kind, preset_).tolerated.To<float>(); }
    /// Adds the state of bacteria or algae and, after an empty line, the warning for a value that the inhabitants don't like.
    Text GetTooltip(QuantityKind kind) const override;
    /// Returns the state of the bacteria or the algae that the quantity measures; null for any other.
    Text GetProcessText(QuantityKind kind) const;

private:
    WaterPreset preset_;
};

}
