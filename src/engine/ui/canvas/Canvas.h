#pragma once
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/CanvasMesh.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/Stack.h"

namespace engine {

/// Draws the graphics below it over what the cameras have drawn, as one mesh. It fills the screen: one unit is `Scale()` pixels.
/// A frame in which nothing has changed rebuilds and allocates nothing.
class Canvas : public Component {
public:
    /// Every screen is at least so many units wide.
    static constexpr float MinWidth = 1600;
    /// Pixels in a unit: 1 on a screen 1080 high, and never below 0.8 unless the width demands it.
    static float ScaleFor(float width, float height);

    int order = 0;   ///< a higher canvas is drawn, and takes the pointer, above the others
    /// Toggling it sorts the graphics again.
    void SetOverrideSorting(bool overrides);

    float Scale() const { return scale_; }
    /// Returns the topmost object at the point that takes the pointer, or null.
    GameObject* FindObjectAt(const Vector2& screenPoint) const;
    /// How often the mesh was built, and its number of draw calls. For measurements.
    int RebuildCount() const { return rebuildCount_; }
    int DrawCallCount() const { return mesh_.DrawCallCount(); }

    void OnEnable() override;
    void OnDisable() override;

private:
    friend class InterfaceSystem;
    /// What a group or a mask does to everything below it. The first scope is the canvas itself.
    struct Scope {
        std::size_t outer = 0;
        Ref<CanvasGroup> group;   ///< one of the two is empty
        Ref<RectMask> mask;
        Ref<RectTransform> maskRect;
        float alpha = 1;
        bool blocksRaycasts = true;
        Vector4 clip;   ///< left, bottom, right and top, in pixels
        float fade = 0;
        bool isChanged = true;   ///< in this frame
    };
    /// A graphic that is drawn.
    struct Entry {
        Ref<Graphic> graphic;
        std::size_t scope = 0;
        CanvasMesh::Range range = {};
        std::uint32_t poseVersion = 0;
        bool needsPlacing = true;
        Rect bounds = {};   ///< in pixels
    };

    /// Follows the screen's size.
    void Fit();
    /// Arranges the stacks that have changed, and builds again what has changed of the mesh.
    void Refresh();
    /// Finds the stacks, scopes and graphics in the tree.
    void Collect();
    void Collect(const GameObject& object, std::size_t scope);
    std::size_t AddScope(const Scope& scope);
    void UpdateScopes();
    /// Fills the graphic's mesh if it is out of date. Returns whether it was.
    bool UpdateMesh(Graphic& graphic);
    void JoinMeshes();
    void Place(Entry& entry);
    /// The glyph atlas was emptied.
    void MarkTextsChanged();

    bool overridesSorting_ = false;
    Vector2 screenSize_;
    float scale_ = 1;
    int rebuildCount_ = 0;
    std::uint32_t treeVersion_ = 0;    ///< of the tree when the following were collected
    std::vector<Ref<Stack>> stacks_;   ///< outer ones before those within them
    std::vector<Ref<AspectRatioFitter>> fitters_;
    std::vector<Scope> scopes_;
    std::vector<Entry> entries_;   ///< the lowest first
    CanvasMesh mesh_;
};

}
