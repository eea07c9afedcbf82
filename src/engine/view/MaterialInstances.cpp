/*
 * Swaps a renderer's materials for copies and remembers these in a component on the same object,
 * which is added on first use.
 */
#include "engine/view/MaterialInstances.h"
#include "engine/scene/GameObject.h"

namespace engine {

const std::vector<Ref<Material>>& MaterialInstances::Of(Renderer& renderer) {
    auto& object = renderer.GetGameObject();
    auto instances = object.GetComponent<MaterialInstances>();
    if (!instances) instances = object.AddComponent<MaterialInstances>();

    auto& copies = instances->copies_;
    // Remembered copies are kept, so a repeated call makes no new ones. A material that fills two
    // slots gets two separate copies.
    for (auto& material : renderer.sharedMaterials)
        if (Alive(material) && std::ranges::find(copies, material) == copies.end()) material = New<Material>(*material);
    copies = renderer.sharedMaterials;
    return renderer.sharedMaterials;
}

}
