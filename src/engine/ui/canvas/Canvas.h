#pragma once
#include "engine/assets/Mesh.h"
#include "engine/graphics/DrawCall.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

/// Draws the graphics below it over what the cameras have drawn, as one mesh. It fills the screen: one unit is `Scale()` pixels.
/// A frame in which nothing has changed rebuilds and allocates nothing.
class Canvas : public Component {
public:
    /// The interface is laid out for this many units at least.
    static constexpr float MinWidth = 1600;
    static constexpr float MinHeight = 900;
    /// Pixels in a unit: 1 on a screen 1080 high, and never below 0.8 unless the width demands it.
    static float ScaleFor(float width, float height);

    int order = 0;   ///< a higher canvas is drawn, and takes the pointer, above the others
    /// Toggling it sorts the graphics again.
    bool OverridesSorting() const { return overridesSorting_; }
    void SetOverrideSorting(bool overrides);

    float Scale() const { return scale_; }
    /// Returns the topmost object at the point that takes the pointer, or null.
    GameObject* FindObjectAt(const Vector2& screenPoint) const;
    /// How often the mesh was built, and its number of draw calls. For measurements.
    int RebuildCount() const { return rebuildCount_; }
    int DrawCallCount() const { return int(drawCalls_.size()); }

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class InterfaceSystem;
    friend class Stack;
    struct Entry {
        Graphic* graphic = nullptr;
        std::vector<CanvasGroup*> groups;
        std::vector<RectTransform*> masks;
        std::uint32_t poseVersion = 0;
    };
    struct Batch {
        Ref<Texture> texture;
        Ref<Material> material;   ///< empty: the canvas' own
        std::vector<std::int32_t> indices;
    };

    /// Follows the screen's size.
    void Fit();
    /// Arranges the stacks that have changed, fills the meshes of changed graphics and joins them.
    void Refresh();
    void Draw(const Ref<Texture>& backdrop);
    void Collect(GameObject& object, Entry& inherited);
    void Append(const Entry& entry);

    bool overridesSorting_ = false;
    float scale_ = 1;
    int rebuildCount_ = 0;
    std::uint32_t treeVersion_ = 0;   ///< of the tree when the entries were collected
    std::vector<Entry> entries_;      ///< the visible graphics, the lowest first
    std::vector<WeakRef<GameObject>> changedStacks_;
    std::vector<Batch> batches_;
    std::vector<DrawCall> drawCalls_;
    Ref<Mesh> mesh_ = New<Mesh>();
};

}
