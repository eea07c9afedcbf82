#pragma once
#include "plants/leaves/LeafShape.h"

namespace game {

/// The built-in leaves. A pale one takes its colour from the plant's palette; the others are painted in their own colours, which a
/// palette near white only tints.
enum class StockLeaf {
    Tape,      ///< ribbon, fresh green: a long, twisted band, at most 1.2 units wide
    Needle,    ///< ribbon, pale: a blade of grass, or a fine leaf on a stem; very few vertices
    Sword,     ///< paired, lush green: a large lance on a stalk of a third of its length
    Ruffled,   ///< paired, bronze to wine red: narrow, with wavy edges, on a long stalk
    Lotus,     ///< radial, red and mottled: broad and egg-shaped, on a long stalk
    Oval,      ///< radial, pale: a small leaf on a short stalk, for stems and carpets; few vertices
};
inline constexpr int StockLeafCount = int(StockLeaf::Oval) + 1;

namespace LeafShapes {

/// Returns a new shape, textured from `LeafAtlas`. Saved tanks hold only seeds, so a released shape never changes.
Ref<LeafShape> Create(StockLeaf leaf);

}

}
