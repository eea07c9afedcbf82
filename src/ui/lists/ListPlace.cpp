#include "ui/lists/ListPlace.h"
#include <algorithm>
#include <cstdlib>
#include <limits>
#include <unordered_map>

namespace game {

ListPlace::Target ListPlace::FindIn(const std::vector<std::size_t>& shown, int cellsPerShownRow) const {
    if (std::size_t(row) * std::size_t(cellsPerRow) >= items.size()) return {};
    // usually an item of that row is still there
    const auto rowStart = items.begin() + row * cellsPerRow;
    const auto rowEnd = std::min(rowStart + cellsPerRow, items.end());
    for (std::size_t i = 0; i < shown.size(); ++i)
        if (std::find(rowStart, rowEnd, shown[i]) != rowEnd) return {int(i) / cellsPerShownRow, hidden};

    std::unordered_map<std::size_t, int> formerRows(items.size());
    for (std::size_t i = 0; i < items.size(); ++i) formerRows.emplace(items[i], int(i) / cellsPerRow);
    Target target;
    auto closest = std::numeric_limits<int>::max();
    for (std::size_t i = 0; i < shown.size() && closest > 0; ++i) {
        auto former = formerRows.find(shown[i]);
        if (former == formerRows.end()) continue;
        auto distance = std::abs(former->second - row);
        if (distance >= closest) continue;
        closest = distance;
        target = {int(i) / cellsPerShownRow, distance == 0 ? hidden : 0};
    }
    return target;
}

}
