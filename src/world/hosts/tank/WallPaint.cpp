#include "world/hosts/tank/WallPaint.h"
#include "engine/view/TemporaryTexture.h"
#include "rendering/RenderManager.h"
#include "rendering/RenderStateScope.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/OffscreenRender.h"
#include "world/glass/HostSurround.h"
#include "world/glass/TankShell.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

WallPaint::WallPaint(SceneHost& host) : host_(host) {}

WallPaint::~WallPaint() = default;

bool WallPaint::HasPaintableWall() const { return host_.Surround().HasBackground(host_.GetWallSide()); }

const ShellPiece& WallPaint::Wall() const { return host_.Surround().GetTankShell()->GetWallPanel(host_.GetWallSide()); }

std::span<const Vector3> WallPaint::GetPaintPoints() { return EnsureGrid() ? points_ : std::span<const Vector3>(); }

std::span<const Vector3> WallPaint::GetPaintNormals() { return EnsureGrid() ? normals_ : std::span<const Vector3>(); }

bool WallPaint::EnsureGrid() {
    if (!HasPaintableWall()) return false;
    if (!mesh_) BuildPaintGrid();
    return true;
}

void WallPaint::BuildPaintGrid() {
    auto& wall = Wall();
    auto corner = wall.GetTransform().TransformPoint(wall.vertices[0]);
    auto opposite = wall.GetTransform().TransformPoint(wall.vertices[2]);
    auto origin = Vector3::Min(corner, opposite);
    auto size = Vector3::Max(corner, opposite) - origin;
    columns_ = std::max(Mathf::RoundToInt(size.x), 2);
    rows_ = std::max(Mathf::RoundToInt(size.y), 2);

    std::vector<Vector3> vertices;
    std::vector<std::int32_t> triangles;
    for (int row = 0; row < rows_; ++row)
        for (int column = 0; column < columns_; ++column) {
            auto i = int(vertices.size());
            vertices.emplace_back(float(column) / float(columns_ - 1), float(row) / float(rows_ - 1), 0.0f);
            points_.push_back(origin + Vector3::Scale(size, vertices.back()));
            if (column > 0 && row > 0) triangles.insert(triangles.end(), {i, i - 1, i - columns_ - 1, i - columns_ - 1, i - columns_, i});
        }
    normals_.assign(points_.size(), wall.WorldNormal());

    mesh_ = New<Mesh>();
    mesh_->SetVertices(vertices);
    mesh_->SetTriangles(triangles);
    material_ = GeneratedMaterials::CreateForKind(BakeMaterialKind::VertexColour);
    filterMaterial_ = New<Material>(Shader::Find(Shaders::Soften));
}

void WallPaint::PaintValues(std::span<const float> values) {
    if (!mesh_ || values.size() != points_.size() || !HasPaintableWall()) return;
    std::vector<Color> colours;
    for (auto value : values) colours.emplace_back(value, value, value, 1.0f);
    mesh_->SetColors(colours);

    RenderTextureDescriptor size{.width = 2 * columns_, .height = 2 * rows_};
    if (!texture_) {
        texture_ = New<RenderTexture>(size);
        texture_->wrapMode = TextureWrapMode::Clamp;
    }
    RenderStateScope keepsTarget;
    TemporaryTexture drawn(size);
    auto renderManager = RenderManager::Instance();
    auto layer = renderManager->Profile().textureDetail.layer;
    OffscreenRender::RenderMeshInto(*renderManager->textureRenderer, drawn.Get(), layer, Color::white, {mesh_, material_});
    OffscreenRender::BlitUnlessSame(drawn.Get(), texture_, filterMaterial_);
    Wall().renderer->SharedMaterial()->SetTexture(ShaderProperties::PaintTexture, texture_);
}

void WallPaint::ClearPaint() {
    Object::Destroy(std::exchange(texture_, {}));
    if (HasPaintableWall()) Wall().renderer->SharedMaterial()->SetTexture(ShaderProperties::PaintTexture, nullptr);
}

void WallPaint::Release() {
    Object::Destroy(std::exchange(mesh_, {}));
    Object::Destroy(std::exchange(texture_, {}));
    Object::Destroy(std::exchange(material_, {}));
    Object::Destroy(std::exchange(filterMaterial_, {}));
    points_.clear();
    normals_.clear();
}

}
