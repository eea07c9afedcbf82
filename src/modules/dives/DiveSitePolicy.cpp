/*
 * Decides whether a site's actions are open, stopping at the first obstacle: no site, the game's
 * options, then an optional rule's veto.
 */
#include "modules/dives/DiveSitePolicy.h"
#include "api/IGameOptions.h"
#include "modules/dives/DiveSite.h"

namespace game {

DiveSiteAvailability DiveSitePolicy::CheckEnabled() const {
    using enum DiveSiteAvailability;
    if (!site_) return NoSite;
    if (site_->Owner()->GetOptions().CheckDiveSites() != OptionStatus::Allowed) return Blocked;
    auto rule = site_->Context().Find<IDiveSiteRule>();
    return rule && rule->Withholds(*site_) ? NotForThisSite : Available;
}

}
