/*
 * Builds a box of flat pieces around the host's volume and switches them on and off as the camera
 * moves. The constructor makes the materials before the pieces that refer to them, and turns the
 * wall panels into mirrors last, since that works on finished panels. Panes and strips share
 * materials, so `SetStyle` restyles them without visiting a piece. `SetVisible` overrules
 * `UpdateVisibility`, which does nothing while the box is hidden. `Dispose`, not the destructor,
 * destroys what was created here.
 */
#include "world/glass/TankShell.h"
#include "rendering/RenderManager.h"
#include "world/cameras/CameraRig.h"
#include "world/glass/ShellLayout.h"
#include "world/glass/WallPictureLoad.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

constexpr Color LightBackedColour{0.42f, 0.42f, 0.42f, 1};
constexpr Color DarkBackedColour{0.1f, 0.1f, 0.1f, 1};
constexpr Color LightEdgeColour{0.4f, 0.7f, 0.7f, 0};
constexpr Color DarkEdgeColour{0.15f, 0.2f, 0.3f, 0};
// Higher queues are drawn later, so a strip's front is drawn over its back.
constexpr int EdgeFrontQueue = 3010;
constexpr int EdgeBackQueue = 3000;
/// The cosine of 60 degrees. A pane whose outside faces the camera more directly is hidden.
constexpr float FacingLimit = 0.5f;

Ref<Material> CreateMaterial(std::string_view shader) { return New<Material>(Shader::Find(shader)); }

Ref<Material> CreateEdgeMaterial(int queue, float thickness) {
    auto material = CreateMaterial(Shaders::GlassEdge);
    material->renderQueue = queue;
    material->SetFloat(ShaderProperties::GlassThickness, thickness);
    return material;
}

}

TankShell::TankShell(SceneHost& host) : host_(host), camera_(&host.GetWorld().GetCameraRig().GetCamera()) {
    // Checked before the first material is made, so a refused host leaves nothing to destroy.
    if (host.GetKind() == HostKind::Empty) throw ArgumentError("Glass needs a host with a volume.");
    glassMaterial_ = CreateMaterial(Shaders::Glass);
    glassMaterial_->SetFloat(ShaderProperties::GlassFacingLimit, FacingLimit);
    // The order fixes the order of the materials on a strip: front first, then back.
    for (auto queue : {EdgeFrontQueue, EdgeBackQueue}) edgeMaterials_.push_back(CreateEdgeMaterial(queue, host.GlassThickness()));
    backedMaterial_ = CreateMaterial(Shaders::BackedPane);
    gradientMaterial_ = CreateMaterial(Shaders::GradientWall);
    imageMaterial_ = CreateMaterial(Shaders::ImageWall);
    coatingOverlayMaterial_ = CreateMaterial(Shaders::CoatingOverlay);
    SetStyle(false);

    BuildPieces();
    for (auto& wall : walls_) MakeWallReflective(wall);
}

TankShell::~TankShell() = default;

void TankShell::BuildPieces() {
    auto volume = host_.GetVolumeBounds();
    auto layout = ShellLayout::Around(volume, host_.GlassThickness());
    auto create = [&](const ShellQuad& quad, std::vector<Ref<Material>> materials) {
        // With a normal along an axis, this picks the volume's extent in that direction: a size of
        // (60, 40, 30) and a normal of (0, 0, -1) give 30. A wall's mirror later takes it as its
        // reach.
        auto span = std::abs(Vector3::Dot(volume.Size(), quad.normal));
        return ShellPiece::Create(host_.GetTransform(), host_.GetWorld().Layers().glassLayer, quad, span, std::move(materials));
    };
    for (auto& quad : layout.outerPanes) outerPanes_.push_back(create(quad, {glassMaterial_}));
    // The panels start without a material; `MakeWallReflective` gives them their first.
    for (std::size_t side = 0; side < walls_.size(); ++side) walls_[side].panel = create(layout.wallPanels[side], {});
    for (auto& quad : layout.edgeStrips) edgeStrips_.push_back(create(quad, edgeMaterials_));
}

template <class Visit> void TankShell::ForEachPiece(Visit visit) {
    for (auto& pane : outerPanes_) visit(pane);
    for (auto& wall : walls_) visit(wall.panel);
    for (auto& strip : edgeStrips_) visit(strip);
}

// A size of (60, 40, 30) has a height of 400 mm and a proportion of 1.5. That makes `squared`
// about 29.2, its root 5.4 mm, and the result 0.54.
float TankShell::GlassThicknessForSize(const Vector3& size) {
    // The formula is in millimetres: the water's pressure grows with the height, and a long pane bends more.
    auto height = 10 * size.y;
    auto proportion = 10 * std::max(size.x, size.z) / height;
    auto squared = std::pow(proportion, 0.8f) / 6 * height * height * height * 1e-5f / 5.05f;
    return std::max(0.4f, std::sqrt(squared) / 10);
}

float TankShell::GlassThicknessFor(const SceneHost* host) {
    if (!host || host->GetKind() == HostKind::Empty) return 0.5f;
    return GlassThicknessForSize(host->GetVolumeBounds().Size());
}

void TankShell::UpdateVisibility() {
    if (!isVisible_) return;
    auto& camera = camera_->GetTransform();
    auto forward = camera.Forward();
    // Looking straight at a pane's outside gives -1, which hides it; looking along it gives 0,
    // which shows it. A backed pane stays on from any direction.
    for (auto& pane : outerPanes_) pane.gameObject->SetActive(pane.isBacked || Vector3::Dot(forward, pane.WorldNormal()) > -FacingLimit);

    for (auto& wall : walls_) {
        auto& panel = wall.panel;
        // `ApplyCoatings` has switched these panels on, and the test below would hide them from
        // outside.
        if (coatingOn_ && !panel.isBacked) continue;
        // Unlike the panes, a panel is judged by where the camera stands, not by where it looks:
        // it shows when the camera is on the side its normal points to.
        panel.gameObject->SetActive(Vector3::Dot(camera.Position() - panel.GetTransform().Position(), panel.WorldNormal()) > 0);
    }
}

// Showing switches on every piece, even those facing the camera, until the next `UpdateVisibility`
// sorts them out.
void TankShell::SetVisible(bool visible) {
    if (isVisible_ == visible) return;
    isVisible_ = visible;
    ForEachPiece([visible](ShellPiece& piece) { piece.gameObject->SetActive(visible); });
}

// This replaces a texture given to `SetGlassTexture`, so a caller that wants its own must set it
// afterwards.
void TankShell::SetStyle(bool night) {
    auto renderManager = RenderManager::Instance();
    auto& surroundings = night ? renderManager->nightGlassTexture : renderManager->dayGlassTexture;
    for (auto& material : edgeMaterials_) material->SetColor(ShaderProperties::GlassColour, night ? DarkEdgeColour : LightEdgeColour);
    glassMaterial_->SetTexture(ShaderProperties::GlassTexture, surroundings);
    backedMaterial_->SetColor(ShaderProperties::GlassColour, night ? DarkBackedColour : LightBackedColour);
    backedMaterial_->SetTexture(ShaderProperties::GlassTexture, surroundings);
}

void TankShell::SetGlassTexture(const Ref<Texture>& texture) {
    glassMaterial_->SetTexture(ShaderProperties::GlassTexture, Alive(texture) ? texture : RenderManager::Instance()->dayGlassTexture);
}

// The side copies go first, because they can still show a panel's mesh and one of the materials
// destroyed below.
void TankShell::Dispose() {
    DestroySideCopies();
    for (auto& wall : walls_) {
        wall.loadingPicture = {};
        wall.shownPicture = {};
        Object::Destroy(std::exchange(wall.mirrorMaterial, {}));
    }
    // The loop runs over pointers so that the exchange empties the members themselves, not copies
    // of them.
    for (auto material : {&glassMaterial_, &backedMaterial_, &gradientMaterial_, &imageMaterial_, &coatingOverlayMaterial_})
        Object::Destroy(std::exchange(*material, {}));
    for (auto& material : std::exchange(edgeMaterials_, {})) Object::Destroy(material);
    ForEachPiece([](ShellPiece& piece) { Object::Destroy(std::exchange(piece.meshFilter->sharedMesh, {})); });
}

}
