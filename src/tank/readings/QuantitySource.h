#pragma once
#include "api/kinds/WaterPreset.h"
#include "tank/readings/IQuantitySource.h"
#include "water/parameters/ParameterRanges.h"

namespace game {

class ITank;

/// The base of the sources that read a tank. The display range and the texts follow from the source's own value and bands.
class QuantitySource : public IQuantitySource {
public:
    ~QuantitySource() override;

    FloatRange GetDisplayRange(QuantityKind kind, float factor) const override;
    BandStyle GetBandStyle(QuantityKind) const override { return BandStyle::Ranges; }
    Text Format(QuantityKind kind, float value, bool isConverted, int precision) const override;
    Text GetUnitText(QuantityKind kind) const override;
    Text GetTooltip(QuantityKind kind) const override;

protected:
    explicit QuantitySource(Ref<ITank> tank);

    ITank& Tank() const { return *tank_; }
    const WaterBody& Water() const;

    // The water's readings; all zero for a quantity that is no parameter of the water
    float WaterValue(QuantityKind kind) const;
    FloatRange WaterLimits(QuantityKind kind) const;
    ParameterRanges WaterRanges(QuantityKind kind, WaterPreset preset) const;

private:
    Ref<ITank> tank_;
};

}
