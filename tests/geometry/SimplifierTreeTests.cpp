/*
 * Runs a tree of simplifier nodes over two globes that share one source mesh. Prepare gives the
 * objects below the root their nodes, Simplify generates meshes, ApplyGenerated shows them and
 * RestoreSource brings the source back. The tests follow which mesh a globe shows after these
 * steps, and a controller that spreads the same work over frames.
 */
#include "GlobeMesh.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/MeshRenderer.h"
#include "geometry/simplify/SimplifierQualityController.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>

using namespace game;
using namespace engine;

namespace {

/// A root without a mesh and two globes below it.
struct SimplifierTreeTest : SceneTest {
    // Distinct places on the globe: seven rings of 16 and two poles, 114 in all.
    static constexpr int GlobeVertices = 16 * 7 + 2;

    SimplifierTreeTest() {
        for (auto name : {"First", "Second"}) {
            auto globe = New<GameObject>(name, &root->GetTransform());
            globe->AddComponent<MeshFilter>(mesh);
            globe->AddComponent<MeshRenderer>();
            globes.push_back(globe);
        }
    }
    // The settings are static, so a change would otherwise reach the next test.
    ~SimplifierTreeTest() override { MeshSimplifier::settings = {}; }

    const Ref<Mesh>& Shown(int globe) const { return globes[std::size_t(globe)]->GetComponent<MeshFilter>()->sharedMesh; }
    // Vertices that share a place count once, so copies along a seam don't disturb the comparison
    // with GlobeVertices.
    static int Places(const Mesh& mesh) { return WeldedMesh::Build(mesh, mesh.Vertices()).VertexCount(); }

    Ref<Mesh> mesh = GlobeMesh().ToMesh();
    Ref<GameObject> root = New<GameObject>("Root");
    std::vector<Ref<GameObject>> globes;
    Ref<MeshSimplifierNode> node = root->AddComponent<MeshSimplifierNode>();
};

constexpr SimplifierScope All{.recursive = true};

}

TEST_F(SimplifierTreeTest, ChildrenFollowTheRootUnlessTheyHaveTheirOwnQuality) {
    EXPECT_TRUE(MeshSimplifierNode::AnySourceWithoutNode(*root));
    node->quality = 0.5f;
    node->Prepare(All);
    EXPECT_FALSE(MeshSimplifierNode::AnySourceWithoutNode(*root));
    ASSERT_EQ(node->children.size(), 2);
    // Without its own settings this child ignores the 0.25 and takes the root's 0.5, which leaves
    // 57 places.
    node->children[0]->quality = 0.25f;
    node->children[1]->quality = 0.25f;
    node->children[1]->useOwnSettings = true;
    node->Simplify(All);
    EXPECT_EQ(Places(*node->children[0]->generatedMesh), GlobeVertices / 2);
    EXPECT_EQ(Places(*node->children[1]->generatedMesh), 28);   // 28.5, to the even number
    EXPECT_EQ(node->CountSourceVertices(All), 2 * mesh->VertexCount());
    // A closed surface without holes has twice as many triangles as vertices, less four: 2 * 57 -
    // 4 = 110.
    EXPECT_EQ(node->CountGeneratedTriangles({.object = globes[0].Get()}), 2 * (GlobeVertices / 2) - 4);

    EXPECT_TRUE(node->IsShowingSource(All));
    node->ApplyGenerated(All);
    EXPECT_FALSE(node->IsShowingSource(All));
    node->RestoreSource(All);
    EXPECT_EQ(Shown(0), mesh);
}

TEST_F(SimplifierTreeTest, AnObjectNeverLosesItsMesh) {
    node->Prepare(All);
    node->quality = 0.5f;
    node->Simplify(All);
    node->ApplyGenerated(All);
    node->quality = 0;
    node->Simplify(All);   // too few vertices for a mesh
    EXPECT_EQ(Shown(0), mesh);
    node->quality = 0.5f;
    node->Simplify(All);
    node->ApplyGenerated(All);
    // Preparing again while a generated mesh is shown first puts the source back.
    node->Prepare(All);
    EXPECT_EQ(Shown(0), mesh);
    node->Simplify(All);
    node->ApplyGenerated(All);

    // The list of children holds weak references, and Detach takes the child out of it, so a
    // strong one is kept for the checks below.
    auto child = node->children[0].Lock();
    child->Detach();
    EXPECT_EQ(Shown(0), mesh);
    EXPECT_EQ(node->children.size(), 1);
    EXPECT_FALSE(node->Manages(child));
    EXPECT_NE(Shown(1), mesh);
}

TEST_F(SimplifierTreeTest, TheControllerSimplifiesOnceOverSeveralFrames) {
    auto controller = root->AddComponent<SimplifierQualityController>();
    world.RunFrame(0.02f);
    controller->SetQualityPercent(50);
    controller->SetQualityPercent(10);   // ignored
    // The limit ends the loop if the controller never finishes; the assertion after it then fails.
    for (int frame = 0; frame < 1000 && !controller->IsFinished(); ++frame) world.RunFrame(0.02f);
    ASSERT_TRUE(controller->IsFinished());
    EXPECT_EQ(controller->ProgressPercent(), 100);
    for (int globe : {0, 1}) EXPECT_EQ(Places(*Shown(globe)), GlobeVertices / 2);
    // A finished controller doesn't start again either, so the globe keeps its 57 places.
    controller->SetQualityPercent(10);
    world.RunFrame(0.02f);
    EXPECT_EQ(Places(*Shown(0)), GlobeVertices / 2);
    node->RestoreSource(All);
    EXPECT_EQ(Shown(0), mesh);
}
