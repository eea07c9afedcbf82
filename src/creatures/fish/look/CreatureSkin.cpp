/*
 * Draws one fish body through two renderers, a skinned and a static one, which use the same mesh
 * and material. The constructor gets the mesh from a cache shared with other fish, but makes a
 * material of its own. Two flags, shown and skinned, decide which renderer's game object is
 * active; their setters store the flag and leave the switching to `ActivateRenderer`. `Destroy`
 * empties the references that the other methods dereference, so it has to be the last call.
 */
#include "creatures/fish/look/CreatureSkin.h"
#include "core/EngineObjects.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureBuildData.h"
#include "genome/DesignAssets.h"
#include "genome/body/BlendDeltas.h"
#include "genome/body/SweptBodyMesh.h"

namespace game {

using namespace engine;

namespace {

template <class T> Ref<T> AddRenderer(std::string name, Creature& creature, const Ref<Material>& material, const Bounds& bounds) {
    auto object = New<GameObject>(std::move(name), &creature.GetTransform());
    object->SetLayer(creature.GetProfile()->creatureRenderLayer);
    auto renderer = object->AddComponent<T>();
    renderer->SetSharedMaterial(material);
    renderer->SetLocalBounds(bounds);
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    renderer->receiveShadows = false;
    return renderer;
}

}

CreatureSkin::CreatureSkin(Creature& creature, const CreatureBuildData& build, const BoneWeightSource& weights)
    : meshKey_(creature.MeshKey()) {
    auto& manager = *RenderManager::Instance();
    // A copy of the template, so that a change to this fish's material leaves the template and
    // other fish as they are.
    material_ = New<Material>(*manager.skinTemplate);
    material_->SetFloat(ShaderProperties::SurfaceValue, build.design.skinSurfaceValue);

    auto& skeleton = creature.Body().GetSkeleton();
    SweptBodyMesh builder(build.sampler, weights);
    mesh_ = DesignAssets::GetOrBuildPartMesh(manager, build.design, builder, skeleton, creature.GetSeed(), build.size).at(0);

    auto bounds = build.design.GetBoundingBox(build.placement.modelScale, {0, build.placement.GetVerticalOffset(), 0});
    skinnedRenderer_ = AddRenderer<SkinnedMeshRenderer>("Skin", creature, material_, bounds);
    skinnedRenderer_->sharedMesh = mesh_;
    skinnedRenderer_->bones = skeleton.Bones();
    skinnedRenderer_->rootBone = &skeleton.GetBone(Bone::Root);
    staticRenderer_ = AddRenderer<MeshRenderer>("Stiff skin", creature, material_, bounds);
    staticRenderer_->GetGameObject().AddComponent<MeshFilter>(mesh_);
    ActivateRenderer();
}

void CreatureSkin::Destroy() {
    // The mesh doubles as the sign that the skin is still in use.
    if (!mesh_) return;
    for (const auto& renderer : std::array<Ref<Renderer>, 2>{std::exchange(skinnedRenderer_, {}), std::exchange(staticRenderer_, {})})
        if (Alive(renderer)) EngineObjects::DeactivateAndDestroy(&renderer->GetGameObject());
    Object::Destroy(std::exchange(material_, {}));
    // The mesh may still be in use by other fish, so it is released under its key and not
    // destroyed like the material. Without a render manager there is no cache to return it to.
    MeshSet shared{std::exchange(mesh_, {})};
    if (auto manager = RenderManager::Instance()) DesignAssets::ReleaseMeshSet(*manager, meshKey_, shared);
}

std::optional<int> CreatureSkin::GillShape() const {
    auto& shapes = mesh_->BlendShapes();
    auto found = std::ranges::find(shapes, GillShapeName, &BlendShape::name);
    if (found == shapes.end()) return std::nullopt;
    return int(found - shapes.begin());
}

void CreatureSkin::SetShown(bool shown) {
    shown_ = shown;
    ActivateRenderer();
}

void CreatureSkin::SetSkinned(bool skinned) {
    skinned_ = skinned;
    ActivateRenderer();
}

void CreatureSkin::SetLayer(int layer) { skinnedRenderer_->GetGameObject().SetLayer(layer); }

const Renderer& CreatureSkin::ActiveRenderer() const {
    if (skinned_) return *skinnedRenderer_;
    return *staticRenderer_;
}

void CreatureSkin::ActivateRenderer() {
    // At most one of the two is active, so the body is not drawn twice. While the fish is hidden
    // both are off, and `skinned_` remembers which one comes back.
    skinnedRenderer_->GetGameObject().SetActive(shown_ && skinned_);
    staticRenderer_->GetGameObject().SetActive(shown_ && !skinned_);
}

}
