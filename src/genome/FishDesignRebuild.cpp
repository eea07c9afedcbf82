/*
 * Brings a design from edited fields to a state that can be measured and drawn. `Rebuild` runs its
 * phases in a fixed order: pieces are put right, curves rebuilt, measures taken, patterns tied to
 * their fins, the mouth fitted and the atlas laid out, each phase using what the earlier ones
 * left. The mouth has a flag of its own, so its getters can fit it without a full rebuild.
 */
#include "engine/system/Debug.h"
#include "genome/AtlasLayout.h"
#include "genome/FishDesign.h"
#include "genome/anatomy/RequiredCurve.h"

namespace game {

namespace {

void RelinkWings(FishDesign& design) {
    if (!design.hasWings) {
        design.wingSettings.end = design.headEnd;
        design.wingSettings.start = 0;
        design.wingOutline.reset();
    } else if (!design.wingOutline || design.wingOutline->points.size() < 4) {
        // A missing or too short outline becomes a straight line along y = 0. An `end` of 60 puts
        // its points at x = 0, 19.8, 39.6 and 60.
        auto end = design.wingSettings.end;
        design.wingOutline = Outline2D({{0, 0}, {0.33f * end, 0}, {0.66f * end, 0}, {end, 0}});
    }
}

void RebuildCurves(FishDesign& design) {
    RebuildRequired(design.sideOutline, "side outline");
    RebuildRequired(design.topOutline, "top outline");
    for (auto& section : design.sectionOutlines) RebuildRequired(section.outline, "outline of a section");
    for (auto part : design.GetAllParts()) part->RebuildOutlines();
    for (auto& appendage : design.appendages) appendage.RebuildOutlines();
    if (design.wingOutline) design.wingOutline->Rebuild();
    design.GetMouthShape().RebuildOutlines();
    std::visit([](auto& gills) { gills.RebuildOutlines(); }, design.gills);
}

/// Returns the outline of the fin that holds the pattern, or null.
const Outline2D* FinOutlineOf(const MarkingPattern* pattern, const std::vector<FishPart*>& parts) {
    // Compares addresses, so only the first pattern in a fin's list finds its outline; a later one
    // gets null.
    for (auto part : parts)
        if (part->patterns.data() == pattern) return &part->outline;
    return nullptr;
}

void LogMisses(const HingedMouth& mouth, const std::string& designName) {
    for (const auto& [ray, description] : mouth.NamedRays())
        if (!ray.hits) engine::Debug::LogError(std::string("The ") + description + " of \"" + designName + "\" misses the body.");
}

}

void FishDesign::Relink() {
    bodyPattern.SetSurfaceCode(SurfaceCode::Body);
    mouthPattern.SetSurfaceCode(SurfaceCode::Mouth);
    gillPattern.SetSurfaceCode(SurfaceCode::Gill);
    RelinkWings(*this);
    for (auto& appendage : appendages) appendage.Relink();
    for (auto teeth : {&upperTeeth, &lowerTeeth})
        if (*teeth) (*teeth)->rimPull = engine::Mathf::Clamp((*teeth)->rimPull, 0.01f, 0.9f);
    std::visit([](auto& held) { held.Relink(); }, gills);
    eye.Relink();
    // The pointers are gathered last, because `Appendage::Relink` may add or drop material slots.
    for (auto pattern : GetPatterns()) pattern->Sanitize();
}

void FishDesign::Rebuild(bool force) {
    if (built_ && !force) return;
    // Cleared first, so that an exception from a later phase can't leave a forced rebuild marked
    // as built.
    built_ = false;
    Relink();
    RebuildCurves(*this);
    ComputeShapeMeasures();
    auto allParts = GetAllParts();
    for (auto pattern : GetPatterns()) pattern->Relink(FinOutlineOf(pattern, allParts));
    FitMouth();
    LayoutAtlas(*this);
    built_ = true;
}

void FishDesign::ResetCaches() {
    built_ = false;
    mouthFitted_ = false;
}

void FishDesign::FitMouth() {
    // Repeats work of `Rebuild`, because the getters may come here before any rebuild.
    GetMouthShape().RebuildOutlines();
    if (auto hinged = std::get_if<HingedMouth>(&mouth)) {
        RebuildRequired(sideOutline, "side outline");
        if (!hinged->FitToBody(sideOutline)) LogMisses(*hinged, name);
    } else {
        std::get<SlidingMouth>(mouth).DeriveOutlines();
    }
    // Set even when rays missed, so that the getters don't fit and log again on each call.
    mouthFitted_ = true;
}

HingedMouth& FishDesign::GetHingedMouth() {
    if (UseSlidingMouth()) throw NullReferenceError("\"" + name + "\" has no hinged mouth.");
    if (!mouthFitted_) FitMouth();
    return std::get<HingedMouth>(mouth);
}

SlidingMouth& FishDesign::GetSlidingMouth() {
    if (!UseSlidingMouth()) throw NullReferenceError("\"" + name + "\" has no sliding mouth.");
    if (!mouthFitted_) FitMouth();
    return std::get<SlidingMouth>(mouth);
}

}
