#pragma once
#include "engine/assets/Mesh.h"
#include "engine/graphics/DrawCall.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/layout/Stack.h"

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
    /// What the groups and masks around a graphic do to it. The first scope is that of the canvas.
    struct Scope {
        int parent = 0;
        Ref<CanvasGroup> group;   ///< one of the two is empty
        Ref<RectMask> mask;
        float alpha = 1;
        bool blocksRaycasts = true;
        Vector4 clip;   ///< left, bottom, right and top, in pixels
        float fade = 0;

        bool operator==(const Scope&) const = default;
    };
    struct Entry {
        Ref<Graphic> graphic;
        std::size_t scope = 0;
        std::uint32_t poseVersion = 0;
        Rect bounds;   ///< of the rectangle, in pixels
    };
    struct Batch {
        Ref<Material> material;   ///< empty: the canvas' own
        Ref<Texture> texture;
        std::vector<std::int32_t> indices;
        ShaderValues values;
    };
    /// The mesh's channels while it is built.
    struct Vertices {
        std::vector<Vector3> positions;
        std::vector<Color32> colors;
        std::array<std::vector<Vector4>, 5> channels;
        void Clear();
    };

    /// Follows the screen's size.
    void Fit();
    /// Arranges the stacks that have changed, fills the meshes of changed graphics and joins them.
    void Refresh();
    void MarkGlyphsChanged();
    bool ShowsGlass() const { return showsGlass_; }
    void Draw(const Ref<Texture>& atlas, const Ref<Texture>& backdrop);

    void Collect();
    void Collect(GameObject& object, std::size_t scope);
    std::size_t AddScope(const Scope& scope);
    bool UpdateScopes();
    bool UpdateGraphic(Entry& entry);
    void Rebuild();
    void Append(const Entry& entry);
    Batch& BatchFor(const Graphic& graphic);

    bool overridesSorting_ = false;
    float scale_ = 1;
    int rebuildCount_ = 0;
    bool showsGlass_ = false;
    std::uint32_t treeVersion_ = 0;    ///< of the tree when scopes, stacks and entries were collected
    std::vector<Ref<Stack>> stacks_;   ///< outer ones before those within them
    std::vector<Scope> scopes_;
    std::vector<Entry> entries_;   ///< the visible graphics, the lowest first
    Vertices vertices_;
    std::vector<Batch> batches_;
    std::size_t batchCount_ = 0;   ///< of those in use; the others keep their memory
    std::vector<DrawCall> drawCalls_;
    Ref<Mesh> mesh_ = New<Mesh>();
    Ref<Material> material_;
};

}
