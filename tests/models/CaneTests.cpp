/*
 * Checks the cane's mesh and its collider prisms. One test builds both kinds from the same variant
 * and length and compares them vertex by vertex, so that only the texture coordinates may differ.
 * The other runs short and long canes through eight variants and checks that the mesh is closed,
 * has the right height and ends where its stack of prisms ends.
 */
#include "models/kinds/CaneGenerator.h"
#include "support/MeshCheck.h"

namespace game {
namespace {

using namespace engine;

GeneratorInput Input(int variant, float length) { return {.variant = variant, .asset = New<GeneratedModelAsset>(), .scale = length}; }

TEST(CaneGenerator, TheTwoKindsDifferOnlyInTheirHalfOfTheTexture) {
    auto left = CaneGenerator(Input(5, 20), TextureHalf::Left).GetMesh();
    auto right = CaneGenerator(Input(5, 20), TextureHalf::Right).GetMesh();
    ASSERT_EQ(left->Vertices(), right->Vertices());
    for (std::size_t i = 0; i < left->Vertices().size(); ++i) {
        auto uv = left->UVs(0)[i];
        ASSERT_TRUE(uv.x >= 0 && uv.x <= 0.5f);
        ASSERT_EQ(right->UVs(0)[i], uv + Vector4(0.5f, 0));
    }
}

TEST(CaneGenerator, StandsUprightInsideItsPrismsEvenWhenShorterThanASegment) {
    // Lengths 1 and 3 are below one segment of 9.9. Taking off 2.6 would leave the first a
    // negative limit, so a tenth of the length, 0.1, is its lower bound.
    for (float length : {1.0f, 3.0f, 40.0f}) {
        for (int variant = 0; variant < 8; ++variant) {
            SCOPED_TRACE(testing::Message() << length << " cm, variant " << variant);
            CaneGenerator cane(Input(variant, length), TextureHalf::Left);
            auto mesh = cane.GetMesh();
            EXPECT_TRUE(MeshCheck::OpenEdges(*mesh).empty());
            EXPECT_GT(mesh->Normals()[0].z, 0.5f);   // faces outwards
            // The first segment loses at most a quarter of its 9.9 cm.
            EXPECT_GT(mesh->bounds.Size().y, std::max(length - 2.6f, length * 0.1f));
            EXPECT_LT(mesh->bounds.Size().y, length + 0.2f);

            auto prisms = cane.GetColliderMeshes();
            // The prisms are listed from the bottom up, so the first and the last hold the two
            // ends.
            EXPECT_NEAR(prisms.front()->bounds.Min().y, mesh->bounds.Min().y, 0.05f);
            EXPECT_NEAR(prisms.back()->bounds.Max().y, mesh->bounds.Max().y, 0.1f);
            for (auto& prism : prisms) EXPECT_EQ(prism->VertexCount(), 12);
        }
    }
}

}
}
