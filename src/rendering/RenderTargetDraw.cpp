/*
 * Draws quads and sprites at once into a render texture, by making it the active target and
 * loading a projection for the unit square. The constructor saves the earlier target and pushes
 * the matrices, and `End` undoes both, so nested drawings must end from the inner to the outer.
 * Textures and sprites pass through one shared material, while each drawing makes its own meshes
 * when it first needs them.
 */
#include "rendering/RenderTargetDraw.h"
#include "core/EngineObjects.h"
#include "engine/graphics/GL.h"
#include "engine/graphics/Graphics.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

static constexpr Rect UnitSquare = {0, 0, 1, 1};
static constexpr float SpriteHalfWidth = 0.35f;

/// Lower left, lower right, upper left, upper right.
template <class Vector> static std::array<Vector, 4> CornersOf(const Rect& area) {
    return {{{area.x, area.y}, {area.XMax(), area.y}, {area.x, area.YMax()}, {area.XMax(), area.YMax()}}};
}

static void SetQuad(Mesh& mesh, const std::array<Vector3, 4>& corners, const Rect& uvArea) {
    mesh.SetVertices(corners);
    mesh.SetUVs(0, CornersOf<Vector2>(uvArea));
    // Both triangles turn clockwise in the unit square and share the diagonal from upper left to
    // lower right.
    mesh.SetTriangles(std::array{0, 2, 1, 2, 3, 1});
}

RenderTargetDraw RenderTargetDraw::BeginOrtho(const Ref<RenderTexture>& target, float near, float far) {
    auto projection = Matrix4x4::Ortho(0, 1, 0, 1, near, far);
    return BeginWithProjection(target, projection);
}

RenderTargetDraw RenderTargetDraw::BeginWithProjection(const Ref<RenderTexture>& target, Matrix4x4& projection) {
    // The camera's view is applied to a vertex before the projection, so its inverse goes on the
    // right, where the two cancel. The caller's matrix keeps the change: passing it in again would
    // apply the inverse twice.
    if (auto camera = Camera::Current()) projection = projection * camera->CameraToWorldMatrix();
    // The braces build the result directly in the caller's place, as the type can't be copied.
    return {target, projection};
}

RenderTargetDraw::RenderTargetDraw(const Ref<RenderTexture>& target, const Matrix4x4& projection)
    : target_(target), savedTarget_(RenderTexture::Active()) {
    RenderTexture::SetActive(target);
    GL::PushMatrix();
    GL::LoadProjectionMatrix(projection);
}

void RenderTargetDraw::End() {
    // The destructor calls this too; without the flag, it would pop the matrices of an enclosing
    // drawing after an explicit `End`.
    if (hasEnded_) return;
    hasEnded_ = true;
    GL::PopMatrix();
    RenderTexture::SetActive(savedTarget_);
}

Ref<Texture2D> RenderTargetDraw::ReadBack(const Ref<RenderTexture>& source, TextureFormat format, FilterMode filter) {
    auto texture = EngineObjects::ReadRenderTexture(source, format);
    texture->filterMode = filter;
    return texture;
}

Ref<Texture2D> RenderTargetDraw::ReadPicture(const Ref<RenderTexture>& source, TextureFormat format) {
    auto picture = ReadBack(source, format, FilterMode::Bilinear);
    picture->anisoLevel = 5;
    picture->wrapMode = TextureWrapMode::Clamp;
    return picture;
}

Ref<Material> RenderTargetDraw::GetDrawMaterial() { return RenderManager::Instance()->drawMaterial; }

void RenderTargetDraw::DrawMesh(const Ref<Mesh>& mesh, Material& material, const Matrix4x4& matrix, int pass) {
    // `DrawMeshNow` takes no material, so the pass has to be current before it.
    if (material.SetPass(pass)) Graphics::DrawMeshNow(mesh, matrix);
}

/// The shared material releases the texture afterwards, so that it keeps nothing alive.
static void DrawTextured(const Ref<Mesh>& mesh, const Ref<Texture>& texture, const Matrix4x4& matrix) {
    auto material = RenderTargetDraw::GetDrawMaterial();
    material->SetMainTexture(texture);
    RenderTargetDraw::DrawMesh(mesh, *material, matrix, 0);
    material->SetMainTexture({});
}

static Matrix4x4 UnitSquareTo(const Rect& area) {
    return Matrix4x4::TRS({area.x, area.y, 0}, Quaternion::identity, {area.width, area.height, 0});
}

void RenderTargetDraw::DrawQuad(Material& material, const Rect& area) { DrawMesh(GetQuadMesh(), material, UnitSquareTo(area), 0); }

void RenderTargetDraw::DrawTextureQuad(const Ref<Texture>& texture, const Rect& area) {
    DrawTextured(GetQuadMesh(), texture, UnitSquareTo(area));
}

void RenderTargetDraw::DrawTextureGui(const Ref<Texture>& texture) {
    auto width = float(texture->Width()) / float(target_->Width());
    auto height = float(texture->Height()) / float(target_->Height());
    auto projection = Matrix4x4::Ortho(0, 1, 0, 1, -1, 1);
    // A 256 by 128 texture in a 1024 by 512 target covers a quarter of each side, from 0.75
    // upwards. The nested drawing brings its own projection, whatever this one began with, and
    // ends with the statement.
    BeginWithProjection(target_, projection).DrawTextureQuad(texture, {0, 1 - height, width, height});
}

void RenderTargetDraw::DrawSprite(const Sprite& sprite, const SpritePlacement& placement) {
    auto& pixels = sprite.rect;
    auto width = float(sprite.texture->Width());
    auto height = float(sprite.texture->Height());
    // The width is a divisor below.
    if (pixels.width <= 0 || pixels.height <= 0) return;

    auto halfWidth = SpriteHalfWidth * placement.size;
    auto halfHeight = halfWidth * pixels.height / pixels.width;
    auto corners = CornersOf<Vector3>({-halfWidth, -halfHeight, 2 * halfWidth, 2 * halfHeight});
    for (auto& corner : corners) {
        // The corners lie around the origin, so turning and flipping them leaves the sprite's
        // centre in place.
        corner = placement.rotation * corner;
        if (placement.flipX) corner.x = -corner.x;
        if (placement.flipY) corner.y = -corner.y;
    }
    if (!spriteMesh_) spriteMesh_ = New<Mesh>();
    SetQuad(*spriteMesh_, corners, {pixels.x / width, pixels.y / height, pixels.width / width, pixels.height / height});
    // The height scale acts after the rotation, so it stretches along the target's height and not
    // the sprite's. In a target twice as wide as it is high, 2 keeps a turned sprite undistorted.
    auto matrix = Matrix4x4::TRS({placement.position.x, placement.position.y, 0}, Quaternion::identity, {1, placement.heightScale, 1});
    DrawTextured(spriteMesh_, sprite.texture, matrix);
}

const Ref<Mesh>& RenderTargetDraw::GetQuadMesh() {
    if (Alive(quadMesh_)) return quadMesh_;
    quadMesh_ = New<Mesh>();
    SetQuad(*quadMesh_, CornersOf<Vector3>(UnitSquare), UnitSquare);
    return quadMesh_;
}

const Ref<Mesh>& RenderTargetDraw::GetRectMesh(const Rect& uvArea) {
    // `GetQuadMesh` makes the mesh if needed but doesn't reset the coordinates of an existing one.
    // Passing the unit square brings back the whole image.
    GetQuadMesh()->SetUVs(0, CornersOf<Vector2>(uvArea));
    return quadMesh_;
}

}
