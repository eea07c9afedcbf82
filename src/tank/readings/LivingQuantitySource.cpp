/*
 * Answers a gauge's questions about a fish or a decoration: size and stress come from the record,
 * other kinds from the tank's water. Bands picks the good and tolerated ranges, from which the
 * header's getters take one each.
 */
#include "tank/readings/LivingQuantitySource.h"
#include "tank/ITank.h"

namespace game {

static constexpr ParameterRanges StressBands{.preferred = {0, StressAccumulator::LowStressThreshold}, .tolerated = {0, 0.66}};

template <class Record, WaterPreset (*PresetOf)(WaterTypes)>
float LivingQuantitySource<Record, PresetOf>::GetValue(QuantityKind kind) const {
    if (kind == QuantityKind::Size) return record_ ? record_->Size() : 0;
    if (kind == QuantityKind::Stress) return record_ ? record_->Stress() : 0;
    return WaterValue(kind);
}

template <class Record, WaterPreset (*PresetOf)(WaterTypes)>
FloatRange LivingQuantitySource<Record, PresetOf>::GetLimits(QuantityKind kind) const {
    if (kind == QuantityKind::Size) return record_ ? record_->SizeRange(Tank().Shape()) : ranges::Unit;
    return kind == QuantityKind::Stress ? ranges::Unit : WaterLimits(kind);
}

template <class Record, WaterPreset (*PresetOf)(WaterTypes)>
ParameterRanges LivingQuantitySource<Record, PresetOf>::Bands(QuantityKind kind) const {
    if (kind == QuantityKind::Size) {
        // Both bands span the whole scale, so a range of 3 to 12 gives 3 to 12 twice. Bands are
        // doubles, and the getters convert them back to float.
        const auto sizes = GetLimits(kind).template To<double>();
        return {sizes, sizes};
    }
    if (kind == QuantityKind::Stress) return StressBands;
    const auto parameter = QuantityKindMap::ToParameterKind(kind);
    // A kind that is no water parameter has no bands, with or without a record.
    if (!parameter) return {};
    if (!record_) return {ranges::ZeroToOne, ranges::ZeroToOne};

    auto usual = [&](ParameterKind each, int preset) { return RangesOf(Water(), each, WaterPreset(preset)); };
    // The record's own requirement wins, and the first match ends the search; otherwise its water
    // types select a preset.
    for (auto& need : record_->Requirements().FactorSet(usual))
        if (need.kind == *parameter) return {need.preferred, need.tolerated};
    return WaterRanges(kind, PresetOf(record_->GetData().waterTypes));
}

// The method bodies are visible only here, so another record type needs its own instantiation in
// this place or it won't link.
template class LivingQuantitySource<Fish, FishPresetOf>;
template class LivingQuantitySource<Decoration, DecorationPresetOf>;

}
