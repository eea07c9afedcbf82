#pragma once
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "engine/assets/RenderTexture.h"
#include "engine/assets/Sprite.h"

namespace game {

/// Where a sprite lies in the unit square.
struct SpritePlacement {
    engine::Quaternion rotation = engine::Quaternion::identity;
    engine::Vector2 position = {};   ///< of its centre
    float size = 1;                  ///< a size of 1 is 0.7 wide
    float heightScale = 1;           ///< makes up for a target that isn't square
    bool flipX = false;              ///< the flips follow the rotation
    bool flipY = false;
};

/// Draws flat images straight into a render texture, with or without a camera rendering. A drawing lasts from one of the `Begin`
/// functions until `End`, or until the value ends; then the earlier target and matrices are back. Drawings may be nested.
class RenderTargetDraw {
public:
    /// The unit square covers the target.
    [[nodiscard]] static RenderTargetDraw BeginOrtho(const Ref<engine::RenderTexture>& target, float near, float far);
    /// While a camera is rendering, `projection` is changed to cancel that camera's view.
    [[nodiscard]] static RenderTargetDraw BeginWithProjection(const Ref<engine::RenderTexture>& target, engine::Matrix4x4& projection);
    RenderTargetDraw(const RenderTargetDraw&) = delete;
    RenderTargetDraw& operator=(const RenderTargetDraw&) = delete;
    ~RenderTargetDraw() { End(); }
    /// Calling it again does nothing.
    void End();

    /// Returns a new texture with the source's pixels.
    static Ref<engine::Texture2D> ReadBack(const Ref<engine::RenderTexture>& source, engine::TextureFormat format,
                                           engine::FilterMode filter);
    /// Returns a new texture with the source's pixels for an image that is shown: filtered, also at a slant, and clamped.
    static Ref<engine::Texture2D> ReadPicture(const Ref<engine::RenderTexture>& source, engine::TextureFormat format);
    /// The material of textures and sprites. It leaves colours multiplied by their alpha.
    static Ref<engine::Material> GetDrawMaterial();

    /// Draws nothing when the material has no such pass.
    static void DrawMesh(const Ref<engine::Mesh>& mesh, engine::Material& material, const engine::Matrix4x4& matrix, int pass);
    void DrawQuad(engine::Material& material, const engine::Rect& area);
    void DrawTextureQuad(const Ref<engine::Texture>& texture, const engine::Rect& area);
    /// Draws the texture pixel for pixel into the target's upper left corner.
    void DrawTextureGui(const Ref<engine::Texture>& texture);
    void DrawSprite(const engine::Sprite& sprite, const SpritePlacement& placement);

    /// The unit square that the quads are drawn with.
    const Ref<engine::Mesh>& GetQuadMesh();
    /// Returns the same mesh with these texture coordinates, which it keeps for the quads that follow in this drawing.
    const Ref<engine::Mesh>& GetRectMesh(const engine::Rect& uvArea);

private:
    RenderTargetDraw(const Ref<engine::RenderTexture>& target, const engine::Matrix4x4& projection);

    Ref<engine::RenderTexture> target_;
    Ref<engine::RenderTexture> savedTarget_;
    Ref<engine::Mesh> quadMesh_;
    Ref<engine::Mesh> spriteMesh_;
    bool hasEnded_ = false;
};

}
