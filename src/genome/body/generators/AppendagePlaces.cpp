/*
 * Works out positions from the drawn shapes and the body surface alone: bone seats, the place of a
 * flat appendage in the texture, its base rectangle and the body's height at an x. Drawn y points
 * down, so the attachment points are returned with y negated.
 */
#include "genome/body/generators/AppendagePlaces.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

std::vector<Vector3> GetAttachmentPoints(const Appendage& appendage, const BodySurface& surface) {
    int count = appendage.GetAttachmentCount();
    if (count == 0) return {};
    auto root = appendage.spine.PointAt(0, appendage.GetPathDepth());
    if (count == 1) return {{root.x, -root.y, root.z}};

    // A pair starts from the drawn spine and is moved onto the skin, by x and z for a Flap and by
    // x and y otherwise. The second point mirrors the first in z.
    root = appendage.spine.path.FirstPoint();
    auto onBody = appendage.kind == AppendageKind::Flap
                      ? surface.VertexAtLevel(root.x, surface.LevelAt(root.x, root.z, LevelChoice::Highest)).position
                      : surface.VertexAt(root.x, root.y).position;
    return {{onBody.x, -onBody.y, onBody.z}, {onBody.x, -onBody.y, -onBody.z}};
}

Vector2 GetThumbnailOffset(const Appendage& appendage, const FishDesign& design) {
    if (!appendage.IsFlatKind()) return {};
    auto& measures = design.shapeMeasures;
    auto& spine = appendage.spine.path;
    // With length 100, height 40 and a leftmost spine point of (85, 20), the shift is (110, 20) -
    // (85, 20) = (25, 0).
    if (appendage.IsCutting()) return Vector2(measures.length + 10, measures.height * 0.5f) - Vector2(spine.MinXPoint());

    auto& first = appendage.firstEdgePath.path;
    auto& second = appendage.secondEdgePath.path;
    float y =
        appendage.spine.RisesToEnd() ? measures.height - std::min(first.Min().y, second.Min().y) : -std::max(first.Max().y, second.Max().y);
    // Stretches the root's x from percent to the body's length: at length 120, a root at 50 moves
    // by 10.
    return {(measures.length / 100 - 1) * spine.FirstPoint().x, y};
}

engine::Rect GetBaseRect(const Appendage& appendage) {
    Vector2 root(appendage.spine.path.FirstPoint());
    float thickness = appendage.thickness.Max().x;
    // The profile is in percent of the edge and thickness widths: a minimum of (-50, -10) with
    // widths 20 and 30 lies (-10, -3) from the root.
    auto min = root + Vector2::Scale(appendage.profile.Min(), {appendage.firstEdge.Max().x, thickness}) * 0.01f;
    auto max = root + Vector2::Scale(appendage.profile.Max(), {appendage.secondEdge.Max().x, thickness}) * 0.01f;
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

std::optional<HeightRange> BodyHeightRangeAt(const FishDesign& design, float x) {
    return ShapeUtil::GetOutermostCrossings(design.sideOutline, std::min(x, 99.9f));
}

}
