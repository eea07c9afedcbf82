#include "GlobeMesh.h"
#include "engine/view/MeshFilter.h"
#include "engine/view/SkinnedMeshRenderer.h"
#include "geometry/simplify/CollapseHeap.h"
#include "geometry/simplify/MeshSimplifier.h"
#include "support/MeshCheck.h"
#include "support/SceneTest.h"
#include <gmock/gmock.h>

using namespace game;
using namespace engine;
using testing::Contains;
using testing::Each;

namespace {

/// A flat square of 8 by 8 cells around the origin.
struct Patch {
    static constexpr int Side = 9;
    std::vector<Vector3> vertices;
    Ref<Mesh> mesh = New<Mesh>();

    Patch() {
        std::vector<std::int32_t> triangles;
        for (int i = 0; i < Side * Side; ++i) {
            vertices.emplace_back(float(i % Side - Side / 2), float(i / Side - Side / 2));
            if (i % Side == Side - 1 || i / Side == Side - 1) continue;
            triangles.insert(triangles.end(), {i, i + Side, i + 1, i + 1, i + Side, i + Side + 1});
        }
        mesh->SetVertices(vertices);
        mesh->SetTriangles(triangles);
    }
};

struct SimplifierTest : SceneTest {
    Ref<Mesh> Simplify(const Ref<Mesh>& mesh, int vertexCount, std::vector<CostBiasSphere> spheres = {}) {
        if (!object->GetComponent<SkinnedMeshRenderer>()) object->AddComponent<MeshFilter>(mesh);
        MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, mesh, std::move(spheres)));
        auto reduced = New<Mesh>();
        MeshSimplifier::Complete(simplifier->ReduceToVertexCount("Thing", reduced, vertexCount));
        return reduced;
    }
    ~SimplifierTest() override { MeshSimplifier::settings = {}; }

    Ref<GameObject> object = New<GameObject>("Thing");
    Ref<MeshSimplifier> simplifier = object->AddComponent<MeshSimplifier>();
};

/// The widest part of the texture that a triangle covers.
float WidestSpan(const Mesh& mesh) {
    float widest = 0;
    auto indices = mesh.Triangles();
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        auto u = [&](std::size_t corner) { return mesh.UVs(0)[std::size_t(indices[i + corner])].x; };
        widest = std::max(widest, std::max({u(0), u(1), u(2)}) - std::min({u(0), u(1), u(2)}));
    }
    return widest;
}

}

TEST(CollapseHeap, PopsTheCheapestWhateverTheCostsBecome) {
    CollapseHeap heap(5);
    for (int i = 0; i < 5; ++i) heap.Push(i, float(i));
    heap.Update(3, -1);
    heap.Update(0, NAN);
    heap.Update(1, Mathf::Infinity);
    EXPECT_EQ(heap.Pop(), 3);
    heap.Update(3, -5);
    heap.Update(4, 1.5f);
    EXPECT_EQ(heap.Pop(), 4);
    EXPECT_EQ(heap.Pop(), 2);
    EXPECT_EQ(heap.Pop() + heap.Pop(), 1);
    EXPECT_EQ(heap.Pop(), CollapseHeap::NoVertex);
}

TEST_F(SimplifierTest, FlatPartsGoFirstAndRegionsMayStay) {
    Patch patch;
    constexpr int BorderVertices = 4 * (Patch::Side - 1);
    patch.vertices[40].z = -1;
    patch.mesh->SetVertices(patch.vertices);
    auto reduced = Simplify(patch.mesh, BorderVertices + 2, {{.position = {2, 2, 0}, .bias = 10}, {.position = {-2, 2, 0}, .scale = {}}});
    EXPECT_EQ(reduced->VertexCount(), BorderVertices + 2);
    EXPECT_THAT(reduced->Vertices(), Contains(Vector3(0, 0, -1)));
    EXPECT_THAT(reduced->Vertices(), Contains(Vector3(2, 2)));
    EXPECT_EQ(reduced->name, "Thing (simplified)");

    simplifier->options.lockBorder = false;
    EXPECT_LT(Simplify(patch.mesh, 12)->bounds.Size().x, 9);
}

TEST_F(SimplifierTest, TheTextureIsNotTornAtItsSeam) {
    auto globe = GlobeMesh(24, 12).ToMesh();
    auto count = 24 * 11 + 2;
    auto reduced = Simplify(globe, count / 4);
    EXPECT_THAT(MeshCheck::OpenEdges(*reduced, 1e-6f), testing::IsEmpty());
    EXPECT_LT(WidestSpan(*reduced), 0.5f);

    simplifier->options.protectUvSeams = false;
    EXPECT_GT(WidestSpan(*Simplify(globe, count / 4)), 0.5f);
}

TEST_F(SimplifierTest, SkinsKeepTheirBonesAndAreMeasuredAsPosed) {
    auto skin = GlobeMesh().ToMesh();
    std::vector<BoneWeight> weights;
    for (auto& vertex : skin->Vertices()) {
        auto first = (vertex.y + 1) / 2;
        weights.push_back({.bones = {0, 1}, .weights = {first, 1 - first}});
    }
    skin->SetBoneWeights(weights);
    skin->bindposes.assign(2, Matrix4x4::identity);
    auto renderer = object->AddComponent<SkinnedMeshRenderer>();
    renderer->sharedMesh = skin;
    for (float height : {0.0f, 50.0f}) {
        renderer->bones.push_back(&New<GameObject>("Bone")->GetTransform());
        renderer->bones.back()->SetPosition({0, height, 0});
    }

    // the south pole follows the second bone alone
    auto reduced = Simplify(skin, 20, {{.position = {0, 49, 0}, .bias = 100}});
    EXPECT_THAT(reduced->Vertices(), Contains(skin->Vertices()[0]));
    EXPECT_EQ(reduced->bindposes, skin->bindposes);
    EXPECT_THAT(reduced->BoneWeights(), Each(testing::Truly([](auto& weight) { return weight.weights[0] + weight.weights[1] == 1; })));
}

TEST_F(SimplifierTest, WhatCannotBeDoneEndsWithoutAResult) {
    auto orderAndReduce = [this](const Ref<Mesh>& mesh, int vertexCount) {
        auto reduced = Simplify(mesh, vertexCount);
        EXPECT_TRUE(simplifier->IsFinished());
        Object::DestroyImmediate(object->GetComponent<MeshFilter>());
        return reduced->VertexCount();
    };
    EXPECT_EQ(orderAndReduce(New<Mesh>(), 10), 0);
    EXPECT_EQ(orderAndReduce(Patch().mesh, 2), 0);
    EXPECT_EQ(orderAndReduce({}, 10), 0);
    EXPECT_EQ(simplifier->WeldedVertexCount(), -1);
    EXPECT_EQ(world.log.Count(LogKind::Error), 0);

    Patch broken;
    broken.vertices[7].x = NAN;
    broken.mesh->SetVertices(broken.vertices);
    EXPECT_EQ(orderAndReduce(broken.mesh, 10), 0);
    EXPECT_EQ(world.log.Count(LogKind::Error, "not finite"), 1);
    EXPECT_EQ(simplifier->WeldedVertexCount(), -1);

    // all in one place, and all in a line
    for (float length : {0.0f, 1.0f}) {
        Patch flat;
        for (auto& vertex : flat.vertices) vertex = {vertex.x * length, 0};
        flat.mesh->SetVertices(flat.vertices);
        flat.mesh->RecalculateBounds();
        auto reduced = Simplify(flat.mesh, 4);
        for (auto& vertex : reduced->Vertices()) EXPECT_TRUE(std::isfinite(vertex.Sum()));
        Object::DestroyImmediate(object->GetComponent<MeshFilter>());
    }
    EXPECT_EQ(world.log.Count(LogKind::Error), 1);
}

TEST_F(SimplifierTest, ACancelledRunLeavesNoOrderAndASecondRequestIsIgnored) {
    auto globe = GlobeMesh(40, 40).ToMesh();
    object->AddComponent<MeshFilter>(globe);
    std::vector<std::string> reports;
    auto cancelAt = [&](const std::string& wanted) {
        return [&, wanted](const std::string&, const std::string& message, float progress) {
            EXPECT_TRUE(progress >= 0 && progress <= 1);
            MeshSimplifier::settings.cancelRequested = message == wanted;
            reports.push_back(message);
        };
    };
    MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, globe));
    EXPECT_GT(simplifier->WeldedVertexCount(), 0);
    for (std::string message : {"Joining vertices", "Comparing vertices", "Removing vertices"}) {
        MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, globe, {}, "", cancelAt(message)));
        EXPECT_EQ(reports.back(), message);
        EXPECT_TRUE(simplifier->IsFinished());
        EXPECT_EQ(simplifier->WeldedVertexCount(), -1);
    }
    MeshSimplifier::settings.cancelRequested = false;

    auto first = simplifier->ComputeCollapseOrder(object, globe);
    MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, Patch().mesh));
    EXPECT_FALSE(simplifier->IsFinished());
    MeshSimplifier::Complete(first);
    EXPECT_EQ(simplifier->WeldedVertexCount(), 40 * 39 + 2);

    simplifier->ComputeCollapseOrder(object, globe);   // dropped before its first step
    EXPECT_TRUE(simplifier->IsFinished());
}
