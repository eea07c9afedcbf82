#pragma once
#include "base/Event.h"
#include "engine/assets/Shader.h"
#include "engine/graphics/DrawState.h"
#include "engine/scene/Component.h"
#include "engine/scene/LayerMask.h"
#include <array>

namespace engine {

enum class CameraClearFlags : std::uint8_t { Skybox, SolidColor, Depth, Nothing };
enum class DepthTextureMode : std::uint8_t { None, Depth };

/// The plain settings of a camera, which `Camera::CopyFrom` copies.
struct CameraSettings {
    float fieldOfView = 60;   ///< vertical, in degrees
    bool orthographic = false;
    float orthographicSize = 5;   ///< half the height
    float nearClipPlane = 0.3f;
    float farClipPlane = 1000;
    float depth = 0;            ///< enabled cameras render in rising order
    Rect rect = {0, 0, 1, 1};   ///< the part of the target that is drawn into, from 0 to 1
    /// The part of the image that somebody will look at, from 0 to 1 within `rect`. What lies outside keeps its former pixels.
    Rect seenPart = {0, 0, 1, 1};
    LayerMask cullingMask = LayerMask::All();
    CameraClearFlags clearFlags = CameraClearFlags::Skybox;
    Color backgroundColor = Color::black;
    DepthTextureMode depthTextureMode = DepthTextureMode::None;
    /// How far a distant mesh may be off its place, in pixels, to be drawn with fewer triangles.
    float meshTolerance = 0.5f;
    bool allowHDR = true;
    bool allowMSAA = true;
    Ref<RenderTexture> targetTexture;   ///< empty: the screen
};

/// A shader that all materials are drawn with in place of their own.
struct ReplacementShader {
    Ref<Shader> shader;   ///< empty: no replacement
    std::string tag;
};

/// Draws the renderers that it sees along its transform's z axis: in every frame while enabled, or when `Render` is called.
class Camera : public Component, public CameraSettings {
public:
    /// The camera that is rendering, or null. With nested renders, the innermost.
    static Camera* Current();
    /// Raised for every camera of the current world, after the same call on the camera's components.
    static game::Event<Camera&>& PreCull();
    static game::Event<Camera&>& PreRender();
    static game::Event<Camera&>& PostRender();

    /// Renders now, enabled or not, also from within another camera's render. Throws `InvalidOperationError` from within its own.
    void Render();
    /// Renders once with a replacement shader. Each material draws with the pass named by its shader's value of the tag,
    /// or not at all; with an empty tag all draw with pass 0.
    void RenderWithShader(const Ref<Shader>& shader, std::string_view tag);
    /// Draws all further renders with a replacement shader, like `RenderWithShader`; an empty shader ends it.
    void SetReplacementShader(const Ref<Shader>& shader, std::string_view tag);
    /// Draws colour and depth into two textures, for as long as `targetTexture` stays the colour texture.
    void SetTargetBuffers(const Ref<RenderTexture>& color, const Ref<RenderTexture>& depth);
    /// Copies settings, matrices and pose.
    void CopyFrom(const Camera& other);

    /// The textures that it draws into. A destroyed target texture counts as none.
    RenderTarget Target() const;
    /// The area of the target that `rect` covers.
    RectInt PixelRect() const;
    /// The area of the target that `seenPart` covers.
    RectInt SeenPixelRect() const;
    int PixelWidth() const { return PixelRect().width; }
    int PixelHeight() const { return PixelRect().height; }
    /// Aspect and matrices follow target, transform and settings until they are set, and again after a reset.
    float Aspect() const;
    void SetAspect(float aspect) { aspect_ = aspect; }
    void ResetAspect() { aspect_.reset(); }
    Matrix4x4 WorldToCameraMatrix() const;
    void SetWorldToCameraMatrix(const Matrix4x4& matrix) { worldToCamera_ = matrix; }
    void ResetWorldToCameraMatrix() { worldToCamera_.reset(); }
    Matrix4x4 CameraToWorldMatrix() const;
    Matrix4x4 ProjectionMatrix() const;
    void SetProjectionMatrix(const Matrix4x4& matrix) { projection_ = matrix; }
    void ResetProjectionMatrix() { projection_.reset(); }
    /// Returns the projection with its near plane replaced by a plane in camera space.
    Matrix4x4 CalculateObliqueMatrix(const Vector4& clipPlane) const;

    /// Screen points are pixels from the lower left, like the pointer's position; viewport points run from 0 to 1.
    /// The z of either is the distance in front of the camera.
    Ray ScreenPointToRay(const Vector2& point) const;
    Ray ViewportPointToRay(const Vector2& point) const;
    Vector3 WorldToScreenPoint(const Vector3& point) const;
    Vector3 WorldToViewportPoint(const Vector3& point) const;
    /// Returns the part of the viewport in which the bounds lie, with a margin around it: all of it if they reach behind the camera.
    Rect WorldToViewportRect(const Bounds& bounds, float margin) const;
    Vector3 ViewportToWorldPoint(const Vector3& point) const;
    /// Returns the corners of a part of the viewport at a distance, clockwise from the lower left, in the transform's space (z is ahead).
    std::array<Vector3, 4> CalculateFrustumCorners(const Rect& viewport, float distance) const;
    static float VerticalToHorizontalFieldOfView(float vertical, float aspect);

    /// These register the camera with the `ViewSystem`, and remove it.
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class ViewSystem;
    Vector3 ViewportToCameraPoint(const Vector2& point, float distance) const;

    std::optional<float> aspect_;
    std::optional<Matrix4x4> worldToCamera_;
    std::optional<Matrix4x4> projection_;
    RenderTarget targetBuffers_;
    ReplacementShader replacement_;
};

}
