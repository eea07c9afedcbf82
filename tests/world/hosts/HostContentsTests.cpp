#include "engine/physics/PrimitiveColliders.h"
#include "engine/scene/Time.h"
#include "engine/view/MeshFilter.h"
#include "rendering/RenderManager.h"
#include "support/PlainCreature.h"
#include "support/WorldFixture.h"
#include "world/ICreatureHolder.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"

namespace game {
namespace {

using namespace engine;
using testing::ElementsAre;

struct PlainHolder : ICreatureHolder {
    void SetOccupant(const Ref<ISceneCreature>& creature) override { occupant = creature; }
    float GetWeakness() const override { return 0; }
    float GetCapacity() const override { return 0; }
    bool CanInteract(int) const override { return false; }
    bool Interact(int) override { return false; }
    void SetFrozen(bool) override {}
    Ref<ISceneCreature> occupant;
};

// Resizing means making a new creature: the old one is only passed in, and whatever has to carry
// over is left to the caller.
struct PlainFactory : ICreatureFactory {
    Ref<ISceneCreature> Stock(SceneHost&, const Ref<FishDesign>&, float) override { return {}; }
    Ref<ISceneCreature> CreateResized(const ISceneCreature&, float size) override {
        auto creature = New<GameObject>()->AddComponent<PlainCreature>();
        creature->size = size;
        return creature;
    }
};

/// A part with one collider, and a mesh unless it has no vertices.
struct PlainPart : PlacedItem {
    // Only the number of vertices matters for the budget, so they all lie at the origin. With a
    // count of 0 the part keeps its collider but has no mesh.
    void Build(SceneHost& host, int vertexCount) {
        Initialize(host, PartMotion::Static);
        colliders_.push_back(GetGameObject().AddComponent<BoxCollider>());
        if (vertexCount == 0) return;
        meshFilter_->sharedMesh = generatedMesh_ = New<Mesh>();
        generatedMesh_->SetVertices(std::vector<Vector3>(std::size_t(vertexCount)));
    }
};

struct HostContentsTest : WorldFixture {
    HostContentsTest() : WorldFixture(New<PlainFactory>()) {}

    Ref<PlainCreature> AddCreature() {
        auto creature = Add<PlainCreature>();
        host.AddCreature(creature);
        return creature;
    }
    Ref<PlainPart> PartOf(int vertexCount) {
        auto part = Add<PlainPart>();
        part->Build(host, vertexCount);
        return part;
    }

    // Declared before the contents, which refer into this host.
    SceneHost& host = Show();
    HostContents& contents = host.Contents();
    Ref<PlainHolder> holder = New<PlainHolder>();
};

TEST_F(HostContentsTest, ACreatureIsKnownByItsSolidCollidersUntilItIsRemoved) {
    auto creature = Add<PlainCreature>();
    auto body = creature->GetGameObject().AddComponent<SphereCollider>();
    auto feeler = creature->GetGameObject().AddComponent<SphereCollider>();
    // Trigger colliders are not solid and must not lead to the creature.
    feeler->SetTrigger(true);
    host.AddCreature(creature);
    // Adding twice must not make the creature count as another one of its own kind.
    host.AddCreature(creature);
    EXPECT_EQ(contents.FindCreatureByCollider(body).Get(), creature.Get());
    EXPECT_FALSE(contents.FindCreatureByCollider(feeler));
    EXPECT_TRUE(contents.HasCreatureWithIdentity("Guppy"));
    EXPECT_FALSE(contents.HasOtherCreatureWithIdentity(*creature));
    auto other = AddCreature();
    EXPECT_TRUE(contents.HasOtherCreatureWithIdentity(*creature));

    creature->SetHolder(holder);
    holder->occupant = creature;
    // Changed after the creature was added. A total that grew by 100 for each creature and then
    // lost the present 30 would stand at 170, not at the 100 of the remaining one.
    creature->vertexCount = 30;
    host.RemoveCreature(creature);
    host.RemoveCreature(creature);
    EXPECT_FALSE(Alive(creature));
    EXPECT_FALSE(holder->occupant);
    EXPECT_FALSE(contents.FindCreatureByCollider(body));
    EXPECT_EQ(contents.CreatureVertexCount(), 100);
    EXPECT_EQ(contents.RandomCreature().Get(), other.Get());
    // The second removal does nothing, so the other creature hears of only one change.
    EXPECT_THAT(other->calls, ElementsAre("changed"));
}

TEST_F(HostContentsTest, AResizedCreatureTakesThePlaceAndHolderOfTheOldOne) {
    auto creature = AddCreature();
    creature->SetHolder(holder);
    creature->SetPosition({1, 2, 3});
    // A size too close to the present one returns the same creature, and so does any resize of a
    // placeholder.
    EXPECT_EQ(contents.ResizeCreature(creature, 5.001f, holder).Get(), creature.Get());
    creature->isPlaceholder = true;
    EXPECT_EQ(contents.ResizeCreature(creature, 9, holder).Get(), creature.Get());
    creature->isPlaceholder = false;

    // The highlight belongs to the selection and must pass to the new creature, just as position
    // and holder do.
    host.Selection().SetHighlighted(creature);
    auto resized = contents.ResizeCreature(creature, 9, holder);
    EXPECT_TRUE(As<PlainCreature>(resized)->highlighted);
    EXPECT_FALSE(Alive(creature));
    EXPECT_THAT(contents.Creatures(), ElementsAre(resized));
    EXPECT_EQ(resized->GetSize(), RenderManager::RoundSize(9));
    EXPECT_EQ(resized->GetTransform().Position(), Vector3(1, 2, 3));
    EXPECT_EQ(resized->GetHolder().Get(), holder.Get());
    EXPECT_EQ(holder->occupant, resized);
}

TEST_F(HostContentsTest, FiftyCreaturesFitAndEachChoosesItsDetailOnceInTenFrames) {
    std::vector<Ref<PlainCreature>> creatures;
    while (contents.CanAddCreature()) creatures.push_back(AddCreature());
    ASSERT_EQ(creatures.size(), 50u);

    contents.UpdateCreaturesStaggered(manager->GetCameraRig().GetCamera());
    // With ten groups, five of the fifty creatures update in a frame. In frame 23 these are 3, 13,
    // 23, 33 and 43. The others stay at 0.
    for (int i = 0; i < 50; ++i) EXPECT_EQ(creatures[std::size_t(i)]->detailUpdates, i % 10 == Time::FrameCount() % 10) << i;
}

TEST_F(HostContentsTest, BroadcastsReachTheCreaturesAndTheEndOfAPauseCountsAsAChange) {
    auto creature = AddCreature();
    // Reading the flag clears it, so the change from adding the creature does not hide what
    // follows.
    EXPECT_TRUE(contents.TakeChanged());
    manager->SignalCreatures();
    contents.SetCreatureModes(true, true);
    host.SetPaused(true);
    // Neither the signal, the modes nor the start of the pause counts as a change.
    EXPECT_FALSE(contents.TakeChanged());
    host.SetPaused(false);
    EXPECT_TRUE(contents.TakeChanged());
    EXPECT_THAT(creature->calls, ElementsAre("signal", "settled", "suspend", "pause", "resume"));
}

TEST_F(HostContentsTest, ObjectsCountAgainstTheirOwnBudget) {
    // One vertex below the limit. The part without a mesh adds nothing, and the speck brings the
    // total to 1,000,000, which already counts as over.
    auto large = PartOf(999'999);
    auto speck = PartOf(1);
    contents.AddSceneObject(large);
    contents.AddSceneObject(PartOf(0));
    EXPECT_FALSE(contents.IsOverObjectVertexBudget());
    contents.AddSceneObject(speck);
    EXPECT_TRUE(contents.IsOverObjectVertexBudget());
    // Dressing is not held back by objects that have used up their budget.
    EXPECT_TRUE(contents.CanAddDressing());

    // Held here so that the lookup can be repeated after its part is gone.
    auto collider = speck->Colliders().at(0);
    EXPECT_EQ(contents.FindPartByCollider(collider).Get(), speck.Get());
    host.RemoveSceneObject(speck);
    EXPECT_FALSE(Alive(speck));
    EXPECT_FALSE(contents.FindPartByCollider(collider));
    EXPECT_FALSE(contents.IsOverObjectVertexBudget());
}

TEST_F(HostContentsTest, MembersEndWithTheirHostUnlessTheApplicationQuits) {
    auto creature = AddCreature();
    auto part = PartOf(3);
    contents.AddSceneObject(part);
    auto& quitting = *manager->GetDefaultSceneHost();
    auto survivor = Add<PlainCreature>();
    quitting.AddCreature(survivor);
    // Must come before the release: a host that knows of the quitting leaves its members alone,
    // while the shown host, replaced below without that notice, destroys its own.
    quitting.OnApplicationQuit();
    quitting.Release();
    manager->ShowSource({});
    EXPECT_FALSE(Alive(creature));
    EXPECT_FALSE(Alive(part));
    EXPECT_TRUE(Alive(survivor));
}

}
}
