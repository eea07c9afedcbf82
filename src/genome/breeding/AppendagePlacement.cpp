/*
 * Moves a copy of a parent's appendage onto the child's body. PlaceAppendage picks a method by
 * kind; each measures the root against the source's outline, finds the matching place on the child
 * and shifts the spine there. The child's outlines must be ready for these lookups. Eye stalks and
 * flukes also change the child itself, so later steps see a different mouth, eye or tail end.
 */
#include "engine/system/Debug.h"
#include "genome/body/DesignBodySurface.h"
#include "genome/breeding/BodyPlaces.h"
#include "genome/breeding/PartPlacement.h"

namespace game {
namespace {

using engine::Vector2;
using engine::Vector3;

/// Returns the name of the first line of the mouth that the stalk's root crosses, or null.
const char* FindCollision(const Appendage& stalk, const HingedMouth& mouth) {
    // The root's cross-section takes the wider of the two edges and the thickness, in hundredths:
    // an edge value of 40 scales the profile by 0.4.
    Vector2 rootScale(std::max(stalk.firstEdge.FirstPoint().x, stalk.secondEdge.FirstPoint().x), stalk.thickness.FirstPoint().x);
    auto root = stalk.profile.Transformed(Vector2(stalk.spine.path.FirstPoint()), rootScale * 0.01f);
    for (auto& [ray, name] : mouth.NamedRays()) {
        if (!root.LineCrossings(ray.segment).empty()) return name;
    }
    return nullptr;
}

/// Returns false when the stalk runs into the mouth.
bool PlaceEyeStalk(Appendage& stalk, const FishDesign& source, FishDesign& child) {
    auto root = Vector2(stalk.spine.path.FirstPoint());
    auto tip = stalk.spine.path.LastPoint();
    if (auto halfWidths = child.topOutline.CrossingsAtX(tip.x); !halfWidths.empty()) {
        auto rise = YAtRelativeHeight(child, root.x, RelativeHeightIn(source, root)) - root.y;
        // Stretches the stalk about its root but doesn't shrink it. A half width of 6 with the tip
        // at z 4 gives 2.25; with the tip at z 12 the result 0.75 is raised to 1. A tip in the
        // mid-plane would divide by 0 and keeps its size.
        auto scale = tip.z == 0 ? 1 : std::max(1.0f, 1.5f * halfWidths.front().y / std::abs(tip.z));
        stalk.spine.Transform({0, rise, 0}, scale, PathPivot::FirstPoint);
    }
    if (!child.UseSlidingMouth()) {
        auto& mouth = child.GetHingedMouth();
        // The upper jaw is brought to its lip's spread and closed, then refitted, before its lines
        // are tested against the stalk.
        mouth.upperJawSpread = mouth.upperLipSpread;
        mouth.upperOpenAngle = 0;
        child.FitMouth();
        if (auto line = FindCollision(stalk, mouth)) {
            engine::Debug::LogWarning("The eye stalk of \"" + child.name + "\" is dropped: it crosses the " + line + ".");
            return false;
        }
    }
    // Reached only when the stalk is kept; a dropped stalk leaves the child's own eye measures
    // alone.
    child.eye.radius = source.eye.radius;
    child.eye.sphereRadius = source.eye.sphereRadius;
    child.eye.sink = source.eye.sink;
    return true;
}

void PlaceTail(Appendage& tail, const FishDesign& source, FishDesign& child) {
    auto isFluke = tail.kind == AppendageKind::Fluke;
    auto root = isFluke ? tail.spine.path.FirstPoint() : tail.spine.path.MinXPoint();
    // Only the lookup is capped, so that a root at 100 is measured just before it; the tail keeps
    // its x.
    auto x = std::min(root.x, 99.9f);
    auto y = YAtRelativeHeight(child, x, RelativeHeightIn(source, {x, root.y}));
    tail.spine.Transform({0, y - root.y, 0}, 1, isFluke ? PathPivot::FirstPoint : PathPivot::MinXPoint);
    if (!isFluke) return;
    // Makes the body's end 1 high around the fluke's root: a y of 3 gives ends at 3.5 and 2.5. The
    // outline must be rebuilt for later crossings to see this.
    child.sideOutline.points.front().y = y + 0.5f;
    child.sideOutline.points.back().y = y - 0.5f;
    child.sideOutline.Rebuild();
}

/// Moves a sheet in the mid-plane along its own direction, from where it leaves the parent's body to where it leaves the child's.
void PlaceOnEdge(Appendage& sheet, const FishDesign& source, const FishDesign& child) {
    auto root = Vector2(sheet.spine.path.FirstPoint());
    auto tip = Vector2(sheet.spine.path.LastPoint());
    auto reach = 100 * (tip - root).Normalized();
    auto exitFrom = [&](const FishDesign& design) {
        auto crossings = design.sideOutline.LineCrossings(tip - reach, tip + reach);
        // The line can cross the outline several times; the crossing nearest to the root counts.
        // Without one the root stands in for it.
        return crossings.empty() ? root : std::ranges::min(crossings, {}, [&](Vector2 point) { return (point - root).SqrMagnitude(); });
    };
    // Exits at (50, 10) on the parent and (50, 14) on the child move the sheet by 4 in y.
    sheet.spine.Transform(Vector3(exitFrom(child) - exitFrom(source)), 1, PathPivot::FirstPoint);
}

void PlaceOnFlank(Appendage& appendage, const FishDesign& source, const FishDesign& child) {
    auto root = appendage.spine.path.FirstPoint();
    // Keeps the root at least 1 behind the end of the head.
    auto x = std::max(child.headEnd + 1, root.x);
    auto y = YAtRelativeHeight(child, x, RelativeHeightIn(source, Vector2(root)));
    auto z = DesignBodySurface(child).VertexAt(root.x, y).position.z;
    appendage.spine.Transform(Vector3(x, y, z) - root, 1, PathPivot::FirstPoint);
}

}

std::optional<Appendage> PlaceAppendage(const Appendage& appendage, const FishDesign& source, FishDesign& child) {
    auto placed = appendage;
    placed.firstSideRegion = placed.secondSideRegion = {};
    placed.attachmentIndex = -1;
    if (placed.materialSlots.size() > 2) placed.materialSlots.resize(2);

    // The kinds are tested before IsTwoSided, so a two-sided tail is still placed as a tail.
    if (placed.kind == AppendageKind::EyeStalk) {
        if (!PlaceEyeStalk(placed, source, child)) return {};
    } else if (placed.kind == AppendageKind::Caudal || placed.kind == AppendageKind::Fluke) {
        PlaceTail(placed, source, child);
    } else if (placed.IsTwoSided()) {
        PlaceOnFlank(placed, source, child);
    } else {
        PlaceOnEdge(placed, source, child);
    }
    // The spine has moved by now, so the outlines that depend on it are rebuilt last.
    placed.RebuildOutlines();
    return placed;
}

}
