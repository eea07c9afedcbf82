#pragma once
#include "modules/dives/DiveSiteModule.h"
#include "modules/dives/DiveSitePolicy.h"
#include "records/LinkedRecord.h"

namespace game {

class DiveSiteRef;

/// One of a game's dive sites. New ones are created from a DiveSiteRef, saved ones from a DiveSiteSnapshot.
class DiveSite final : public LinkedRecord<DiveSiteModule> {
public:
    DiveSite(const Ref<IGameState>& owner, const Seed& seed) : LinkedRecord(owner, seed), origin_(seed.values.origin) {}

    DiveSiteValues GetValues() const { return {origin_}; }
    DiveSiteOrigin GetOrigin() const { return origin_; }
    void SetOrigin(DiveSiteOrigin origin) { origin_ = origin; }
    /// Keeps the service, if it was created already.
    using LinkedRecord::SetLink;
    /// Dive sites are free.
    Amount Price() const override { return Amount::Zero; }
    /// The policy must not outlive this site.
    DiveSitePolicy GetPolicy() const { return DiveSitePolicy(this); }

    /// Returns a reference with this site's catalogue entry, variant and name.
    Ref<DiveSiteRef> MakeRef() const;
    /// Returns a new site of the player's own for that game, with this one's entry, variant and name, but none of its state.
    Ref<DiveSite> Duplicate(const Ref<IGameState>& owner) const;

private:
    DiveSiteOrigin origin_;
};

}
