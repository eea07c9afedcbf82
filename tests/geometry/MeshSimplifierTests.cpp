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

constexpr int Cells = 4;

/// Flat squares of 4 by 4 cells. Each turns the one that lies on the near side of a cube of size 2.
Ref<Mesh> Squares(const std::vector<Vector3>& turns) {
    std::vector<Vector3> vertices;
    std::vector<std::int32_t> triangles;
    for (auto& turn : turns) {
        for (int i = 0; i <= Cells; ++i) {
            for (int j = 0; j <= Cells; ++j) {
                auto own = std::int32_t(vertices.size()), next = own + Cells + 1;
                auto position = Quaternion::Euler(turn) * Vector3(float(2 * i) / Cells - 1, float(2 * j) / Cells - 1, -1);
                vertices.emplace_back(std::round(position.x * 2) / 2, std::round(position.y * 2) / 2, std::round(position.z * 2) / 2);
                if (i < Cells && j < Cells) triangles.insert(triangles.end(), {own, own + 1, next, next, own + 1, next + 1});
            }
        }
    }
    auto mesh = New<Mesh>();
    mesh->SetVertices(vertices);
    mesh->SetTriangles(triangles);
    return mesh;
}
Ref<Mesh> SquareMesh() { return Squares({{}}); }
Ref<Mesh> CubeMesh() { return Squares({{0, 0, 0}, {0, 90, 0}, {0, 180, 0}, {0, 270, 0}, {90, 0, 0}, {270, 0, 0}}); }

struct SimplifierTest : SceneTest {
    Ref<Mesh> Simplify(const Ref<Mesh>& mesh, int vertexCount, std::vector<CostBiasSphere> spheres = {}) {
        filter->sharedMesh = mesh;
        MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, mesh, std::move(spheres)));
        auto reduced = New<Mesh>();
        MeshSimplifier::Complete(simplifier->ReduceToVertexCount("Thing", reduced, vertexCount));
        return reduced;
    }
    ~SimplifierTest() override { MeshSimplifier::settings = {}; }

    Ref<GameObject> object = New<GameObject>("Thing");
    Ref<MeshFilter> filter = object->AddComponent<MeshFilter>();
    Ref<MeshSimplifier> simplifier = object->AddComponent<MeshSimplifier>();
};

/// Returns how many vertices have texture coordinates that the globe has not at their place.
int CountTornVertices(const Mesh& mesh, const Mesh& globe) {
    int torn = mesh.VertexCount();
    for (int vertex = 0; vertex < mesh.VertexCount(); ++vertex)
        for (int i = 0; i < globe.VertexCount(); ++i) {
            if (globe.Vertices()[i] != mesh.Vertices()[vertex] || globe.UVs(0)[i] != mesh.UVs(0)[vertex]) continue;
            --torn;
            break;
        }
    return torn;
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

TEST_F(SimplifierTest, WhatBendsStaysAndSoDoRegionsAndBorders) {
    auto cube =
        Simplify(CubeMesh(), 9, {{.position = {0, 0.5f, -1}, .scale = Vector3::one * 0.1f, .bias = 10}, {.scale = {}, .bias = -10}});
    auto lengths = std::vector<float>();
    for (auto& vertex : cube->Vertices()) lengths.push_back(vertex.SqrMagnitude());
    EXPECT_THAT(lengths, testing::UnorderedElementsAre(3, 3, 3, 3, 3, 3, 3, 3, 1.25f));
    EXPECT_THAT(MeshCheck::OpenEdges(*cube), testing::IsEmpty());
    EXPECT_EQ(cube->name, "Thing (simplified)");

    auto onBorder = [](auto& vertex) { return std::max(std::abs(vertex.x), std::abs(vertex.y)) == 1; };
    EXPECT_THAT(Simplify(SquareMesh(), 4 * Cells)->Vertices(), Each(testing::Truly(onBorder)));
    simplifier->options.lockBorder = false;
    EXPECT_THAT(Simplify(SquareMesh(), 4 * Cells)->Vertices(), Contains(testing::Not(testing::Truly(onBorder))));
}

TEST_F(SimplifierTest, EveryPlaceKeepsItsTextureAndItsNormal) {
    auto globe = GlobeMesh(24, 12).ToMesh();
    auto reduced = Simplify(globe, 70);
    for (int i = 0; i < reduced->VertexCount(); ++i) EXPECT_GT(Vector3::Dot(reduced->Normals()[i], reduced->Vertices()[i]), 0.97f);
    EXPECT_THAT(MeshCheck::OpenEdges(*reduced, 1e-6f), testing::IsEmpty());
    EXPECT_EQ(CountTornVertices(*reduced, *globe), 0);
    simplifier->options.protectUvSeams = false;
    EXPECT_GT(CountTornVertices(*Simplify(globe, 70), *globe), 0);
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
        return reduced->VertexCount();
    };
    EXPECT_EQ(orderAndReduce(New<Mesh>(), 10), 0);
    EXPECT_EQ(orderAndReduce(SquareMesh(), 2), 0);
    EXPECT_EQ(orderAndReduce({}, 10), 0);
    EXPECT_EQ(simplifier->WeldedVertexCount(), -1);
    EXPECT_EQ(world.log.Count(LogKind::Error), 0);

    auto change = [](const Ref<Mesh>& mesh, auto edit) {
        auto vertices = mesh->Vertices();
        for (auto& vertex : vertices) edit(vertex);
        mesh->SetVertices(vertices);
        mesh->RecalculateBounds();
        return mesh;
    };
    EXPECT_EQ(orderAndReduce(change(SquareMesh(), [](auto& vertex) { vertex.x = NAN; }), 10), 0);
    EXPECT_EQ(world.log.Count(LogKind::Error, "not finite"), 1);
    EXPECT_EQ(simplifier->WeldedVertexCount(), -1);

    // all in one place, and all in a line
    EXPECT_EQ(orderAndReduce(change(SquareMesh(), [](auto& vertex) { vertex = {}; }), 4), 25);
    auto line = Simplify(change(SquareMesh(), [](auto& vertex) { vertex = {vertex.x, 0}; }), 4);
    for (auto& vertex : line->Vertices()) EXPECT_TRUE(std::isfinite(vertex.Sum()));
    EXPECT_EQ(world.log.Count(LogKind::Error), 1);
}

TEST_F(SimplifierTest, ACancelledRunLeavesNoOrderAndASecondRequestIsIgnored) {
    auto globe = GlobeMesh(40, 40).ToMesh();
    filter->sharedMesh = globe;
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
    MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, SquareMesh()));
    EXPECT_FALSE(simplifier->IsFinished());
    MeshSimplifier::Complete(first);
    EXPECT_EQ(simplifier->WeldedVertexCount(), 40 * 39 + 2);

    simplifier->ComputeCollapseOrder(object, globe);   // dropped before its first step
    EXPECT_TRUE(simplifier->IsFinished());
}
