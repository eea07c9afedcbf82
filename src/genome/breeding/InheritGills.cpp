/*
 * Gives the child its gills, either covers on the sides of the head or slits on the underside.
 * Parents with the same kind are blended cover by cover in BlendGills, whose template argument
 * supplies the measuring, blending and fitting for that kind; otherwise the nearer parent's gills
 * are taken. Side covers and blended slits have their ends measured as fractions of the parent's
 * body and turned back into coordinates on the child, so the child's outlines must be ready.
 * CheckGillClearance is a later step, because it needs the final mouth, eye and side outline.
 */
#include "genome/breeding/BodyPlaces.h"
#include "genome/breeding/Breeding.h"

namespace game {
namespace {

using engine::Vector2;
namespace Mathf = engine::Mathf;

Outline2D& OutlineOf(GillCover& cover) { return cover.outline; }
Outline2D& OutlineOf(Outline2D& slit) { return slit; }
const Outline2D& OutlineOf(const GillCover& cover) { return cover.outline; }
const Outline2D& OutlineOf(const Outline2D& slit) { return slit; }

/// The places of a cover's two ends across the body.
struct EndPlaces {
    float first = 0;
    float last = 0;
};

/// Returns the factor that stretches the distance in y between an outline's ends to `distance`.
float StretchOf(const Outline2D& outline, float distance) {
    auto firstY = outline.FirstPoint().y;
    auto lastY = outline.LastPoint().y;
    // Ends at one height cannot be stretched apart, so the factor is then 1 and nothing is divided
    // by zero. Ends at 2 and 6 with a distance of 8 give 2; a distance of -8 gives -2, which would
    // flip the outline.
    return Mathf::Approximately(firstY, lastY) ? 1 : distance / (lastY - firstY);
}

// The caller must rebuild the outline afterwards. The old first y is copied because the loop
// overwrites it.
void StretchY(Outline2D& outline, float newFirstY, float stretch) {
    auto firstY = outline.FirstPoint().y;
    for (auto& point : outline.points) point.y = (point.y - firstY) * stretch + newFirstY;
}

/// Pulls joints and handles that stick out of the body back into it.
void KeepInside(std::vector<Vector2>& points, const Outline2D& side) {
    auto firstCrossing = [&](std::size_t from, std::size_t to) {
        auto crossings = side.LineCrossings(points[from], points[to]);
        return crossings.empty() ? std::nullopt : std::optional(crossings.front());
    };
    auto trimHandle = [&](std::size_t joint, std::size_t handle) {
        points[handle] = firstCrossing(joint, handle).value_or(points[handle]);
    };
    // Joints sit at every third index, with their handles on either side. Each joint is tested
    // from the previous one, already corrected, so the first has to lie inside the body; it is not
    // moved itself.
    for (std::size_t joint = 0; joint < points.size(); joint += 3) {
        auto hasNext = joint + 1 < points.size();
        if (joint > 0) {
            if (auto crossing = firstCrossing(joint - 3, joint)) {
                // Overshoots by a tenth, so that the joint ends up inside rather than on the edge:
                // a joint at 10 with the edge at 8 moves by -2.2 to 7.8. Its handles move along.
                auto pull = 1.1f * (*crossing - points[joint]);
                for (auto i = joint - 1; i <= joint + hasNext; ++i) points[i] += pull;
            }
            trimHandle(joint, joint - 1);
        }
        if (hasNext) trimHandle(joint, joint + 1);
    }
}

/// How covers on the sides of the head are measured, blended and fitted.
struct SideRules {
    using Gills = SideGills;

    static EndPlaces PlacesIn(const FishDesign& design, const Outline2D& outline) {
        return {RelativeHeightIn(design, outline.FirstPoint()), RelativeHeightIn(design, outline.LastPoint())};
    }
    static GillCover Blend(const GillCover& first, const GillCover& second, const Breeding& breeding) {
        using C = GillCover;
        // Fields that are not blended below come from the parent that the plan picks for the
        // colours. Whether the cover is enabled follows the nearer parent instead, which is the
        // first one at 0.5.
        auto cover = breeding.plan.gillColoursFromFirst ? first : second;
        cover.outline = breeding.Blend(first.outline, second.outline);
        cover.enabled = (breeding.Factor() <= 0.5f ? first : second).enabled;
        BlendFields(cover, first, second, breeding.Factor(), &C::startParameter, &C::endParameter, &C::strokeWidthMin, &C::strokeWidthMax,
                    &C::haloScale, &C::waveFrequency);
        return cover;
    }
    static void Fit(Outline2D& outline, const FishDesign& child, const EndPlaces& places) {
        auto firstY = YAtRelativeHeight(child, outline.FirstPoint().x, places.first);
        auto lastY = YAtRelativeHeight(child, outline.LastPoint().x, places.last);
        // The absolute value keeps the cover from being turned upside down when its ends change
        // order.
        StretchY(outline, firstY, std::abs(StretchOf(outline, lastY - firstY)));
        KeepInside(outline.points, child.sideOutline);
    }
};

/// The rules for slits on the underside, whose places are fractions of the half width.
struct BellyRules {
    using Gills = BellyGills;

    static float TopHeightAt(const FishDesign& design, float x) {
        auto crossings = design.topOutline.CrossingsAtX(x);
        return crossings.empty() ? 1 : crossings.front().y;
    }
    static EndPlaces PlacesIn(const FishDesign& design, const Outline2D& outline) {
        auto placeOf = [&](Vector2 point) {
            auto halfWidth = TopHeightAt(design, point.x);
            // A slit end at 3 where the half width is 6 has place 0.5, and lands at 4 where the
            // child's half width is 8.
            return halfWidth == 0 ? 0 : point.y / halfWidth;
        };
        return {placeOf(outline.FirstPoint()), placeOf(outline.LastPoint())};
    }
    static Outline2D Blend(const Outline2D& first, const Outline2D& second, const Breeding& breeding) {
        return breeding.Blend(first, second);
    }
    static void Fit(Outline2D& outline, const FishDesign& child, const EndPlaces& places) {
        auto firstY = TopHeightAt(child, outline.FirstPoint().x) * places.first;
        auto lastY = TopHeightAt(child, outline.LastPoint().x) * places.last;
        StretchY(outline, firstY, StretchOf(outline, lastY - firstY));
    }
};

/// Returns how far the middle of the outline `to` lies from that of `from`.
Vector2 Drift(const Outline2D& from, const Outline2D& to) {
    return ((to.FirstPoint() - from.FirstPoint()) + (to.LastPoint() - from.LastPoint())) * 0.5f;
}

template <class Rules> typename Rules::Gills BlendGills(const Breeding& breeding) {
    using Gills = typename Rules::Gills;
    auto& firstGills = std::get<Gills>(breeding.first.gills);
    auto& secondGills = std::get<Gills>(breeding.second.gills);
    auto coversOf = [](const Gills& gills) { return std::span(gills.covers).first(gills.HasCovers() ? gills.covers.size() : 0); };
    auto first = coversOf(firstGills);
    auto second = coversOf(secondGills);
    auto longer = first.size() > second.size() ? first : second;
    auto shared = std::min(first.size(), second.size());

    Gills gills;
    BlendFields<GillSettings>(gills, firstGills, secondGills, breeding.Factor(), &GillSettings::foldAngleDegrees,
                              &GillSettings::spareValue);
    // Must not exceed the length of the longer list, which is indexed with it below.
    auto count = std::size_t(BlendCount(std::int32_t(first.size()), std::int32_t(second.size()), breeding.Factor()));
    for (std::size_t i = 0; i < count; ++i) {
        auto cover = longer[i];
        // Refers into `cover`, so it also sees the blend that is assigned to `cover` further down.
        auto& outline = OutlineOf(cover);
        EndPlaces places;
        if (shared == 0) {
            places = Rules::PlacesIn(breeding.Parent(second.empty()), outline);
        } else {
            // The parent with fewer covers lends its last one again, moved on as far as the other's have.
            auto& ofFirst = first[std::min(i, first.size() - 1)];
            auto& ofSecond = second[std::min(i, second.size() - 1)];
            cover = Rules::Blend(ofFirst, ofSecond, breeding);
            // With five and three covers, the fifth is blended with the third, then moved as far
            // as the fifth lies from the third in the longer parent.
            if (i >= shared) outline = outline.Transformed(Drift(OutlineOf(longer[shared - 1]), OutlineOf(longer[i])), Vector2::one);
            auto inFirst = Rules::PlacesIn(breeding.first, OutlineOf(ofFirst));
            auto inSecond = Rules::PlacesIn(breeding.second, OutlineOf(ofSecond));
            places = {breeding.Blend(inFirst.first, inSecond.first), breeding.Blend(inFirst.last, inSecond.last)};
        }
        Rules::Fit(outline, breeding.child, places);
        outline.Rebuild();
        gills.covers.push_back(std::move(cover));
    }
    return gills;
}

/// Scales each cover evenly, so that its ends keep their relative heights.
void RefitSideGills(SideGills& gills, const FishDesign& source, const FishDesign& child) {
    for (auto& cover : gills.covers) {
        auto& outline = cover.outline;
        auto places = SideRules::PlacesIn(source, outline);
        auto firstY = YAtRelativeHeight(child, outline.FirstPoint().x, places.first);
        auto lastY = YAtRelativeHeight(child, outline.LastPoint().x, places.last);
        auto scale = std::abs(StretchOf(outline, lastY - firstY));
        // x is scaled about 0, and the offset in y brings the first end to `firstY`: from 2 with
        // scale 1.5 to 5, the offset is 2.
        outline = outline.Transformed({0, firstY - scale * outline.FirstPoint().y}, {scale, scale});
        // Sets the last end exactly where the scale alone would miss it, as with level ends or a
        // reversed order.
        outline.points.back().y = lastY;
        outline.Rebuild();
    }
}

float MouthReach(FishDesign& design) {
    if (design.UseSlidingMouth()) return design.GetSlidingMouth().lowerLipEdge.Max().x;
    auto& mouth = design.GetHingedMouth();
    return std::max({mouth.Tip().x, mouth.upperJawRay.segment.b.x, mouth.lowerJawRay.segment.b.x});
}

}

void InheritGills(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    if (first.UseBellyGills() != second.UseBellyGills()) {
        auto& source = breeding.NearerParent();
        child.gills = source.gills;
        if (auto side = std::get_if<SideGills>(&child.gills)) RefitSideGills(*side, source, child);
    } else if (first.UseBellyGills()) {
        child.gills = BlendGills<BellyRules>(breeding);
    } else {
        child.gills = BlendGills<SideRules>(breeding);
    }
    std::visit([](auto& gills) { gills.Relink(); }, child.gills);
}

void CheckGillClearance(FishDesign& child) {
    constexpr float Clearance = 0.1f;
    auto gills = std::get_if<SideGills>(&child.gills);
    if (!gills) return;
    // Stays at the maximum when no cover is enabled, and the clearance test then passes.
    auto gillStart = std::numeric_limits<float>::max();
    for (auto& cover : gills->covers) {
        if (cover.enabled)
            gillStart = std::min({gillStart, cover.outline.XAt(cover.startParameter), cover.outline.XAt(cover.endParameter)});
    }
    child.FitMouth();   // a fluke has changed the side outline since the mouth was fitted
    auto reach = MouthReach(child);
    if (!child.HasEyeStalk()) reach = std::max(reach, child.eye.x + child.eye.radius);
    // One cover that starts too early switches them all off: a reach of 14.95 plus 0.1 is not
    // below a start of 15.
    if (reach + Clearance < gillStart) return;
    for (auto& cover : gills->covers) cover.enabled = false;
}

}
