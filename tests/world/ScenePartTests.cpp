#include "engine/physics/MeshCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/view/MeshRenderer.h"
#include "support/WorldFixture.h"

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;

struct Pebble : ScenePart {
    using ScenePart::built_;

    void Build(SceneHost& host) {
        Initialize(host, PartMotion::Dynamic);
        generatedMesh_ = New<Mesh>();
        generatedMesh_->SetVertices(std::vector<Vector3>{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, 0, 1}});
        generatedMesh_->SetTriangles(std::vector{0, 2, 1, 0, 1, 3, 0, 3, 2, 1, 2, 3});
        meshFilter_->sharedMesh = generatedMesh_;
        materials_ = {New<Material>(Shader::Find("common/Lit"))};
        meshRenderer_->sharedMaterials = materials_;
        SetColliderMeshes({&generatedMesh_, 1});
    }
};

struct ScenePartTest : WorldFixture {
    ScenePartTest() { pebble->Build(*manager->GetDefaultSceneHost()); }
    Ref<Pebble> pebble = Add<Pebble>();
};

TEST_F(ScenePartTest, EachHandlerHearsOnceThatItIsReady) {
    std::vector<Ref<ScenePart>> reports;
    pebble->Register([&](auto& part) { reports.push_back(part); });
    pebble->Register({});
    pebble->NotifyReady();
    pebble->NotifyReady();
    EXPECT_THAT(reports, ElementsAre(pebble));
}

TEST_F(ScenePartTest, TheOverrideIsSwappedInOnceAndOutAgain) {
    auto& shown = pebble->GetMeshRenderer()->sharedMaterials;
    pebble->Materials()[0]->SetMainTexture(manager->Assets().waterNoise);
    pebble->SetMaterialOverride(true);
    pebble->SetMaterialOverride(true);
    EXPECT_EQ(shown.at(0)->GetShader(), Shader::Find(Shaders::Override));
    EXPECT_EQ(shown.at(0)->MainTexture(), manager->Assets().waterNoise);
    pebble->SetMaterialOverride(false);
    EXPECT_EQ(shown, pebble->Materials());
}

TEST_F(ScenePartTest, HidingDestroysWhatABuiltPartHasMade) {
    std::vector<Ref<Object>> made = {pebble->Visual(), pebble->GetMeshFilter()->sharedMesh, pebble->Materials()[0], pebble->Colliders()[0]};
    pebble->built_ = false;
    pebble->Hide();
    for (auto& object : made) EXPECT_TRUE(Alive(object));

    pebble->built_ = true;
    pebble->Hide();
    for (auto& object : made) EXPECT_FALSE(Alive(object));
    EXPECT_FALSE(pebble->GetGameObject().IsActiveSelf());
}

}
}
