#pragma once
#include "editing/EditingTools.h"
#include "rendering/ShaderNames.h"
#include "support/ItemFixture.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/SceneHost.h"

namespace game {

/// A tank whose sand lies level at y = -15, seen from the front and a little from above.
struct EditingFixture : ItemFixture {
    EditingFixture() { LookFrom(180, 20); }

    void LookFrom(float yaw, float pitch) {
        manager->GetCameraRig().SetOrbitState({.distance = 120, .yaw = yaw, .pitch = pitch});
        RunFrames(2);
    }
    engine::Vector2 OnScreen(const engine::Vector3& point) const {
        return engine::Vector2(manager->GetCameraRig().GetCamera().WorldToScreenPoint(point));
    }
    /// Moves the pointer, and runs a frame.
    void PointAt(const engine::Vector3& point) {
        shell->pointer = OnScreen(point);
        RunFrames();
    }
    /// Returns a frozen jar with `record` as its record.
    Ref<DressablePart> PlacePot(const engine::Vector3& position = {}) {
        return Place({.variant = 1, .size = 8, .key = "Pot", .position = position, .record = record});
    }
    static bool IsLit(const ScenePart& part) {
        return std::ranges::any_of(part.Materials(), [](auto& material) {
            auto pass = material->GetShader()->FindPass(ShaderPasses::Highlight);
            return pass && material->IsPassEnabled(*pass);
        });
    }

    EditingTools& tools = AddTools();
    SceneHost& host = ShowSandyTank();
    WorldGizmo& gizmo = tools.Gizmo();
    Ref<PlainItemRecord> record = New<PlainItemRecord>();

private:
    EditingTools& AddTools() const {
        EditingTools::AddTo(*manager);
        return EditingTools::Of(*manager);
    }
};

}
