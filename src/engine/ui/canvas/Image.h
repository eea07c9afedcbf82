#pragma once
#include "engine/assets/Sprite.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

/// A rounded rectangle: plain, with a border and a shadow, of glass, or filled with a sprite. Change its look before it is first drawn, or call `SetDirty`.
class Image : public Graphic {
public:
    struct Look {
        float radius = 0;
        float borderWidth = 1;
        Color border = Color::clear;
        Color shadow = Color::clear;
        float shadowSize = 0;
        Vector2 shadowOffset;
        float shade = 0;        ///< how much darker the lower edge is
        bool isGlass = false;   ///< shows the blurred scene behind the canvas below its colour
    };
    Look look;

    const Ref<Sprite>& GetSprite() const { return sprite_; }
    /// Empty: the plain colour.
    void SetSprite(const Ref<Sprite>& sprite);

    Ref<Texture> GetTexture() const override;
    void OnPopulateMesh(UiMesh& mesh) override;

private:
    Ref<Sprite> sprite_;
};

/// Shows a whole texture, also one that changes in every frame. Without one it draws nothing.
class RawImage : public Graphic {
public:
    float radius = 0;

    Ref<Texture> GetTexture() const override { return texture_; }
    void SetTexture(const Ref<Texture>& texture);
    void OnPopulateMesh(UiMesh& mesh) override;

private:
    Ref<Texture> texture_;
};

}
