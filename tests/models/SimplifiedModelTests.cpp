#include "geometry/simplify/MeshSimplifier.h"
#include "geometry/simplify/WeldedMesh.h"
#include "support/MeshCheck.h"
#include "support/ModelTest.h"

using namespace engine;
using namespace game;

namespace {

struct SimplifiedModels : ModelTest {
    Ref<Mesh> Simplify(const Ref<Mesh>& mesh, float quality) {
        auto object = New<GameObject>();
        object->AddComponent<MeshFilter>(mesh);
        auto simplifier = object->AddComponent<MeshSimplifier>();
        MeshSimplifier::Complete(simplifier->ComputeCollapseOrder(object, mesh));
        auto reduced = New<Mesh>();
        auto count = Mathf::RoundToInt(float(simplifier->WeldedVertexCount()) * quality);
        MeshSimplifier::Complete(simplifier->ReduceToVertexCount("Model", reduced, count));
        EXPECT_EQ(WeldedMesh::Build(*reduced, reduced->Vertices()).VertexCount(), count);
        return reduced;
    }
};

float SmallestArea(const Mesh& mesh) {
    auto indices = mesh.Triangles();
    float smallest = Mathf::Infinity;
    for (std::size_t i = 0; i < indices.size(); i += 3) {
        auto at = [&](std::size_t corner) { return mesh.Vertices()[std::size_t(indices[i + corner])]; };
        smallest = std::min(smallest, Vector3::Cross(at(1) - at(0), at(2) - at(0)).Magnitude() / 2);
    }
    return smallest;
}

}

TEST_F(SimplifiedModels, KeepTheirShapeAtEveryQuality) {
    struct Row {
        GeneratorKind kind;
        float size;
    };
    for (auto& row : {Row{GeneratorKind::Pebble, 6}, Row{GeneratorKind::RidgedRock, 30}, Row{GeneratorKind::Root, 30},
                      Row{GeneratorKind::Cane, 20}, Row{GeneratorKind::TubeCoral, 20}}) {
        auto mesh = Create(row.kind, row.size, 3)->GetMesh();
        printf("%d: %d vertices, %d triangles, open %zu, area %g\n", int(row.kind), mesh->VertexCount(), int(mesh->Triangles().size() / 3),
               MeshCheck::OpenEdges(*mesh, row.size * 1e-6f).size(), SmallestArea(*mesh));
        for (float quality : {1.0f, 0.5f, 0.1f}) {
            auto reduced = Simplify(mesh, quality);
            EXPECT_TRUE(MeshCheck::IsSound(*reduced));
            printf("  %g: %d vertices, %d triangles, open %zu, area %g\n", quality, reduced->VertexCount(),
                   int(reduced->Triangles().size() / 3), MeshCheck::OpenEdges(*reduced, row.size * 1e-6f).size(), SmallestArea(*reduced));
        }
    }
}
