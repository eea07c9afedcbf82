/*
 * Derives a camera's render target, pixel area and matrices from its settings, and converts points
 * between world, viewport and screen. A matrix held in `worldToCamera_` or `projection_` takes the
 * place of the one computed from transform or lens, so conversions ask the matrix methods.
 * Viewport points run from 0 to 1 across PixelRect, with z the distance ahead of the camera.
 * Rendering itself is handed to CameraRender, and enabled cameras are listed in ViewSystem.
 */
#include "engine/view/Camera.h"
#include "base/Numbers.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/view/CameraRender.h"
#include "engine/view/ViewSystem.h"

namespace engine {

Camera* Camera::Current() {
    auto render = CameraRender::Innermost();
    return render ? &render->GetCamera() : nullptr;
}

game::Event<Camera&>& Camera::PreCull() { return ViewSystem::Current().preCull; }
game::Event<Camera&>& Camera::PreRender() { return ViewSystem::Current().preRender; }
game::Event<Camera&>& Camera::PostRender() { return ViewSystem::Current().postRender; }

void Camera::OnEnable() { ViewSystem::Current().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(ViewSystem::Current().cameras, this); }

void Camera::Render() { CameraRender::Run(*this, {.replacement = replacement_}); }

void Camera::RenderWithShader(const Ref<Shader>& shader, std::string_view tag) {
    // Applies to this one run; `replacement_`, which Render uses, stays as it is.
    CameraRender::Run(*this, {.replacement = {shader, std::string(tag)}});
}

void Camera::SetReplacementShader(const Ref<Shader>& shader, std::string_view tag) { replacement_ = {shader, std::string(tag)}; }

void Camera::SetTargetBuffers(const Ref<RenderTexture>& color, const Ref<RenderTexture>& depth) {
    targetTexture = color;
    targetBuffers_ = {.color = color, .depth = depth};
}

void Camera::CopyFrom(const Camera& other) {
    static_cast<CameraSettings&>(*this) = other;
    aspect_ = other.aspect_;
    worldToCamera_ = other.worldToCamera_;
    projection_ = other.projection_;
    targetBuffers_ = other.targetBuffers_;
    GetTransform().SetPositionAndRotation(other.GetTransform().Position(), other.GetTransform().Rotation());
}

RenderTarget Camera::Target() const {
    if (!Alive(targetTexture)) return {};
    // `targetTexture` can be assigned on its own after SetTargetBuffers. The separate depth buffer
    // counts only while the colour texture is still the one it was set with.
    if (targetTexture == targetBuffers_.color && Alive(targetBuffers_.depth)) return targetBuffers_;
    return {.color = targetTexture};
}

RectInt Camera::PixelRect() const {
    auto& target = Alive(targetTexture) ? *targetTexture : *GraphicsSystem::Current().ScreenTexture();
    // Edges are rounded, not sizes, so neighbouring cameras meet without a gap: on 101 pixels,
    // halves split at 0.5 share one edge, whichever way 50.5 rounds.
    auto edge = [](float fraction, int size) { return Mathf::RoundToInt(game::Clamp01(fraction) * float(size)); };
    auto left = edge(rect.x, target.Width());
    auto bottom = edge(rect.y, target.Height());
    return {left, bottom, std::max(edge(rect.XMax(), target.Width()) - left, 0), std::max(edge(rect.YMax(), target.Height()) - bottom, 0)};
}

RectInt Camera::SeenPixelRect() const {
    auto area = PixelRect();
    // Rounds outwards so that partly seen pixels are included: from 0.25 to 0.5 of 101 pixels
    // gives 25 to 51.
    auto left = Mathf::FloorToInt(seenPart.x * float(area.width));
    auto bottom = Mathf::FloorToInt(seenPart.y * float(area.height));
    auto right = Mathf::CeilToInt(seenPart.XMax() * float(area.width));
    auto top = Mathf::CeilToInt(seenPart.YMax() * float(area.height));
    return {area.x + left, area.y + bottom, right - left, top - bottom};
}

float Camera::Aspect() const {
    if (aspect_) return *aspect_;
    auto area = PixelRect();
    return area.IsEmpty() ? 1 : float(area.width) / float(area.height);
}

Matrix4x4 Camera::WorldToCameraMatrix() const { return worldToCamera_ ? *worldToCamera_ : CameraToWorldMatrix().Inverse(); }

Matrix4x4 Camera::CameraToWorldMatrix() const {
    if (worldToCamera_) return worldToCamera_->Inverse();
    // Camera space looks along -z. The transform's own scale is ignored: it may be 0.
    return Matrix4x4::TRS(GetTransform().Position(), GetTransform().Rotation(), {1, 1, -1});
}

Matrix4x4 Camera::ProjectionMatrix() const {
    if (projection_) return *projection_;
    if (!orthographic) return Matrix4x4::Perspective(fieldOfView, Aspect(), nearClipPlane, farClipPlane);
    // `orthographicSize` is half the height: 5 with an aspect of 2 shows 20 by 10 units.
    auto halfWidth = orthographicSize * Aspect();
    return Matrix4x4::Ortho(-halfWidth, halfWidth, -orthographicSize, orthographicSize, nearClipPlane, farClipPlane);
}

Matrix4x4 Camera::CalculateObliqueMatrix(const Vector4& clipPlane) const {
    auto projection = ProjectionMatrix();
    // The plane is scaled so that the new far plane passes through the frustum's corner opposite to it.
    auto corner = projection.Inverse() * Vector4(Mathf::Sign(clipPlane.x), Mathf::Sign(clipPlane.y), 1, 1);
    // The near plane is the sum of rows 2 and 3, so taking row 3 away here makes that sum the
    // scaled `clipPlane`. At the corner, where w is 1, the new row gives 2 - 1 = 1, which puts it
    // on the far plane. If the division fails, the projection stays unchanged.
    auto row = clipPlane * (2 / Vector4::Dot(clipPlane, corner)) - projection.GetRow(3);
    if (std::isfinite(row.Sum())) projection.SetRow(2, row);
    return projection;
}

Vector3 Camera::ViewportToCameraPoint(const Vector2& point, float distance) const {
    // Solved without the projection's depth row, which is imprecise over a long range and skewed in an oblique matrix.
    auto projection = ProjectionMatrix();
    // Its w is the distance in a perspective projection and 1 in an orthographic one, so one
    // formula serves both. For x 0.75, w 10, a centred axis and a matrix scale of 2, the result is
    // 0.5 * 10 / 2 = 2.5.
    auto onAxis = projection * Vector4(0, 0, -distance, 1);
    return {((2 * point.x - 1) * onAxis.w - onAxis.x) / projection.m[0][0], ((2 * point.y - 1) * onAxis.w - onAxis.y) / projection.m[1][1],
            -distance};
}

Vector3 Camera::ViewportToWorldPoint(const Vector3& point) const {
    return CameraToWorldMatrix().MultiplyPoint3x4(ViewportToCameraPoint(Vector2(point), point.z));
}

std::array<Vector3, 4> Camera::CalculateFrustumCorners(const Rect& viewport, float distance) const {
    auto corner = [&](float x, float y) {
        auto point = ViewportToCameraPoint({x, y}, distance);
        // z is the positive distance here, unlike the -z of camera space.
        return Vector3(point.x, point.y, distance);
    };
    return {corner(viewport.x, viewport.y), corner(viewport.x, viewport.YMax()), corner(viewport.XMax(), viewport.YMax()),
            corner(viewport.XMax(), viewport.y)};
}

Ray Camera::ViewportPointToRay(const Vector2& point) const {
    auto toWorld = CameraToWorldMatrix();
    // The difference between two depths suits both projections: in perspective it spreads from the
    // eye, in orthographic it points straight ahead. The ray starts on the near plane.
    auto direction = ViewportToCameraPoint(point, 1) - ViewportToCameraPoint(point, 0);
    return {toWorld.MultiplyPoint3x4(ViewportToCameraPoint(point, nearClipPlane)), toWorld.MultiplyVector(direction)};
}

Ray Camera::ScreenPointToRay(const Vector2& point) const {
    auto area = PixelRect();
    // An empty area would divide by zero, so the ray through the centre is used.
    if (area.IsEmpty()) return ViewportPointToRay({0.5f, 0.5f});
    return ViewportPointToRay({(point.x - float(area.x)) / float(area.width), (point.y - float(area.y)) / float(area.height)});
}

Vector3 Camera::WorldToViewportPoint(const Vector3& point) const {
    auto inCamera = WorldToCameraMatrix().MultiplyPoint3x4(point);
    auto projected = ProjectionMatrix().MultiplyPoint(inCamera);
    return {(projected.x + 1) / 2, (projected.y + 1) / 2, -inCamera.z};
}

Rect Camera::WorldToViewportRect(const Bounds& bounds, float margin) const {
    // These start values also make a box outside the viewport come out empty: one from -0.5 to
    // -0.2 gets low -0.5 and high 0, and clamping leaves a width of 0 before any margin.
    Vector2 low(1, 1);
    Vector2 high(0, 0);
    for (int corner = 0; corner < 8; ++corner) {
        // The bits of `corner` choose the sides: 5 is +x, -y, +z.
        Vector3 side(corner & 1 ? 1.0f : -1.0f, corner & 2 ? 1.0f : -1.0f, corner & 4 ? 1.0f : -1.0f);
        auto point = WorldToViewportPoint(bounds.center + Vector3::Scale(side, bounds.extents));
        // A corner in front of the near plane has no usable projection, so the whole viewport is
        // assumed.
        if (!(point.z > nearClipPlane)) return {0, 0, 1, 1};
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    low = {game::Clamp01(low.x - margin), game::Clamp01(low.y - margin)};
    high = {game::Clamp01(high.x + margin), game::Clamp01(high.y + margin)};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector3 Camera::WorldToScreenPoint(const Vector3& point) const {
    auto area = PixelRect();
    auto inViewport = WorldToViewportPoint(point);
    return {float(area.x) + inViewport.x * float(area.width), float(area.y) + inViewport.y * float(area.height), inViewport.z};
}

float Camera::VerticalToHorizontalFieldOfView(float vertical, float aspect) {
    // The aspect scales the tangent of the half angle, not the angle: 90 degrees at an aspect of 2
    // become about 127, not 180.
    return 2 * std::atan(std::tan(vertical * Mathf::Deg2Rad / 2) * aspect) * Mathf::Rad2Deg;
}

}
