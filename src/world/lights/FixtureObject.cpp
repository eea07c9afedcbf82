#include "world/lights/FixtureObject.h"
#include "engine/view/MeshRenderer.h"
#include "rendering/RenderManager.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/MeshStamper.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

void FixtureObject::Initialize(SceneHost& host, PartMotion motion) {
    ScenePart::Initialize(host, motion);
    auto& world = host.GetWorld();
    GetGameObject().SetLayer(world.Layers().groundLayer);
    materials_ = {New<Material>(world.GetMeshStamper().FixtureMaterial())};
    meshRenderer_->sharedMaterials = materials_;
    meshRenderer_->shadowCastingMode = ShadowCastingMode::Off;
    meshRenderer_->receiveShadows = false;
    meshRenderer_->reflectionProbeUsage = ReflectionProbeUsage::Off;
}

void FixtureObject::SetColour(const Color& colour) {
    for (auto& material : materials_) material->SetColor(ShaderProperties::LampColour, colour);
}

void FixtureObject::SetMarked(bool marked) {
    for (auto& material : materials_) material->SetFloat(ShaderProperties::LampMarked, marked ? 1 : 0);
}

void FixtureObject::SetTextureSet(bool night) {
    auto rendering = RenderManager::Instance();
    auto& texture = night ? rendering->nightGlassTexture : rendering->dayGlassTexture;
    for (auto& material : materials_) material->SetTexture(ShaderProperties::LampSurroundings, texture);
}

}
