/*
 * Runs a generator through to finished meshes and textures, and shares the result between equal
 * requests. The cache holds models weakly, so the last item to let go of one destroys it.
 */
#include "world/items/GrownModel.h"
#include "engine/assets/Texture2D.h"
#include "geometry/simplify/LevelBuilder.h"

namespace game {

using namespace engine;

/// As far as the grain of a stone's surface goes.
static constexpr float ColourRelief = 0.3f;

GrownModel::GrownModel(std::unique_ptr<ProceduralGenerator> generator) : generator_(std::move(generator)) {
    if (!generator_) throw ArgumentError("A model needs a generator.");
    // The textures must be baked first, because the displacement reads them.
    generator_->BakeTextures();
    generator_->DisplaceByTexture();
    if (auto colours = As<Texture2D>(generator_->Textures().colours); colours && generator_->UsesTextureDisplacement()) colours->Apply();
    generator_->FinishBuild();
    // Some kinds make their colliders together with the mesh.
    mesh_ = generator_->GetMesh();
    colliderMeshes_ = generator_->GetColliderMeshes();
    // Comes after mesh and colliders have been taken. The generator itself lives on for its facts
    // and textures.
    generator_->ReleaseShape();
    LevelBuilder::Start(*mesh_, {.colourRelief = ColourRelief});
}

GrownModel::~GrownModel() {
    Object::Destroy(mesh_);
    for (auto& mesh : colliderMeshes_) Object::Destroy(mesh);
    generator_->ReleaseBakedTextures();
}

std::shared_ptr<const GrownModel> GrownModels::GetOrGrow(const Ref<GeneratedModelDefinition>& definition,
                                                         const Ref<GeneratedModelAsset>& asset, float size, int variant) {
    // The size is compared exactly: 1 and 1.01 give two models.
    const Key key(definition.Get(), asset.Get(), size, variant);
    if (auto entry = entries_.find(key); entry != entries_.end())
        if (auto model = entry->second.model.lock()) return model;

    auto generator = ProceduralGenerator::Create(*definition, asset, size, variant);
    if (!generator) return nullptr;
    auto model = std::make_shared<const GrownModel>(std::move(generator));
    // Dead entries go only when a model is grown, and until then they keep their definition and
    // asset alive.
    std::erase_if(entries_, [](auto& entry) { return entry.second.model.expired(); });
    entries_[key] = {definition, asset, model};
    return model;
}

}
