/*
 * Owns the drawn side of a fish and keeps the skin's material and the optional fins' material in
 * step. Setters go through ForEachMaterial, while changes of colour or markings first update their
 * own store and then call ShowTextures to hand the results to the materials. Release destroys the
 * materials, so these setters must not be called after it.
 */
#include "creatures/fish/look/CreatureLook.h"
#include "creatures/fish/Creature.h"
#include "creatures/fish/CreatureBuildData.h"
#include "creatures/fish/body/SkinWeights.h"
#include "creatures/fish/look/CreaturePartsView.h"
#include "rendering/ShaderNames.h"

namespace game {

using namespace engine;

static constexpr float MinShownWeakness = 0.01f;

template <class Visit> void CreatureLook::ForEachMaterial(Visit visit) {
    visit(skin_->GetMaterial());
    if (partsView_) visit(partsView_->GetMaterial());
}

// The skin is made before the fins, which take its mesh's bind poses and keep a reference to it.
// If either throws, the destructor of this object won't run, so what was taken so far is given
// back here.
CreatureLook::CreatureLook(Creature& creature, const CreatureBuildData& build) : creature_(creature), textures_(creature, build) {
    try {
        SkinWeights weights(creature.Body(), build);
        skin_ = std::make_unique<CreatureSkin>(creature, build, weights);
        if (build.design.HasParts()) partsView_ = std::make_unique<CreaturePartsView>(creature, build, weights, *skin_);
    } catch (...) {
        Release();
        throw;
    }
    ShowTextures();
    SetHighlighted(false);
}

// Defined here because the header only declares CreaturePartsView, and a unique_ptr needs the
// whole type to delete it. It doesn't call Release; the owner has to.
CreatureLook::~CreatureLook() = default;

void CreatureLook::Release() {
    if (partsView_) partsView_->Destroy();
    if (skin_) skin_->Destroy();
    markings_.Clear();
    textures_.Release();
}

Ref<FinCloth> CreatureLook::GetPartsModel() const { return partsView_ ? partsView_->GetModel() : Ref<FinCloth>(); }
Ref<Mesh> CreatureLook::GetPartsMesh() const { return partsView_ ? partsView_->GetMesh() : Ref<Mesh>(); }

int CreatureLook::VertexCount() const {
    // Empty for a design without soft fins, which then count as 0 vertices.
    auto fins = GetPartsMesh();
    return GetSkinMesh()->VertexCount() + (fins ? fins->VertexCount() : 0);
}

void CreatureLook::SetHidden(bool hidden) {
    skin_->SetShown(!hidden);
    if (partsView_) partsView_->SetHidden(hidden);
}

void CreatureLook::SetLayer(int layer) {
    skin_->SetLayer(layer);
    if (partsView_) partsView_->SetLayer(layer);
}

void CreatureLook::SetViewer(Transform& viewer) {
    if (partsView_) partsView_->GetModel()->SetViewer(&viewer);
}

void CreatureLook::SetAnimated(bool animated) {
    if (partsView_) partsView_->SetAnimated(animated);
    skin_->SetSkinned(animated);
}

void CreatureLook::SetHighlighted(bool highlighted) {
    // Overwrites a colour set earlier, so another colour must be set after switching the highlight
    // on.
    SetHighlightColour({0, 1, 0, 1});
    ForEachMaterial([&](Material& material) { material.SetShaderPassEnabled(ShaderPasses::Highlight, highlighted); });
}

void CreatureLook::SetHighlightColour(const Color& colour) {
    ForEachMaterial([&](Material& material) { material.SetColor(ShaderProperties::HighlightColour, colour); });
}

void CreatureLook::ShowWeakness(float weakness) {
    // The keyword turns on only above the threshold: 0.01 leaves it off and 0.02 sets it. The
    // value itself is passed on in both cases.
    SetKeyword(ShaderKeywords::Weak, weakness > MinShownWeakness);
    ForEachMaterial([&](Material& material) { material.SetFloat(ShaderProperties::Weakness, weakness); });
}

void CreatureLook::ApplyFixedPose() {
    if (partsView_) partsView_->ApplyFixedPose();
    SetKeyword(ShaderKeywords::FixedPose, true);
}

void CreatureLook::ApplyRecolour(const ColorRemapPalette& palette) {
    textures_.ApplyRecolour(palette);
    // The materials hold references to the textures shown before, so they must be given the new
    // ones after a recolour; the same goes for the two methods below.
    ShowTextures();
}

void CreatureLook::ApplyRandomRecolour(int seed) {
    textures_.ApplyRandomRecolour(seed);
    ShowTextures();
}

void CreatureLook::ClearRecolour() {
    textures_.ClearRecolour();
    ShowTextures();
}

void CreatureLook::SetMarkings(std::span<const MarkingStamp> stamps) {
    if (stamps.empty()) markings_.Clear();
    else markings_.Paint(stamps, *textures_.GetSharedColours(), creature_.GetDesign()->GetAspect());
    // IsMarked goes by whether a marking texture exists, so this must follow the painting or
    // clearing. ShowTextures then replaces the materials' reference, which after a clear would
    // otherwise still name the destroyed texture.
    SetKeyword(ShaderKeywords::Stamped, IsMarked());
    ShowTextures();
}

void CreatureLook::ClearMarkings() { SetMarkings({}); }

void CreatureLook::ShowTextures() {
    // The set is fetched once, so skin and fins get the same textures.
    ForEachMaterial([&, shown = textures_.Shown()](Material& material) {
        material.SetTexture(ShaderProperties::MainTexture, shown.colours);
        material.SetTexture(ShaderProperties::NormalTexture, shown.normals);
        material.SetTexture(ShaderProperties::SheenTexture, shown.sheen);
        material.SetTexture(ShaderProperties::StampTexture, markings_.GetTexture());
    });
}

void CreatureLook::SetKeyword(KeywordId keyword, bool on) {
    ForEachMaterial([&](Material& material) { material.SetKeyword(keyword, on); });
}

}
