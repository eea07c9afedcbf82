#include "world/Backdrop.h"
#include "engine/view/MeshFilter.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "world/glass/ShellPiece.h"

namespace game {

using namespace engine;

Ref<MeshRenderer> AddBackdrop(GameObject& object, std::string_view shader) {
    constexpr Vector3 Corners[] = {{-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}};
    auto mesh = New<Mesh>();
    mesh->SetVertices(Corners);
    mesh->SetTriangles(GeneratedMaterials::QuadTriangles);
    object.AddComponent<MeshFilter>(mesh);
    return AddPlainRenderer(object, {New<Material>(Shader::Find(shader))});
}

}
