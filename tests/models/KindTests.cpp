/*
 * Puts one table of generator kinds through two tests. The first builds each kind at its smallest
 * and largest size with several seeds and checks mesh, texture islands, extents, mass, colliders
 * and dressing. The second turns everything generated without drawing into bytes and compares
 * their hash with the digest in the row, so a change in shape cannot slip through unseen. A last
 * test keeps the table and the stock models in step, in both directions.
 */
#include "core/values/HashText.h"
#include "models/SculptedGenerator.h"
#include "models/stock/GeneratedModelFacts.h"
#include "support/MeshCheck.h"
#include "support/ModelTest.h"
#include <set>

using namespace engine;
using namespace game;

namespace {

// Says which measure of the model has to equal the size asked for.
enum class Fit {
    LargestExtent,   ///< is the requested size
    Height,
    Fixed   ///< the requested size is ignored
};

struct KindCase {
    GeneratorKind kind;
    const char* name;
    float smallest;
    float largest;
    /// Of the model at both sizes. Saved tanks hold only seeds, so it never changes once the kind is released.
    const char* digest;
    // Without this, the digest would cover one side of the coin alone, and a change to the other
    // form would go unnoticed.
    bool hasTwoForms = false;   ///< its first draw is a coin, and the digest covers both sides
    Fit fit = Fit::LargestExtent;
    bool closed = true;
    // A cane of 12 with 0.21 may miss by 2.52, just enough for a first segment 2.5 short.
    float overhang = 0.001f;   ///< how far the mesh's extents may differ from `Size`, as a fraction of the largest
    // At 0 the kind must have no scatter set at all.
    int pieces = 0;            ///< of its dressing at the smallest size; rounding may cost one
};

// clang-format off
const KindCase KindCases[] = {
    // Stones
    {.kind = GeneratorKind::Pebble, .name = "Pebble", .smallest = 2, .largest = 12, .digest = "699dfbed6074c9df291454b51f4bc78a"},
    {.kind = GeneratorKind::RiverStone, .name = "RiverStone", .smallest = 4, .largest = 24, .digest = "5a4cb156c4272e18619563432faca8aa", .hasTwoForms = true},
    {.kind = GeneratorKind::LongStone, .name = "LongStone", .smallest = 6, .largest = 30, .digest = "d2a9d3631f2441894decb49c53008c01", .hasTwoForms = true},
    {.kind = GeneratorKind::PittedStone, .name = "PittedStone", .smallest = 5, .largest = 26, .digest = "6fe5239772ab7c2b66371f5a37f3ae7b"},
    {.kind = GeneratorKind::RoughStone, .name = "RoughStone", .smallest = 6, .largest = 32, .digest = "ad276969ff4528c46de69c07677d4fd0"},
    {.kind = GeneratorKind::Slab, .name = "Slab", .smallest = 8, .largest = 45, .digest = "99512f1df6032957d9812e41c4540e53"},
    {.kind = GeneratorKind::RidgedRock, .name = "RidgedRock", .smallest = 16, .largest = 50, .digest = "772693c68d691ea6529a040bded97242"},
    {.kind = GeneratorKind::MossBall, .name = "MossBall", .smallest = 2, .largest = 8, .digest = "d11a06586a103177aa709f5e63b267f1", .pieces = 51},
    {.kind = GeneratorKind::MottledStone, .name = "MottledStone", .smallest = 4, .largest = 20, .digest = "df5bed8f557efe6ecab0bde44074b93c"},
    {.kind = GeneratorKind::CraggyRock, .name = "CraggyRock", .smallest = 6, .largest = 36, .digest = "0ff13b27e3d3b19639ce657f46e01dd6"},
    {.kind = GeneratorKind::LiveRock, .name = "LiveRock", .smallest = 15, .largest = 16, .digest = "7442b9d817ff261452d6d018f53448a0"},

    // Wood
    {.kind = GeneratorKind::Driftwood, .name = "Driftwood", .smallest = 14, .largest = 45, .digest = "5f3ebc557394316c8bda41b3684535d3"},
    {.kind = GeneratorKind::Root, .name = "Root", .smallest = 12, .largest = 50, .digest = "0ee82d71a0587a6c5ae1f879e97b17ac", .hasTwoForms = true},

    // Corals and anemones
    {.kind = GeneratorKind::DomeCoral, .name = "DomeCoral", .smallest = 8, .largest = 26, .digest = "12190d104fa191b6d0258d8179253983"},
    {.kind = GeneratorKind::TubeCoral, .name = "TubeCoral", .smallest = 8, .largest = 30, .digest = "abfb6b06f20147faff7069d360bb322e", .hasTwoForms = true},
    {.kind = GeneratorKind::DiscCoral, .name = "DiscCoral", .smallest = 4, .largest = 14, .digest = "e1c73dfe05c3818b6995e3f7f602587a", .pieces = 500},
    {.kind = GeneratorKind::PlateCoral, .name = "PlateCoral", .smallest = 8, .largest = 30, .digest = "8c05b5271755c144b28bc5e8257ac8dc"},
    {.kind = GeneratorKind::LowAnemone, .name = "LowAnemone", .smallest = 4, .largest = 14, .digest = "5c2275b0e7e18a6ba2f3471f415d394d", .pieces = 160},
    {.kind = GeneratorKind::CarpetAnemone, .name = "CarpetAnemone", .smallest = 5, .largest = 18, .digest = "4499d921c2766336cf82ce23d1c05fee", .pieces = 160},
    {.kind = GeneratorKind::Anemone, .name = "Anemone", .smallest = 5, .largest = 16, .digest = "6880d8e512deca81014cd56c0931dc3a", .pieces = 160},

    // Canes and trees
    // A cane's first segment may be 2.5 cm short. A tree's leaves stand out of its size, and both children of a fork start from one ring.
    {.kind = GeneratorKind::Cane, .name = "Cane", .smallest = 12, .largest = 60, .digest = "00eed1c5d8fc7400f56ed0619d68af17",
     .fit = Fit::Height, .overhang = 0.21f},
    {.kind = GeneratorKind::DriedCane, .name = "DriedCane", .smallest = 12, .largest = 60, .digest = "192c4273d882f1b213ed73e50e50e2f1",
     .fit = Fit::Height, .overhang = 0.21f},
    {.kind = GeneratorKind::Tree, .name = "Tree", .smallest = 14, .largest = 40, .digest = "68575d98bb729f5b20534c72be717da3",
     .fit = Fit::Height, .closed = false, .overhang = 0.15f},
    {.kind = GeneratorKind::SeaFan, .name = "SeaFan", .smallest = 14, .largest = 36, .digest = "8cfdf1cc3fa70827ddcda5353baaad87",
     .fit = Fit::Height, .closed = false, .overhang = 0.1f},

    // Rock faces
    {.kind = GeneratorKind::LargePanel, .name = "LargePanel", .smallest = 200, .largest = 200, .digest = "725737a603d2f504e4b6010c0403c6da", .fit = Fit::Fixed, .overhang = 0.01f},
};
// clang-format on

void PrintTo(const KindCase& row, std::ostream* out) { *out << row.name; }

float Largest(const Vector3& v) { return std::max({v.x, v.y, v.z}); }

/// Positive when a closed mesh faces outwards.
float VolumeOf(const Mesh& mesh) {
    auto& at = mesh.Vertices();
    auto indices = mesh.Triangles();
    // Adds up the signed volumes of the tetrahedra between each triangle and the origin. The
    // corners (1, 0, 0), (0, 1, 0) and (0, 0, 1) give 1/6, and swapping two of them gives -1/6. In
    // a closed mesh the parts outside it cancel, so the origin may lie anywhere.
    float volume = 0;
    for (std::size_t i = 0; i < indices.size(); i += 3)
        volume += Vector3::Dot(at[indices[i]], Vector3::Cross(at[indices[i + 1]], at[indices[i + 2]])) / 6;
    return volume;
}

testing::AssertionResult IslandsLieApart(const QuadMesh& mesh) {
    auto& islands = mesh.Islands();
    for (std::size_t i = 0; i < islands.size(); ++i) {
        auto& rect = islands[i].atlasRect;
        // The condition is written as a negated whole so that a NaN, which fails any comparison,
        // counts as a failure. The test of the points below does the same.
        if (!(rect.x > 0 && rect.y > 0 && rect.width > 0 && rect.height > 0 && rect.XMax() < 1 && rect.YMax() < 1))
            return testing::AssertionFailure() << "Island " << i << " leaves the texture.";
        for (auto& point : islands[i].points) {
            if (!(point.x >= rect.x && point.y >= rect.y && point.x <= rect.XMax() && point.y <= rect.YMax()))
                return testing::AssertionFailure() << "A point lies outside island " << i;
        }
        // Looking only at earlier islands compares each pair once: island 2 with 0 and 1, island 1
        // with 0.
        for (std::size_t other = 0; other < i; ++other) {
            if (rect.Overlaps(islands[other].atlasRect))
                return testing::AssertionFailure() << "Islands " << other << " and " << i << " overlap.";
        }
    }
    return testing::AssertionSuccess();
}

template <class List> void Append(std::string& bytes, const List& list) {
    // Copies the elements as they lie in memory. Their type must therefore have no pointers and no
    // padding, or equal lists could give different bytes. An empty list is skipped, as its
    // `data()` may be null.
    if (!list.empty()) bytes.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(list[0]));
}

void AppendMesh(std::string& bytes, const Mesh& mesh) {
    // The order of these lists is part of every digest, so moving a line changes them all.
    Append(bytes, mesh.Vertices());
    Append(bytes, mesh.Normals());
    Append(bytes, mesh.Colors());
    Append(bytes, mesh.UVs(0));
    Append(bytes, mesh.UVs(1));
    Append(bytes, mesh.Triangles());
}

/// All that a generator makes without drawing.
std::string BytesOf(ProceduralGenerator& generator) {
    std::string bytes;
    // A sculpted generator adds its bake mesh, which carries the vertex tints, so a changed tint
    // shows in the digest as well.
    if (auto* sculpted = dynamic_cast<SculptedGenerator*>(&generator)) AppendMesh(bytes, *sculpted->BuildBakeMesh());
    AppendMesh(bytes, *generator.GetMesh());
    for (auto& collider : generator.GetColliderMeshes()) AppendMesh(bytes, *collider);
    if (auto& set = generator.GetScatterSet()) Append(bytes, set->instances);
    // The array deduces its element type, so both values must have the same one.
    Append(bytes, std::array{generator.Mass(), generator.BuildValue()});
    return bytes;
}

struct Kinds : ModelTest, testing::WithParamInterface<KindCase> {
    void ExpectSound(ProceduralGenerator& generator) {
        auto mesh = generator.GetMesh();
        // A failed assertion leaves only this helper. The caller goes on, and the rest here is
        // skipped for an unsound mesh.
        ASSERT_TRUE(MeshCheck::IsSound(*mesh));
        if (row.closed) {
            // Vertices count as one when they are within a millionth of the model's scale, so
            // large models get more room for rounding.
            EXPECT_THAT(MeshCheck::OpenEdges(*mesh, generator.Scale() * 1e-6f), testing::IsEmpty());
            EXPECT_GT(VolumeOf(*mesh), 0);
        }
        if (auto* sculpted = dynamic_cast<SculptedGenerator*>(&generator)) EXPECT_TRUE(IslandsLieApart(sculpted->GetQuadMesh()));

        auto size = generator.Size();
        auto miss = mesh->bounds.Size() - size;
        // Taking the largest of the difference and of its negative catches a mesh that is too big
        // as well as one too small, on whichever axis it misses most.
        EXPECT_LE(std::max(Largest(miss), Largest(-miss)), row.overhang * Largest(size));
        if (row.fit != Fit::Fixed) EXPECT_NEAR(row.fit == Fit::Height ? size.y : Largest(size), generator.Scale(), 0.001);
        EXPECT_GT(generator.Mass(), 0);

        auto colliders = generator.GetColliderMeshes();
        EXPECT_FALSE(colliders.empty());
        for (auto& collider : colliders) EXPECT_TRUE(MeshCheck::IsSound(*collider));
    }

    const KindCase& row = GetParam();
};

TEST_P(Kinds, AreSoundAtEverySeedAndSize) {
    // The lowest integer has no positive counterpart, so a seed that is negated carelessly would
    // show up here.
    for (auto variant : {0, 12345, INT32_MIN}) {
        for (float size : {row.smallest, row.largest}) {
            SCOPED_TRACE(testing::Message() << "variant " << variant << ", size " << size);
            auto generator = Create(row.kind, size, variant);
            ASSERT_TRUE(generator);
            ExpectSound(*generator);
            auto& set = generator->GetScatterSet();
            EXPECT_EQ(set.has_value(), row.pieces > 0);
            // The piece count is given for the smallest size, so at the largest only the presence
            // of a set is checked.
            if (set && size == row.smallest) EXPECT_THAT(set->instances.size(), testing::AnyOf(row.pieces, row.pieces - 1));
            // The size is ignored for these kinds, so a second round would test the same model
            // again.
            if (row.fit == Fit::Fixed) break;
        }
    }
}

TEST_P(Kinds, GrowTheSameBytesFromTheSameSeed) {
    // The first coin is false for variant 7, and true for variant 2.
    auto bytes = BytesOf(*Create(row.kind, row.smallest, 7)) + BytesOf(*Create(row.kind, row.largest, row.hasTwoForms ? 2 : 7));
    // The hash covers both sizes in one string, and a single changed bit in a vertex is enough to
    // fail. A kind with two forms uses variant 2 for the large model, so each side of the coin is
    // included.
    EXPECT_EQ(HashText::Md5Hex(bytes), row.digest);
}

TEST(KindCases, CoverTheKindsOfAllModels) {
    std::set<GeneratorKind> kinds;
    for (auto models : {StoneModels(), CoralModels(), BranchModels()})
        for (auto& model : models) kinds.insert(model.kind);
    // A kind that several models share is in the set once, and needs just one row.
    for (auto kind : kinds)
        EXPECT_TRUE(std::ranges::count(KindCases, kind, &KindCase::kind))
            << "GeneratorKind " << int(kind) << " has no case in tests/models/KindTests.cpp.";
    // The other direction: a row whose kind no model uses any more fails as well.
    for (auto& row : KindCases) EXPECT_TRUE(kinds.contains(row.kind)) << row.name << " has no model in a file of models/stock.";
}

// GoogleTest takes only letters, digits and underscores in these names and wants them unique,
// which binds the `name` column of the table.
INSTANTIATE_TEST_SUITE_P(, Kinds, testing::ValuesIn(KindCases), [](auto& info) { return std::string(info.param.name); });

}
