#pragma once
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include <vector>

namespace engine {

class LayoutElement;
class RectTransform;

enum class StackAxis : std::uint8_t { Row, Column };

/// Lays out the children in a row or a column, before the frame is drawn. It owns their anchors, places and sizes: fade or scale them,
/// but slide only what is outside a stack or `ignored`. Change its fields with `MarkLayoutChanged`, or before it is first drawn.
class Stack : public Component {
public:
    StackAxis axis = StackAxis::Column;
    float spacing = 0;
    float left = 0, bottom = 0, right = 0, top = 0;   ///< the padding
    float packing = 0;        ///< where the children lie when none grows: 0 at the left or top, 1 at the right or bottom
    float alignment = 0.5f;   ///< the same across the axis, for children that keep their breadth
    bool stretchesBreadth = true;
    bool fitsContent = false;   ///< gives its own rectangle the length of its content

    /// Lays out the children now, those that are stacks themselves included.
    void Arrange();
    /// Returns the size that the content needs. Texts wrap at the width.
    Vector2 PreferredSize(float width) const;

    /// Lays out the stacks around the object before the next frame is drawn.
    static void MarkLayoutChanged(GameObject& object);

    void OnEnable() override { MarkLayoutChanged(GetGameObject()); }

private:
    friend class Canvas;
    /// A child that takes part, and the size that it gets.
    struct Part {
        RectTransform* rect = nullptr;
        const LayoutElement* element = nullptr;
        Vector2 size;
        float grow = 0;
    };
    struct Measures {
        std::vector<Part> parts;
        float contentLength = 0;   ///< before anything grows or shrinks
        bool grows = false;
    };
    /// Measures the children for an area without the padding, of which a column's height may be infinite.
    Measures Measure(const Vector2& area) const;
    float& Along(Vector2& size) const { return axis == StackAxis::Row ? size.x : size.y; }
    RectTransform& GetRectTransform() const;
    bool NeedsArranging() const;
    /// Lays out the direct children only.
    void Place();

    mutable Ref<RectTransform> rect_;
    bool isChanged_ = true;
    std::uint32_t arrangedTree_ = 0;   ///< the tree's version when the children were last laid out
    Vector2 arrangedSize_;
};

/// How its object stands in a stack. Without one, the object has the size of its content and doesn't grow.
class LayoutElement : public Component {
public:
    Vector2 preferred{-1, -1};   ///< negative: the size of the content
    float grow = 0;              ///< its fraction of the free length, beside the others' values
    bool ignored = false;        ///< the stack leaves it where it is
};

}
