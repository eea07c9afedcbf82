#include "world/lights/HostLights.h"
#include "core/EngineObjects.h"
#include "engine/view/RenderSettings.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/hosts/SceneHost.h"
#include "world/lights/BarFixtureObject.h"
#include "world/lights/LampObject.h"
#include "world/lights/LightDefinition.h"
#include "world/manager/WorldLighting.h"
#include "world/manager/WorldManager.h"
#include "world/rooms/RoomRenderer.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

constexpr float NightIntensity = 0.6f;
constexpr Color NightLight = SceneHost::NightColour * NightIntensity;
constexpr float NightSky = 0.15f;
constexpr float DimmestDaySky = 0.4f;
/// What a room's daylight adds to the light in a tank, on the scale of a lamp's intensity. Beside a bright lamp the eye hardly sees it.
constexpr float DaylightAlone = 0.75f;
constexpr float DaylightBesideLamp = 0.15f;

template <class T> Ref<T> ElementOrEmpty(const std::vector<Ref<T>>& list, int index) {
    return index >= 0 && index < int(list.size()) ? list[std::size_t(index)] : nullptr;
}

template <class Fixture> void DestroyFixtures(std::vector<Ref<Fixture>>& fixtures) {
    for (; !fixtures.empty(); fixtures.pop_back())
        if (Alive(fixtures.back())) EngineObjects::DeactivateAndDestroy(&fixtures.back()->GetGameObject());
}

WallSide NearestWall(const Vector2& position, const Bounds& volume) {
    const std::pair<float, WallSide> distances[] = {
        {position.x - volume.Min().x, WallSide::Left},
        {volume.Max().x - position.x, WallSide::Right},
        {position.y - volume.Min().z, WallSide::Front},
        {volume.Max().z - position.y, WallSide::Back},
    };
    return std::ranges::min_element(distances, {}, &std::pair<float, WallSide>::first)->second;
}

void LightScene(WorldLighting& lighting, const Color& colour, float intensity, const Color& ambient, float sky) {
    lighting.SetLightIntensity(intensity);
    lighting.SetLightColor(colour);
    RenderSettings::Current().ambientLight = ambient;
    lighting.SetEnvironmentLight(sky);
    lighting.RefreshEnvironment();
}

}

void HostLights::ResetLightLists() {
    hasLists_ = true;
    lamps_ = {};
    ambient_ = host_.GetSource() ? host_.GetSource()->GetAmbientLight() : AmbientLight{};
}

bool HostLights::CheckListsExist() const {
    if (!hasLists_) Debug::LogError("The host has no list of lamps yet.");
    return hasLists_;
}

void HostLights::RebuildLights() {
    // Default lights go in either case, so that a second rebuild doesn't put another one in the same place.
    DestroyDefaultLights();
    if (host_.GetSource() && host_.GetSource()->HasLightDefinitions()) {
        RecreateSourceLights();
    } else {
        DestroyLightObjects();
        AddDefaultLight();
    }
    SetHidden(isHidden_);
    RefreshLighting();
}

void HostLights::RecreateSourceLights() {
    if (!CheckListsExist()) return;
    DestroyLightObjects();
    if (host_.GetSource()->HasLightDefinitions()) lamps_ = host_.GetSource()->CreateLights(MaxLights);
}

void HostLights::Release() {
    DestroyDefaultLights();
    DestroyLightObjects();
}

void HostLights::RefreshLighting() {
    if (!hasLists_) return;
    auto hasLamps = HasLightDefinitions();
    auto baseLevel = hasLamps ? lamps_.baseLevel : ambient_.intensity;
    auto level = hasLamps ? std::max(baseLevel, GreatestIntensity()) : baseLevel;
    auto colour = hasLamps ? Color::white : ambient_.colour;
    SetFixturesNight(false);
    PublishLamps(level);
    auto daylight = Mathf::Lerp(DaylightAlone, DaylightBesideLamp, level);
    Shader::SetGlobalFloat(ShaderGlobals::Daylight, host_.GetKind() == HostKind::Tank ? daylight : 0);
    LightScene(host_.GetWorld().Lighting(), colour, 2 * level, colour * level, Mathf::Clamp(2 * baseLevel, DimmestDaySky, 1));
    if (auto& room = host_.GetWorld().Rooms().GetRoomRenderer(); Alive(room)) room->RefreshForHost(host_);
    host_.GetWorld().RequestRefresh();
}

void HostLights::PublishLamps(float sceneLevel) const {
    // With every lamp off there is no light to share out.
    auto shareOf = [&](float intensity) { return sceneLevel > 0 ? intensity / sceneLevel : 0; };
    std::array<Vector4, MaxLights> shapes;
    std::array<Vector4, MaxLights> colours;
    auto count = std::min(lamps_.definitions.size(), shapes.size());
    for (std::size_t i = 0; i < count; ++i) {
        auto& lamp = *lamps_.definitions[i];
        shapes[i] = lamp.GetShape();
        colours[i] = {lamp.colour.r, lamp.colour.g, lamp.colour.b, shareOf(lamp.intensity)};
    }
    Shader::SetGlobalVectorArray(ShaderGlobals::LightShapes, shapes);
    Shader::SetGlobalVectorArray(ShaderGlobals::LightColours, colours);
    Shader::SetGlobalFloat(ShaderGlobals::LightCount, float(count));
    Shader::SetGlobalFloat(ShaderGlobals::LightNormaliser, count > 0 ? shareOf(lamps_.baseLevel) : 1);
}

void HostLights::SetNightLighting(bool night) {
    if (!night) return RefreshLighting();
    Shader::SetGlobalFloat(ShaderGlobals::LightCount, 0);
    Shader::SetGlobalFloat(ShaderGlobals::Daylight, 0);
    LightScene(host_.GetWorld().Lighting(), SceneHost::NightColour, NightIntensity, NightLight, NightSky);
    SetFixturesNight(true);
}

void HostLights::SetFixturesNight(bool night) {
    for (auto& lamp : lamps_.objects) {
        lamp->SetLightColour(night ? std::optional(NightLight) : std::nullopt);
        lamp->SetTextureSet(night);
    }
    for (auto& light : defaultLights_) {
        if (night) light->SetColour(NightLight);
        light->SetTextureSet(night);
    }
}

float HostLights::GreatestIntensity() const {
    float greatest = 0;
    for (auto& lamp : lamps_.definitions) greatest = std::max(greatest, lamp->intensity);
    return greatest;
}

Vector4 HostLights::GetLightSummary() const {
    if (!HasLightDefinitions()) {
        auto& lighting = host_.GetWorld().Lighting();
        auto& colour = lighting.LightColor();
        return {colour.r, colour.g, colour.b, lighting.LightIntensity()};
    }
    Color sum;
    for (auto& lamp : lamps_.definitions) sum += lamp->colour;
    auto mean = sum / float(LightDefinitionCount());
    return {mean.r, mean.g, mean.b, GreatestIntensity()};
}

void HostLights::SetLightCollidersTrigger(bool isTrigger) {
    for (auto& light : defaultLights_) light->SetCollidersTrigger(isTrigger);
    for (auto& lamp : lamps_.objects) lamp->SetCollidersTrigger(isTrigger);
}

void HostLights::SetHidden(bool hidden) {
    isHidden_ = hidden;
    SetDefaultLightsHidden(hidden);
    SetLightObjectsHidden(hidden);
}

void HostLights::AddDefaultLight() {
    defaultLights_.push_back(BarFixtureObject::Create(host_));
    RecolourDefaultLights();
}

void HostLights::DestroyDefaultLights() { DestroyFixtures(defaultLights_); }

void HostLights::RecolourDefaultLights() {
    auto& lighting = host_.GetWorld().Lighting();
    for (auto& light : defaultLights_) light->SetColour(lighting.LightColor() * lighting.LightIntensity());
}

void HostLights::SetDefaultLightsAboveWater(bool above) {
    for (auto& light : defaultLights_) light->SetTransparent(above);
}

void HostLights::SetDefaultLightsHidden(bool hidden) {
    for (auto& light : defaultLights_) light->SetVisualHidden(hidden);
}

void HostLights::DestroyLightObjects() {
    DestroyFixtures(lamps_.objects);
    lamps_.definitions.clear();
}

void HostLights::SetLightObjectsHidden(bool hidden) {
    for (auto& lamp : lamps_.objects) lamp->SetVisualHidden(hidden);
}

std::vector<Vector2> HostLights::CopyLightPositions() const {
    std::vector<Vector2> positions;
    for (auto& lamp : lamps_.definitions) positions.push_back(lamp->GetPosition());
    return positions;
}

void HostLights::AssignNearestWalls() {
    for (auto& lamp : lamps_.definitions) lamp->nearestWall = NearestWall(lamp->GetPosition(), host_.GetVolumeBounds());
}

int HostLights::LightIndexUnderPointer(const Vector2& screenPoint) const {
    auto ray = host_.GetWorld().GetCameraRig().GetCamera().ScreenPointToRay(screenPoint);
    auto hit = std::ranges::find_if(lamps_.objects, [&](auto& lamp) { return lamp->RayHit(ray); });
    return hit == lamps_.objects.end() ? -1 : int(hit - lamps_.objects.begin());
}

Ref<LightDefinition> HostLights::GetLightDefinition(int index) const { return ElementOrEmpty(lamps_.definitions, index); }

Ref<LampObject> HostLights::GetLightObject(int index) const { return ElementOrEmpty(lamps_.objects, index); }

void HostLights::SetLightAngle(int index, float degrees) {
    if (auto lamp = GetLightDefinition(index)) lamp->SetAngle(degrees);
}

void HostLights::SetLightRadius(int index, float radius) {
    if (auto lamp = GetLightDefinition(index)) lamp->radius = radius;
    if (auto object = GetLightObject(index)) object->MarkDirty();
}

void HostLights::SetLightIntensity(int index, float intensity) {
    if (auto lamp = GetLightDefinition(index)) lamp->intensity = intensity;
}

void HostLights::SetLightColour(int index, const Color& colour) {
    if (auto lamp = GetLightDefinition(index)) lamp->colour = colour;
}

bool HostLights::LightOverlapsOthers(int index) const {
    auto lamp = GetLightDefinition(index);
    return lamp && std::ranges::any_of(lamps_.definitions, [&](auto& other) {
               return other != lamp && Vector2::Distance(lamp->GetPosition(), other->GetPosition()) < lamp->radius + other->radius;
           });
}

}
