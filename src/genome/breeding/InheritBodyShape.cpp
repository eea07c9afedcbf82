/*
 * Derives the child's outlines, cross-sections, bulge, teeth and wings by blending those of its
 * parents. Where only one parent has a feature, its sections are taken over as they are, its teeth
 * shrink and its wings are copied. InheritWings measures the parents and not the child, so it does
 * not need the child's outlines to be ready.
 */
#include "base/Numbers.h"
#include "genome/breeding/Breeding.h"

namespace game {
namespace {

using Sections = std::vector<SectionEntry>;

/// Returns the cross-section at a position that lies before the entry `next`, which may be the end.
Outline2D SectionOutlineAt(const Sections& sections, std::size_t next, float position) {
    if (next == 0) return sections.front().outline;
    if (next == sections.size()) return sections.back().outline;
    auto& before = sections[next - 1];
    auto& after = sections[next];
    // Between entries at 20 and 40, position 25 lies a quarter of the way from the first outline
    // to the second.
    return Outline2D::Blend(before.outline, after.outline, engine::Mathf::InverseLerp(before.position, after.position, position));
}

/// The child has a section wherever one of its parents has.
Sections MergeSectionOutlines(const Breeding& breeding) {
    auto& first = breeding.first.sectionOutlines;
    auto& second = breeding.second.sectionOutlines;
    if (first.empty() || second.empty()) return first.empty() ? second : first;

    auto positionOf = [](const Sections& sections, std::size_t index) {
        return index < sections.size() ? sections[index].position : engine::Mathf::Infinity;
    };
    Sections merged;
    // Walks both lists in step, so each must be sorted by position; a list that has run out counts
    // as infinitely far away. Positions 10 and 50 with 30 and 50 give sections at 10, 30 and 50,
    // and at 30 the first parent contributes a halfway blend of its two neighbours.
    for (std::size_t i = 0, j = 0; i < first.size() || j < second.size();) {
        auto inFirst = positionOf(first, i);
        auto inSecond = positionOf(second, j);
        if (ApproxEqual(inFirst, inSecond)) merged.push_back({breeding.Blend(first[i++].outline, second[j++].outline), inFirst});
        else if (i == first.size() || (j < second.size() && inFirst >= inSecond))
            merged.push_back({breeding.Blend(SectionOutlineAt(first, i, inSecond), second[j++].outline), inSecond});
        else merged.push_back({breeding.Blend(first[i++].outline, SectionOutlineAt(second, j, inFirst)), inFirst});
    }
    return merged;
}

/// Teeth that only one parent has grow shorter towards the other.
std::optional<ToothRow> BlendToothRows(const std::optional<ToothRow>& first, const std::optional<ToothRow>& second, float t) {
    if (first && second) return ToothRow::Blend(*first, *second, t);
    if (!first && !second) return {};
    auto row = first ? *first : *second;
    // The share is the weight of the parent that has the teeth: at t = 0.25, a row of the first
    // parent with lengths 2 to 4 becomes 1.5 to 3.
    auto share = first ? 1 - t : t;
    row.lengthMin *= share;
    row.lengthMax *= share;
    return row;
}

Outline2D WithEndsAt(Outline2D outline, float firstX, float lastX) {
    outline.points.front().x = firstX;
    outline.points.back().x = lastX;
    outline.Rebuild();
    return outline;
}

}

void InheritWings(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    // The top outline stands for one half of the body's width, so its size is doubled. Half widths
    // of 40 against a height of 20 give 80 > 60, which allows wings if a parent has them.
    auto width = breeding.Blend(2 * first.topOutline.GetSize().y, 2 * second.topOutline.GetSize().y);
    auto height = breeding.Blend(first.sideOutline.GetSize().y, second.sideOutline.GetSize().y);
    child.hasWings = width > 3 * height && (first.hasWings || second.hasWings);
    if (!child.hasWings) return;
    if (first.hasWings && second.hasWings) {
        using W = WingSettings;
        BlendFields(child.wingSettings, first.wingSettings, second.wingSettings, breeding.Factor(), &W::waveRate, &W::end, &W::start);
        child.wingOutline = Outline2D::Blend(first.wingOutline, second.wingOutline, breeding.Factor());
    } else {
        auto& source = breeding.Parent(first.hasWings);
        child.wingSettings = source.wingSettings;
        child.wingOutline = source.wingOutline;
    }
}

void InheritBodyShape(const Breeding& breeding) {
    auto& [child, first, second, plan] = breeding;
    auto t = breeding.Factor();
    // Only the x of the end points is pinned: the side outline starts and ends at 100, while the
    // top outline runs from 100 to 0.
    child.sideOutline = WithEndsAt(Outline2D::Blend(first.sideOutline, second.sideOutline, t, OutlineBlendMode::PerHalf), 100, 100);
    child.topOutline = WithEndsAt(Outline2D::Blend(first.topOutline, second.topOutline, t, OutlineBlendMode::Resampled), 100, 0);
    child.sectionOutlines = MergeSectionOutlines(breeding);
    child.bulge = BodyBulge::Blend(first.bulge, second.bulge, t);
    child.upperTeeth = BlendToothRows(first.upperTeeth, second.upperTeeth, t);
    child.lowerTeeth = BlendToothRows(first.lowerTeeth, second.lowerTeeth, t);
}

}
