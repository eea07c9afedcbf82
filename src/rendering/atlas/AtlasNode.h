#pragma once
#include "engine/math/Shapes.h"
#include <memory>

namespace game {

/// An area of an atlas: free, taken by one rectangle, or split in two.
class AtlasNode {
public:
    static constexpr int Free = -1;

    explicit AtlasNode(const engine::Rect& area) : area_(area) {}

    const engine::Rect& Area() const { return area_; }
    /// The id of the rectangle that lies here, or `Free`.
    int Id() const { return id_; }
    bool IsLeaf() const { return !first_; }
    bool Fits(engine::Vector2 size) const { return size.x <= area_.width && size.y <= area_.height; }
    /// Within 0.001.
    bool FitsExactly(engine::Vector2 size) const;

    /// Places a rectangle in the low corner of the first free leaf that is large enough, and returns the node that holds it.
    /// Returns null, and changes nothing, when there is no room. Throws `ArgumentRangeError` for a negative id.
    const AtlasNode* Insert(int id, engine::Vector2 size);

private:
    /// Cuts along the axis that leaves the larger rest. The first child is as wide or as high as the size.
    void Split(engine::Vector2 size);

    engine::Rect area_;
    int id_ = Free;
    std::unique_ptr<AtlasNode> first_;
    std::unique_ptr<AtlasNode> second_;
};

}
