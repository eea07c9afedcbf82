/*
 * Assembles the child's skin from the textures, styles and marking patterns of both parents. The
 * donor of the base markings acts as the base parent, and the other's styles are matched to it so
 * that similar ones share an id. All patterns pass through one PatternInheritance, whose style
 * table turns a parent's style id into the child's, so the matching must come first and the style
 * list is read last. Markings are mapped onto the child's shape, and fins and appendages are
 * converted for the donor that SourceOf names, so the child's body and parts must be complete
 * before.
 */
#include "genome/breeding/Breeding.h"
#include "genome/skin/DesignMapping.h"
#include "genome/skin/SkinStyleTable.h"

namespace game {

namespace {

/// The styles of the spare channels are not inherited.
constexpr std::array BakedChannels{MarkingChannel::Primary, MarkingChannel::Offset, MarkingChannel::Secondary, MarkingChannel::Overlay};
/// In random mode, the chance that a marking of `MarkingGroup::Mixed` is passed on.
constexpr float MixedKeepChance = 0.66f;

/// Returns what is added to the draw indices of a parent's group, to sort its layers among the other parent's.
std::int32_t DrawWeight(MarkingGroup group, bool isFirst, const BreedingPlan& plan) {
    if (!plan.IsEnumerated()) return 0;
    // The weights keep the groups in separate bands as long as a parent's own indices stay below
    // 500: index 3 becomes 503 in the undercoat. For `Mixed` and `Dominant`, the variant bit
    // decides which parent's layers get the higher band.
    switch (group) {
        case MarkingGroup::Base: return 0;
        case MarkingGroup::Undercoat: return 500;
        case MarkingGroup::Mixed:
        case MarkingGroup::Dominant: return isFirst == plan.VariantBit() ? 2000 : 1000;
        default: return 2000;
    }
}

/// Gives the child its patterns, and collects the styles that they use. The order of the calls fixes the child's style ids.
class PatternInheritance {
public:
    PatternInheritance(const Breeding& breeding, const FishDesign& base, const FishDesign& other)
        : breeding_(breeding), base_(base), other_(other) {}

    /// Redirects each of the other parent's leading styles to the most similar one of the base parent that is still free.
    void MatchStyles();
    MarkingPattern InheritBodyPattern();
    MarkingPattern InheritGillPattern();
    /// Returns a copy in the child's style ids, without variants and without the markings of `MarkingGroup::None`.
    MarkingPattern ConvertPattern(const MarkingPattern& pattern, const FishDesign& source);
    const std::vector<SkinStyle>& Styles() const { return table_.ToArray(); }

private:
    // Ids from `FirstSharedStyle` up pass unchanged; lower ones are numbered per parent and need
    // the table.
    StyleId RemapStyleId(const FishDesign& source, StyleId id) { return id >= FirstSharedStyle ? id : table_.IndexOf(source, id); }
    void RemapDefaultStyle(MarkingPattern& pattern, MarkingChannel channel, const MarkingPattern& original, const FishDesign& source);
    Marking ConvertMarking(Marking marking, const FishDesign& source, std::int32_t drawWeight = 0);
    void CarryMarkings(MarkingGroup group, bool isFirst, const DesignMapping& mapping, std::vector<Marking>& carried);

    // Only references are held, so the breeding and both parents must outlive this object.
    const Breeding& breeding_;
    const FishDesign& base_;
    const FishDesign& other_;
    SkinStyleTable table_;
};

void PatternInheritance::MatchStyles() {
    // A design can have fewer styles than slots, and the lower number keeps the ids within its
    // list: 4 slots and 3 styles give 3.
    auto slotCountOf = [](const FishDesign& design) { return std::min(design.styleSlotCount, StyleId(design.skinStyles.size())); };
    std::vector<StyleId> candidates;
    for (StyleId id = 0; id < slotCountOf(base_); ++id) candidates.push_back(id);
    for (StyleId id = 0; id < slotCountOf(other_) && !candidates.empty(); ++id) {
        auto similarity = [&](StyleId candidate) {
            return SkinStyle::Similarity(*base_.GetSkinStyle(candidate), *other_.GetSkinStyle(id));
        };
        // A greedy choice in the order of the other parent's ids, where the lowest base id wins a
        // tie. If 0 to 2 are free and 1 is the most similar, the next style can choose only
        // between 0 and 2.
        auto best = std::ranges::max_element(candidates, {}, similarity);
        // The remap must be added before the erase, which invalidates `best`.
        table_.AddRemap({&other_, id}, {&base_, *best});
        candidates.erase(best);
    }
}

MarkingPattern PatternInheritance::InheritBodyPattern() {
    MarkingPattern pattern(SurfaceCode::Body);
    for (auto channel : BakedChannels) {
        RemapDefaultStyle(pattern, channel, base_.bodyPattern, base_);
        // What the other parent paints in its ground colour takes the child's.
        if (channel == MarkingChannel::Primary)
            table_.AddRemap({&other_, other_.bodyPattern.GetDefaultStyleId(channel)},
                            {&base_, base_.bodyPattern.GetDefaultStyleId(channel)});
    }

    DesignMapping fromFirst(breeding_.first, breeding_.child);
    DesignMapping fromSecond(breeding_.second, breeding_.child);
    // Both parents can donate to the same group, and the first parent's markings then precede the
    // second's.
    for (auto group : SharedGroupKeys) {
        auto donors = breeding_.plan.DonorsOf(group);
        if (donors.first) CarryMarkings(group, true, fromFirst, pattern.markings);
        if (donors.second) CarryMarkings(group, false, fromSecond, pattern.markings);
    }
    // Runs once all groups are in, because the draw weights leave wide gaps between the indices.
    pattern.RecountLayers();
    pattern.CompactLayerOrder();
    return pattern;
}

void PatternInheritance::CarryMarkings(MarkingGroup group, bool isFirst, const DesignMapping& mapping, std::vector<Marking>& carried) {
    auto& plan = breeding_.plan;
    const auto& source = breeding_.Parent(isFirst);
    auto thinned = group == MarkingGroup::Mixed && !plan.IsEnumerated();
    for (const auto& marking : source.bodyPattern.markings) {
        if (marking.group != group) continue;
        // Takes the plan's next factor only for mixed markings in random mode, so the number of
        // factors used up depends on how many of these the parent has. A factor of 0.5 keeps the
        // marking, 0.7 drops it.
        if (thinned && plan.NextFactor() > MixedKeepChance) continue;
        carried.push_back(ConvertMarking(marking, source, DrawWeight(group, isFirst, plan)));
        mapping.Carry(carried.back());
    }
}

MarkingPattern PatternInheritance::InheritGillPattern() {
    MarkingPattern pattern(SurfaceCode::Gill);
    if (!breeding_.child.HasGillCovers()) return pattern;
    // The base parent is asked first. If neither has covers, the gills take the default styles of
    // the other parent's body.
    for (auto parent : {&base_, &other_})
        if (parent->HasGillCovers()) return ConvertPattern(parent->gillPattern, *parent);
    for (auto channel : BakedChannels) RemapDefaultStyle(pattern, channel, other_.bodyPattern, other_);
    return pattern;
}

MarkingPattern PatternInheritance::ConvertPattern(const MarkingPattern& pattern, const FishDesign& source) {
    MarkingPattern converted(pattern.surfaceCode);
    for (auto channel : BakedChannels) RemapDefaultStyle(converted, channel, pattern, source);
    for (const auto& marking : pattern.markings)
        if (marking.group != MarkingGroup::None) converted.markings.push_back(ConvertMarking(marking, source));
    converted.RecountLayers();
    converted.CompactLayerOrder();
    return converted;
}

void PatternInheritance::RemapDefaultStyle(MarkingPattern& pattern, MarkingChannel channel, const MarkingPattern& original,
                                           const FishDesign& source) {
    pattern.defaultStyleIds[ChannelIndex(channel)] = RemapStyleId(source, original.GetDefaultStyleId(channel));
}

Marking PatternInheritance::ConvertMarking(Marking marking, const FishDesign& source, std::int32_t drawWeight) {
    for (auto channel : BakedChannels) {
        auto& layer = marking.GetLayer(channel);
        // Layers that are not drawn keep the parent's style id and request nothing from the table.
        if (!layer.IsDrawn()) continue;
        layer.styleId = RemapStyleId(source, layer.styleId);
        layer.drawIndex += drawWeight;
    }
    return marking;
}

// Only the scale textures are interpolated. The others are taken whole: underlays and overlays
// from the base parent, and those of eye spot, pectoral band and lips from the nearer one.
void InheritTextures(const Breeding& breeding, const FishDesign& base) {
    auto& [child, first, second, plan] = breeding;
    child.firstScaleTexture = ScaleTexture::Lerp(first.firstScaleTexture, second.firstScaleTexture, breeding.Factor());
    child.secondScaleTexture = ScaleTexture::Lerp(first.secondScaleTexture, second.secondScaleTexture, breeding.Factor());
    child.underlayTextures = base.underlayTextures;
    child.overlayTextures = base.overlayTextures;

    const auto& nearer = breeding.Parent(breeding.Factor() < 0.5f);   // unlike `NearerParent`, the second one in the middle
    child.eyeSpotTextures = nearer.eyeSpotTextures;
    child.pectoralBandTextures = nearer.pectoralBandTextures;
    child.lowerLipTextures = nearer.lowerLipTextures;
    child.upperLipTextures = nearer.upperLipTextures;
}

}

void InheritSkin(const Breeding& breeding) {
    auto& child = breeding.child;
    // If both parents donate base markings, the first one is the base.
    auto firstIsBase = breeding.plan.DonorsOf(MarkingGroup::Base).first;
    const auto& base = breeding.Parent(firstIsBase);
    InheritTextures(breeding, base);
    child.styleSlotCount = std::min(breeding.first.styleSlotCount, breeding.second.styleSlotCount);

    PatternInheritance patterns(breeding, base, breeding.Parent(!firstIsBase));
    patterns.MatchStyles();
    child.bodyPattern = patterns.InheritBodyPattern();
    child.mouthPattern = patterns.ConvertPattern(base.mouthPattern, base);
    child.eye.materialSlot = patterns.ConvertPattern(base.eye.materialSlot, base);
    child.gillPattern = patterns.InheritGillPattern();
    // Appendages and fins came with their parent's patterns, still in that parent's style ids.
    for (auto& appendage : child.appendages)
        for (auto& pattern : appendage.materialSlots) pattern = patterns.ConvertPattern(pattern, breeding.SourceOf(appendage.kind));
    for (auto fin : child.GetAllParts())
        for (auto& pattern : fin->patterns) pattern = patterns.ConvertPattern(pattern, breeding.SourceOf(fin->kind));
    // Each conversion above can still add a style to the table, so the list is copied only now.
    child.skinStyles = patterns.Styles();
}

}
