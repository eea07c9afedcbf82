#include "models/SculptedGenerator.h"
#include "support/ModelTest.h"

using namespace engine;
using namespace game;

namespace {

struct SculptedKinds : ModelTest {
    std::shared_ptr<SculptedGenerator> Sculpt(GeneratorKind kind, float size, std::int32_t variant = 3) {
        return std::dynamic_pointer_cast<SculptedGenerator>(std::shared_ptr(Create(kind, size, variant)));
    }
};

TEST_F(SculptedKinds, GainDetailAboveTheirSizeLimits) {
    using enum GeneratorKind;
    struct Case {
        GeneratorKind kind;
        float size;
        int subdivisions;
        int textureSize;
        int variant = 3;   ///< a root is a stump for 3, and a single branch for 2
    };
    // clang-format off
    constexpr Case Cases[] = {{Slab,       15,    2, 1024}, {Slab,       15.1f, 3, 2048},
                              {Slab,       40,    3, 2048}, {Slab,       40.1f, 4, 2048},
                              {RidgedRock, 25,    5, 1024}, {RidgedRock, 25.1f, 5, 2048},
                              {Driftwood,  25,    3, 1024}, {Driftwood,  25.1f, 3, 2048},
                              {Root,       15,    2, 1024}, {Root,       15.1f, 2, 2048}, {Root, 15.1f, 2, 1024, 2},
                              {DomeCoral,  9.99f, 4, 1024}, {DomeCoral,  10,    5, 1024}};
    // clang-format on
    for (auto& [kind, size, subdivisions, textureSize, variant] : Cases) {
        SCOPED_TRACE(testing::Message() << "kind " << int(kind) << ", size " << size);
        auto generator = Sculpt(kind, size, variant);
        EXPECT_EQ(generator->GetQuadMesh().SubdivisionCount(), subdivisions);
        EXPECT_EQ(generator->TextureSize(), textureSize);
    }
}

TEST_F(SculptedKinds, CoralsHaveTheirFootAtTheBottom) {
    for (auto kind : {GeneratorKind::DomeCoral, GeneratorKind::PlateCoral, GeneratorKind::TubeCoral}) {
        auto coral = Sculpt(kind, 8);
        auto onFoot = [](auto& vertex) { return vertex.data.y > 0.6f; };
        auto vertices = coral->GetQuadMesh().Vertices();
        EXPECT_TRUE(std::ranges::any_of(vertices, onFoot)) << int(kind);
        EXPECT_TRUE(std::ranges::none_of(vertices, [&](auto& vertex) { return onFoot(vertex) && vertex.position.y > 0; })) << int(kind);
    }
}

TEST_F(SculptedKinds, PolypsAndTentaclesPointUpAndOnlyPolypsHaveTheirOwnColours) {
    for (auto kind : {GeneratorKind::DiscCoral, GeneratorKind::LowAnemone, GeneratorKind::CarpetAnemone, GeneratorKind::Anemone}) {
        auto set = Sculpt(kind, 10)->GetScatterSet().value();
        EXPECT_TRUE(std::ranges::all_of(set.instances, [](auto& piece) { return piece.normal.y >= 0.5f; })) << int(kind);
        EXPECT_EQ(set.firstColour && set.secondColour, kind == GeneratorKind::DiscCoral);
    }
    registry->shapes.clear();
    registry->RebuildRegistry();
    EXPECT_FALSE(Sculpt(GeneratorKind::DiscCoral, 10)->GetScatterSet());
}

TEST_F(SculptedKinds, ThePanelIgnoresTheRequestedSize) {
    auto panel = Sculpt(GeneratorKind::LargePanel, 5);
    EXPECT_EQ(panel->Size(), Vector3(200, 100, 20));
    for (auto channel : {&QuadVertex::position, &QuadVertex::secondPosition}) {
        auto [front, back] = std::ranges::minmax(panel->GetQuadMesh().Vertices(), {}, [&](auto& vertex) { return (vertex.*channel).z; });
        EXPECT_EQ((front.*channel).z, 0);
        EXPECT_FLOAT_EQ((back.*channel).z, 20);
    }
}

}
