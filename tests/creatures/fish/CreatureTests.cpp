#include "creatures/fish/look/CreaturePartsView.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/PrimitiveColliders.h"
#include "genome/species/Cichlids.h"
#include "genome/species/SpeciesStock.h"
#include "genome/species/StampStock.h"
#include "support/CreatureFixture.h"
#include "support/MeshCheck.h"
#include "support/WorldFixture.h"
#include "world/ICreatureHolder.h"

namespace game {
namespace {

using namespace engine;
using species::RubyTetra;

constexpr ColorRemapPalette Blues{.red = {0, 0, 1, 1}, .green = {0, 0, 1, 1}, .yellow = {0, 0, 1, 1}};

struct CreatureTest : CreatureFixture {
    /// Returns a camera that looks at the origin from that far in front, and has rendered once.
    static Ref<Camera> WatchFrom(float distance) {
        auto camera = New<GameObject>()->AddComponent<Camera>();
        camera->farClipPlane = 10000;
        camera->GetTransform().SetPosition({0, 0, -distance});
        camera->Render();
        return camera;
    }
    static Picture PictureOf(const Ref<Texture>& texture) { return Picture(&dynamic_cast<RenderTexture&>(*texture)); }
};

TEST_F(CreatureTest, SizeAndSeedGiveTheKeys) {
    for (auto [asked, built] : {std::pair{7.3f, 7.5f}, {7.25f, 7.0f}, {12.5f, 12.0f}})
        EXPECT_EQ(Build(SolidFinned, asked)->GetSize(), built);
    auto fish = Build(SolidFinned, 4.4f, 2);
    EXPECT_EQ(fish->GetIdentity(), "SolidFinned&2");
    EXPECT_EQ(fish->MeshKey(), "SolidFinned&2&45");
    manager->Profile().variationEnabled = false;
    EXPECT_EQ(Build(SolidFinned, 4.4f, 2)->GetIdentity(), "SolidFinned&0");
}

TEST_F(CreatureTest, MeasuresAndRankFollowGrowth) {
    auto design = DrawDesign(SolidFinned);
    design->temperament.comparisonTrait = 1;
    auto& mouth = std::get<HingedMouth>(design->mouth);
    mouth.upperOpenAngle = 20;
    mouth.lowerOpenAngle = 40;
    auto bully = CreatureFactory::BuildCreature(design, 0, 5);
    auto flat = Build(BottomDweller, 10);
    EXPECT_FALSE(flat->IsOutclassedBy(*bully));

    bully->SetScale(2);
    EXPECT_TRUE(flat->IsOutclassedBy(*bully));
    EXPECT_FALSE(bully->IsOutclassedBy(*flat));
    // Jaws that open by 60 degrees gape by their own length.
    EXPECT_NEAR(bully->Measures().GetBiteMeasure(), 0.125f * Vector2::Distance(mouth.outline.FirstPoint(), mouth.Tip()), 1e-4f);
    EXPECT_EQ(flat->Measures().GetBiteMeasure(), 0);
    EXPECT_NEAR(flat->Measures().GetBodyMeasure(), 4, 0.1f);
}

TEST_F(CreatureTest, TwoOfAKindShareMeshAndTextures) {
    auto first = Build(RubyTetra, 5, 1);
    auto second = Build(RubyTetra, 5.1f, 1);
    auto larger = Build(RubyTetra, 8, 1);
    auto other = Build(RubyTetra, 5, 2);
    EXPECT_EQ(first->Look().GetSkinMesh(), second->Look().GetSkinMesh());
    EXPECT_NE(first->Look().GetSkinMesh(), larger->Look().GetSkinMesh());
    EXPECT_EQ(first->Look().Textures().Shown(), second->Look().Textures().Shown());
    EXPECT_EQ(first->Look().Textures().Shown(), larger->Look().Textures().Shown());
    EXPECT_NE(first->Look().Textures().Shown().colours, other->Look().Textures().Shown().colours);
    EXPECT_NE(first->Look().GetPartsMesh(), second->Look().GetPartsMesh());
}

TEST_F(CreatureTest, AHundredFishLeaveNothingBehind) {
    std::array designs{DrawDesign(RubyTetra), DrawDesign(BottomDweller)};
    auto rootCount = world.RootObjects().size();
    std::vector<WeakRef<Object>> made;
    std::vector<Ref<Creature>> school;
    for (int i = 0; i < 100; ++i) {
        auto fish = CreatureFactory::BuildCreature(designs[std::size_t(i % 2)], i % 3, float(5 + i % 4));
        fish->SetPosition({0, 0, float(10 * i)});
        auto& look = fish->Look();
        made.emplace_back(look.Textures().GetSharedColours());
        look.ApplyRandomRecolour(i);
        look.SetMarkings(std::array{MarkingStamp{.spriteId = StampStock::Star}});
        auto& material = look.Skin().GetMaterial();
        for (auto id : {ShaderProperties::MainTexture, ShaderProperties::NormalTexture, ShaderProperties::SheenTexture,
                        ShaderProperties::StampTexture})
            made.emplace_back(material.GetTexture(id));
        made.emplace_back(Ref<Object>(&material));
        made.emplace_back(look.GetSkinMesh());
        made.emplace_back(look.GetPartsMesh());
        for (auto& component : fish->GetGameObject().GetComponentsInChildren<Component>(true)) made.emplace_back(component);
        for (auto& hull : fish->GetGameObject().GetComponentsInChildren<MeshCollider>()) made.emplace_back(hull->SharedMesh());
        school.push_back(fish);
    }
    RunFrames();
    for (auto& fish : std::exchange(school, {})) Object::Destroy(&fish->GetGameObject());
    RunFrames();
    manager->PurgeCaches();
    RunFrames(2);

    EXPECT_EQ(std::ranges::count_if(made, [](auto& object) { return bool(object.Lock()); }), 0);
    EXPECT_EQ(world.RootObjects().size(), rootCount);
}

TEST_F(CreatureTest, AReleaseTooManyNeverFreesWhatIsInUse) {
    auto ofOldProfile = Build(RubyTetra);
    manager->SetActiveProfile(RenderStock::CreateProfile(RenderQuality::Small));
    auto leaving = Build(RubyTetra);
    auto staying = Build(RubyTetra);
    Remove(ofOldProfile);
    leaving->SetEnabled(false);
    leaving->Look().Release();
    Remove(leaving);
    manager->PurgeCaches();
    EXPECT_TRUE(Alive(staying->Look().GetSkinMesh()));
    EXPECT_TRUE(Alive(staying->Look().Textures().Shown().colours));
}

TEST_F(CreatureTest, AFailedBuildLeavesNothingBehind) {
    auto rootCount = world.RootObjects().size();
    EXPECT_THROW(Build(RubyTetra, 0.2f), ArgumentRangeError);
    auto stump = DrawDesign(RubyTetra);
    stump->swimSettings.segmentCount = 1;
    EXPECT_THROW(CreatureFactory::BuildCreature(stump, 0, 10), ArgumentRangeError);
    manager->finTemplate = {};
    EXPECT_THROW(Build(RubyTetra), NullReferenceError);

    RunFrames();
    manager->PurgeCaches();
    EXPECT_EQ(world.RootObjects().size(), rootCount);
    EXPECT_EQ(manager->MeshSetCache().Count() + manager->TextureSetCache().Count(), 0);
}

TEST_F(CreatureTest, AMovedFishTakesItsFinsAlong) {
    auto fish = Build(RubyTetra);
    fish->SetCamera(*WatchFrom(30));
    RunFrames(2);
    fish->SetPosition({0, 0, 40});
    RunFrames(2);
    ASSERT_TRUE(fish->Look().PartsView()->IsAnimated());
    for (auto& vertex : fish->Look().GetPartsMesh()->Vertices())
        ASSERT_LT(Vector3::Distance(vertex, fish->MidTransform().Position()), fish->GetSize());
}

TEST_F(CreatureTest, EverythingWorksWithAndWithoutFins) {
    for (auto& facts : {RubyTetra, SolidFinned}) {
        auto fish = Build(facts);
        auto& look = fish->Look();
        ASSERT_EQ(look.PartsView() != nullptr, !facts.fins.empty());
        EXPECT_EQ(fish->VertexCount() > look.GetSkinMesh()->VertexCount(), !facts.fins.empty());
        fish->SetCamera(*WatchFrom(30));
        fish->SetScale(1.5f);
        fish->SetPosition({3, 3, 3});
        fish->OnSceneSettled();
        fish->SetLayer(5);
        fish->SetHighlighted(true);
        fish->SetWeakness(7);
        fish->PrepareForCapture();
        EXPECT_FALSE(look.Skin().GetMaterial().IsKeywordEnabled(ShaderKeywords::FixedPose)) << "a screenshot leaves no trace";
        fish->PrepareForPortrait();
        fish->ApplyPalette(Blues);
        look.SetMarkings(std::array{MarkingStamp{.spriteId = StampStock::Dot}});
        fish->Detail().SetMode(DetailMode::Reduced);
        RunFrames(2);
        fish->SetHidden(true);
        RunFrames();

        EXPECT_LT(fish->GetTransform().Position().Magnitude(), 0.01f);
        EXPECT_FALSE(fish->GetGameObject().GetComponentInChildren<Renderer>());
        std::vector materials{&look.Skin().GetMaterial()};
        if (auto* fins = look.PartsView()) materials.push_back(&fins->GetMaterial());
        for (auto* material : materials) {
            for (auto keyword : {ShaderKeywords::Weak, ShaderKeywords::FixedPose, ShaderKeywords::Stamped})
                EXPECT_TRUE(material->IsKeywordEnabled(keyword));
            EXPECT_EQ(material->GetFloat(ShaderProperties::Weakness), 1);
            EXPECT_NE(material->MainTexture(), look.Textures().GetSharedColours());
        }
        Remove(fish);
    }
}

TEST_F(CreatureTest, EverySpeciesOfTheStockBuildsWithoutAComplaint) {
    world.drawMode = DrawMode::OnRequest;
    for (const auto& facts : SpeciesStock::All()) {
        SCOPED_TRACE(facts.name);
        auto fish = Build(facts, facts.bodySize);
        RunFrames(2);
        EXPECT_TRUE(MeshCheck::IsSound(*fish->Look().GetSkinMesh()));
        if (!facts.fins.empty()) EXPECT_TRUE(MeshCheck::IsSound(*fish->Look().GetPartsMesh()));
        Remove(fish);
    }
    for (const auto& entry : world.log.Entries()) ADD_FAILURE() << entry.text;
}

TEST_F(CreatureTest, DetailFollowsTheSizeOnTheScreen) {
    auto fish = Build(RubyTetra);
    auto& skin = fish->Look().Skin();
    auto far = WatchFrom(2000);
    auto near = WatchFrom(30);
    fish->UpdateDetail(*far);
    EXPECT_FALSE(fish->Body().IsActive());
    fish->UpdateDetail(*near);
    RunFrames(3);
    EXPECT_TRUE(skin.IsSkinned() && fish->Body().IsActive()) << "coming back in time stops the switch";

    fish->UpdateDetail(*WatchFrom(-30));
    EXPECT_TRUE(skin.IsSkinned());
    RunFrames(2);
    EXPECT_FALSE(skin.IsSkinned() || fish->Look().GetPartsModel()->IsDetached());

    fish->SetPosition({0, 5000, 0});
    RunFrames(3);
    fish->SetPosition({});
    fish->UpdateDetail(*near);
    EXPECT_EQ(fish->Detail().GetMode(), DetailMode::Reduced) << "a fish that nobody saw keeps its mode";
}

TEST_F(CreatureTest, FinsStayOnTheBodyInBothModes) {
    auto fish = Build(RubyTetra);
    WatchFrom(200);
    auto& fins = *fish->Look().GetPartsModel();
    auto finCentre = [&] {
        Vector3 sum;
        for (auto& vertex : fins.GetMesh()->Vertices()) sum += fins.GetTransform().TransformPoint(vertex);
        return fish->GetTransform().InverseTransformPoint(sum / float(fins.GetMesh()->VertexCount()));
    };
    RunFrames(30);
    auto atRest = finCentre();
    float scale = 1;
    for (auto mode : {DetailMode::Reduced, DetailMode::Full, DetailMode::Reduced}) {
        fish->Detail().SetMode(mode);
        RunFrames(3);
        fish->SetScale(scale += 0.5f);
        fish->SetPosition({10 * scale, 0, 0});
        fish->SetRotation(Quaternion::Euler(0, 50 * scale, 0));
        RunFrames(100);
        EXPECT_LT(Vector3::Distance(finCentre(), atRest), 0.3f) << scale;
    }
}

TEST_F(CreatureTest, FinsFoldWhenSpent) {
    auto design = DrawDesign(RubyTetra);
    for (auto& fin : design->parts) fin.blendFactor = 0;
    auto fish = CreatureFactory::BuildCreature(design, 0, 10);
    WatchFrom(30);
    auto& fins = *fish->Look().PartsView();
    auto heightAfter = [&](int frames) {
        RunFrames(frames);
        return std::ranges::max(fins.GetMesh()->Vertices(), {}, &Vector3::y).y;
    };
    float spread = heightAfter(50);
    fish->SetWeaknessRaw(1);
    float folded = heightAfter(100);
    EXPECT_LT(folded, spread - 0.1f);
    fish->SetWeaknessRaw(0);
    EXPECT_NEAR(heightAfter(100), spread, 0.05f);
    fins.SetRightPectoralFold(0.25f);
    EXPECT_EQ(fins.GetFold(FinKind::MirroredPectoral), 0.75f);
}

TEST_F(CreatureTest, LongFinsFoldAtAStoneAndSpreadAgain) {
    auto fish = Build(species::MoonAngel);
    fish->SetFrozen(true);
    WatchFrom(40);
    auto stone = New<GameObject>()->AddComponent<SphereCollider>();
    stone->GetGameObject().SetLayer(manager->Profile().itemLayer);
    stone->SetRadius(3);
    auto& dorsal = fish->Look().GetPartsModel()->Folds().front();
    for (auto [height, expected] : {std::pair(50.0f, 0.0f), {9.0f, 0.5f}, {50.0f, 0.0f}}) {
        stone->GetTransform().SetPosition({7, height, 0});
        RunFrames(30);
        EXPECT_NEAR(dorsal.amount, expected, 0.11f) << height;
    }
}

TEST_F(CreatureTest, RecolouringIsPrivateAndCanBeTakenBack) {
    world.drawMode = DrawMode::OnRequest;
    auto fish = Build(RubyTetra);
    auto& look = fish->Look();
    auto shown = [&] { return look.Skin().GetMaterial().MainTexture(); };
    auto blueness = [](const Ref<Texture>& texture) {
        auto picture = PictureOf(texture);
        float sum = 0;
        for (int i = 0; i < picture.Width() * picture.Height(); ++i) {
            auto pixel = picture.At(i % picture.Width(), i / picture.Width());
            sum += pixel.b - pixel.r;
        }
        return sum;
    };
    auto shared = shown();
    float original = blueness(shared);
    look.ApplyRandomRecolour(4);
    auto random = fish->GetState();
    fish->ApplyPalette(Blues);
    fish->ApplyPalette(ColorRemapPalette::Default());
    EXPECT_EQ(fish->GetState(), Blues);
    EXPECT_GT(blueness(shown()), original + 10);
    EXPECT_EQ(blueness(shared), original);

    look.ClearRecolour();
    EXPECT_EQ(shown(), shared);
    EXPECT_FALSE(look.HasRecolour());
    look.ApplyRandomRecolour(4);
    EXPECT_EQ(fish->GetState(), random);
}

TEST_F(CreatureTest, OnlyTheLatestStampsAreWorn) {
    world.drawMode = DrawMode::OnRequest;
    auto fish = Build(SolidFinned);
    auto& look = fish->Look();
    look.SetMarkings(std::array{MarkingStamp{.spriteId = StampStock::Dot, .position = {0.25f, 0.5f}, .size = 0.3f}});
    look.SetMarkings(std::array{MarkingStamp{.spriteId = 999, .position = {0.25f, 0.5f}},
                                MarkingStamp{.spriteId = StampStock::Dot, .position = {0.75f, 0.5f}, .size = 0.3f}});
    auto texture = look.Skin().GetMaterial().GetTexture(ShaderProperties::StampTexture);
    auto picture = PictureOf(texture);
    EXPECT_THAT(picture.At(picture.Width() / 4, picture.Height() / 2), LooksLike(Color::clear));
    EXPECT_THAT(picture.At(picture.Width() * 3 / 4, picture.Height() / 2), LooksLike(Color::white));

    look.SetMarkings({});
    EXPECT_FALSE(look.IsMarked() || Alive(texture) || look.Skin().GetMaterial().IsKeywordEnabled(ShaderKeywords::Stamped));
}

TEST_F(CreatureTest, TheStampCatalogueKnowsItsEntries) {
    auto catalogue = StampCatalog::Instance();
    auto dot = catalogue->GetIdMap().Get(StampStock::Dot);
    EXPECT_FALSE(catalogue->IsSecondary(dot));
    EXPECT_TRUE(catalogue->IsSecondary(catalogue->GetIdMap().Get(StampStock::Bolt)));
    EXPECT_FALSE(catalogue->IsSecondary({.id = StampStock::Bolt, .sprite = dot.sprite}));
    using Lists = std::array<StampCatalog::Entries, 4>;
    expectedError = "Two stamps";
    EXPECT_EQ(New<StampCatalog>(StampCatalog::Entries{dot, {.id = dot.id}}, Lists())->GetById(dot.id), dot.sprite);
    EXPECT_FALSE(Alive(New<GameObject>()->AddComponent<StampCatalog>(StampCatalog::Entries(), Lists())));
}

struct Holder : ICreatureHolder {
    void SetOccupant(const Ref<ISceneCreature>& creature) override {
        if (!creature && occupant) lastPalette = occupant->GetState();
        occupant = creature;
    }
    float GetWeakness() const override { return weakness; }
    float GetCapacity() const override { return 0; }
    bool CanInteract(int) const override { return true; }
    bool Interact(int) override { return true; }
    void SetFrozen(bool value) override { frozen = value; }

    float weakness = 0;
    Ref<ISceneCreature> occupant;
    std::optional<ColorRemapPalette> lastPalette;
    bool frozen = false;
};

/// A host that only remembers what it was given.
struct EditedHost : SceneHost {
    EditedHost() { mode_ = HostMode::EditFish; }
    void AddCreature(const Ref<ISceneCreature>& creature) override { added = creature; }
    std::optional<ScenePose> FindFreePose(const Bounds&) const override { return ScenePose{{4, 5, 6}, {}}; }

    Ref<ISceneCreature> added;
};

struct HostedCreatureTest : WorldFixture {
    HostedCreatureTest() {
        CreatureStock::AddToScene();
        SpeciesStock::AddToScene();
    }
};

TEST_F(HostedCreatureTest, SpawnsByNameIntoItsHostAndIsResizedAlike) {
    auto host = Add<EditedHost>();
    auto fish = CreatureFactory::SpawnByName("RubyTetra", host, {.variant = 3, .size = 4, .palette = Blues});
    EXPECT_EQ(host->added.Get(), fish.Get());
    EXPECT_TRUE(fish->IsFrozen());
    fish->SetHost(host);
    fish->OnSceneSettled();
    EXPECT_LT(Vector3::Distance(fish->Body().GetTailPosition(), {8, 5, 6}), 0.01f);

    auto larger = New<CreatureFactory>()->CreateResized(*fish, 6);
    EXPECT_EQ(larger->GetIdentity(), "RubyTetra&3");
    EXPECT_EQ(larger->GetSize(), 6);
    EXPECT_EQ(larger->GetState(), Blues);
    EXPECT_FALSE(CreatureFactory::SpawnByName("Nobody", host, {}));
    EXPECT_FALSE(CreatureFactory::InstantiateByName({}, host, {}));
}

TEST_F(HostedCreatureTest, ReadsItsWeaknessWhileTimeRunsAndTellsItsHolder) {
    auto source = New<PlainSceneSource>();
    auto holder = New<Holder>();
    auto fish = CreatureFactory::SpawnByName("RubyTetra", {}, {});
    EXPECT_FALSE(fish->CanInteract());
    fish->SetHost(&Show(source));
    fish->SetHolder(holder);
    holder->SetOccupant(fish);
    holder->weakness = 0.95f;
    source->isActive = false;
    RunFrames(60);
    EXPECT_TRUE(fish->CanInteract());
    source->isActive = true;
    RunFrames(60);
    EXPECT_FALSE(fish->CanInteract() || fish->IsSpent());

    fish->SetPaused(true);
    EXPECT_TRUE(holder->frozen);
    fish->ApplyPalette(Blues);
    Object::Destroy(&fish->GetGameObject());
    RunFrames();
    EXPECT_FALSE(holder->occupant);
    EXPECT_EQ(holder->lastPalette, Blues) << "the fish is still whole when its holder is notified";
}

}
}
