#include "world/items/SkinnedScenePart.h"
#include "engine/view/SkinnedMeshRenderer.h"

namespace game {

using namespace engine;

void SkinnedScenePart::Initialize(SceneHost& host, PartMotion /*motion*/) {
    CreateVisual(host, PartMotion::Dynamic);
    skinnedRenderer_ = visual_->AddComponent<SkinnedMeshRenderer>();
    skinnedRenderer_->quality = 2;
}

std::optional<int> SkinnedScenePart::VertexCount() const {
    if (!Alive(skinnedRenderer_) || !Alive(skinnedRenderer_->sharedMesh)) return {};
    return skinnedRenderer_->sharedMesh->VertexCount();
}

void SkinnedScenePart::Release() {
    auto renderer = std::exchange(skinnedRenderer_, {});
    if (renderer) renderer->sharedMaterials.clear();
    DressablePart::Release();
}

Renderer& SkinnedScenePart::GetRenderer() const { return *skinnedRenderer_; }

}
