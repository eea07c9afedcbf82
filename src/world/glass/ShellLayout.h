#pragma once
#include "world/glass/ShellPiece.h"

namespace game {

/// The quads of the glass around a volume. Panes and panels are in the order of `WallSide`.
struct ShellLayout {
    static ShellLayout Around(const engine::Bounds& volume, float thickness);
    /// Returns the indices of the four strips around the pane of a side.
    static constexpr std::array<std::size_t, 4> EdgeStripsOf(std::size_t side) { return {2 * side, 2 * side + 1, side + 8, side + 12}; }

    std::array<ShellQuad, 5> outerPanes;   ///< the last is the bottom
    std::array<ShellQuad, 4> wallPanels;
    std::array<ShellQuad, 20> edgeStrips;
};

}
