/*
 * Turns marking facts into the markings of a pattern. PatternPainter's Add shapes a marking by its
 * kind, a patch, line, area or band, and AddLayers then gives it one layer for each channel that
 * its facts ask for. Style names are resolved to ids on the way, which may add a style to the
 * design. Finish comes after the last Add, because it makes the drifted variants from all markings
 * together.
 */
#include "genome/species/DrawMarking.h"
#include "genome/species/CurveThrough.h"

namespace game {

using namespace engine;

namespace {

/// A chance of 0 would still drop a marking from one fish in a thousand.
constexpr float NeverDropped = -1;

bool Includes(On surfaces, On surface) { return (std::int32_t(surfaces) & std::int32_t(surface)) != 0; }

// The places are mapped first and then joined, so the curve is smooth in the pattern's own
// coordinates.
Outline2D OutlineThrough(const Places& places, const PlaceMapping& mapping, CurveEnds ends) {
    std::vector<Vector2> points;
    for (const auto& place : places.All()) points.push_back(mapping(place));
    return Outline2D(CurveThrough(points, ends));
}

// Each of these shapes the marking, and returns the shape's own mask.

Mask Shape(Marking& marking, const Patch& patch, const PlaceMapping& mapping) {
    auto centre = mapping(patch.place);
    Vector2 direction(std::cos(patch.angle * Mathf::Deg2Rad), std::sin(patch.angle * Mathf::Deg2Rad));
    auto along = direction * (patch.size.x / 2);
    auto across = Vector2(-direction.y, direction.x) * (patch.size.y / 2);
    // The corners go around the patch, so the first and third are opposite; Drift relies on that
    // to find the centre.
    marking.quad = {{centre - along - across, centre + along - across, centre + along + across, centre - along + across}};
    return Mask::Spot;
}

Mask Shape(Marking& marking, const Line& line, const PlaceMapping& mapping) {
    marking.outline = OutlineThrough(line.through, mapping, CurveEnds::Open);
    // A wavy line thins to 0.6 of its width, so 5 varies between 3 and 5; without waves both
    // limits are equal.
    marking.strokeWidthMin = line.waves > 0 ? line.width * 0.6f : line.width;
    marking.strokeWidthMax = line.width;
    marking.waveFrequency = std::max(line.waves, 1.0f);
    marking.centred = true;
    marking.closed = false;
    marking.taper = line.fades;
    return Mask::Stroke;
}

Mask Shape(Marking& marking, const Area& area, const PlaceMapping& mapping) {
    marking.outline = OutlineThrough(area.around, mapping, CurveEnds::Closed);
    marking.strokeWidthMin = area.waves > 0 ? area.rim * 0.6f : area.rim;
    marking.strokeWidthMax = area.rim;
    marking.waveFrequency = std::max(area.waves, 1.0f);
    return Mask::Fade;
}

Mask Shape(Marking& marking, const Band& band, const PlaceMapping&) {
    marking.bandShape = {.spanStart = band.from,
                         .spanEnd = band.to,
                         .segments = band.count,
                         .spacing = band.gap,
                         .mode = band.mode,
                         .chevronScale = band.depth};
    // The comparison depends on the order of the enumerators in BandMode.
    if (band.mode < BandMode::Ribbon) marking.orientation = TextureOrientation::QuarterTurn;   // so that a stroke runs along the ray
    return Mask::Stroke;
}

void Drift(Marking& marking, const DriftFacts& drift, float sign) {
    // The two variants get opposite signs, so a growth of 0.35 scales the quad by 1.35 in one and
    // 0.65 in the other, about the same centre, and the shift goes opposite ways.
    auto centre = (marking.quad[0] + marking.quad[2]) / 2;
    for (auto& corner : marking.quad) corner = centre + (corner - centre) * (1 + sign * drift.growth) + drift.shift * sign;
}

}

StyleId FindStyle(const FishDesign& design, std::string_view name) {
    if (auto own = std::ranges::find(design.skinStyles, name, &SkinStyle::name); own != design.skinStyles.end())
        return StyleId(own - design.skinStyles.begin());
    auto shared = SharedSkinStyles();
    auto found = std::ranges::find(shared, name, &SkinStyle::name);
    if (found == shared.end()) throw ArgumentError("\"" + design.name + "\" has no style \"" + std::string(name) + "\".");
    // Own styles have their index as id and shared ones count from `FirstSharedStyle`, so
    // reordering either list changes what stored ids mean.
    return FirstSharedStyle + StyleId(found - shared.begin());
}

StyleId FixedStyle(FishDesign& design, const SkinStyle& style) {
    auto& styles = design.skinStyles;
    // A style that varies is never reused, even if it is otherwise equal, because the caller wants
    // a fixed look.
    auto found = std::ranges::find_if(styles, [&](const SkinStyle& own) { return own.variation.IsZero() && own.Equals(style); });
    // If nothing was found this is the list's size, which is the index that the style gets when it
    // is appended below.
    auto id = StyleId(found - styles.begin());
    if (found == styles.end()) styles.push_back(style);
    return id;
}

Marking& PatternPainter::Add(const MarkingFacts& facts) {
    // This is checked before anything is appended, so the error leaves `pattern_` and `drifts_` as
    // they were.
    if (std::holds_alternative<Band>(facts.shape) && !Includes(On::Fins, surface_))
        throw ArgumentError("A band of \"" + design_.name + "\" lies on no fin.");
    auto& marking = pattern_.markings.emplace_back();
    // Drifts and markings are matched by index in Finish, so each marking needs its entry here,
    // even one without drift.
    drifts_.push_back(facts.drift);
    marking.group = facts.group;
    marking.dropChance = facts.dropChance > 0 ? facts.dropChance : NeverDropped;
    auto ownMask = std::visit([&](const auto& shape) { return Shape(marking, shape, mapping_); }, facts.shape);
    AddLayers(marking, facts, facts.mask.value_or(ownMask));
    return marking;
}

void PatternPainter::AddAll(std::span<const MarkingFacts> markings) {
    for (const auto& facts : markings)
        if (Includes(facts.on, surface_)) Add(facts);
}

MarkingLayer& PatternPainter::AddLayer(Marking& marking, MarkingChannel channel, Mask mask, StyleId style) {
    auto& layer = marking.GetLayer(channel);
    // Each channel counts its own layers, so later markings get higher draw indices. The
    // assignment replaces the whole layer, which is why colour and tint are set only afterwards.
    layer = {.entryId = Masks::IdOf(mask), .drawIndex = pattern_.layerCounts[ChannelIndex(channel)]++, .styleId = style};
    return layer;
}

void PatternPainter::AddLayers(Marking& marking, const MarkingFacts& facts, Mask mask) {
    auto addInColour = [&](MarkingChannel channel, const Color& colour) {
        auto& layer = AddLayer(marking, channel, mask, NoStyle);
        layer.ownColor = colour;
        layer.tint.adjust = {0, facts.blur, facts.ragged, 1 - facts.opacity};
    };
    // Without a style there is no primary layer, and on fins no overlay either, though sheen and
    // relief may still be added.
    if (!facts.style.empty()) {
        AddLayer(marking, MarkingChannel::Primary, mask, FindStyle(design_, facts.style)).tint = {
            .colour = facts.borderColour, .adjust = {facts.border, facts.blur, facts.ragged, 1 - facts.opacity}};
        if (Includes(On::Fins, surface_)) addInColour(MarkingChannel::Overlay, {facts.finOpacity, facts.finOpacity, facts.finOpacity});
    }
    if (facts.sheen) addInColour(MarkingChannel::Secondary, SheenColour(*facts.sheen));
    if (facts.relief > 0) addInColour(MarkingChannel::Offset, {0, 0, 0, facts.relief});
    // A negative relief is subtracted through a style, as -0.3 becomes an alpha of 0.3. The fixed
    // style is shared by all grooves of the same depth.
    if (facts.relief < 0) {
        SkinStyle groove{.name = "Groove", .tint = {0, 0, 0, -facts.relief}, .blendMode = LayerBlendMode::Subtract};
        AddLayer(marking, MarkingChannel::Offset, mask, FixedStyle(design_, groove));
    }
}

void PatternPainter::Finish() {
    auto drifts = [](const DriftFacts& drift) { return drift.shift != Vector2::zero || drift.growth != 0 || !drift.style.empty(); };
    // One drifting marking is enough to give the whole pattern two variants; the others stay
    // unchanged in both.
    if (std::ranges::none_of(drifts_, drifts)) return;
    for (auto sign : {1.0f, -1.0f}) {
        pattern_.AddVariant();
        for (std::size_t i = 0; i < drifts_.size(); ++i) {
            auto& marking = pattern_.variants.back().markings[i];
            Drift(marking, drifts_[i], sign);
            // Only the second variant takes the drift's style, so the first keeps the marking's
            // own.
            if (sign < 0 && !drifts_[i].style.empty())
                marking.GetLayer(MarkingChannel::Primary).styleId = FindStyle(design_, drifts_[i].style);
        }
    }
}

}
