// What changes a ground's grid: the brush, and the operations on all cells.
#include "engine/scene/Random.h"
#include "world/ground/GroundBrush.h"
#include "world/ground/GroundBuilder.h"
#include "world/ground/GroundGenerators.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/SceneHost.h"

namespace game {

using namespace engine;

std::optional<GroundBrush> GroundBuilder::BrushAt(const Ray& ray) {
    auto hit = generatedMesh_ ? RaycastSurface(ray) : std::nullopt;
    if (!hit) return {};
    return GroundBrush(cells_, surface_, *hit,
                       {.size = brushSize_, .hardness = brushHardness_, .minHeight = MinHeight, .maxHeight = maxHeight_});
}

void GroundBuilder::RaiseAt(const Ray& ray, float strength) {
    auto brush = BrushAt(ray);
    if (!brush) return;
    brush->Raise(strength);
    OnHeightsChanged();
}

void GroundBuilder::SmoothAt(const Ray& ray) {
    auto brush = BrushAt(ray);
    if (!brush) return;
    brush->Smooth();
    OnHeightsChanged();
}

void GroundBuilder::ExaggerateAt(const Ray& ray) {
    if (auto brush = BrushAt(ray); brush && brush->Exaggerate()) OnHeightsChanged();
}

void GroundBuilder::PaintBlendAt(const Ray& ray, std::string_view materialKey) {
    auto brush = BrushAt(ray);
    if (!brush) return;
    brush->PaintBlend(GroundMaterialRegistry::Instance()->TryGet(materialKey) == first_.material ? 1 : -1);
    UpdateMesh();
}

void GroundBuilder::PaintDetailAt(const Ray& ray, float strength) {
    auto brush = BrushAt(ray);
    if (!brush) return;
    brush->PaintCoating(strength);
    UpdateMesh();
}

void GroundBuilder::SetAllHeights(float height) {
    cells_.ForEach([&](GroundCell& cell, int, int) { cell.height = height; });
    OnHeightsChanged();
}

void GroundBuilder::OffsetAllHeights(float delta) {
    cells_.ForEach([&](GroundCell& cell, int, int) { cell.height += delta; });
    OnHeightsChanged();
}

void GroundBuilder::RegenerateSeeded(int seed) {
    GroundGenerators::FillSeeded(cells_, seed, MinHeight, area_);
    OnHeightsChanged();
}

void GroundBuilder::RegenerateRandom(float low, float high) {
    textureOffset_ = GroundGenerators::DrawTextureOffset();
    RegenerateHills(low, high, Random::Range(1.0f, 2.0f));
}

void GroundBuilder::RegenerateFromProfile(const GroundEntry& entry) {
    textureOffset_ = GroundGenerators::DrawTextureOffset();
    RegenerateHills(entry.heightLow, std::min(entry.heightHigh, maxHeight_), entry.heightSlope);
}

void GroundBuilder::RegenerateHills(float low, float high, float slope) {
    auto extent = std::max(area_.Size().x, area_.Size().z);
    GroundGenerators::FillHills(cells_, {.low = std::max(low, MinHeight), .high = high, .slope = slope, .extent = extent}, *first_.material,
                                *second_.material);
    OnHeightsChanged();
}

void GroundBuilder::OnHeightsChanged() {
    UpdateMesh();
    if (auto host = GetHost(); Alive(host)) host->Contents().EvaluateProbes();
    ReprojectScatter();
}

}
