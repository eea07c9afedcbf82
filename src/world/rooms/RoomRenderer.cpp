/*
 * Loads a room's asset, builds its pieces and moves the room so that the chosen stand meets the
 * tank, which stays where it is. Loading ends at some later time, so arrangement and night may be
 * set before there are any meshes; OnLoaded then applies the stored state. Changes of place or
 * night call RefreshProbe once the room is loaded and shown. That renders the room uncut for the
 * reflections, and Update brings the outside view back when the render has finished.
 */
#include "world/rooms/RoomRenderer.h"
#include "core/EngineObjects.h"
#include "engine/assets/loading/Addressables.h"
#include "engine/view/Projector.h"
#include "engine/view/ReflectionProbe.h"
#include "rendering/RenderManager.h"
#include "world/ShaderGlobals.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/HostSurround.h"
#include "world/glass/ShellPiece.h"
#include "world/lights/HostLights.h"
#include "world/manager/WorldManager.h"
#include "world/rooms/WorldRooms.h"

namespace game {

using namespace engine;

namespace {

// The picture painted in RoomBaking lifts a raised tank by the same 80.
constexpr float RaisedBaseHeight = 80;
/// How far the tank's shade and its light reach beyond the glass.
constexpr float ShadeMargin = 8;
constexpr float CausticsMargin = 10;
constexpr Color NightShade{0.1f, 0.1f, 0.1f, 1};

WorldManager& Manager() { return *WorldManager::Instance(); }

// Copies the shared template, so that each item has its own textures and tints. An index without a
// texture throws std::out_of_range. The copies belong to the room, which destroys them in
// OnDestroy.
Ref<Material> CreateItemMaterial(const RoomAsset& asset, const RoomItem& item) {
    auto material = New<Material>(*RenderManager::Instance()->roomMaterialTemplate);
    material->SetTexture(ShaderProperties::MainTexture, asset.colours.at(std::size_t(item.surfaceIndex)));
    material->SetTexture(ShaderProperties::GlossTexture, asset.gloss.at(std::size_t(item.surfaceIndex)));
    material->SetTexture(ShaderProperties::DayLightTexture, asset.dayLight.at(std::size_t(item.lightIndex)));
    material->SetTexture(ShaderProperties::NightLightTexture, asset.nightLight.at(std::size_t(item.lightIndex)));
    material->SetColor(ShaderProperties::DayTint, item.tint);
    material->SetColor(ShaderProperties::NightTint, item.tint);
    return material;
}

/// Returns a projector that looks down on the room, and on nothing else. It is hidden and destroyed with its parent.
Ref<Projector> CreateProjector(const char* name, Transform& parent, const Ref<Material>& material, BlendFactor source,
                               BlendFactor destination) {
    auto layer = Manager().Layers().roomLayer;
    auto object = New<GameObject>(name, &parent);
    object->SetLayer(layer);
    auto projector = object->AddComponent<Projector>();
    projector->nearClipPlane = 0.01f;
    // The projector is told what to leave out, hence the complement of the room's layer.
    projector->ignoreLayers = ~LayerMask::Of({layer});
    projector->material = material;
    // The blend factors are set on the given material itself, not on a copy.
    material->SetInt(ShaderProperties::SourceBlend, int(source));
    material->SetInt(ShaderProperties::DestinationBlend, int(destination));
    return projector;
}

/// Gives glass and base a room to reflect, or with walls of no size none.
void PublishProbe(const Ref<Texture>& probe, const Bounds& walls) {
    Shader::SetGlobalTexture(ShaderGlobals::RoomProbe, probe);
    Shader::SetGlobalVector(ShaderGlobals::RoomMin, Vector4(walls.Min()));
    Shader::SetGlobalVector(ShaderGlobals::RoomMax, Vector4(walls.Max()));
}

/// `margin` widens the tank's footprint on every side.
void Aim(Projector& projector, const Vector3& extents, float margin, float top, float bottom) {
    // Pitched by 90 degrees, the projector looks straight down, so the height of its image runs
    // along the world's z and the width along x.
    projector.GetTransform().SetPositionAndRotation({0, top, 0}, Quaternion::Euler({90, 0, 0}));
    projector.farClipPlane = top - bottom;
    projector.orthographicSize = extents.z + ShadeMargin;
    projector.aspectRatio = (extents.x + margin) / (extents.z + margin);
}

/// Returns the lengths as shares of the projector's half width, half height and depth.
Vector4 SharesOfBox(const Projector& projector, float across, float along) {
    // The size is half the height, and times the aspect ratio half the width. With size 40, ratio
    // 2 and a far plane of 100, 8 across and 25 along give 0.1, 0.2 and 0.25.
    auto size = projector.orthographicSize;
    return {across / (projector.aspectRatio * size), across / size, along / projector.farClipPlane, 0};
}

}

Ref<RoomRenderer> RoomRenderer::Create(const Ref<RoomDescription>& description) {
    auto renderer = New<GameObject>("Room")->AddComponent<RoomRenderer>(description);
    renderer->loadHandle_ = Addressables::LoadAssetAsync<RoomAsset>(description->assetAddress);
    renderer->loadHandle_.OnCompleted(Bind<&RoomRenderer::OnLoaded>(renderer.Get()));
    return renderer;
}

void RoomRenderer::OnLoaded(const AssetHandle<RoomAsset>& handle) {
    // The load may end after the room was destroyed, or fail. Either way loaded_ stays false and
    // no pieces are built.
    if (IsDestroyed() || handle.Status() != LoadStatus::Succeeded) return;
    loaded_ = true;
    auto asset = handle.Result();
    for (auto& item : asset->items) {
        AddPiece("Room item", item.mesh, itemMaterials_.emplace_back(CreateItemMaterial(*asset, item)));
        // Only the items shape the walls. The outdoors lies beyond the windows and would widen the
        // box that reflections and KeepInside use.
        walls_.Encapsulate(item.mesh->bounds);
    }
    auto renderManager = RenderManager::Instance();
    if (Alive(asset->firstReference)) AddPiece("Room extra", {}, renderManager->roomExtraMaterial);
    if (Alive(asset->secondMesh)) AddPiece("Outdoors", asset->secondMesh, renderManager->outdoorsMaterial);
    // Night may have been set and the projectors made before the load ended, so the new materials
    // catch up here, before the probe renders them.
    ApplyNight();
    RefreshProbe();
}

void RoomRenderer::AddPiece(const char* pieceName, const Ref<Mesh>& mesh, const Ref<Material>& material) {
    auto object = New<GameObject>(pieceName, &GetTransform());
    // The probe and the projectors find the room by this layer; a piece on another would be
    // missing from the reflections and take no shade.
    object->SetLayer(Manager().Layers().roomLayer);
    object->AddComponent<MeshFilter>(mesh);
    AddPlainRenderer(*object, {material});
}

bool RoomRenderer::FitsVariant(const SceneHost& host, int stand) const {
    // GetStand throws for a room without stands, so that case is answered first.
    return !description_->stands.empty() && description_->GetStand(stand).Takes(host.GetVolumeBounds().Size());
}

bool RoomRenderer::SetUpForHost(SceneHost& host, int stand) {
    // The host is held weakly and starts empty, so the first call arranges the room even for stand
    // 0, which arrangedStand_ already holds.
    if (arrangedHost_.Lock().Get() == &host && stand == arrangedStand_) return true;
    if (!FitsVariant(host, stand)) return false;
    arrangedHost_ = &host;
    arrangedStand_ = stand;
    Arrange(host, description_->GetStand(stand));
    return true;
}

void RoomRenderer::Arrange(SceneHost& host, const RoomStand& stand) {
    auto volume = host.GetVolumeBounds();
    // The height of the surface under the tank, measured from the tank's centre. A tank 60 high
    // gives -30, or -110 when it stands on a base of its own.
    auto offset = -volume.extents.y - (stand.raised ? RaisedBaseHeight : 0);
    host.Surround().SetSurroundOffset(stand.raised ? SurroundVariant::WithBase : SurroundVariant::WithoutBase, offset);
    host.Surround().SetNight(night_);

    // The room turns against the stand's angle, so that the stand lines up with the unturned tank.
    // Its centre has to be turned as well before it is subtracted, or it would miss the vertical
    // axis through the tank.
    auto turn = Quaternion::Euler({0, -stand.angle, 0});
    auto centre = turn * stand.CentreOf(volume.Size());
    // Brings the lower edge of the stand's bounds just below the glass. With offset -30, glass 1
    // thick and an edge at 90 in the room, the room moves to -121 and the edge ends up at -31.
    auto height = offset - host.GlassThickness() - stand.bounds.Min().y;
    GetTransform().SetPositionAndRotation({-centre.x, height, -centre.z}, turn);
    auto light = turn * stand.lightDirection.Normalized();
    host.Surround().SetSurroundTint(light);
    Shader::SetGlobalVector(ShaderGlobals::ToWindow, Vector4(-light));
    SetUpProjectors(host);
    // The room has moved, so both the probe's image and the published box are out of date. Before
    // the load there is nothing to render, and OnLoaded does it.
    if (IsReflected()) RefreshProbe();
}

Bounds RoomRenderer::Walls() const {
    // Turning the room can swap which corner is the lower one on an axis, so the two are sorted
    // again. Two corners are enough as long as the room is turned by multiples of 90 degrees.
    auto corner = GetTransform().TransformPoint(walls_.Min());
    auto opposite = GetTransform().TransformPoint(walls_.Max());
    return Bounds::FromMinMax(Vector3::Min(corner, opposite), Vector3::Max(corner, opposite));
}

void RoomRenderer::SetUpProjectors(const SceneHost& host) {
    if (!Alive(shadeProjector_)) {
        using enum BlendFactor;
        auto materials = RenderManager::Instance();
        // This blend can only darken: an alpha of 0.25 leaves three quarters of the room's colour.
        shadeProjector_ = CreateProjector("Tank shade", GetTransform(), materials->shadeProjectorMaterial, Zero, OneMinusSrcAlpha);
        // This blend adds less light the brighter the room already is, so the sum doesn't pass 1:
        // light 0.5 on 0.8 gives 0.5 * 0.2 + 0.8 = 0.9.
        causticsProjector_ = CreateProjector("Tank light", GetTransform(), materials->causticsProjectorMaterial, OneMinusDstColor, One);
    }
    auto volume = host.GetVolumeBounds();
    auto& shade = *shadeProjector_;
    Aim(shade, volume.extents, ShadeMargin, volume.Min().y + 11, host.Surround().SurroundOffset() - ShadeMargin);
    shade.material->SetVector(ShaderProperties::ProjectorEdges, SharesOfBox(shade, ShadeMargin, 32) * 0.5f);
    shade.material->SetColor(ShaderProperties::Tint, {0, 0, 0, 0.25f});

    auto& caustics = *causticsProjector_;
    Aim(caustics, volume.extents, CausticsMargin, volume.Max().y + CausticsMargin, volume.Min().y - CausticsMargin);
    caustics.material->SetVector(ShaderProperties::ProjectorEdges, SharesOfBox(caustics, CausticsMargin, 40));
    // Projectors made just now don't know night_ yet. By day this also fetches the lamps' colour
    // from the current host.
    ApplyNight();
}

std::optional<Vector3> RoomRenderer::GetView(int index) const {
    auto& views = description_->views;
    if (views.empty()) return {};
    // Checked after the empty case, so a negative index throws only in a room that has views.
    if (index < 0) throw IndexError("A room's views count from 0.");
    return views[std::size_t(index) % views.size()];
}

void RoomRenderer::SetShown(bool shown) { GetGameObject().SetActive(shown); }

bool RoomRenderer::IsShown() const { return GetGameObject().IsActiveSelf(); }

Vector3 RoomRenderer::KeepInside(const Vector3& camera, const Vector3& pivot, const SceneHost& host) const {
    constexpr float Clearance = 5;
    constexpr float LeastRoom = 50;   // between tank and wall, for a camera to stand there
    if (!IsReflected()) return camera;
    const auto walls = Walls();
    const auto tank = host.GetVolumeBounds();
    // The share of the way from pivot to camera that may be kept. The tightest axis decides for
    // all three, so the camera slides along its line of sight and goes on looking in the same
    // direction.
    float share = 1;
    for (auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        const float way = camera.*axis - pivot.*axis;
        // The side of the pivot on which the camera lies. Multiplying by it measures the distances
        // below outwards, whichever wall is meant.
        const float side = way < 0 ? -1 : 1;
        const float wall = walls.center.*axis + side * walls.extents.*axis;
        const float glass = tank.center.*axis + side * tank.extents.*axis;
        const float reach = side * (wall - pivot.*axis) - Clearance;
        // With the pivot at 0, a wall at 200 and the camera at 300, reach is 195 and the share
        // 0.65, which puts the camera at 195. A wall within LeastRoom of the glass doesn't hold
        // the camera back.
        if (side * (wall - glass) > LeastRoom && std::abs(way) > reach) share = std::min(share, reach / std::abs(way));
    }
    return Vector3::Lerp(pivot, camera, share);
}

void RoomRenderer::SetNight(bool night) {
    night_ = night;
    ApplyNight();
    if (IsReflected()) RefreshProbe();
}

void RoomRenderer::ApplyNight() {
    for (auto& material : itemMaterials_) {
        material->SetVector(ShaderProperties::TankGlow, night_ ? Vector4(0.1f, 0.2f, 1, 0) : Vector4(0.7f, 1, 0.9f, 0));
        material->SetColor(ShaderProperties::ShadeColour, night_ ? NightShade : Color(0.5f, 0.5f, 0.5f));
    }
    auto renderManager = RenderManager::Instance();
    // These two materials are the render manager's own and not among itemMaterials_, so they are
    // set apart from the loop.
    renderManager->outdoorsMaterial->SetColor(ShaderProperties::Tint, night_ ? NightShade : Color::white);
    renderManager->roomExtraMaterial->SetColor(ShaderProperties::Tint, night_ ? NightShade : Color(0.496f, 0.496f, 0.496f));
    // Before the first arrangement there are no projectors; SetUpProjectors calls this method
    // again once it has made them.
    if (!Alive(shadeProjector_)) return;
    shadeProjector_->GetGameObject().SetActive(!night_);
    if (night_) causticsProjector_->material->SetColor(ShaderProperties::Tint, {0, 0, 1, 1});
    else if (auto& host = Manager().CurrentHost(); Alive(host)) RefreshForHost(*host);
}

void RoomRenderer::RefreshForHost(const SceneHost& host) {
    if (Alive(causticsProjector_)) causticsProjector_->material->SetVector(ShaderProperties::Tint, host.Lights().GetLightSummary());
}

void RoomRenderer::RefreshProbe() {
    if (!loaded_) return Debug::LogWarning("The room has not loaded, so nothing reflects it.");
    // The probe has to see whole walls, so cutting stays off until its render has finished.
    SetOutsideView(false);
    PublishProbe({}, {});   // nothing may sample the cube while it is drawn into
    auto& probe = Manager().Rooms().Probe();
    pendingProbeRender_ = probe.RenderProbe();
    // A hidden room must stay out of the reflections. The box is taken in the world, so it has to
    // be read after the room was placed.
    if (IsShown()) PublishProbe(probe.GetTexture(), Walls());
    Update();   // or the next frame would show the walls before the camera
}

void RoomRenderer::OnEnable() {
    // Arrange and SetNight skip the probe while the room is hidden, so it is brought up to date
    // when the room appears.
    if (IsReflected()) RefreshProbe();
}

void RoomRenderer::OnDisable() { PublishProbe({}, {}); }

void RoomRenderer::Update() {
    // Only the latest render is awaited, since a new request overwrites the number of the one
    // before.
    if (!pendingProbeRender_ || !Manager().Rooms().Probe().IsFinishedRendering(*pendingProbeRender_)) return;
    pendingProbeRender_.reset();
    // At a viewpoint the camera stands in the room, where the walls are to stay whole.
    if (!Manager().GetCameraRig().IsViewpointMode()) SetOutsideView(true);
}

void RoomRenderer::SetOutsideView(bool outside) {
    // The keyword is global but the pass is switched on each material, so both have to change
    // together.
    Shader::Globals().SetKeyword(RenderManager::Instance()->roomOutsideViewKeyword, outside);
    for (auto& material : itemMaterials_) material->SetShaderPassEnabled(ShaderPasses::CutFaces, outside);
    outsideView_ = outside;
}

void RoomRenderer::SetFadeRange(const Vector2& range) {
    for (auto& material : itemMaterials_) material->SetVector(ShaderProperties::RoomFadeRange, {range.x, range.y, 0, 0});
}

void RoomRenderer::OnDestroy() {
    Addressables::Release(std::exchange(loadHandle_, {}));
    loaded_ = false;
    // The item materials are this room's copies. Those of the render manager are shared and stay.
    for (auto& material : std::exchange(itemMaterials_, {})) Object::Destroy(material);
}

}
