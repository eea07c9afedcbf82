#pragma once
#include <cstdint>
#include <vector>

namespace game {

/// Where a list is scrolled to. It finds the same items again after the list was sorted, filtered or rebuilt.
struct ListPlace {
    /// The hashes of the items in their order. A collision would only scroll elsewhere.
    std::vector<std::size_t> items;
    int cellsPerRow = 1;
    int row = 0;        ///< the first visible one
    float hidden = 0;   ///< the fraction of it that is scrolled out

    /// A row, and the fraction of it that is scrolled out.
    struct Target {
        int row = 0;
        float hidden = 0;
        bool operator==(const Target&) const = default;
    };
    /// Returns the first row of `shown` with the item that was closest to the place. Without any it is the top.
    Target FindIn(const std::vector<std::size_t>& shown, int cellsPerShownRow) const;
};

}
