// Which records the player sees at a point of the screen, and where.
#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "scenes/controls/ShownHost.h"
#include "scenes/controls/WorldControls.h"
#include "scenes/tank/SceneDecoration.h"
#include "scenes/tank/SceneFish.h"
#include "scenes/tank/SceneTank.h"
#include "tank/lighting/TankLighting.h"
#include "world/ISceneCreature.h"
#include "world/cameras/CameraRig.h"
#include "world/items/DressablePart.h"
#include "world/lights/CircularFixtureObject.h"
#include "world/lights/HostLights.h"
#include "world/lights/LightDefinition.h"

namespace game {

using namespace engine;

namespace {

/// Returns null while no tank is shown.
Ref<SceneTank> ShownTank() {
    // Null covers two cases here, no host at all and a host whose source is something other than a
    // tank, so callers need a single test.
    auto host = ShownHost();
    return host ? As<SceneTank>(host->GetSource()) : nullptr;
}

/// Returns the record whose service was found, or null.
template <class List, class Service> auto RecordOf(const List& list, const Ref<Service>& found) -> decltype(list.Items()[0].Get()) {
    if (!found) return nullptr;
    // The pickers return a service, but callers want the record that owns it. The match is by
    // object identity, and a service from outside this list gives null.
    for (auto& record : list.Items())
        if (&Service::Of(*record) == found.Get()) return record.Get();
    return nullptr;
}

struct Sphere {
    Vector3 centre;
    float radius = 0;
};

// The overloads of BodyOf give an empty result for a null record as well as for one with nothing
// in the scene. Sizes are full lengths, so a fish of size 8 gets a radius of 4.
std::optional<Sphere> BodyOf(const Fish* fish) {
    auto creature = fish ? SceneFish::Of(*fish).GetCreature() : nullptr;
    if (!creature) return {};
    return Sphere{creature->MidTransform().Position(), creature->GetSize() / 2};
}
std::optional<Sphere> BodyOf(const Decoration* decoration) {
    auto item = decoration ? SceneDecoration::Of(*decoration).Item() : nullptr;
    if (!item) return {};
    return Sphere{item->GetPosition(), item->Size() / 2};
}
// The fixture can be destroyed while a reference to it remains, hence the test with Alive. The
// definition holds a radius already, so nothing is halved here.
std::optional<Sphere> BodyOf(const Lamp* lamp) {
    auto fixture = lamp ? As<CircularFixtureObject>(lamp->GetSceneObject()) : nullptr;
    if (!Alive(fixture)) return {};
    return Sphere{fixture->GetCentre(), fixture->GetDefinition().radius};
}

}

Fish* WorldControls::FindFishAt(const Vector2& point) const {
    auto tank = ShownTank();
    return tank ? RecordOf(tank->GetTank().GetFish(), SceneTank::PickFishAt(point)) : nullptr;
}

Decoration* WorldControls::FindDecorationAt(const Vector2& point) const {
    auto tank = ShownTank();
    return tank ? RecordOf(tank->GetTank().GetDecorations(), SceneTank::PickDecorationAt(point)) : nullptr;
}

Lamp* WorldControls::FindLampAt(const Vector2& point) const {
    auto tank = ShownTank();
    // Without a tank the index is -1, so the next line handles that case together with a miss.
    const int index = tank ? ShownHost()->Lights().LightIndexUnderPointer(point) : -1;
    if (index < 0) return nullptr;
    auto& lamps = tank->GetTank().GetLighting().GetLampList().Lamps().Items();
    // The index comes from the host's lights but is used in the tank's lamp list, so both must
    // keep the same order. The bound covers a host with more lights than the list has lamps.
    return index < lamps.Count() ? lamps[index].Get() : nullptr;
}

std::optional<ScreenSpot> WorldControls::FindOnScreen(SelectableRecord record) const {
    if (!ShownTank()) return {};
    // The type held in the variant selects the BodyOf overload.
    const auto body = std::visit([](auto* item) { return BodyOf(item); }, record);
    if (!body) return {};
    auto& camera = *GetCameraObject();
    const auto centre = camera.WorldToScreenPoint(body->centre);
    // A centre behind the camera still projects to some x and y, so its depth has to rule it out.
    if (centre.z <= 0) return {};
    // The rim lies one radius along the camera's own right axis, so its distance from the centre
    // on screen is the radius as seen, whichever way the camera is turned.
    const auto rim = camera.WorldToScreenPoint(body->centre + camera.GetTransform().Right() * body->radius);
    return ScreenSpot{Vector2(centre), Vector2::Distance(Vector2(centre), Vector2(rim))};
}

void WorldControls::MoveLampTo(Lamp& lamp, const Vector2& point) {
    const auto body = BodyOf(&lamp);
    if (!body) return;
    const auto ray = GetCameraObject()->ScreenPointToRay(point);
    // The pointer's ray is cut with the horizontal plane through the lamp's centre, so a lamp at
    // height 30 is dragged to a point at height 30. A ray that misses the plane leaves the lamp
    // where it is.
    if (auto distance = Plane(Vector3::up, body->centre).Raycast(ray)) lamp.Drag(DragPhase::Move, /*pointer*/ 0, ray.GetPoint(*distance));
}

}
