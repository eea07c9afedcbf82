/*
 * Carries changes of a tank's lamps over to the lights of its host. Edits of the lights run
 * through ChangeLights, which does nothing while there is no host and otherwise refreshes the
 * lighting after the change. A single lamp's values are set on the light that exists, while a
 * rebuild replaces the lights as a whole. Lamp indices address the lamp list and the host's lights
 * alike, so both must keep the same order.
 */
#include "scenes/tank/TankSceneModel.h"
#include "scenes/measures/FixtureRules.h"
#include "scenes/tank/SceneTank.h"
#include "tank/lighting/TankLighting.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/CircularFixtureObject.h"
#include "world/lights/HostLights.h"
#include "world/lights/LightDefinition.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

// The tank must have a host when this is called. Definitions and objects are filled in step, so
// one index finds both. With a limit of 4 and six lamps, the fifth lamp logs the warning and ends
// the loop.
SourceLights TankSceneModel::BuildFixtures(int limit) const {
    auto host = sceneTank_.GetHost();
    auto& list = sceneTank_.GetTank().GetLighting().GetLampList();
    SourceLights lights;
    lights.baseLevel = list.level.Get();
    for (auto& lamp : list.Lamps().Items()) {
        if (std::ssize(lights.definitions) >= limit) {
            Debug::LogWarning("The tank has more lamps than a scene can show.");
            break;
        }
        auto definition = New<LightDefinition>(*host, lamp->Position(), lamp->radius.Get(), lamp->coneAngle.Get(), lamp->intensity.Get(),
                                               lamp->colour.Get());
        lights.definitions.push_back(definition);
        lights.objects.push_back(CircularFixtureObject::Create(*host, definition));
        lights.objects.back()->SetMarked(lamp->IsMarked());
    }
    return lights;
}

// Needs a host too; the callers in this class run inside ChangeLights, which has checked for one.
void TankSceneModel::FitFixtures() const {
    auto& lights = sceneTank_.GetHost()->Lights();
    lights.AssignNearestWalls();
    for (int index = 0; index < lights.LightDefinitionCount(); ++index) lights.GetLightObject(index)->MarkDirty();
}

void TankSceneModel::ChangeLights(FunctionRef<void(HostLights&)> change) const {
    auto host = sceneTank_.GetHost();
    if (!host) return;
    change(host->Lights());
    // The refresh comes after the change, so that it works on the new values.
    host->Lights().RefreshLighting();
    host->Lights().RecolourDefaultLights();
    if (auto& lighting = host->GetWorld().Lighting(); lighting.IsNightMode()) lighting.SetNightMode(true);
}

ChangeStatus TankSceneModel::CheckMode(LightingMode mode) const {
    return mode == LightingMode::Standard ? ChangeStatus::Done : ChangeStatus::Refused;
}

void TankSceneModel::RebuildLights() {
    ChangeLights([&](HostLights& lights) {
        lights.Release();
        lights.ResetLightLists();
        lights.RebuildLights();
        // Comes last because it walks the light definitions, which must be the rebuilt ones.
        FitFixtures();
    });
}

StatusValue<float> TankSceneModel::ValidateLampRadius(int index, float radius) const {
    auto& tank = sceneTank_.GetTank();
    auto& list = tank.GetLighting().GetLampList();
    const float largest = FixtureRules::LargestRadius(list, tank.Shape(), index);
    if (radius <= largest) return ValueStatus::Accepted;
    // If even the largest fitting radius is below the list's minimum, no adjustment can help. With
    // a minimum of 1 and a request of 5, a largest radius of 3 gives Adjusted(3), and one of 0.5
    // gives OutOfRange.
    if (largest < list.RangeOf(&ILampListDefinition::RadiusRange).minimum) return ValueStatus::OutOfRange;
    return StatusValue<float>::Adjusted(largest);
}

void TankSceneModel::SetLampRadius(int index, float radius) {
    ChangeLights([&](HostLights& lights) { lights.SetLightRadius(index, radius); });
}

void TankSceneModel::SetLampConeAngle(int index, float degrees) {
    ChangeLights([&](HostLights& lights) { lights.SetLightAngle(index, degrees); });
}

void TankSceneModel::SetLampIntensity(int index, float intensity) {
    ChangeLights([&](HostLights& lights) { lights.SetLightIntensity(index, intensity); });
}

void TankSceneModel::SetLampColour(int index, Color32 colour) {
    ChangeLights([&](HostLights& lights) { lights.SetLightColour(index, colour); });
}

Ref<Shared> TankSceneModel::GetLampObject(int index) const {
    auto host = sceneTank_.GetHost();
    return host ? host->Lights().GetLightObject(index) : nullptr;
}

void TankSceneModel::DragLamp(int index, DragPhase phase, int, const Vector3& point) {
    // The sum is infinite or NaN as soon as either coordinate is, so one test covers both.
    if (phase == DragPhase::Begin || !std::isfinite(point.x + point.z)) return;
    ChangeLights([&](HostLights& lights) {
        auto definition = lights.GetLightDefinition(index);
        if (!definition) return;
        const auto before = definition->GetPosition();
        definition->MoveTo({point.x, point.z});
        // The overlap is tested at the new place, so the lamp is moved first and put back if it
        // collides. The record then takes the definition's position, and both agree in either
        // case.
        if (lights.LightOverlapsOthers(index)) definition->MoveTo(before);
        sceneTank_.GetTank().GetLighting().GetLampList().Lamps().Items()[index]->SetPosition(definition->GetPosition());
        FitFixtures();
    });
}

void TankSceneModel::SetLampMarked(int index, bool isMarked) {
    if (auto lamp = As<LampObject>(GetLampObject(index))) lamp->SetMarked(isMarked);
}

}
