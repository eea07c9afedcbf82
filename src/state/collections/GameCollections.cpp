/*
 * Applies a game's limits to its tanks and bred species and passes changes on to the interface and
 * the content. The two collections call back into this object as their rule.
 */
#include "state/collections/GameCollections.h"
#include "api/IGameApi.h"
#include "api/IUiService.h"
#include "state/target/TargetRef.h"
#include "tank/TankOrRecordTarget.h"

namespace game {

GameCollections::GameCollections(IGameState& owner, Admission admission)
    : owner_(owner), admission_(admission), tanks_(owner.Context(), *this, *this), species_(owner.Context(), *this) {}

// The limit is asked for on each call and depends on the kind of game. A closed collection has
// room for 0 tanks.
int GameCollections::MaxCount(const Ref<ITank>&) { return IsOpen() ? owner_.Context().Resolve<IGameApi>().GetTankLimit(owner_.Kind()) : 0; }

void GameCollections::OnSold(const Ref<ITank>& tank) { Discard(TargetRef::ForTank(tank)); }

void GameCollections::OnAdded(const Ref<SpeciesLink>& species, const Ref<Shared>&) {
    owner_.Context().Resolve<IUiService>().OnBredSpeciesChanged();
    owner_.Context().Resolve<IGameApi>().OnBredSpeciesKept(species->GetIdentity());
}

void GameCollections::OnRemoved(const Ref<SpeciesLink>& species, int) {
    owner_.Context().Resolve<IUiService>().OnBredSpeciesChanged();
    owner_.Context().Resolve<IGameApi>().OnBredSpeciesDropped(species->GetIdentity());
}

void Discard(const TargetRef& model) {
    // The target moves on while the model still exists, because Release ends it below.
    if (auto game = model.Owner(); game && game->GetTarget() == model) game->SelectDefaultTarget(TargetNotice::Announce);
    model.Context().Resolve<IGameApi>().DiscardModel(model.ToPair());
    model.Release(ReleaseMode::Drop);
}

}
