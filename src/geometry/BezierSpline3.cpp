/*
 * Edits a path by its points and rebuilds it after each accepted change. Setting points goes
 * through `Refresh`, which calls the `OnPointsChanged` hook before `Rebuild`; removing an anchor
 * skips the hook.
 */
#include "geometry/BezierSpline3.h"

namespace game {

namespace Mathf = engine::Mathf;

void BezierSpline3::SetPoints(std::vector<Vector3> newPoints) {
    points = std::move(newPoints);
    Refresh();
}

bool BezierSpline3::SetPoint(std::size_t index, const Vector3& value) {
    if (index >= points.size()) return false;
    auto& point = points[index];
    if (Mathf::Approximately(point.x, value.x) && Mathf::Approximately(point.y, value.y) && Mathf::Approximately(point.z, value.z))
        return false;
    point = value;
    Refresh();
    return true;
}

void BezierSpline3::Refresh() {
    OnPointsChanged();
    Rebuild();
}

bool BezierSpline3::RemoveAnchor(std::size_t index) {
    if (!CanRemoveAnchor() || index % 3 != 0 || index >= points.size()) return false;
    // With seven points, index 0 removes 0 to 2, index 3 removes 2 to 4 and index 6 removes 4 to
    // 6.
    auto first = std::min(index > 0 ? index - 1 : 0, points.size() - 3);
    auto begin = points.begin() + std::ptrdiff_t(first);
    points.erase(begin, begin + 3);
    Rebuild();
    return true;
}

}
