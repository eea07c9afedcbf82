#include "api/ISceneControls.h"
#include "scenes/controls/DecorationStep.h"
#include "support/ShownTankFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/items/DressablePart.h"

namespace game {
namespace {

using namespace engine;
using enum CommandStatus;
using enum RecordStepDirection;

struct DecorationStepTest : ShownTankFixture {
    DecorationStepTest() {
        stone = NewItem("RidgedRock");
        SceneDecoration::Of(*stone).SetPose(ItemPose{{0, 0, 0}, {}});
        Put(tank->GetDecorations(), stone);
    }
    DressablePart& Item() const { return *SceneDecoration::Of(*stone).Item(); }
    CommandStatus Step(RecordStepDirection direction, GizmoOption gizmo, float seconds = 0.1f) const {
        return StepDecoration(*stone, {direction, seconds}, gizmo);
    }

    Ref<Decoration> stone;
};

TEST_F(DecorationStepTest, MovesAsTheCameraSeesItAndTurns) {
    ShowTank();
    for (float yaw : {0.0f, 90.0f}) {
        manager->GetCameraRig().SetOrbitState({.distance = 100, .yaw = yaw, .pitch = 0, .pivot = {}});
        RunFrames(2);
        auto& camera = manager->GetCameraRig().GetCamera().GetTransform();
        for (auto [direction, way] : {std::pair(Right, camera.Right()),
                                      {Left, -camera.Right()},
                                      {Forward, camera.Forward()},
                                      {Back, -camera.Forward()},
                                      {Up, Vector3::up},
                                      {Down, Vector3::down}}) {
            Item().MoveConstrained({});
            const auto before = Item().GetPosition();
            EXPECT_EQ(Step(direction, GizmoOption::Move), Done);
            EXPECT_NEAR(Vector3::Dot(Item().GetPosition() - before, way), 1.5f, 0.1f) << "direction " << int(direction) << ", yaw " << yaw;
        }
    }
    const auto before = Item().GetRotation();
    EXPECT_EQ(Step(Right, GizmoOption::Turn), Done);
    EXPECT_NEAR(Quaternion::Angle(before, Item().GetRotation()), 4.5f, 0.1f);
    EXPECT_EQ(Step(Left, GizmoOption::Turn), Done);
    EXPECT_NEAR(Quaternion::Angle(before, Item().GetRotation()), 0, 0.1f);
}

TEST_F(DecorationStepTest, WhatIsLockedOrNotShownStays) {
    EXPECT_EQ(Step(Up, GizmoOption::Move), Refused) << "it isn't in the scene";
    ShowTank();
    const auto place = Item().GetPosition();
    EXPECT_EQ(Step(Up, GizmoOption::Off), Refused);
    EXPECT_EQ(Step(Up, GizmoOption::Move, NAN), Invalid);
    EXPECT_EQ(Step(RecordStepDirection(6), GizmoOption::Move), Invalid);
    stone->SetFlag(ItemState::Locked);
    EXPECT_EQ(Step(Up, GizmoOption::Move), Refused);
    EXPECT_EQ(Item().GetPosition(), place);
}

}
}
