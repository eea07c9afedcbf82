/*
 * Lights up a placed item through its materials, and builds the cylinder that items share. The
 * spot and the blocked colour go to the first material alone, while the level and the held
 * highlight go through the whole list. Holding an item also stops its body, and letting go frees
 * it.
 */
#include "engine/assets/Material.h"
#include "engine/assets/Mesh.h"
#include "world/PartMaterial.h"
#include "world/hosts/SceneHost.h"
#include "world/items/PlacedItem.h"

namespace game {

using namespace engine;

namespace {

Ref<Mesh> BuildColumnMesh() {
    constexpr int Sides = 20;
    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<std::int32_t> triangles;
    for (int side = 0; side < Sides; ++side) {
        auto angle = float(side) * Mathf::PI / 10;
        Vector3 outwards(std::sin(angle), 0, std::cos(angle));
        vertices.insert(vertices.end(), {outwards, outwards + Vector3::up});
        normals.insert(normals.end(), {outwards, outwards});
        // Each side adds a lower vertex at 2 * side and the upper one right after it. The modulo
        // closes the ring: side 19 starts at 38 and joins 0 and 1.
        auto lower = 2 * side;
        auto next = 2 * ((side + 1) % Sides);
        triangles.insert(triangles.end(), {lower, next, lower + 1, lower + 1, next, next + 1});
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetNormals(normals);
    mesh->SetTriangles(triangles);
    return mesh;
}

}

void PlacedItem::ShowMark(const Vector3& point, float radius, float intensity) {
    if (!materials_.empty()) PartMaterial::ShowMark(*materials_.front(), point, radius, intensity);
}

void PlacedItem::ShowBlocked() {
    if (!materials_.empty()) PartMaterial::SetHighlight(*materials_.front(), true, PartMaterial::BlockedColour);
}

void PlacedItem::HideMark() {
    if (!materials_.empty()) PartMaterial::HideHighlight(*materials_.front());
}

void PlacedItem::SetHighlightLevel(float level) {
    if (Mathf::Approximately(level, highlightLevel_)) return;
    highlightLevel_ = level;
    auto colour = LevelColour;
    colour.a = Mathf::Clamp01(level);
    // Up to 0.01 the highlight is switched off altogether. A level of 1.5 is shown with alpha 1.
    for (auto& material : materials_) PartMaterial::SetHighlight(*material, level > 0.01f, colour);
}

void PlacedItem::SetHeld(bool held) {
    if (held == held_) return;
    held_ = held;
    auto host = GetHost();
    // An item without a host counts as being in normal mode, so its body is still frozen or freed.
    auto mode = host ? host->GetMode() : HostMode::Normal;
    if (mode != HostMode::EditDressing && mode != HostMode::PickSurface) {
        if (held) Freeze();
        else Unfreeze();
    }
    for (auto& material : materials_) PartMaterial::SetHighlight(*material, held, HeldColour);
}

const Ref<Mesh>& PlacedItem::GetColumnMesh() {
    static const auto mesh = BuildColumnMesh();
    return mesh;
}

}
