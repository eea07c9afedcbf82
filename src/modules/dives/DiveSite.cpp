/*
 * Turns a site into a DiveSiteRef and, through that, into a fresh site for a given game.
 */
#include "modules/dives/DiveSite.h"
#include "modules/dives/DiveSiteRef.h"

namespace game {

Ref<DiveSiteRef> DiveSite::MakeRef() const { return New<DiveSiteRef>(Seed::Of(GetLink(), GetService().Choice()), Name().GetText()); }

Ref<DiveSite> DiveSite::Duplicate(const Ref<IGameState>& owner) const { return MakeRef()->CreateRecord(owner); }

}
