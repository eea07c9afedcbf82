/*
 * Keeps one ring of flank points sorted by level while generators cut stretches out of it.
 * `AddInterval` finds the stretch by level, drops or marks the points inside, and inserts owned
 * end points. The `NextCut` searches later find those points by role. Indices shift with every
 * cut, so one found earlier must be looked up again.
 */
#include "genome/body/BodyRing.h"
#include "base/Numbers.h"
#include "engine/math/Mathf.h"
#include <span>

namespace game {

using engine::Mathf::Approximately;

BodyRing::BodyRing(int resolution) {
    for (int i = 0; i < resolution; ++i) points.push_back({.level = static_cast<float>(i) / static_cast<float>(resolution - 1)});
}

int BodyRing::FindIndex(float level) const {
    for (int i = 0; i < LastIndex(); ++i)
        if ((*this)[i].level >= level || ApproxEqual((*this)[i].level, level)) return i;
    return LastIndex();
}

int BodyRing::NextCut(CutRole role, int from) const {
    // A single point counts only after `from`; otherwise a search that starts on one would return
    // it again and not move on.
    for (int i = from; i < LastIndex(); ++i)
        if ((*this)[i].role == role || (i > from && (*this)[i].role == CutRole::Single)) return i;
    return LastIndex();
}

void BodyRing::Insert(int index, const RingPoint& point) { points.insert(points.begin() + index, point); }

void BodyRing::Remove(int first, int end) { points.erase(points.begin() + first, points.begin() + end); }

/// Removes the point with that index if it lies at the level, and returns whether it did.
bool BodyRing::RemoveIfAt(int index, float level) {
    if (index > LastIndex() || !Approximately((*this)[index].level, level)) return false;
    Remove(index, index + 1);
    return true;
}

void BodyRing::AddInterval(LevelInterval interval, PartGenerator& owner, HoleEdge edge) {
    auto [start, end] = interval;
    // The cleared ring then fails the next test, and for the same reason later intervals leave it
    // empty.
    if (start < 0 && end > 1) points.clear();
    if (points.empty() || start > 1 || end < 0) return;
    if (ApproxEqual(start, 0.0f)) start = 0;
    if (ApproxEqual(end, 1.0f)) end = 1;

    auto owned = [&](float level, CutRole role) { return RingPoint{.level = level, .owner = &owner, .role = role, .edge = edge}; };
    int first = start >= 0 ? FindIndex(start) : 0;
    // A stretch without length gets one point, which replaces an existing point at that level so
    // that none is doubled.
    if (Approximately(start, end)) {
        RemoveIfAt(first, start);
        Insert(first, owned(start, CutRole::Single));
        return;
    }

    int last = end <= 1 ? FindIndex(end) : LastIndex();
    if (first < last) {
        // The far end goes first, since removing it leaves `first` valid.
        RemoveIfAt(last, end);
        if (edge == HoleEdge::None || start < 0) {
            Remove(first, last);
            last = first;
        } else {
            for (auto& point : std::span(points.begin() + first, points.begin() + last)) point = owned(point.level, CutRole::None);
            // Removing the first point moves the rest down by one, and `last` must follow.
            if (RemoveIfAt(first, start)) --last;
        }
    }
    // The end is inserted before the start, which would shift `last`. With levels 0, 0.25, 0.5,
    // 0.75, 1 and a hole from 0.3 to 0.6, 0.5 goes and the ring becomes 0, 0.25, 0.3, 0.6, 0.75,
    // 1.
    if (end <= 1) Insert(last, owned(end, CutRole::End));
    if (start >= 0) Insert(first, owned(start, CutRole::Start));
}

}
