#include "ui/kit/UiLongShadow.h"

namespace game {

using namespace engine;

/// Adds the pieces above those that the mesh has already.
static void Append(UiMesh& mesh, const UiMesh& added) {
    auto first = int(mesh.vertices.size());
    mesh.vertices.insert(mesh.vertices.end(), added.vertices.begin(), added.vertices.end());
    for (auto index : added.indices) mesh.indices.push_back(first + index);
    for (auto piece : added.pieces) {
        piece.firstVertex += first;
        mesh.pieces.push_back(piece);
    }
}

void UiLongShadow::ModifyMesh(UiMesh& mesh) {
    if (copies_ <= 0) return;
    auto graphic = mesh;
    Color32 color(color_);
    color.a /= copies_;

    auto shadow = graphic;
    for (auto& piece : shadow.pieces) {
        piece.box.borderWidth = 0;
        if (piece.box.fill == UiFill::Glass) piece.box.fill = UiFill::Color;
    }
    for (auto& vertex : shadow.vertices) vertex.color = color;

    mesh.Clear();
    mesh.pixelPoint = graphic.pixelPoint;
    for (int copy = 0; copy < copies_; ++copy) {
        auto share = float(copy) / float(copies_);
        auto scale = Vector2::one + growth_ * (share * 0.01f);
        for (std::size_t i = 0; i < shadow.vertices.size(); ++i)
            shadow.vertices[i].position = Vector2::Scale(graphic.vertices[i].position, scale) + distance_ * share;
        Append(mesh, shadow);
    }
    Append(mesh, graphic);
}

}
