/*
 * Prepares gill curves for meshing. For both kinds, `Relink` first rebuilds the curves, which
 * throws on one with fewer than four points, and then sorts them with the shared `OutlineOrder`,
 * keeping ties in their old order.
 */
#include "genome/anatomy/Gills.h"
#include "base/Numbers.h"
#include "genome/anatomy/RequiredCurve.h"
#include <algorithm>

namespace game {

bool SideGills::HasCovers() const { return std::ranges::any_of(covers, &GillCover::enabled); }

std::vector<Outline2D> SideGills::ResolveCovers() const {
    using engine::Mathf::Approximately;
    std::vector<Outline2D> stretches;
    for (const auto& cover : covers) {
        if (!cover.enabled) continue;
        // The full range 0 to 1 copies the outline as it is; only a partial stretch, such as 0.2
        // to 0.8, is cut out.
        auto whole = Approximately(cover.startParameter, 0) && Approximately(cover.endParameter, 1);
        stretches.push_back(whole ? cover.outline : cover.outline.SubOutline(cover.startParameter, cover.endParameter));
    }
    return stretches;
}

void SideGills::Relink() {
    RebuildOutlines();
    std::ranges::stable_sort(covers, OutlineOrder(), &GillCover::outline);
}

void SideGills::RebuildOutlines() {
    for (auto& cover : covers) RebuildRequired(cover.outline, "outline of a gill cover");
}

void BellyGills::Relink() {
    RebuildOutlines();
    std::ranges::stable_sort(covers, OutlineOrder());
    if (covers.empty()) return;
    auto& first = covers.front();
    // Tested after sorting, because only the frontmost slit is slanted: ends at x = 12 and 12
    // become 12.5 and 12.
    if (!ApproxEqual(first.FirstPoint().x, first.LastPoint().x)) return;
    first.points.front().x += 0.5f;
    first.Rebuild();
}

void BellyGills::RebuildOutlines() {
    for (auto& cover : covers) RebuildRequired(cover, "outline of a gill slit");
}

int OutlineOrder::Compare(const Outline2D& a, const Outline2D& b) {
    auto keyOf = [](const Outline2D& outline) { return outline.FirstPoint().x + outline.LastPoint().x; };
    // Comparing sums orders like comparing middles: ends at 2 and 6 (8) come before 4 and 5 (9).
    return int(keyOf(a) > keyOf(b)) - int(keyOf(a) < keyOf(b));
}

}
