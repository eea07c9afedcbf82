#include "geometry/Triangle.h"
#include "geometry/simplify/MeshSimplifier.h"
#include "geometry/simplify/WeldedMesh.h"
#include "support/MeshCheck.h"
#include "support/ModelTest.h"

using namespace engine;
using namespace game;

namespace {

struct SimplifiedModel {
    GeneratorKind kind;
    float size;
    float quality;
    bool isClosed = true;
};

void PrintTo(const SimplifiedModel& row, std::ostream* out) { *out << int(row.kind) << " at " << row.quality; }

struct SimplifiedModels : ModelTest, testing::WithParamInterface<SimplifiedModel> {
    Ref<Mesh> Simplify(const Ref<Mesh>& mesh) {
        auto object = New<GameObject>();
        object->AddComponent<MeshFilter>(mesh);
        auto simplifier = object->AddComponent<MeshSimplifier>();
        MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, mesh));
        auto reduced = New<Mesh>();
        vertexCount = Mathf::RoundToInt(float(simplifier->WeldedVertexCount()) * GetParam().quality);
        MeshSimplifier::Complete(simplifier->ReduceToVertexCount("Model", reduced, vertexCount));
        return reduced;
    }

    int vertexCount = 0;   ///< that was asked for
};

float SmallestArea(const Mesh& mesh) {
    auto indices = mesh.Triangles();
    float smallest = Mathf::Infinity;
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        auto at = [&](std::size_t corner) { return mesh.Vertices()[std::size_t(indices[i + corner])]; };
        smallest = std::min(smallest, TriangleArea(at(0), at(1), at(2)));
    }
    return smallest;
}

}

TEST_P(SimplifiedModels, AreSoundSurfacesOfTheWantedSize) {
    auto& row = GetParam();
    auto mesh = Create(row.kind, row.size, 3)->GetMesh();
    auto reduced = Simplify(mesh);
    EXPECT_EQ(WeldedMesh::Build(*reduced, reduced->Vertices()).VertexCount(), vertexCount);
    EXPECT_TRUE(MeshCheck::IsSound(*reduced));
    if (row.isClosed) EXPECT_TRUE(MeshCheck::OpenEdges(*reduced, row.size * 1e-6f).empty());

    if (row.quality == 1) {
        EXPECT_EQ(reduced->Vertices(), mesh->Vertices());
        EXPECT_EQ(reduced->Triangles(), mesh->Triangles());
    } else {
        EXPECT_GT(SmallestArea(*reduced), 1e-5f);
    }
    auto again = Simplify(mesh);
    EXPECT_EQ(again->Vertices(), reduced->Vertices());
    EXPECT_EQ(again->UVs(0), reduced->UVs(0));
    EXPECT_EQ(again->Triangles(), reduced->Triangles());
}

INSTANTIATE_TEST_SUITE_P(, SimplifiedModels,
                         testing::Values(SimplifiedModel{GeneratorKind::Pebble, 6, 1}, SimplifiedModel{GeneratorKind::Pebble, 6, 0.5f},
                                         SimplifiedModel{GeneratorKind::Pebble, 6, 0.1f}, SimplifiedModel{GeneratorKind::Root, 30, 0.2f},
                                         SimplifiedModel{GeneratorKind::Cane, 20, 0.3f},
                                         SimplifiedModel{GeneratorKind::Tree, 20, 0.5f, false}));
