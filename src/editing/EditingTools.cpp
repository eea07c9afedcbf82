#include "editing/EditingTools.h"
#include "editing/CreatureFollowPoint.h"
#include "editing/HostPainter.h"
#include "world/WorldShell.h"
#include "world/cameras/CameraRig.h"
#include "world/ground/GroundBuilder.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/HostSwitch.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

void EditingTools::AddTo(WorldManager& world) { world.GetGameObject().AddComponent<EditingTools>(world); }

EditingTools& EditingTools::Of(const WorldManager& world) { return *world.GetGameObject().GetComponent<EditingTools>(); }

EditingTools::EditingTools(WorldManager& world) : world_(world), gizmo_(world) {}

EditingTools::~EditingTools() = default;

void EditingTools::Awake() {
    gizmo_.CreateGizmo();
    followPoint_ = CreatureFollowPoint::Create(world_);
    world_.Hosts().HostChanged().Add(Bind<&EditingTools::OnHostChanged>(this));
}

void EditingTools::OnHostChanged(const Ref<SceneHost>& host) {
    followPoint_->SetHost(host);
    if (host) host->Selection().SelectedChanged().Add(Bind<&EditingTools::OnSelectedChanged>(this));
    else gizmo_.SetGizmoTarget(GizmoMode::Hidden);
}

void EditingTools::OnSelectedChanged(const Ref<PlacedItem>& item) {
    gizmo_.SetGizmoTarget(item ? world_.GetShell().GetGizmoMode() : GizmoMode::Hidden, item);
}

void EditingTools::Update() {
    auto& host = world_.CurrentHost();
    if (!Alive(host) || world_.GetShell().GetPointerOverUiCount() > 0) return;
    auto mode = host->GetMode();
    if (mode == HostMode::EditDressing || mode == HostMode::PickSurface) HostPainter(*host).PickUnderPointer();
    if (mode != HostMode::EditGround || !Alive(host->GetGround())) return;
    auto ray = world_.GetCameraRig().GetCamera().ScreenPointToRay(world_.GetShell().GetPlacementPoint());
    host->GetGround()->UpdatePointerMarker(ray, true);
}

}
