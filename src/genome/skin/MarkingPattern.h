#pragma once
#include "base/Map.h"
#include "genome/skin/Marking.h"
#include <vector>

namespace game {

/// The markings of one surface.
struct MarkingSet {
    SurfaceCode surfaceCode = SurfaceCode::Unassigned;
    std::vector<Marking> markings;                                 ///< a marking has the same index in every variant
    std::array<std::int32_t, MarkingChannelCount> layerCounts{};   ///< drawn layers, by `MarkingChannel`
    std::array<StyleId, MarkingChannelCount> defaultStyleIds{};    ///< what lies under the markings, by `MarkingChannel`

    bool operator==(const MarkingSet&) const = default;

    std::int32_t GetLayerCount(MarkingChannel channel) const { return layerCounts[ChannelIndex(channel)]; }
    StyleId GetDefaultStyleId(MarkingChannel channel) const { return defaultStyleIds[ChannelIndex(channel)]; }
    /// Returns the channel's markings in drawing order, with null where none has that draw index.
    /// Throws `IndexError` when the counts are out of date.
    std::vector<const Marking*> GetMarkingsByLayer(MarkingChannel channel) const;
    Map<MarkingGroup, std::vector<const Marking*>> GroupByKind() const;

    /// Appends a white spot that is drawn last in the channel. The reference lasts until the next marking is added.
    Marking& AddMarking(MarkingChannel channel, MarkingGroup group);
    /// Removes the markings. The surface code and the default styles stay.
    void Clear();
    void RecountLayers();
    /// Closes the gaps in each channel's draw indices, keeping their order. The counts stay.
    void CompactLayerOrder();
    /// Replaces negative default styles with shared ones.
    void Sanitize();
    /// Rebuilds the markings' outlines and fits their bands to the outline of the fin that holds the set, if one does.
    void Relink(const Outline2D* finOutline);
};

/// For each group, 0 to 1: which variant frame a fish's markings are blended towards, and how far.
using MarkingFactors = Map<MarkingGroup, float>;

/// A set of markings with variant frames: the same markings in other shapes and layers, towards which each fish is blended.
struct MarkingPattern : MarkingSet {
    std::vector<MarkingSet> variants;

    explicit MarkingPattern(SurfaceCode code = SurfaceCode::Unassigned);
    bool operator==(const MarkingPattern&) const = default;
    /// Returns a copy without the variants.
    MarkingPattern Clone() const;

    /// Returns one fish's markings: some dropped by chance, the others blended towards a variant. Throws `KeyNotFoundError` when
    /// there are variants and a group has no factor, and `IndexError` when a variant lacks a marking.
    MarkingPattern BuildInstance(const MarkingFactors& factors, std::int32_t seed) const;
    /// Draws one number, and by the marking's drop chance makes it a quad without area. Returns whether it did.
    static bool TryCollapse(Marking& marking, SubtractiveRandom& random);

    bool HasVariants() const { return !variants.empty(); }
    /// Appends a snapshot of the pattern.
    void AddVariant();
    /// These two do nothing without variants. The index is clamped.
    void RemoveLastVariant();
    void RemoveVariantAt(int index);

    /// Adds a marking to each variant too.
    Marking& AddMarking(MarkingChannel channel, MarkingGroup group);
    /// Removes the variants too.
    void Clear();
    /// Sets the code of the variants too.
    void SetSurfaceCode(SurfaceCode code);
    /// Relinks the variants too.
    void Relink(const Outline2D* finOutline);
};

}
