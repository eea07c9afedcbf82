#pragma once
#include "core/values/TypedValue.h"
#include "modules/dives/DiveSiteCodes.h"
#include "world/ICreatureHolder.h"
#include <span>

namespace game {

/// A fish that lives at a dive site. It belongs to nobody: it is neither fed nor saved.
class SiteFish final : public ICreatureHolder {
public:
    explicit SiteFish(TypedValue species) : species(std::move(species)) {}

    const TypedValue species;
    /// Whether the player has observed it, and it was new.
    bool isKnown = false;
    /// Empty once it is gone from the scene.
    Ref<ISceneCreature> GetCreature() const;

    void SetOccupant(const Ref<ISceneCreature>& creature) override;
    float GetWeakness() const override { return 0; }
    float GetCapacity() const override;
    bool CanInteract(int) const override { return false; }
    bool Interact(int) override { return false; }
    void SetFrozen(bool) override {}

private:
    WeakRef<ISceneCreature> creature_;
};

/// Which species live where.
namespace SiteLife {

/// Returns the keys of the species at such a site. The catalogue has them under `IdentityKind::Species`.
std::span<const char* const> SpeciesAt(DiveSiteCode site);
/// How many fish of a species live at a site: the smaller, the more.
int CountFor(float size);

}

}
