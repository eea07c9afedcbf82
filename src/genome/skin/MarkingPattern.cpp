/*
 * Keeps a set of markings with their draw order, and makes individual instances of a pattern.
 * BuildInstance copies the pattern's markings, drops some at random and blends the rest toward a
 * variant, matching them by their place in the list. Additions, surface codes and relinking on a
 * MarkingPattern are therefore repeated in each variant. GetMarkingsByLayer turns draw indices
 * into a list and throws when one lies beyond the layer count.
 */
#include "genome/skin/MarkingPattern.h"
#include "engine/system/Debug.h"
#include "geometry/SubtractiveRandom.h"

namespace game {

namespace {

/// By `MarkingChannel`.
constexpr std::array<StyleId, MarkingChannelCount> NewPatternStyles{WhiteStyle, FlatReliefStyle, BlackStyle,
                                                                    WhiteStyle, MidGreyStyle,    BlackStyle};
constexpr std::array<StyleId, MarkingChannelCount> FallbackStyles{BlackStyle, FlatReliefStyle, BlackStyle,
                                                                  WhiteStyle, MidGreyStyle,    BlackStyle};

// The frame's origin is the fin's top left corner, as in BandLayout, so y runs from minus the
// height to 0. A fin of 40 by 25 gives the corners (0, -25), (40, -25), (40, 0) and (0, 0).
void FitBandToFin(Marking& marking, const Outline2D& finOutline) {
    auto& band = *marking.bandShape;
    band.frameSize = finOutline.GetSize();
    band.cornerMin = {0, -band.frameSize.y};
    band.cornerMax = {band.frameSize.x, 0};
    marking.quad = {{band.cornerMin, {band.cornerMax.x, band.cornerMin.y}, band.cornerMax, {band.cornerMin.x, band.cornerMax.y}}};
}

}

std::vector<const Marking*> MarkingSet::GetMarkingsByLayer(MarkingChannel channel) const {
    auto count = GetLayerCount(channel);
    if (count <= 0) return {};
    // A draw index that no marking uses leaves a null entry, and of two markings with the same
    // index the later one wins.
    std::vector<const Marking*> ordered(std::size_t(count), nullptr);
    for (const auto& marking : markings) {
        const auto& layer = marking.GetLayer(channel);
        if (layer.drawIndex >= count) throw IndexError("A marking's draw index lies beyond the layers that its set has counted.");
        if (layer.IsDrawn()) ordered[std::size_t(layer.drawIndex)] = &marking;
    }
    return ordered;
}

Map<MarkingGroup, std::vector<const Marking*>> MarkingSet::GroupByKind() const {
    Map<MarkingGroup, std::vector<const Marking*>> groups;
    for (const auto& marking : markings) groups.GetOrAdd(marking.group).push_back(&marking);
    return groups;
}

Marking& MarkingSet::AddMarking(MarkingChannel channel, MarkingGroup group) {
    return markings.emplace_back(Marking::Create(*this, channel, group));
}

void MarkingSet::Clear() {
    markings.clear();
    layerCounts = {};
}

void MarkingSet::RecountLayers() {
    layerCounts = {};
    for (const auto& marking : markings)
        for (std::size_t channel = 0; channel < layerCounts.size(); ++channel)
            if (marking.layers[channel].IsDrawn()) ++layerCounts[channel];
}

void MarkingSet::CompactLayerOrder() {
    for (std::size_t channel = 0; channel < layerCounts.size(); ++channel) {
        std::vector<MarkingLayer*> drawn;
        for (auto& marking : markings)
            if (marking.layers[channel].IsDrawn()) drawn.push_back(&marking.layers[channel]);
        // Equal indices keep the order of their markings: 5, 2, 2 become 2, 0, 1.
        std::ranges::stable_sort(drawn, {}, &MarkingLayer::drawIndex);
        for (std::size_t i = 0; i < drawn.size(); ++i) drawn[i]->drawIndex = std::int32_t(i);
    }
}

void MarkingSet::Sanitize() {
    for (std::size_t channel = 0; channel < defaultStyleIds.size(); ++channel)
        if (defaultStyleIds[channel] < 0) defaultStyleIds[channel] = FallbackStyles[channel];
}

void MarkingSet::Relink(const Outline2D* finOutline) {
    for (auto& marking : markings) {
        // A band takes its frame and quad from the fin; without one it keeps the values it had.
        if (marking.bandShape && finOutline) FitBandToFin(marking, *finOutline);
        else if (marking.bandShape) engine::Debug::LogError("A band marking belongs to no fin.");
        else if (marking.outline) marking.outline->Rebuild();
    }
}

MarkingPattern::MarkingPattern(SurfaceCode code) {
    surfaceCode = code;
    defaultStyleIds = NewPatternStyles;
}

MarkingPattern MarkingPattern::Clone() const {
    MarkingPattern copy;
    // Assigns the base part alone, so the copy has no variants.
    static_cast<MarkingSet&>(copy) = *this;
    return copy;
}

MarkingPattern MarkingPattern::BuildInstance(const MarkingFactors& factors, std::int32_t seed) const {
    SubtractiveRandom random(seed);
    auto instance = Clone();
    auto frameCount = int(variants.size());
    for (std::size_t i = 0; i < markings.size(); ++i) {
        auto& marking = instance.markings[i];
        // TryCollapse comes first so that each marking draws its random number whether or not
        // there are variants.
        if (TryCollapse(marking, random) || frameCount == 0) continue;
        auto position = factors.Get(marking.group) * float(frameCount);
        // With 3 variants a factor of 0.5 gives position 1.5: frame 1, blended by 0.5. The small
        // offset makes a position of exactly 1 blend fully toward frame 0 instead of by nothing
        // toward frame 1.
        auto frame = std::clamp(engine::Mathf::FloorToInt(position - 0.0001f), 0, frameCount - 1);
        const auto& targets = variants[std::size_t(frame)].markings;
        if (i >= targets.size()) throw IndexError("A variant has fewer markings than its pattern.");
        marking.BlendToward(targets[i], position - float(frame));
    }
    return instance;
}

// Empties the marking's shape when the draw doesn't exceed its chance: at 0.25, draws up to 250 do
// so. The marking itself stays in the list, so the ones after it still match their variants.
bool MarkingPattern::TryCollapse(Marking& marking, SubtractiveRandom& random) {
    if (marking.dropChance < float(random.Next(1001)) / 1000) return false;
    marking.outline.reset();
    marking.bandShape.reset();
    marking.quad = {};
    return true;
}

void MarkingPattern::AddVariant() { variants.push_back(static_cast<const MarkingSet&>(*this)); }

void MarkingPattern::RemoveLastVariant() {
    if (HasVariants()) variants.pop_back();
}

void MarkingPattern::RemoveVariantAt(int index) {
    // An index out of range removes the first or last variant. The guard is needed because
    // clamping to an upper bound of -1 is undefined.
    if (HasVariants()) variants.erase(variants.begin() + std::clamp(index, 0, int(variants.size()) - 1));
}

Marking& MarkingPattern::AddMarking(MarkingChannel channel, MarkingGroup group) {
    // A variant left with fewer markings than the pattern would make BuildInstance throw.
    for (auto& variant : variants) variant.AddMarking(channel, group);
    return MarkingSet::AddMarking(channel, group);
}

void MarkingPattern::Clear() {
    MarkingSet::Clear();
    variants.clear();
}

void MarkingPattern::SetSurfaceCode(SurfaceCode code) {
    surfaceCode = code;
    for (auto& variant : variants) variant.surfaceCode = code;
}

void MarkingPattern::Relink(const Outline2D* finOutline) {
    MarkingSet::Relink(finOutline);
    for (auto& variant : variants) variant.Relink(finOutline);
}

}
