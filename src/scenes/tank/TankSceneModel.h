#pragma once
#include "base/FunctionRef.h"
#include "tank/lighting/ITankSceneModel.h"
#include "world/ISceneSource.h"

namespace game {

class HostLights;
class SceneTank;

/// Checks the changes of a tank's lighting, and shows them while the tank is shown. It belongs to a `SceneTank`.
class TankSceneModel final : public ITankSceneModel {
public:
    explicit TankSceneModel(SceneTank& sceneTank) : sceneTank_(sceneTank) {}

    /// Creates the tank's first `limit` lamps in its host. Further ones are logged.
    SourceLights BuildFixtures(int limit) const;
    /// Has each lamp hang from its nearest wall.
    void FitFixtures() const;

    /// The scene knows only the standard mode.
    ChangeStatus CheckMode(LightingMode mode) const override;
    void SetMode(LightingMode) override {}
    void RebuildLights() override;

    void SetBarLevel(float) override { RebuildLights(); }
    void SetBarColour(engine::Color32) override { RebuildLights(); }

    StatusValue<float> ValidateLampsLevel(float) const override { return ValueStatus::Accepted; }
    /// Reduces a radius to what fits between the walls and the other lamps.
    StatusValue<float> ValidateLampRadius(int index, float radius) const override;
    StatusValue<float> ValidateLampConeAngle(int, float) const override { return ValueStatus::Accepted; }
    StatusValue<float> ValidateLampIntensity(int, float) const override { return ValueStatus::Accepted; }

    void SetLampsLevel(float) override { RebuildLights(); }
    void SetLampRadius(int index, float radius) override;
    void SetLampConeAngle(int index, float degrees) override;
    void SetLampIntensity(int index, float intensity) override;
    void SetLampColour(int index, engine::Color32 colour) override;

    void OnLampAdded(int) override { RebuildLights(); }
    void OnLampRemoved(int) override { RebuildLights(); }
    void OnLampReplaced(int) override { RebuildLights(); }

    Ref<Shared> GetLampObject(int index) const override;
    /// Moves the lamp over a point of the world, unless another lamp is in the way.
    void DragLamp(int index, DragPhase phase, int pointer, const engine::Vector3& point) override;
    void SetLampMarked(int index, bool isMarked) override;

private:
    /// Runs the change if the tank is shown, and then refreshes its light.
    void ChangeLights(FunctionRef<void(HostLights&)> change) const;

    SceneTank& sceneTank_;
};

}
