#include "core/values/SeededRandom.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PrimitiveColliders.h"
#include "engine/view/Camera.h"
#include "models/scatter/ShapeRegistry.h"
#include "records/catalogue/SkipWatch.h"
#include "scenes/tank/ItemPlacement.h"
#include "support/ShownTankFixture.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"
#include "world/items/DressablePart.h"
#include "world/lights/HostLights.h"
#include "world/lights/LightDefinition.h"
#include "world/manager/WorldOptions.h"
#include "world/walls/BackgroundWall.h"

namespace game {
namespace {

using namespace engine;
using enum WallBackgroundKind;

constexpr auto Stone = "RiverStone", Plant = "DwarfGrass", Tetra = "LanternTetra", Crab = "RedClawCrab";

struct ShownTank : ShownTankFixture {
    Ref<Decoration> PutItem(const char* key, const Ref<Shared>& context = {}) { return Put(tank->GetDecorations(), NewItem(key), context); }
    Ref<Fish> PutFish(const char* key, const Ref<Shared>& context = {}) { return Put(tank->GetFish(), NewFish(key), context); }
    Ref<WallBackground> PutWall(WallBackgroundKind kind, const char* key) { return Put(tank->GetWallBackgrounds(), NewWall(kind, key)); }
    Ref<DressablePart> ItemAt(int index) { return SceneDecoration::Of(*tank->GetDecorations().Items()[index]).Item(); }
    Ground& GroundRecord() { return *tank->GetGroundSlot().CurrentRecord(); }

    template <class Part> static int CountAlive() {
        return int(std::ranges::count_if(FindObjectsOfType<Part>(), [](auto& part) { return Alive(part); }));
    }

    void ExpectSceneHoldsExactlyTheRecords() {
        auto& contents = Host().Contents();
        EXPECT_EQ(std::ssize(contents.Creatures()), tank->GetFish().Items().Count());
        for (auto& fish : tank->GetFish().Items()) EXPECT_THAT(contents.Creatures(), testing::Contains(SceneFish::Of(*fish).GetCreature()));

        const int items = tank->GetDecorations().Items().Count();
        EXPECT_EQ(std::ssize(contents.SceneObjects()), items);
        EXPECT_EQ(CountAlive<PlacedItem>(), items);
        for (int index = 0; index < items; ++index) EXPECT_TRUE(contents.HasSceneObject(ItemAt(index)) && ItemAt(index)->IsBuilt());

        auto wall = Content().FirstWallBackground();
        const bool isRelief = dynamic_cast<SceneModelledWallBackground*>(wall);
        EXPECT_EQ(Host().IsBackClosed(), wall != nullptr);
        ASSERT_EQ(CountAlive<BackgroundWall>(), int(isRelief));
        if (isRelief) EXPECT_EQ(As<BackgroundWall>(Host().GetBackgroundWall())->Owner().Get(), dynamic_cast<IBackgroundWallOwner*>(wall));
        EXPECT_EQ(CountAlive<GroundBuilder>(), 1);
    }

    template <class List> static void ChangeAtRandom(List& list, const typename List::Item& record, SeededRandom& random) {
        const int count = list.Items().Count();
        const int change = count == 0 ? 0 : random.Next(3);
        if (change == 0) Put(list, record);
        else if (change == 1) EXPECT_EQ(int(list.Remove(list.Items()[random.Next(count)])), 0);
        else EXPECT_EQ(int(list.Replace(list.Items()[random.Next(count)], record)), 0);
    }

    void ChangeAtRandom(SeededRandom& random) {
        switch (random.Next(5)) {
            case 0: return ChangeAtRandom(tank->GetFish(), NewFish(Tetra), random);
            case 1: return ChangeAtRandom(tank->GetDecorations(), NewItem(random.NextBool() ? Stone : "Bubbles"), random);
            case 2: return ChangeAtRandom(tank->GetDecorations(), NewItem(Plant), random);
            case 3:
                return ChangeAtRandom(tank->GetWallBackgrounds(),
                                      random.NextBool() ? NewWall(Modelled, "Slate") : NewWall(Coloured, "Painted"), random);
            default: EXPECT_EQ(int(tank->GetGroundSlot().Replace(New<Ground>(play.game, GroundRecord().ToSeed()))), 0);
        }
    }
};

TEST_F(ShownTank, HoldsExactlyTheRecordsAfterAnyChanges) {
    PutItem(Stone);
    PutFish(Tetra);
    PutWall(Modelled, "Slate");
    SeededRandom random(1);
    for (int round = 0; round < 3; ++round) {
        SCOPED_TRACE(round);
        // The first changes come before any part has arrived, and the last ones after the scene is complete.
        BeginShowing();
        for (int step = 0; step < 4; ++step) {
            for (int change = 0; change < 3; ++change) ChangeAtRandom(random);
            if (step < 2) RunFrames();
            else FinishLoading();
        }
        RunFrames(3);
        ExpectSceneHoldsExactlyTheRecords();
    }
}

TEST_F(ShownTank, FinishesLoadingWhenWhatItWaitsForIsRemovedAndLeavesNothingBehind) {
    auto stone = PutItem(Stone);
    auto fish = PutFish(Tetra);
    auto wall = PutWall(Modelled, "Slate");
    SceneDecoration::Of(*stone).SetPose(ItemPose());
    BeginShowing();
    manager->ShowSource({});
    EXPECT_EQ(CountAlive<PlacedItem>(), 0);

    BeginShowing();
    tank->GetDecorations().Remove(stone);
    tank->GetFish().Remove(fish);
    tank->GetWallBackgrounds().Remove(wall);
    FinishLoading();
    ExpectSceneHoldsExactlyTheRecords();

    // The host goes on asking about a tank that the game has dropped.
    WeakRef dropped(std::exchange(tank, {}));
    EXPECT_FALSE(Host().IsMemberActive());
    manager->ShowSource({});
    RunFrames(2);
    EXPECT_FALSE(dropped.Lock());
}

// No frame runs here: a crab's model takes long to make.
TEST_F(ShownTank, HoldsAWalkerBeforeItsModelHasArrived) {
    ShowTank();
    auto crab = PutFish(Crab);
    ExpectSceneHoldsExactlyTheRecords();
    EXPECT_TRUE(SceneFish::Of(*crab).GetCreature()->IsPlaceholder());
    tank->GetFish().Remove(crab);
    ExpectSceneHoldsExactlyTheRecords();
}

TEST_F(ShownTank, ANewGroundInPlaceOfOneThatDoesntFitHasNoneOfItsPlants) {
    ShowTank();
    auto hasMoss = [&] {
        const auto stored = Host().GetGround()->Dressing().Store();
        auto anchors = stored.TryGetValue("Moss");
        return anchors && !anchors->empty();
    };
    Host().GetGround()->AddScatter({{-12, 5, -5}, Vector3::down}, {.spread = 1, .densityCap = 1}, ShapeRegistry::TryGet("Moss"));
    EXPECT_TRUE(hasMoss());
    auto saved = Saved();
    saved.shape.measures[0] *= 1.5f;
    Load(saved);
    ShowTank();
    EXPECT_FALSE(hasMoss());
}

TEST_F(ShownTank, EditsSurviveSavingCopyingAndLoading) {
    PutItem(Stone);
    SceneDecoration::Of(*PutItem(Plant)).SetPose(ItemPose{.position = {-6, 12, 0}});
    auto fish = PutFish(Tetra);
    PutWall(Modelled, "Slate")->GetService().SetChoice(4);
    ShowTank();

    shell->pointer = Vector2(manager->GetCameraRig().GetCamera().WorldToScreenPoint({-8, -10, 0}));
    const auto flat = Host().GetGround()->Cells();
    EXPECT_EQ(GroundRecord().GetService().Use(GroundTool::Raise), GroundStatus::Done);
    EXPECT_NE(Host().GetGround()->Cells(), flat);
    ItemAt(0)->SetPose({9, -6, 1}, Quaternion::Euler(20, 130, 5));
    const auto moss = ShapeRegistry::TryGet("Moss");
    const DressingStroke stroke{.spread = 1, .densityCap = 1};
    Host().GetGround()->AddScatter({{-12, 5, -5}, Vector3::down}, stroke, moss);
    ItemAt(0)->PaintByRay({{9, 12, 1}, Vector3::down}, stroke, moss);
    As<StrewnPart>(Host().GetBackgroundWall())->AddScatter({{0, 5, -9}, Vector3::forward}, stroke, moss);
    Host().Contents().ClearDressing();
    Host().Contents().RegenerateDressing();
    Host().Contents().EvaluateProbes();
    EXPECT_EQ(fish->TryFill(fish->GetService().RandomSlots(3)), ChangeStatus::Done);

    auto look = [&] {
        auto wall = As<BackgroundWall>(Host().GetBackgroundWall());
        auto anchors = [](auto part) { return part->Dressing().Store().Get("Moss"); };
        return std::tuple(ItemAt(0)->GetPosition(), ItemAt(1)->GetPosition(), Host().GetGround()->Cells(), anchors(ItemAt(0)),
                          anchors(Host().GetGround()), anchors(wall), wall->Seed(), Content().ScatterCounts().Get("Moss"),
                          Host().Contents().Creatures().at(0)->GetState().value());
    };
    const auto edited = look();
    const auto saved = Saved();

    // Never shown, and saved again: the same bytes, and the same effect on the water.
    const auto effect = tank->GetDressingSlot().CurrentRecord()->GetService().ReadWaterEffect();
    EXPECT_NE(effect, WaterEffect());
    Load(saved);
    EXPECT_TRUE(Saved() == saved);
    EXPECT_EQ(tank->GetDressingSlot().CurrentRecord()->GetService().ReadWaterEffect(), effect);

    tank = tank->Clone(play.game, false);
    BeginShowing();
    EXPECT_EQ(Saved().serviceState, saved.serviceState);
    FinishLoading();
    EXPECT_TRUE(look() == edited);
    EXPECT_LT(Quaternion::Angle(ItemAt(0)->GetRotation(), Quaternion::Euler(20, 130, 5)), 0.1f);
    EXPECT_EQ(Saved().records.decorations[0].serviceState, saved.records.decorations[0].serviceState);
}

TEST_F(ShownTank, LoadsWhateverItIsGivenAndKeepsWhatItCantShow) {
    manager->Options().SetFishLimit(3);
    for (auto key : {Tetra, Tetra, Tetra}) PutFish(key);
    PutItem(Stone);
    SceneDecoration::Of(*PutItem(Stone)).SetPose(ItemPose{.position = {0, 1e6f, 0}});
    auto saved = Saved();
    saved.records.decorations[0].serviceState = BytesOf("\x09\0 of a newer game");
    saved.records.ground->serviceState.pop_back();
    saved.serviceState = BytesOf("\xFF\xFF\xFF\xFF");
    saved.valuePair.baseThickness = NAN;
    Load(saved);
    EXPECT_EQ(Warnings("can't be read"), 3);
    EXPECT_EQ(Saved().records.decorations[0].serviceState, saved.records.decorations[0].serviceState);
    const SkipWatch watch;
    Load(Saved());
    EXPECT_FALSE(watch.SawSkip()) << "the damaged ground was reported when it was first loaded";

    auto lost = New<DecorationData>();
    lost->identity = {IdentityKind::DecorationModel, "Lost"};
    auto unknown = Put(tank->GetDecorations(), play.NewRecord<DecorationModule>(*tank, play.Links().Get(lost)));
    SceneDecoration::Of(*unknown).SetPose(ItemPose());
    manager->Options().SetFishLimit(2);
    ShowTank();
    EXPECT_EQ(Warnings("lies outside"), 1);
    EXPECT_EQ(Warnings("the scene can't make Lost"), 1);
    EXPECT_EQ(Warnings("the scene is full"), 1);
    for (int index : {0, 1}) EXPECT_TRUE(Host().ContainsPoint(ItemAt(index)->GetPosition()));
    EXPECT_EQ(Saved().records.decorations.size(), 3u);
    EXPECT_EQ(Saved().records.fish.size(), 3u);
    EXPECT_EQ(Content().FreeCapacity(), 0);
    EXPECT_EQ(tank->GetFish().CanAdd(NewFish(Tetra)), SetCodes::AddCode::Full);

    // The fish that was left out takes the place of one that goes.
    tank->GetFish().Remove(tank->GetFish().Items()[0]);
    for (auto& fish : tank->GetFish().Items()) EXPECT_TRUE(SceneFish::Of(*fish).GetCreature());
}

TEST_F(ShownTank, StoresTheCountsOfItsDressing) {
    // clang-format off
    const auto moss = BytesOf("\1\0\0\0" "\4Moss" "\5\0\0\0"), none = BytesOf("\0\0\0\0");
    const std::tuple<Bytes, std::uint16_t, Bytes> cases[]{
        {moss, 9, moss},
        {moss, 8, none},
        {BytesOf("\2\0\0\0" "\4Gone" "\1\0\0\0" "\4Moss" "\5\0\0\0"), 16, moss},
        {BytesOf("\2\0\0\0" "\4Moss" "\1\0\0\0" "\4Moss" "\5\0\0\0"), 16, moss},
        {BytesOf("\xFF\xFF\xFF\x7F" "\4Moss" "\5\0\0\0" "\4Mo"), 16, moss},
        {BytesOf("\xFF\xFF\xFF\xFF" "\4Moss" "\5\0\0\0"), 16, none},
    };
    // clang-format on
    for (auto& [bytes, version, exported] : cases) {
        Content().RestoreState(bytes, version);
        EXPECT_EQ(Content().ExportState(), exported);
    }
}

TEST_F(ShownTank, PutsANewItemOnTheGroundUnderThePointer) {
    ShowTank();
    auto& ground = *Host().GetGround();
    auto heightAt = [&](const Vector3& point) { return ground.SampleWorldHeight(point.x, point.z, Host().GetVolumeBounds()); };
    auto pointerAt = [&](Vector3 point) {
        return New<PointerContext>(Vector2(manager->GetCameraRig().GetCamera().WorldToScreenPoint(point)));
    };
    PutItem(Plant, pointerAt({-10, heightAt({-10, 0, 0}), 0}));
    auto stone = PutItem(Stone, pointerAt({60, 0, 0}));
    RunFrames(3);

    const auto plant = ItemAt(0)->GetPosition();
    EXPECT_NEAR(plant.x, -10, 1);
    EXPECT_NEAR(plant.y, heightAt(plant), 0.5f);
    auto boundsOf = [&](int index) {
        auto& colliders = ItemAt(index)->Colliders();
        auto bounds = colliders.front()->GetBounds();
        for (auto& collider : colliders) bounds.Encapsulate(collider->GetBounds());
        return bounds;
    };
    auto expectOnGround = [&](int index) {
        const auto bounds = boundsOf(index);
        EXPECT_NEAR(bounds.Min().y, heightAt(bounds.center), 0.5f) << index;
        EXPECT_LT(Vector3::Max(bounds.Max(), -bounds.Min()).x, 20.1f) << index;
        EXPECT_GT(bounds.Min().z, -10.1f) << index;
    };
    EXPECT_GT(ItemAt(1)->GetPosition().x, 19 - stone->Size());
    expectOnGround(1);

    // At the front glass, where it shows the ground from the side, and then at the same place again: no stone is inside the other, but for
    // where they touch.
    const Vector3 atGlass{0, Host().GetFloorHeight() + 0.5f, -10};
    for (int index : {2, 3}) {
        PutItem(Stone, pointerAt(atGlass));
        RunFrames(3);
        EXPECT_LT(std::abs(ItemAt(index)->GetPosition().x), stone->Size()) << index;
    }
    expectOnGround(2);

    Vector3 behind(ItemAt(2)->GetPosition().x, 0, 4);
    behind.y = heightAt(behind);
    auto first = PutItem(Plant, pointerAt(behind));
    RunFrames(3);
    const auto hidden = ItemAt(4)->GetPosition();
    EXPECT_NEAR(hidden.z, 4, 2) << "plants grow behind a stone, not on it";
    EXPECT_NEAR(hidden.y, heightAt(hidden), 0.5f);
    // The ray to the stone's top passes above all of the ground.
    tank->GetDecorations().Remove(first);
    const auto hiding = boundsOf(2);
    PutItem(Plant, pointerAt({hiding.center.x, hiding.Max().y - 0.2f, hiding.center.z}));
    RunFrames(3);
    const auto further = ItemAt(4)->GetPosition();
    EXPECT_GT(further.z, hiding.Max().z - 0.5f);
    EXPECT_NEAR(further.y, heightAt(further), 0.5f);

    for (auto& one : ItemAt(2)->Colliders()) {
        for (auto& other : ItemAt(3)->Colliders()) {
            auto &pose = one->GetTransform(), &otherPose = other->GetTransform();
            auto overlap =
                Physics::ComputePenetration(*one, pose.Position(), pose.Rotation(), *other, otherPose.Position(), otherPose.Rotation());
            EXPECT_LT(overlap ? overlap->distance : 0, stone->Size() / 16) << "stones only lean against each other";
        }
    }

    // The face of a stone pushes others towards the glass, but not through it.
    for (float depth : {-5.5f, -4.0f, -2.0f}) {
        while (!tank->GetDecorations().Items().IsEmpty()) tank->GetDecorations().Remove(tank->GetDecorations().Items()[0]);
        PutItem(Stone, pointerAt({9, heightAt({9, 0, depth}), depth}));
        RunFrames(3);
        const auto face = boundsOf(0);
        PutItem(Stone, pointerAt({face.center.x, Mathf::Lerp(face.Min().y, face.Max().y, 0.3f), face.Min().z}));
        RunFrames(3);
        EXPECT_GT(boundsOf(1).Min().z, -10.1f) << depth;
    }
}

TEST_F(ShownTank, PutsWhatHasNoPointerIntoTheMiddleOfTheView) {
    ShowTank();
    auto& camera = manager->GetCameraRig().GetCamera();
    camera.fieldOfView /= 2;
    for (int count = 0; count < 5; ++count) {
        const auto place = SceneDecoration::Of(*PutItem(Plant)).State().pose->position;
        EXPECT_NEAR(camera.WorldToViewportPoint(place).x, 0.5f, 0.25f);
    }
}

TEST_F(ShownTank, PutsPlantsOnTheGroundBelowABranch) {
    ShowTank();
    auto branch = New<GameObject>();
    branch->SetLayer(manager->Layers().itemLayer);
    branch->GetTransform().SetPosition({0, 5, 5});
    branch->AddComponent<BoxCollider>()->SetSize({40, 1, 10});   // above the rear half
    const Vector3 edge(0, Host().GetGround()->SampleWorldHeight(0, -0.2f, Host().GetVolumeBounds()), -0.2f);
    const auto pointer = New<PointerContext>(Vector2(manager->GetCameraRig().GetCamera().WorldToScreenPoint(edge)));
    for (auto& context : {Ref<Shared>(pointer), Ref<Shared>(), Ref<Shared>(), Ref<Shared>()}) {
        auto plant = PutItem(Plant, context);
        RunFrames(3);
        EXPECT_LT(SceneDecoration::Of(*plant).State().pose->position.y, 0) << bool(context);
        tank->GetDecorations().Remove(plant);
    }
}

TEST_F(ShownTank, PutsANewCreatureWhereThePointerIs) {
    ShowTank();
    auto& camera = manager->GetCameraRig().GetCamera();
    const Vector3 onGround(10, Host().GetGround()->SampleWorldHeight(10, 4, Host().GetVolumeBounds()), 4);
    const std::tuple<const char*, Vector3, float> drops[] = {{Tetra, {-12, 3, 0}, 2},
                                                             {Tetra, {0, 6, 0}, 2},
                                                             {"SunDiscus", {19, 2, 0}, 10},
                                                             {Crab, onGround, 3},
                                                             {"Axolotl", {-8, onGround.y, -2}, 8}};
    for (auto& [species, place, reach] : drops) {
        SCOPED_TRACE(species);
        auto fish = PutFish(species, New<PointerContext>(Vector2(camera.WorldToScreenPoint(place))));
        RunFrames();   // prepared creatures arrive
        const auto middle = SceneFish::Of(*fish).GetCreature()->MidTransform().Position();
        EXPECT_LT(Vector3::Distance(middle, place), reach);
        EXPECT_TRUE(Host().ContainsPoint(middle));
    }
}

TEST_F(ShownTank, WhatThePointerMovesAndPaintsIsSaved) {
    auto onScreen = [&](const Vector3& point) { return Vector2(manager->GetCameraRig().GetCamera().WorldToScreenPoint(point)); };
    auto dressing = [&]() -> auto& { return SceneDressing::Of(*tank->GetDressingSlot().CurrentRecord()); };
    EXPECT_EQ(dressing().Plant(), DressingStatus::CannotStrew);
    auto& fish = SceneFish::Of(*PutFish(Tetra));
    ShowTank();
    RunFrames(2);
    EXPECT_EQ(SceneTank::PickFishAt(onScreen(fish.GetCreature()->MidTransform().Position())).Get(), &fish);

    Host().SetMode(HostMode::EditDecorations);
    auto stone = PutItem(Stone, New<PointerContext>(onScreen({0, -8, 0})));
    RunFrames(4);
    ASSERT_TRUE(Host().Selection().GetSelected() == ItemAt(0));
    const auto start = ItemAt(0)->GetPosition();
    EXPECT_EQ(SceneTank::PickDecorationAt(onScreen(start)).Get(), &SceneDecoration::Of(*stone));

    auto& gizmo = EditingTools::Of(*manager).Gizmo();
    const auto arrowHead = start + Vector3::up * gizmo.GetGizmoScale().y;
    shell->pointer = onScreen(arrowHead);
    ASSERT_TRUE(gizmo.BeginGizmoDrag());
    shell->pointer = onScreen(arrowHead + Vector3::up * 4);
    RunFrames();
    gizmo.UpdateGizmoDrag();
    const auto moved = ItemAt(0)->GetPosition();
    EXPECT_NEAR(moved.y, start.y + 4, 0.5f);
    Load(Saved());
    ShowTank();
    EXPECT_EQ(ItemAt(0)->GetPosition(), moved);

    Host().SetMode(HostMode::EditDressing);
    shell->pointer = onScreen({12, Host().GetGround()->SampleWorldHeight(12, 0, Host().GetVolumeBounds()), 0});
    EXPECT_EQ(dressing().Plant(), DressingStatus::Done);
    Load(Saved());
    ShowTank();
    EXPECT_TRUE(dressing().HasAny());
    EXPECT_EQ(dressing().ClearAll(), DressingStatus::Done);
    EXPECT_FALSE(dressing().HasAny());
}

TEST_F(ShownTank, BuildsAnewWhatHasGrown) {
    auto plant = PutItem(Plant);
    auto fish = PutFish(Tetra);
    fish->SetSize(fish->GetData().size.range.minimum);
    ShowTank();
    tank->GetEquipment().SetRunning(true);
    const auto place = ItemAt(0)->GetPosition();
    plant->SetSize(plant->Size() + 1);
    fish->SetSize(fish->GetData().size.range.maximum);

    int calls = 0;
    Content().SpanAdvanced(TimeSpanKind::Day, [&] { ++calls; });
    EXPECT_EQ(calls, 0);
    RunFrames(3);
    EXPECT_EQ(calls, 1);
    ExpectSceneHoldsExactlyTheRecords();
    EXPECT_EQ(ItemAt(0)->Size(), plant->Size());
    EXPECT_LT(Vector3::Distance(ItemAt(0)->GetPosition(), place), 0.1f);
    EXPECT_NEAR(SceneFish::Of(*fish).GetCreature()->GetSize(), fish->Size(), 0.25f);

    plant->SetSize(plant->Size() + 1);
    Content().SpanAdvanced(TimeSpanKind::Day, [&] { ++calls; });
    manager->ShowSource({});
    EXPECT_EQ(calls, 2);
}

TEST_F(ShownTank, AFishKeepsAllThatItOwnsWhereverItGoes) {
    auto fish = PutFish("SunDiscus");
    fish->Name().SetText(TextFactory::FromPlainString("Rosa"));
    fish->SetSize(7.5f);
    fish->SetFlag(ItemState::Locked);
    ASSERT_EQ(fish->TryFill(fish->GetService().RandomSlots(3)), ChangeStatus::Done);
    fish->GetService().SetChoice(2);
    auto seed = fish->ToSeed();
    seed.values.stress = 0.4f;
    auto stressed = New<Fish>(play.game, seed, tank->Shape());
    stressed->Name().SetText(fish->Name().GetText());
    stressed->GetService().SetSlots(fish->Slots());
    ASSERT_EQ(tank->GetFish().Replace(fish, stressed), FishModule::ReplaceCode::Ok);

    auto inTank = [](const Ref<ITank>& other) { return other->GetFish().Items()[0]; };
    auto other = NewTank();
    const std::pair<const char*, std::function<Ref<Fish>()>> ways[]{
        {"copied", [&] { return stressed->Duplicate(play.game, other->Shape()); }},
        {"copied with its tank", [&] { return inTank(tank->Clone(play.game, false)); }},
        {"saved and loaded", [&] { return inTank(TankModel::Restore(play.game, Saved())); }},
    };
    for (auto& [name, go] : ways) {
        SCOPED_TRACE(name);
        auto there = go();
        EXPECT_EQ(there->GetLink(), stressed->GetLink());
        EXPECT_EQ(there->Name().GetText()->GetString(), "Rosa");
        EXPECT_EQ(there->GetValues(), stressed->GetValues());
        EXPECT_EQ(there->Slots(), stressed->Slots());
        EXPECT_EQ(there->GetChoice(), stressed->GetChoice());
    }
}

TEST_F(ShownTank, FishHaveTheLengthsForWhichTheirTankHasRoom) {
    const auto cube = VesselShape::Box(20, 20, 20), large = VesselShape::Box(100, 50, 50);
    auto config = tank->ExportSnapshot();
    config.shape = TankShape(BoxDimensions{.length = 20, .width = 20, .height = 20});
    tank = TankModel::Create(play.game, config);
    const struct {
        const char* species;
        float longest;
        bool fits;
    } cases[]{{"LanternTetra", 3.5f, true}, {"SunDiscus", 10, true}, {"DuskShark", 12, false}};
    for (auto& [species, longest, fits] : cases) {
        SCOPED_TRACE(species);
        auto fish = NewFish(species);
        auto& data = fish->GetData();
        EXPECT_FLOAT_EQ(data.SizeRange(cube).maximum, longest);
        EXPECT_EQ(data.SizeRange(large), data.size.range);
        EXPECT_EQ(tank->GetFish().CanAdd(fish), fits ? FishModule::AddCode::Ok : FishModule::AddCode::Discouraged);
        EXPECT_TRUE(data.Fits(fish->Size(), *data.SmallestVesselFor(fish->Size())));
    }

    // One that was there before the tank counted stays as it is.
    auto giant = NewFish("SunDiscus");
    giant->SetSize(14);
    tank->GetFish().AddUnchecked(giant);
    EXPECT_EQ(giant->GrownSize(86400, tank->GetEquipment().GetWaterBody()), 14);
    EXPECT_EQ(TankModel::Restore(play.game, Saved())->GetFish().Items()[0]->Size(), 14);
}

TEST_F(ShownTank, ALampNeedsRoomOfItsOwn) {
    auto config = tank->ExportSnapshot();
    config.shape = TankShape(BoxDimensions{.length = 40, .width = 40, .height = 25});
    tank = TankModel::Create(play.game, config);
    auto& lamps = tank->GetLighting().GetLampList();
    using enum LampModule::AddResult;
    ASSERT_EQ(lamps.Lamps().Buy(lamps.CreateLamp()), Done);
    ASSERT_EQ(lamps.Lamps().Items()[0]->radius.Set(10), ValueStatus::Accepted);
    EXPECT_EQ(lamps.Lamps().Buy(lamps.CreateLamp()), NoRoom) << "the next one would be as wide";
}

TEST_F(ShownTank, FollowsItsLamps) {
    ShowTank();
    auto& lights = Host().Lights();
    auto& list = tank->GetLighting().GetLampList();
    EXPECT_EQ(lights.DefaultLightCount(), 1);
    auto lamp = Put(list.Lamps(), list.CreateLamp());
    EXPECT_EQ(lights.DefaultLightCount(), 0);
    ASSERT_EQ(lights.LightDefinitionCount(), 1);

    lamp->intensity.Set(0.25f);
    EXPECT_EQ(lights.GetLightDefinition(0)->intensity, 0.25f);
    lamp->Drag(DragPhase::Move, 0, {100, 0, 0});
    EXPECT_EQ(lamp->Position(), Vector2(20 - lamp->radius.Get(), 0));
    EXPECT_EQ(Content().SceneModel().ValidateLampRadius(0, 1000).ValueOr(1000), lamp->radius.Get());

    list.Lamps().Remove(lamp);
    EXPECT_EQ(lights.DefaultLightCount(), 1);
    EXPECT_EQ(lights.LightDefinitionCount(), 0);
}

TEST_F(ShownTank, FiltersMoveItsWater) {
    auto putFilter = [&](const char* key, float level, bool isOn) {
        auto link = Link<WaterFilterData>(IdentityKind::WaterFilterModel, key);
        auto filter = Put(tank->GetWaterFilters(), play.NewRecord<WaterFilterModule>(*tank, link));
        filter->level.Set(level);
        filter->enabled.Set(isOn);
    };
    putFilter("PowerFilter", 0.005f, true);
    putFilter("PowerFilter", 0.75f, false);
    putFilter("CanisterFilter", 0.5f, true);
    EXPECT_THAT(Content().GetFlowOutputs().sidePumps, testing::ElementsAre(0));
    EXPECT_THAT(Content().GetFlowOutputs().sideJets, testing::ElementsAre(0.5f));
}

TEST_F(ShownTank, FishBreedWithTheirOwnKindAndCrossWithOthers) {
    auto tetra = PutFish(Tetra);
    auto young = tetra->TryBreedAndCreate(*PutFish(Tetra), tank->Shape()).offspring;
    EXPECT_EQ(young->GetLink(), tetra->GetLink());
    EXPECT_EQ(young->Size(), young->GetData().size.range.minimum);
    EXPECT_TRUE(tetra->TryBreedAndCreate(*PutFish("VeilGuppy"), tank->Shape()).offspring->GetData().IsBred());
    EXPECT_EQ(tetra->CanBreed(*tetra), ChangeStatus::Refused);
    EXPECT_EQ(tetra->CanBreed(*PutFish(Crab)), ChangeStatus::Refused);
}

}
}
