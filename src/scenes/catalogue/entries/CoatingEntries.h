#pragma once
#include "modules/decorations/DecorationCoatingData.h"
#include "modules/ground/GroundCoating.h"
#include "modules/walls/WallCoating.h"
#include "scenes/catalogue/entries/SceneEntry.h"

namespace game {

/// Returns the colours of one of the model library's coatings.
Ref<engine::Texture> CoatingPicture(std::string_view key);

/// A coating of the model library. Each is listed three times: for walls, for decorations and for the ground.
template <class ModuleData> struct CoatingEntry : UnfilteredEntry<ModuleData> {
    Ref<engine::Texture> GetPicture(int) const override { return CoatingPicture(this->Key()); }
};

struct WallCoatingEntry final : CoatingEntry<WallCoatingData> {
    static constexpr IdentityKind Kind = IdentityKind::WallCoatingTexture;
    WallCoatingEntry() { strengthRange = {0, 0.75f}; }
};

struct DecorationCoatingEntry final : CoatingEntry<DecorationCoatingData> {
    static constexpr IdentityKind Kind = IdentityKind::DecorationCoatingTexture;
    DecorationCoatingEntry() { shareRange = {0, 1}; }
};

struct GroundCoatingEntry final : CoatingEntry<GroundCoatingData> {
    static constexpr IdentityKind Kind = IdentityKind::GroundCoatingTexture;
};

}
