#pragma once
#include "creatures/fish/look/CreatureMarkings.h"
#include "creatures/fish/look/CreatureSkin.h"
#include "creatures/fish/look/CreatureTextures.h"

namespace game {

class CreaturePartsView;
class FinCloth;

/// What is drawn of a fish: its skin, its soft fins and their textures. Whatever is set here reaches both materials.
class CreatureLook {
public:
    /// Requires the creature's body. Gives back what it took when it throws.
    CreatureLook(Creature& creature, const CreatureBuildData& build);
    ~CreatureLook();
    /// Destroys what is the fish's own, and gives back what it shares. Calling it again does nothing.
    void Release();

    const CreatureTextures& Textures() const { return textures_; }
    CreatureSkin& Skin() const { return *skin_; }
    const Ref<engine::Mesh>& GetSkinMesh() const { return skin_->GetMesh(); }
    /// These three are empty for a design without soft fins.
    CreaturePartsView* PartsView() const { return partsView_.get(); }
    Ref<FinCloth> GetPartsModel() const;
    Ref<engine::Mesh> GetPartsMesh() const;
    int VertexCount() const;

    void SetHidden(bool hidden);
    void SetLayer(int layer);
    /// The fins are sorted for this eye.
    void SetViewer(engine::Transform& viewer);
    /// While not animated, skin and fins are stiff.
    void SetAnimated(bool animated);
    /// Also resets the colour to green.
    void SetHighlighted(bool highlighted);
    void SetHighlightColour(const engine::Color& colour);
    /// From 0, healthy, to 1.
    void ShowWeakness(float weakness);
    void ApplyFixedPose();

    const std::optional<ColorRemapPalette>& GetRecolour() const { return textures_.GetRecolour(); }
    bool HasRecolour() const { return GetRecolour().has_value(); }
    /// See `CreatureTextures`.
    void ApplyRecolour(const ColorRemapPalette& palette);
    void ApplyRandomRecolour(int seed);
    void ClearRecolour();

    bool IsMarked() const { return bool(markings_.GetTexture()); }
    /// Replaces the stamps that it wears; none clears them.
    void SetMarkings(std::span<const MarkingStamp> stamps);
    void ClearMarkings();

private:
    void ShowTextures();
    void SetKeyword(engine::KeywordId keyword, bool on);
    template <class Visit> void ForEachMaterial(Visit visit);

    Creature& creature_;
    CreatureTextures textures_;
    std::unique_ptr<CreatureSkin> skin_;
    std::unique_ptr<CreaturePartsView> partsView_;
    CreatureMarkings markings_;
};

}
