/*
 * Places rectangles by walking a binary tree of areas, first child before second, and splitting a
 * free leaf until one piece matches the size. Nodes are never merged or freed here, so the tree
 * only grows.
 */
#include "rendering/atlas/AtlasNode.h"
#include "base/Errors.h"
#include "base/Numbers.h"

namespace game {

using namespace engine;

bool AtlasNode::FitsExactly(Vector2 size) const { return ApproxEqual(size.x, area_.width) && ApproxEqual(size.y, area_.height); }

const AtlasNode* AtlasNode::Insert(int id, Vector2 size) {
    if (id < 0) throw ArgumentRangeError("The id of a rectangle in an atlas can't be negative.");
    // Written as a negated test so that NaN is refused too. A split node keeps the id `Free`,
    // which lets the search pass through it to its children.
    if (!(size.x >= 0 && size.y >= 0) || id_ != Free || !Fits(size)) return nullptr;
    if (!IsLeaf()) {
        auto placed = first_->Insert(id, size);
        return placed ? placed : second_->Insert(id, size);
    }
    if (FitsExactly(size)) {
        id_ = id;
        return this;
    }
    Split(size);
    return first_->Insert(id, size);
}

// For 30 x 50 in 100 x 100, the rests are 70 and 50, so the first child is 30 x 100. `Insert` then
// splits that child into 30 x 50, an exact fit, and 30 x 50 left over.
void AtlasNode::Split(Vector2 size) {
    auto [x, y, width, height] = area_;
    auto sideBySide = width - size.x > height - size.y;
    first_ = std::make_unique<AtlasNode>(sideBySide ? Rect{x, y, size.x, height} : Rect{x, y, width, size.y});
    second_ =
        std::make_unique<AtlasNode>(sideBySide ? Rect{x + size.x, y, width - size.x, height} : Rect{x, y + size.y, width, height - size.y});
}

}
