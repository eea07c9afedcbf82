#pragma once
#include "engine/assets/Material.h"
#include "engine/ui/canvas/UiMesh.h"
#include "engine/ui/layout/RectTransform.h"

namespace engine {

class Canvas;

/// Base of everything visible on a canvas. Needs a `RectTransform` on the same object. A graphic is drawn above those that precede it in the tree.
class Graphic : public Component {
public:
    bool raycastTarget = true;   ///< takes the pointer, also when it is transparent

    const Color& GetColor() const { return color_; }
    void SetColor(const Color& color);
    /// Glides to the colour in unscaled time. It multiplies the graphic's own colour, which stays.
    void CrossFadeColor(const Color& tint, float seconds);
    /// Empty: the canvas' own shader.
    const Ref<Material>& GetMaterial() const { return material_; }
    void SetMaterial(const Ref<Material>& material);

    /// Fills the mesh again before the next frame is drawn.
    void SetDirty() { isDirty_ = true; }
    /// Fills the mesh, which is empty. Called when the graphic is dirty, or has another size or scale.
    virtual void OnPopulateMesh(UiMesh& mesh) = 0;
    /// The texture for pieces filled with `UiFill::Texture`.
    virtual Ref<Texture> GetTexture() const { return {}; }
    /// The size that its content needs, if any. Texts wrap at the width.
    virtual Vector2 PreferredSize(float /*width*/) { return {}; }

    RectTransform& GetRectTransform() const;
    /// Pixels of the screen in a unit; 1 outside a canvas.
    float PixelsPerUnit() const;

    void OnEnable() override { SetDirty(); }

protected:
    /// The graphic's colour, multiplied by its present tint.
    Color ShownColor() const { return Color::Scale(color_, tint_); }

private:
    friend class Canvas;
    /// Moves the tint on. Called by the canvas in each frame.
    void AdvanceTint(float seconds);

    Color color_ = Color::white;
    Color tint_ = Color::white;
    Color tintStart_ = Color::white;
    Color tintGoal_ = Color::white;
    float fadeTime_ = 0;       ///< passed since the fade began
    float fadeDuration_ = 0;   ///< 0 when no fade is running
    Ref<Material> material_;
    UiMesh mesh_;
    bool isDirty_ = true;
    Vector2 meshSize_;
    float meshScale_ = 0;
    mutable Ref<RectTransform> rect_;
};

}
