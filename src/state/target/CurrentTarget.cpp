/*
 * Chooses and switches the target of a game. SelectDefault and SetById work out a target and hand
 * it to Set, which replaces the old one. With the notice Announce, a switch in the current game
 * also saves it and tells the UI, the GameApiProxy and Steam. SetById stays silent, so Confirm can
 * pass the target to the proxy afterwards.
 */
#include "state/target/CurrentTarget.h"
#include "api/IGameApi.h"
#include "api/IGameOptions.h"
#include "api/IGameStateService.h"
#include "api/IUiService.h"
#include "modules/dives/DiveSiteSet.h"
#include "state/collections/WorkshopTanks.h"
#include "state/slots/GameApiProxy.h"
#include "state/stages/StatePart.h"
#include "state/stages/StoredEntries.h"
#include "state/target/StageTarget.h"
#include "tank/TankOrRecordTarget.h"
#include "tank/TankSet.h"

namespace game {

template <class Record> static Ref<Record> FindIn(const ReorderableList<Ref<Record>>& records, const TypedValue& identity) {
    auto at = std::find_if(records.begin(), records.end(), [&](auto& record) { return record->GetIdentity() == identity; });
    return at == records.end() ? nullptr : *at;
}

static bool IsStoredTank(const ServiceContainer& context, const TypedValue& identity) {
    const auto stored = context.Resolve<IGameApi>().GetStoredTanks(CatalogueScope::Standard);
    return std::any_of(stored.begin(), stored.end(), [&](const StoredTank& tank) { return tank.identity == identity; });
}

bool CurrentTarget::Set(TargetRef target, TargetNotice notice) {
    // Setting an equal target must stop here: going on would save and announce without a change,
    // and release the very tank that stays in use.
    if (target == target_) return false;
    // The new target is stored before anyone is told, so a follower that calls Get already sees
    // it. The copy in `old` keeps the previous record alive until it is released, after the
    // announcement.
    const auto old = std::exchange(target_, target);
    if (notice == TargetNotice::Announce) Announce(target);
    old.Release(ReleaseMode::Keep);
    return true;
}

void CurrentTarget::Announce(const TargetRef& target) const {
    auto& context = game_.Context();
    auto& service = context.Resolve<IGameStateService>();
    // A game that is not the current one changes its own target without a save or a notice.
    if (service.CurrentGameState().Get() != &game_) return;
    service.Save(SaveUrgency::Background);
    context.Resolve<IUiService>().OnTargetChanged(target);
    context.Resolve<GameApiProxy>().SetCurrentTarget(target.ToPair());

    auto steam = context.Find<ISteamService>();
    // For a dive site or the kind None, Steam is not called at all. A tank without a workshop item
    // does make the call, with an empty id.
    if (auto tank = target.GetTank(); tank && steam) {
        auto item = game_.GetWorkshopTanks().FindItemOf(*tank);
        steam->TrackPlaytime(item ? std::optional(item->id) : std::nullopt);
    }
}

// Takes the first tank, then the first dive site if sites are allowed, then the kind None. With no
// tanks and two allowed sites, the result is the first site.
TargetRef CurrentTarget::Default() const {
    if (auto& tanks = game_.GetTankSet().Items(); tanks.Count() > 0) return TargetRef::ForTank(tanks[0]);
    if (game_.GetOptions().CheckDiveSites() == OptionStatus::Allowed) {
        if (auto& sites = game_.GetDiveSiteSet().Items(); sites.Count() > 0) return TargetRef::ForDiveSite(sites[0]);
    }
    return TargetRef::ForValue(game_);
}

bool CurrentTarget::SelectDefault(TargetNotice notice) { return Set(Default(), notice); }

std::optional<TargetRef> CurrentTarget::Find(const TypedValue& identity) const {
    auto& options = game_.GetOptions();
    if (auto tank = FindIn(game_.GetTankSet().Items(), identity)) return TargetRef::ForTank(tank);
    if (options.CheckDiveSites() == OptionStatus::Allowed) {
        if (auto site = FindIn(game_.GetDiveSiteSet().Items(), identity)) return TargetRef::ForDiveSite(site);
    }
    auto& part = game_.GetKindPart();
    // the identity is tested first, because getting the built-in tanks creates them all
    if (options.CheckTargetChoice() == OptionStatus::Allowed && IsStoredTank(game_.Context(), identity)) {
        auto& builtIn = part.GetStoredEntries().GetTanksOfKind(CatalogueScope::Standard);
        if (auto tank = FindIn(builtIn, identity)) return TargetRef::ForTank(tank);
    }
    // An identity found nowhere falls back to the place of the current stage. Only if that gives
    // nothing does SetById use the default.
    return TargetOf(*part.CurrentStage().Value());
}

void CurrentTarget::SetById(const TypedValue& identity) {
    auto target = Find(identity);
    Set(target ? *target : Default(), TargetNotice::Silent);
}

void CurrentTarget::Confirm() {
    // The first call uses up the confirmation even if the target is of kind None and nothing was
    // sent.
    if (isConfirmed_) return;
    if (target_.Kind() != TargetKind::None) game_.Context().Resolve<GameApiProxy>().SetCurrentTarget(target_.ToPair());
    isConfirmed_ = true;
}

}
