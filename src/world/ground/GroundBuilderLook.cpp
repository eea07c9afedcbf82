// The ground's materials, coatings, maps and marker.
#include "geometry/SubtractiveRandom.h"
#include "rendering/ShaderNames.h"
#include "world/AppearanceEntry.h"
#include "world/WorldShell.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundMaps.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"
#include "world/manager/WorldOptions.h"

namespace game {

using namespace engine;

namespace {

struct LookFacts {
    float reliefFactor;
    float tessellationScale;
};
constexpr LookFacts TankLook{.reliefFactor = 1, .tessellationScale = 0.0025f};
constexpr LookFacts DiveSiteLook{.reliefFactor = 2, .tessellationScale = 0.0099f};

}

void GroundBuilder::CreateMaterials() {
    materials_ = {New<Material>(Shader::Find(Shaders::Ground))};
    if (!site_) materials_.push_back(New<Material>(Shader::Find(Shaders::GroundBottom)));
    depthMaterial_ = New<Material>(Shader::Find(Shaders::GroundDepth));
    ApplyBrush();
    SetMarkerEnabled(false);
}

void GroundBuilder::ApplyMaterials() {
    if (!built_) return;
    auto isTessellated = world_->Options().Values().tessellation && !(site_ && site_->plainShader);
    auto& surface = SurfaceMaterial();
    surface.SetShader(Shader::Find(isTessellated ? Shaders::TessellatedGround : Shaders::Ground));
    depthMaterial_->SetShader(Shader::Find(isTessellated ? Shaders::TessellatedGroundDepth : Shaders::GroundDepth));

    auto& look = site_ ? DiveSiteLook : TankLook;
    auto firstTextures = first_.textures.Result();
    auto secondTextures = second_.textures.Result();
    for (auto material : {&surface, depthMaterial_.Get()}) {
        material->SetTexture(ShaderProperties::FirstColours, firstTextures->colours);
        material->SetTexture(ShaderProperties::SecondColours, secondTextures->colours);
        material->SetFloat(ShaderProperties::FirstRelief, look.reliefFactor * first_.material->reliefHeight);
        material->SetFloat(ShaderProperties::SecondRelief, look.reliefFactor * second_.material->reliefHeight);
        material->SetFloat(ShaderProperties::TessellationScale, look.tessellationScale);
        material->SetVector(ShaderProperties::TileFrequencies, Vector4(Tiling().frequencies));
    }
    surface.SetTexture(ShaderProperties::FirstNormals, firstTextures->normals);
    surface.SetTexture(ShaderProperties::SecondNormals, secondTextures->normals);
    ApplyOverlay();
}

void GroundBuilder::SetOverlay(Ref<AppearanceEntry> overlay) {
    overlay_ = std::move(overlay);
    if (!built_ || !overlay_) return;
    ApplyOverlay();
    RenderGroundMaps();
}

void GroundBuilder::ApplyOverlay() {
    auto& scaled = site_ && site_->overlay ? site_->overlay : overlay_ ? overlay_ : secondOverlay_;
    if (scaled) SurfaceMaterial().SetFloat(ShaderProperties::CoatingScale, scaled->overlayStrength * first_.material->tileSize);
    if (overlay_) SurfaceMaterial().SetTexture(ShaderProperties::FirstCoating, overlay_->texture);
    if (secondOverlay_) SurfaceMaterial().SetTexture(ShaderProperties::SecondCoating, secondOverlay_->texture);
}

void GroundBuilder::ApplyPattern(const Ref<AppearanceEntry>& pattern, float amount, const Ref<AppearanceEntry>& secondPattern,
                                 float secondAmount) {
    if (!built_ || (!pattern && !secondPattern)) return;
    SubtractiveRandom random(Mathf::RoundToInt(cells_.At(0, 0).height * 10000));
    auto drawShare = [&] { return 0.5f + 0.5f * float(random.NextDouble()); };
    cells_.ForEach([&](GroundCell& cell, int, int) {
        cell.firstCoating = drawShare() * (pattern ? amount : 0);
        cell.secondCoating = drawShare() * (secondPattern ? secondAmount : 0);
    });

    overlay_ = pattern;
    secondOverlay_ = secondPattern;
    ApplyOverlay();
    UpdateMesh();
}

void GroundBuilder::RenderGroundMaps() {
    if (!built_) return;
    auto box = generatedMesh_->bounds;
    // Tessellation moves the surface up and down by half the relief.
    if (world_->Options().Values().tessellation)
        box.extents.y += std::max(first_.material->reliefHeight, second_.material->reliefHeight) / 2;
    if (!maps_) maps_ = std::make_unique<GroundMaps>(GetTransform());
    maps_->Render(generatedMesh_, box, materials_.front(), depthMaterial_);
}

void GroundBuilder::SetBrushSize(float size) {
    brushSize_ = Mathf::Clamp(size, 2, 20);
    ApplyBrush();
}

void GroundBuilder::SetBrushHardness(float hardness) {
    brushHardness_ = Mathf::Clamp(hardness, 0.1f, 1);
    ApplyBrush();
}

void GroundBuilder::SetMarkerLook(float radius, float strength) {
    if (materials_.empty()) return;
    SurfaceMaterial().SetFloat(ShaderProperties::BrushSize, radius);
    SurfaceMaterial().SetFloat(ShaderProperties::BrushHardness, strength);
}

void GroundBuilder::SetMarkerEnabled(bool enabled) {
    markerEnabled_ = enabled;
    if (enabled) SetMarkerLook(world_->GetShell().GroundBrushRadius(), world_->GetShell().GroundBrushStrength());
    else ShowMarker(false);
}

void GroundBuilder::UpdatePointerMarker(const Ray& ray, bool show) {
    if (!markerEnabled_) return;
    auto isBlocked = [&] { return GetHost()->GetMode() != HostMode::EditDressing && world_->GetShell().IsGroundBrushBlocked(); };
    auto hit = show && !isBlocked() ? RaycastGround(ray) : std::nullopt;
    if (hit) SurfaceMaterial().SetVector(ShaderProperties::BrushPosition, Vector4(hit->point));
    ShowMarker(hit.has_value());
}

void GroundBuilder::ShowMarker(bool show) {
    if (!materials_.empty()) SurfaceMaterial().SetShaderPassEnabled(ShaderPasses::Highlight, show);
}

}
