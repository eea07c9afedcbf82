#include "creatures/fins/FinRays.h"
#include "core/values/VectorMath.h"
#include "genome/FishDesign.h"

namespace game {

using namespace engine;

namespace {

/// Longer than any fin, in design units.
constexpr float Reach = 200;
/// How deep the base of a fin on the side outline lies in the body, as a multiple of its ray's direction.
constexpr float Sink = 0.5f;

/// Returns how far along the fin a ray stands, 0 to 1.
float ShareOf(std::size_t index, std::span<const FinRay> rays) { return float(index) / float(rays.size() - 1); }

Vector2 DirectionAt(const FishPart& fin, float share) {
    auto& profile = fin.directionProfile;
    auto turn = profile && !profile->Segments().empty() ? profile->YAt(share) : share;
    return Vector2::Lerp(fin.layout.startDirection, fin.layout.endDirection, turn);
}

/// Returns the first corner of the body's mesh between two parameters that lies on the body's side of the line between their bases.
std::optional<Vector2> FindSeam(const Outline2D& side, std::span<const float> ringParameters, float first, float second,
                                const Segment2& line) {
    for (auto parameter : ringParameters) {
        if (parameter >= std::max(first, second)) break;
        if (parameter <= std::min(first, second)) continue;
        if (auto corner = side.PointAt(parameter); IsLeftOf(line.a, line.b, corner)) return corner;
    }
    return {};
}

/// The body's mesh is straight between its rings, so a fin's base follows those chords and not the curve.
/// Returns nothing for a parameter that doesn't lie between two rings.
std::optional<Vector2> PointOnChord(const Outline2D& side, std::span<const float> ringParameters, float parameter) {
    auto next = std::lower_bound(ringParameters.begin(), ringParameters.end(), parameter);
    if (next == ringParameters.begin() || next == ringParameters.end()) return {};
    auto before = *(next - 1);
    return Vector2::Lerp(side.PointAt(before), side.PointAt(*next), (parameter - before) / (*next - before));
}

void PlaceBasesOnSide(const FishPart& fin, const Outline2D& side, std::span<const float> ringParameters, std::span<FinRay> rays) {
    std::optional<Vector2> previousBase;
    float previousParameter = 0;
    for (std::size_t i = 0; i < rays.size(); ++i) {
        auto& ray = rays[i];
        auto parameter = Mathf::LerpUnclamped(fin.layout.sideStart, fin.layout.sideEnd, ShareOf(i, rays));
        auto onChord = PointOnChord(side, ringParameters, parameter);
        ray.base = (onChord ? *onChord : side.PointAt(parameter)) - ray.direction * Sink;
        if (!onChord) continue;
        if (IsMedianKind(fin.kind) && previousBase) {
            auto line = fin.kind == FinKind::Dorsal ? Segment2(*previousBase, ray.base) : Segment2(ray.base, *previousBase);
            ray.seam = FindSeam(side, ringParameters, previousParameter, parameter, line);
        }
        previousBase = ray.base;
        previousParameter = parameter;
    }
}

/// The base of a caudal fin: along the back to the body's end, across that end, and along the belly. Each corner gets a ray.
class CaudalBase {
public:
    CaudalBase(const FinLayout& layout, const Outline2D& side, std::span<const float> ringParameters)
        : layout_(layout), side_(side), ringParameters_(ringParameters), halfSpacing_(layout.span / float(layout.ringCount - 1) * 0.5f) {}

    /// Must be asked for ascending shares.
    Vector2 PointAt(float share) {
        auto distance = share * layout_.span;
        auto [backLength, endLength, bellyLength] = layout_.sideLengths;
        if (distance < backLength && layout_.sideStart < 0.9999f) return OnBack(distance, backLength);
        distance -= backLength;
        if (layout_.sideEnd < 0.0001f) return OnEnd(distance, endLength, endLength + bellyLength);
        if (distance < endLength) return OnEnd(distance, endLength, endLength);
        return OnBelly(distance - endLength, bellyLength);
    }

private:
    static float ShareOfLeg(float distance, float length) { return Mathf::InverseLerp(0, length, distance); }

    Vector2 OnMesh(float parameter) const { return PointOnChord(side_, ringParameters_, parameter).value_or(side_.PointAt(parameter)); }
    Vector2 OnBack(float distance, float length) {
        if (distance > 0 && halfSpacing_ > length - distance) return TakeUpperCorner();
        auto share = ShareOfLeg(distance, length);
        if (share >= 0.99f) upperCornerTaken_ = true;
        return OnMesh(Mathf::LerpUnclamped(layout_.sideStart, 1, share));
    }
    Vector2 OnEnd(float distance, float cornerDistance, float length) {
        if (!upperCornerTaken_) return TakeUpperCorner();
        if (halfSpacing_ > cornerDistance - distance) return TakeLowerCorner();
        return Vector2::Lerp(side_.LastPoint(), side_.FirstPoint(), ShareOfLeg(distance, length));
    }
    Vector2 OnBelly(float distance, float length) {
        if (!lowerCornerTaken_) return TakeLowerCorner();
        return OnMesh(layout_.sideEnd * ShareOfLeg(distance, length));
    }
    Vector2 TakeUpperCorner() {
        upperCornerTaken_ = true;
        return side_.LastPoint();
    }
    Vector2 TakeLowerCorner() {
        lowerCornerTaken_ = true;
        return side_.FirstPoint();
    }

    const FinLayout& layout_;
    const Outline2D& side_;
    std::span<const float> ringParameters_;
    float halfSpacing_;
    bool upperCornerTaken_ = false;
    bool lowerCornerTaken_ = false;
};

void PlaceBasesAroundTail(const FishPart& fin, const Outline2D& side, std::span<const float> ringParameters, std::span<FinRay> rays) {
    CaudalBase base(fin.layout, side, ringParameters);
    for (std::size_t i = 0; i < rays.size(); ++i) rays[i].base = base.PointAt(ShareOf(i, rays));
}

void PlaceBasesOnFlank(const FishPart& fin, const Outline2D& outline, const BodySurface& surface, std::span<FinRay> rays) {
    rays.front().base = outline.FirstPoint();
    rays.back().base = outline.LastPoint();
    for (std::size_t i = 1; i + 1 < rays.size(); ++i) {
        auto y = Mathf::Lerp(outline.FirstPoint().y, outline.LastPoint().y, ShareOf(i, rays));
        rays[i].base = {-surface.VertexAt(fin.crossX, y).position.z, y};
    }
}

std::optional<Vector2> FarthestCrossing(const Outline2D& outline, const Vector2& from, const Vector2& direction) {
    auto crossings = outline.LineCrossings(from, from + direction * Reach);
    if (crossings.empty()) return {};
    return *std::max_element(crossings.begin(), crossings.end(),
                             [&](auto& first, auto& second) { return (first - from).SqrMagnitude() < (second - from).SqrMagnitude(); });
}

void PlaceTips(const FishPart& fin, const Outline2D& outline, std::span<FinRay> rays) {
    rays.front().tip = outline.PointAt(fin.startParameter);
    rays.back().tip = outline.PointAt(fin.endParameter);
    for (auto& ray : rays.subspan(1, rays.size() - 2))
        ray.tip = FarthestCrossing(outline, ray.base, ray.direction).value_or(ray.base + ray.direction);
}

/// Lengthens neighbouring rays to the outline's tangent between them, so that the straight edge of the mesh doesn't cut the curve.
void CoverOutline(const Outline2D& outline, std::span<FinRay> rays) {
    const std::vector<FinRay> onOutline(rays.begin(), rays.end());
    auto maxLength = outline.GetSize().Magnitude();
    auto lengthen = [&](std::size_t index, const Segment2& tangent) {
        auto& ray = onOutline[index];
        auto crossing = tangent.Intersect(ray.base, ray.base + ray.direction * Reach);
        if (!crossing || (*crossing - ray.base).SqrMagnitude() <= (ray.tip - ray.base).SqrMagnitude()) return;
        rays[index].tip = ray.base + Vector2::ClampMagnitude(*crossing - ray.base, maxLength);
    };
    for (std::size_t i = 1; i < rays.size(); ++i) {
        auto middle = (rays[i - 1].base + rays[i].base) / 2;
        auto edge = FarthestCrossing(outline, middle, (rays[i - 1].direction + rays[i].direction).Normalized());
        if (!edge) continue;
        auto along = outline.TangentAt(outline.ClosestParameter(*edge)).Normalized() * Reach;
        Segment2 tangent(*edge - along, *edge + along);
        lengthen(i - 1, tangent);
        lengthen(i, tangent);
    }
}

}

std::vector<FinRay> LayOutRays(const FishPart& fin, const BodySurface& surface, std::span<const float> ringParameters) {
    if (fin.layout.ringCount < 3 || fin.layout.columnCount < 2 || fin.IsCrossPart() != fin.layout.crossOutline.has_value())
        throw InvalidOperationError("The fin was not prepared.");
    auto& outline = fin.IsCrossPart() ? *fin.layout.crossOutline : fin.outline;
    auto& side = surface.Design().sideOutline;

    std::vector<FinRay> rays(std::size_t(fin.layout.ringCount));
    for (std::size_t i = 0; i < rays.size(); ++i) rays[i].direction = DirectionAt(fin, ShareOf(i, rays));
    if (fin.IsCrossPart()) PlaceBasesOnFlank(fin, outline, surface, rays);
    else if (fin.IsCaudal()) PlaceBasesAroundTail(fin, side, ringParameters, rays);
    else PlaceBasesOnSide(fin, side, ringParameters, rays);
    PlaceTips(fin, outline, rays);
    CoverOutline(outline, rays);
    return rays;
}

}
