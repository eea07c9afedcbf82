#pragma once
#include "tank/lighting/ITankSceneModel.h"

namespace game {

/// The scene's side of a built-in tank's lighting. It shows nothing, and limits the values of lamps to fixed bounds.
class TankView final : public ITankSceneModel {
public:
    StatusValue<float> ValidateLampsLevel(float level) const override { return LimitBelow(0.75f, level); }
    StatusValue<float> ValidateLampRadius(int, float radius) const override { return LimitAbove(5, radius); }
    StatusValue<float> ValidateLampConeAngle(int, float degrees) const override { return LimitBelow(45, degrees); }
    StatusValue<float> ValidateLampIntensity(int, float intensity) const override { return LimitAbove(0.5f, intensity); }
    ChangeStatus CheckMode(LightingMode) const override { return ChangeStatus::Done; }

    void DragLamp(int, DragPhase, int, const engine::Vector3&) override {}
    /// Returns true for ten seconds in every twenty, unless blinking is suppressed.
    static bool IsBlinkOn(bool isSuppressed);

    void SetMode(LightingMode) override {}
    void RebuildLights() override {}
    void SetBarLevel(float) override {}
    void SetBarColour(engine::Color32) override {}
    void SetLampsLevel(float) override {}
    void SetLampRadius(int, float) override {}
    void SetLampConeAngle(int, float) override {}
    void SetLampIntensity(int, float) override {}
    void SetLampColour(int, engine::Color32) override {}
    void OnLampAdded(int) override {}
    void OnLampRemoved(int) override {}
    void OnLampReplaced(int) override {}
    void SetLampMarked(int, bool) override {}
    Ref<Shared> GetLampObject(int) const override { return {}; }

private:
    static StatusValue<float> LimitBelow(float limit, float value);
    static StatusValue<float> LimitAbove(float limit, float value);
};

}
