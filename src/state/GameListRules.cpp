/*
 * Carries changes in a game's lists on to the rest of the game. Limits are asked for anew at each
 * call, and the methods for added, removed, sold and moved records pass the news to the content,
 * the user interface or the game's target.
 */
#include "state/GameListRules.h"
#include "api/IGameApi.h"
#include "api/IUiService.h"
#include "modules/dives/DiveSite.h"
#include "state/stages/IStageContent.h"
#include "state/target/TargetRef.h"
#include "tank/TankOrRecordTarget.h"
#include "tank/time/TankEquipment.h"

namespace game {

// Changes the target only if it is the very thing that was sold. The sold record must still know
// its owner, because the game is reached through it.
static void LeaveTarget(const TargetRef& sold) {
    if (auto game = sold.Owner(); game->GetTarget() == sold) game->SelectDefaultTarget(TargetNotice::Announce);
}

void DiscardTank(const Ref<ITank>& tank) {
    // Published before the release, so that listeners hear of the tank before its files are
    // dropped.
    tank->Context().Resolve<IGameApi>().PublishPair(TankOrRecordTarget::OfTank(tank));
    tank->Release(ReleaseMode::Drop);
}

void DiscardDiveSite(const Ref<DiveSite>& site) {
    site->Context().Resolve<IGameApi>().PublishPair(TankOrRecordTarget::OfDiveSite(&site->GetService()));
}

int GameTankRule::MaxCount(const Ref<ITank>&) { return context_.Resolve<IGameApi>().GetTankLimit(kind_); }

// Tanks that are in the list when the game starts get the same call from GameState::CompleteTanks.
void GameTankRule::OnAdded(const Ref<ITank>& tank, const Ref<Shared>&) { tank->GetEquipment().RunInGame(); }

void GameTankRule::OnSold(const Ref<ITank>& tank) { LeaveTarget(TargetRef::ForTank(tank)); }

int GameDiveSiteRule::MaxCount(const Ref<DiveSite>&) { return context_.Resolve<IStageContent>().GetDiveSiteLimit(kind_); }

void GameDiveSiteRule::OnSold(const Ref<DiveSite>& site) { LeaveTarget(TargetRef::ForDiveSite(site)); }

void GameSpeciesRule::OnAdded(const Item& species, const Ref<Shared>&) {
    context_.Resolve<IUiService>().OnCollectedSpeciesChanged();
    context_.Resolve<IGameApi>().OnBredSpeciesKept(species->GetIdentity());
}

void GameSpeciesRule::OnRemoved(const Item& species, int) {
    context_.Resolve<IUiService>().OnCollectedSpeciesChanged();
    context_.Resolve<IGameApi>().OnBredSpeciesDropped(species->GetIdentity());
}

// A move changes the order but not which species are kept, so the content isn't told.
void GameSpeciesRule::OnMoved() { context_.Resolve<IUiService>().OnCollectedSpeciesChanged(); }

}
