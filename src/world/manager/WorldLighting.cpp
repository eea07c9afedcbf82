#include "world/manager/WorldLighting.h"
#include "engine/assets/Material.h"
#include "engine/view/ReflectionProbe.h"
#include "rendering/ShaderNames.h"
#include "world/glass/HostSurround.h"
#include "world/hosts/HostCoatings.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldManager.h"
#include "world/rooms/RoomRenderer.h"
#include "world/rooms/WorldRooms.h"
#include "world/surface/WaterSurface.h"

namespace game {

using namespace engine;

void WorldLighting::SetLightIntensity(float intensity) {
    lightIntensity_ = intensity;
    sceneLight_->intensity = intensity;
}

void WorldLighting::SetLightColor(const Color& color) {
    lightColor_ = color;
    sceneLight_->color = color;
    if (auto& host = world_.CurrentHost(); Alive(host)) host->Lights().RecolourDefaultLights();
}

void WorldLighting::SetNightMode(bool night) {
    nightMode_ = night;
    if (auto host = world_.CurrentHost(); Alive(host)) {
        host->Lights().SetNightLighting(night);

        host->Surround().SetNight(night);
        if (Alive(host->GetSurface())) host->GetSurface()->SetTint(night);
        if (auto& room = world_.Rooms().GetRoomRenderer(); Alive(room)) room->SetNight(night);
        host->OnContentChanged();
        if (world_.liveCoatings || host->IsMemberActive()) host->Coatings().RefreshCoatings();
    }
    world_.RequestRefresh();
}

void WorldLighting::SetEnvironmentLight(float level) { world_.Assets().skybox->SetFloat(ShaderProperties::EnvironmentLight, level); }

void WorldLighting::RefreshEnvironment() {
    if (Alive(sharedProbe_)) sharedProbe_->RenderProbe();
}

Transform& WorldLighting::SharedProbeTransform() {
    if (!Alive(sharedProbe_)) {
        // Far from the tank, so that only the renderers anchored to it choose it.
        auto object = New<GameObject>("Sky probe", &world_.GetTransform());
        object->GetTransform().SetPosition({0, 5000, 0});
        sharedProbe_ = object->AddComponent<ReflectionProbe>();
        sharedProbe_->importance = 10;
        sharedProbe_->cullingMask = {};
        sharedProbe_->resolution = 128;
        sharedProbe_->shadowDistance = 0;
        sharedProbe_->hdr = false;
        sharedProbe_->RenderProbe();
    }
    return sharedProbe_->GetTransform();
}

}
