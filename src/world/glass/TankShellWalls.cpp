// What the wall panels of a `TankShell` show: a mirror with its coatings, or a background with its side copies.
#include "core/EngineObjects.h"
#include "rendering/ShaderNames.h"
#include "world/AppearanceEntry.h"
#include "world/glass/ReflectionSurface.h"
#include "world/glass/ShellLayout.h"
#include "world/glass/TankShell.h"
#include "world/glass/WallBackgroundDefinition.h"
#include "world/glass/WallPictureLoad.h"
#include "world/hosts/SceneHost.h"
#include "world/manager/WorldManager.h"

namespace game {

using namespace engine;

namespace {

// The order of a panel's vertices: bottom left, top left, top right, bottom right. `FitImageUvs`
// and `SetGradientColours` rely on the same order.
constexpr std::array<Vector2, 4> CornerUvs{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
constexpr float LeastCoatingWeight = 0.001f;

/// Fills the wall without distorting the picture: a narrow wall shows its middle, a wide one its lower part.
std::array<Vector2, 4> FitImageUvs(float wallAspect, float imageAspect) {
    // For a picture of aspect 2, a wall of aspect 1 gives a ratio of 0.5 and shows u from 0.25 to
    // 0.75 at full height. A wall of aspect 4 gives a ratio of 2 and shows the full width with v
    // from 0 to 0.5.
    auto ratio = wallAspect / imageAspect;
    auto width = Mathf::Clamp01(ratio);
    auto height = Mathf::Clamp01(1 / ratio);
    auto left = (1 - width) / 2;
    return {{{left, 0}, {left, height}, {left + width, height}, {left + width, 0}}};
}

void SetCoating(Material& material, const ShaderProperties::CoatingSlot& slot, const AppearanceEntry& coating, float weight) {
    material.SetTexture(slot.colours, coating.texture);
    material.SetTexture(slot.relief, coating.normals);
    material.SetTexture(slot.growth, coating.growth);
    material.SetFloat(slot.weight, weight);
}

}

void TankShell::MakeWallReflective(Wall& wall) {
    auto& world = host_.GetWorld();
    auto& panel = wall.panel;
    // Each wall owns its mirror material, while the background materials are shared.
    // `RemoveReflection` can therefore destroy it without touching other walls.
    wall.mirrorMaterial = New<Material>(Shader::Find(Shaders::MirrorWall));
    panel.renderer->sharedMaterials = {wall.mirrorMaterial};
    panel.gameObject->SetLayer(world.Layers().glassLayer);

    ReflectionSetup setup{
        .cullingMask = world.Layers().ReflectionMask() | LayerMask::Of({world.Layers().waterLayer}),
        .normal = panel.normal,
        .reach = panel.span,
    };
    world.Reflections().RegisterReflectionSurface(ReflectionSurface::AddTo(*panel.renderer, world, setup));
}

// Undoes `MakeWallReflective`. The surface is unregistered before it is destroyed, so that the
// registry isn't left with a destroyed one. A wall that already has a background has no mirror,
// which lets `BackWall` call this when one background replaces another.
void TankShell::RemoveReflection(Wall& wall) {
    if (auto mirror = wall.panel.gameObject->GetComponent<ReflectionSurface>()) {
        host_.GetWorld().Reflections().UnregisterReflectionSurface(mirror);
        Object::Destroy(mirror);
    }
    Object::Destroy(std::exchange(wall.mirrorMaterial, {}));
}

void TankShell::SetBackground(const WallBackgroundDefinition& definition, WallSide side) {
    switch (definition.kind) {
        case WallBackgroundDefinition::Kind::Gradient:
            // The colours go into the panel's own mesh, so walls with different gradients can
            // share one material.
            SetGradientColours(GetWallPanel(side).GetMesh(), definition.topColour, definition.bottomColour);
            BackWall(side, gradientMaterial_);
            break;
        case WallBackgroundDefinition::Kind::StockPicture: LoadImageBackground(definition, side); break;
        case WallBackgroundDefinition::Kind::OwnPicture: ApplyImageBackground(definition.texture, CornerUvs, side, WaterTint::No); break;
    }
}

void TankShell::SetGradientColours(Mesh& mesh, const Color& top, const Color& bottom) {
    mesh.SetColors(std::array{bottom, top, top, bottom});
}

void TankShell::LoadImageBackground(const WallBackgroundDefinition& definition, WallSide side) {
    auto uvs = FitImageUvs(GetWallAspect(side), definition.aspect);
    // The coordinates are captured by value, so the definition isn't needed when the picture
    // arrives. Storing the new load drops one that was still under way for this wall.
    WallAt(side).loadingPicture = New<WallPictureLoad>(definition.assetKey, [this, uvs, side](const Ref<Texture>& picture) {
        // This reference keeps the load alive while `BackWall` empties both of the wall's holds.
        // Without it, the picture would be released just as it is shown, and the running handler
        // destroyed with it.
        auto load = WallAt(side).loadingPicture;
        ApplyImageBackground(picture, uvs, side, WaterTint::Yes);
        WallAt(side).shownPicture = load;
    });
}

void TankShell::ApplyImageBackground(const Ref<Texture>& texture, const std::array<Vector2, 4>& uvs, WallSide side, WaterTint tint) {
    auto& mesh = GetWallPanel(side).GetMesh();
    mesh.SetUVs(0, uvs);
    // The vertex alpha carries the tint: 1 for a stock picture, 0 for the player's own.
    Color vertexColour{1, 1, 1, tint == WaterTint::Yes ? 1.0f : 0.0f};
    mesh.SetColors(std::array{vertexColour, vertexColour, vertexColour, vertexColour});
    // The texture sits on the shared material, so walls that already show a picture change to this
    // one too.
    imageMaterial_->SetMainTexture(texture);
    BackWall(side, imageMaterial_);
}

void TankShell::BackWall(WallSide side, const Ref<Material>& material) {
    auto& pane = outerPanes_.at(std::size_t(side));
    pane.renderer->SetSharedMaterial(backedMaterial_);
    pane.isBacked = true;
    // One material takes the place of the strip's front and back pair; `ClearBackground` puts the
    // pair back.
    for (auto strip : ShellLayout::EdgeStripsOf(std::size_t(side))) edgeStrips_[strip].renderer->SetSharedMaterial(backedMaterial_);

    auto& wall = WallAt(side);
    // Dropping the pending load keeps a late picture from replacing the background set here.
    // `LoadImageBackground` stores its own load again after this returns.
    wall.loadingPicture = {};
    wall.shownPicture = {};
    RemoveReflection(wall);
    wall.panel.isBacked = true;
    // The second set of coordinates spans the whole panel, even where the first shows just a part
    // of the picture.
    wall.panel.GetMesh().SetUVs(1, CornerUvs);
    // Replacing the whole list also removes a coating overlay.
    wall.panel.renderer->sharedMaterials = {material};
    wall.panel.gameObject->SetLayer(host_.GetWorld().Layers().itemRenderLayer);
    // Must follow the change of material: only then does this wall count as showing the picture,
    // or as having given it up.
    DropUnusedPicture();
    CopyPanelToSideCopies(wall.panel);
    host_.GetWorld().RequestRefresh();
}

void TankShell::ClearBackground(WallSide side) {
    auto& wall = WallAt(side);
    // Comes before the early return, because a wall that is still a mirror may have a picture on
    // its way.
    wall.loadingPicture = {};
    if (!wall.panel.isBacked) return;

    auto& pane = outerPanes_.at(std::size_t(side));
    pane.renderer->SetSharedMaterial(glassMaterial_);
    pane.isBacked = false;
    for (auto strip : ShellLayout::EdgeStripsOf(std::size_t(side))) edgeStrips_[strip].renderer->sharedMaterials = edgeMaterials_;

    wall.panel.isBacked = false;
    wall.shownPicture = {};
    // The panel must have its mirror material before `DropUnusedPicture` looks, or this wall would
    // still count as showing the picture.
    MakeWallReflective(wall);
    DropUnusedPicture();
    DestroySideCopies();
}

void TankShell::DropUnusedPicture() {
    auto showsPicture = [this](const Wall& wall) { return wall.panel.renderer->SharedMaterial() == imageMaterial_; };
    if (std::ranges::none_of(walls_, showsPicture)) imageMaterial_->SetMainTexture({});
}

void TankShell::CopyPanelToSideCopies(const ShellPiece& panel) {
    if (sideCopies_.empty()) {
        auto width = host_.GetVolumeBounds().Size().x;
        // For a volume 60 wide, the copies stand at -60 and 60 from the panel. The scale of -1
        // flips them, so that matching edges of the picture meet at the seams of a centred panel.
        for (auto x : {-width, width}) {
            auto copy = New<GameObject>("Side copy " + std::to_string(sideCopies_.size()), &panel.GetTransform());
            copy->SetLayer(host_.GetWorld().Layers().mirrorCopyLayer);
            copy->GetTransform().SetLocalPosition({x, 0, 0.01f});
            copy->GetTransform().SetLocalScale({-1, 1, 1});
            copy->AddComponent<MeshFilter>();
            AddPlainRenderer(*copy, {});
            sideCopies_.push_back(copy);
        }
    }
    // The copies share the panel's mesh instead of duplicating it, so its colours and coordinates
    // hold for them too.
    ShowInSideCopies(panel.meshFilter->sharedMesh, panel.renderer->SharedMaterial());
}

void TankShell::SetSideCopyContent(const Ref<Mesh>& mesh, const Ref<Material>& material) {
    ShowInSideCopies(mesh, material);
    for (auto& copy : sideCopies_) {
        auto position = copy->GetTransform().Position();
        // Moves the copy to a world depth of 0, in place of the small offset from the panel that
        // it was created with.
        copy->GetTransform().SetPosition({position.x, position.y, 0});
    }
}

void TankShell::ShowInSideCopies(const Ref<Mesh>& mesh, const Ref<Material>& material) {
    for (auto& copy : sideCopies_) {
        copy->GetComponent<MeshFilter>()->sharedMesh = mesh;
        copy->GetComponent<MeshRenderer>()->SetSharedMaterial(material);
    }
}

void TankShell::DestroySideCopies() {
    // The list is emptied, which makes the next `CopyPanelToSideCopies` create a new pair.
    for (auto& copy : std::exchange(sideCopies_, {})) EngineObjects::DeactivateAndDestroy(copy);
}

void TankShell::ApplyCoatings(const Ref<AppearanceEntry>& first, float firstWeight, const Ref<AppearanceEntry>& second,
                              float secondWeight) {
    // The first coating decides alone: without it, a second one isn't shown, whatever its weight.
    coatingOn_ = first && firstWeight > LeastCoatingWeight;
    for (auto& wall : walls_) {
        if (wall.panel.isBacked) continue;
        auto& materials = wall.panel.renderer->sharedMaterials;
        // Starting again from the mirror alone keeps repeated calls from piling up overlays.
        materials = {wall.mirrorMaterial};
        wall.mirrorMaterial->SetShader(Shader::Find(coatingOn_ ? Shaders::CoatedWall : Shaders::MirrorWall));
        if (!coatingOn_) continue;

        // The overlay shows the coatings from outside, so the panel is needed from both sides.
        if (isVisible_) wall.panel.gameObject->SetActive(true);
        materials.push_back(coatingOverlayMaterial_);
        for (auto& material : materials) {
            SetCoating(*material, ShaderProperties::FirstGlassCoating, *first, firstWeight);
            // Without a second coating, its slot gets the first one's textures at weight 0, so
            // nothing from an earlier call stays in it.
            SetCoating(*material, ShaderProperties::SecondGlassCoating, second ? *second : *first, second ? secondWeight : 0);
        }
    }
}

void TankShell::ClearCoatings() { ApplyCoatings({}, 0, {}, 0); }

}
