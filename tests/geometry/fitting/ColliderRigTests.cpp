/*
 * Checks that a rig keeps the colliders in the scene in step with the specs of its asset. A spec
 * is fitted first; Apply or Sync then creates, keeps, replaces or removes colliders, on the rig's
 * own object or on a child for each spec. The tests compare the colliders by identity, since
 * needless replacement would break whatever refers to them.
 */
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/Light.h"
#include "geometry/fitting/ColliderRig.h"
#include "support/SceneTest.h"

namespace game {

using namespace engine;
using Kind = ColliderSpecKind;

struct ColliderRigTest : SceneTest {
    ColliderRigTest() { rig->asset = set; }

    Ref<ColliderSpec> AddSpec(Kind kind, bool onChild = true) {
        auto spec = set->AddSpec({.kind = kind, .onChild = onChild});
        // The four faces of the tetrahedron below, whose corners lie 2, 3 and 4 along the axes.
        spec->selection = {0, 1, 2, 3};
        set->FitSpec(*spec, vertices, triangles);
        return spec;
    }
    // Lists the colliders on the rig's own object before those of its children, inactive ones
    // included. Plain pointers let two lists be compared by identity.
    std::vector<Collider*> Colliders() const {
        std::vector<Collider*> colliders;
        for (auto& collider : rig->GetGameObject().GetComponentsInChildren<Collider>(true)) colliders.push_back(collider.Get());
        return colliders;
    }
    Transform& Root() const { return rig->GetTransform(); }

    const std::vector<Vector3> vertices{{0, 0, 0}, {2, 0, 0}, {0, 3, 0}, {0, 0, 4}};
    const std::vector<std::int32_t> triangles{0, 2, 1, 0, 1, 3, 0, 3, 2, 1, 2, 3};
    Ref<ColliderSetAsset> set = New<ColliderSetAsset>();
    Ref<ColliderRig> rig = Add<ColliderRig>();
};

TEST_F(ColliderRigTest, EverySpecGetsItsColliderAndASecondSyncChangesNothing) {
    // The specs on the root come first, as they do in Colliders(), so index i means the same spec
    // and collider below.
    for (auto onChild : {false, true})
        for (auto kind : {Kind::FittedBox, Kind::HullMesh, Kind::Sphere, Kind::ShellMesh, Kind::NormalBox}) AddSpec(kind, onChild);
    set->specs[0]->inflate = true;
    set->specs[0]->skinWidth = 0.5f;
    set->specs[1]->material = New<PhysicMaterial>();
    rig->SetAllTrigger(true);
    rig->Apply();

    EXPECT_EQ(Root().ChildCount(), 5);
    auto colliders = Colliders();
    ASSERT_EQ(colliders.size(), 10u);
    EXPECT_EQ(dynamic_cast<BoxCollider&>(*colliders[0]).Center(), Vector3(1, 1.5f, 2));
    // The skin width is added once to each side length, not at both ends: 2 + 0.5, 3 + 0.5, 4 +
    // 0.5.
    EXPECT_EQ(dynamic_cast<BoxCollider&>(*colliders[0]).Size(), Vector3(2.5f, 3.5f, 4.5f));
    EXPECT_EQ(dynamic_cast<MeshCollider&>(*colliders[1]).SharedMesh(), set->specs[1]->hullMesh);
    EXPECT_EQ(colliders[1]->sharedMaterial, set->specs[1]->material);
    EXPECT_EQ(dynamic_cast<SphereCollider&>(*colliders[2]).Radius(), set->specs[2]->sphere->radius);
    for (std::size_t i = 0; i < colliders.size(); ++i) {
        EXPECT_EQ(rig->FindCollider(*set->specs[i]).Get(), colliders[i]);
        EXPECT_TRUE(colliders[i]->IsTrigger());
        // wherever it is, the collider surrounds the corners
        auto bounds = colliders[i]->GetBounds();
        // Leaves room for rounding, as some corners lie exactly on the border.
        bounds.Expand(0.01f);
        for (auto& vertex : vertices) EXPECT_TRUE(bounds.Contains(vertex)) << i;
    }
    // Five specs sit on the root, so child 2 belongs to spec 5 + 2.
    auto& child = Root().GetChild(2).GetGameObject();
    EXPECT_EQ(child.name, set->specs[7]->name);
    EXPECT_EQ(rig->FindSpecByMarker(*child.GetComponent<ColliderMarker>()), set->specs[7]);

    rig->Sync();
    // Neither call may build a collider anew when nothing has changed.
    EXPECT_EQ(Colliders(), colliders);
    rig->Apply();
    EXPECT_EQ(Colliders(), colliders);
}

TEST_F(ColliderRigTest, WhatNoLongerFitsIsReplaced) {
    auto spec = AddSpec(Kind::FittedBox);
    auto other = AddSpec(Kind::Sphere, false);
    rig->Apply();
    auto kept = rig->FindCollider(*other);
    auto& child = Root().GetChild(0);

    Object::DestroyImmediate(rig->FindCollider(*spec));
    rig->Sync();
    EXPECT_EQ(&rig->FindCollider(*spec)->GetTransform(), &child) << "a lost collider comes back on its object";

    spec->kind = Kind::Sphere;
    rig->Sync();
    // A collider of the wrong type is replaced, and no second child is left behind.
    ASSERT_EQ(Root().ChildCount(), 1);
    EXPECT_TRUE(Root().GetChild(0).GetGameObject().GetComponent<SphereCollider>());

    rig->SetAllOnChild(false);
    rig->Sync();
    // Once its collider has moved to the root, the child has no purpose and goes. The other sphere
    // was there already and must remain the same object.
    EXPECT_EQ(Root().ChildCount(), 0);
    EXPECT_EQ(rig->GetGameObject().GetComponents<SphereCollider>().size(), 2u);
    EXPECT_EQ(rig->FindCollider(*other), kept);

    set->RemoveSpecAt(0);
    rig->Sync();
    EXPECT_EQ(Colliders(), std::vector{kept.Get()});
}

TEST_F(ColliderRigTest, StrangeCollidersAreAdoptedOrRemovedAndNothingElse) {
    auto spec = AddSpec(Kind::FittedBox);
    rig->Apply();
    auto collider = rig->FindCollider(*spec);
    auto second = Add<ColliderRig>();
    second->asset = set;
    // Moves the whole child below a rig that has no link to it yet.
    collider->GetTransform().SetParent(&second->GetTransform());
    second->Sync();
    EXPECT_EQ(second->FindCollider(*spec), collider) << "one of the same shape is adopted";

    auto addChild = [&](Transform& parent) {
        auto child = New<GameObject>("Strange", &parent);
        child->AddComponent<BoxCollider>();
        return child;
    };
    // Sets up what no spec asks for: a collider and a marker on the rig's object, a second
    // collider beside the adopted one, and three children of which two carry more than a collider.
    second->GetGameObject().AddComponent<BoxCollider>();
    second->GetGameObject().AddComponent<ColliderMarker>();
    collider->GetGameObject().AddComponent<BoxCollider>();
    auto bare = addChild(second->GetTransform());
    auto lit = addChild(second->GetTransform());
    lit->AddComponent<Light>();
    auto parent = addChild(second->GetTransform());
    auto deep = addChild(parent->GetTransform());
    second->Sync();
    // A child with nothing but the strange collider is destroyed. One with a light or a child of
    // its own loses just the collider.
    EXPECT_FALSE(Alive(bare));
    EXPECT_TRUE(Alive(lit) && lit->GetComponent<Light>());
    EXPECT_TRUE(Alive(deep) && deep->GetComponent<BoxCollider>());
    EXPECT_TRUE(Alive(collider));
    // The adopted one and the deep one remain; the deep one is no direct child of the rig and is
    // left alone.
    EXPECT_EQ(second->GetGameObject().GetComponentsInChildren<Collider>().size(), 2u);

    second->RemoveAll();
    EXPECT_EQ(second->GetTransform().ChildCount(), 2);   // the light, and the one with a child
    second->ClearColliders();
    second->asset = {};
    // Without an asset there are no specs to follow, so Sync throws instead of treating the
    // colliders as strange.
    EXPECT_THROW(second->Sync(), NullReferenceError);
    EXPECT_TRUE(second->Links().empty());
}

TEST_F(ColliderRigTest, ASphereThatWasNeverFittedIsRefused) {
    // Added to the set directly, without FitSpec, so the spec has no sphere to take a centre and
    // radius from.
    set->AddSpec({.kind = Kind::Sphere});
    EXPECT_THROW(rig->Apply(), NullReferenceError);
}

TEST_F(ColliderRigTest, SpecsAreNumberedAndColouredInTurn) {
    EXPECT_FALSE(set->GetSelected());
    for (int i = 0; i < 14; ++i) set->AddSpec({.kind = Kind::Sphere});
    // The newest spec becomes the selected one, and names count from 1.
    EXPECT_EQ(set->GetSelected()->name, "Collider 14");
    // The colours repeat: the fourteenth spec has that of the first again.
    EXPECT_EQ(set->GetSelected()->colour, set->specs[0]->colour);
    // Fourteen specs end at index 13.
    EXPECT_THROW(set->RemoveSpecAt(14), IndexError);
    set->ClearSpecs();
    EXPECT_FALSE(set->GetSelected());
}

}
