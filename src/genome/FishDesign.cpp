/*
 * Gives the rest of the program one way into a design's pieces, whichever kind of mouth or gills
 * it holds and whether a part is pectoral or not. The lists returned hold pointers into the
 * design, so they last only until its vectors change. Style ids resolve first to the design's own
 * styles and then to the shared ones.
 */
#include "genome/FishDesign.h"
#include "engine/system/Debug.h"
#include <algorithm>

namespace game {

namespace {

// A template so that a const design yields pointers to const parts. Pectoral parts come last.
template <class Design> auto AllPartsOf(Design& design) {
    std::vector<decltype(design.parts.data())> all;
    all.reserve(design.parts.size() + design.pectoralParts.size());
    for (auto& part : design.parts) all.push_back(&part);
    for (auto& part : design.pectoralParts) all.push_back(&part);
    return all;
}

/// Returns whichever alternative the variant holds, as the base that they share.
template <class Base, class Variant> Base& BaseOf(Variant& variant) {
    // The return type is spelled out because a plain lambda would return a copy of the base.
    return std::visit([](Base& held) -> Base& { return held; }, variant);
}

}

MouthShape& FishDesign::GetMouthShape() { return BaseOf<MouthShape>(mouth); }
const MouthShape& FishDesign::GetMouthShape() const { return BaseOf<const MouthShape>(mouth); }
GillSettings& FishDesign::GetGillSettings() { return BaseOf<GillSettings>(gills); }
const GillSettings& FishDesign::GetGillSettings() const { return BaseOf<const GillSettings>(gills); }

bool FishDesign::HasGillCovers() const {
    return std::visit([](const auto& held) { return held.HasCovers(); }, gills);
}

std::vector<FishPart*> FishDesign::GetAllParts() { return AllPartsOf(*this); }
std::vector<const FishPart*> FishDesign::GetAllParts() const { return AllPartsOf(*this); }

std::vector<const FishPart*> FishDesign::GetPartsWithFlags(FinKind mask) const {
    auto matching = GetAllParts();
    // One shared bit is enough: kind 6 with mask 3 leaves 2 and stays, kind 4 leaves 0 and goes.
    std::erase_if(matching, [mask](const FishPart* part) { return (std::int32_t(part->kind) & std::int32_t(mask)) <= 0; });
    return matching;
}

std::vector<const Appendage*> FishDesign::GetShapesOfKind(AppendageKind kind) const {
    std::vector<const Appendage*> matching;
    for (const auto& appendage : appendages)
        if (appendage.kind == kind) matching.push_back(&appendage);
    return matching;
}

const Appendage* FishDesign::FindShapeOfKind(AppendageKind kind) const {
    auto found = std::ranges::find(appendages, kind, &Appendage::kind);
    return found == appendages.end() ? nullptr : &*found;
}

std::vector<MarkingPattern*> FishDesign::GetPatterns() {
    std::vector patterns{&bodyPattern, &eye.materialSlot, &mouthPattern};
    if (HasGillCovers()) patterns.push_back(&gillPattern);
    // A part with no pattern or with several contributes nothing.
    for (auto part : GetAllParts())
        if (part->patterns.size() == 1) patterns.push_back(&part->patterns.front());
    for (auto& appendage : appendages) {
        // An appendage with three or more slots is left out whole, not cut to its first two.
        if (appendage.materialSlots.size() > 2) continue;
        for (auto& slot : appendage.materialSlots) patterns.push_back(&slot);
    }
    return patterns;
}

const SkinStyle* FishDesign::GetSkinStyle(StyleId id) const {
    // The design's own styles win: were there more than FirstSharedStyle of them, they would hide
    // shared ones.
    if (id >= 0 && std::size_t(id) < skinStyles.size()) return &skinStyles[std::size_t(id)];
    if (id < FirstSharedStyle) return nullptr;
    auto shared = SharedSkinStyles();
    // The check above keeps this difference from being negative, which would wrap to a huge index.
    auto index = std::size_t(id - FirstSharedStyle);
    return index < shared.size() ? &shared[index] : nullptr;
}

const SkinStyle* FishDesign::FindStyleToDraw(StyleId id) const {
    auto style = GetSkinStyle(id);
    // A negative id gets no warning, and any other missing id gets one only the first time, since
    // drawing may ask for it again and again.
    if (style || id < 0 || std::ranges::count(reportedStyles_, id) > 0) return style;
    // Written even though the method is const, so calls on one design must not run at the same
    // time.
    reportedStyles_.push_back(id);
    engine::Debug::LogWarning("\"" + name + "\" has no style " + std::to_string(id) + ". Layers that use it are left out.");
    return nullptr;
}

void FishDesign::ApplyToSkinStyles(SubtractiveRandom& random) {
    // All styles share one generator, so their order affects what each of them draws from it.
    for (auto& style : skinStyles) style.ApplyVariation(random);
}

}
