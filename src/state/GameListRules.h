#pragma once
#include "api/kinds/GameKind.h"
#include "modules/dives/DiveSiteModule.h"
#include "modules/fish/SpeciesSet.h"
#include "tank/TankModule.h"

namespace game {

// The rules of the lists that belong to a game, not to one of its tanks.

/// Notifies the content that the tank is removed for good, and deletes its files.
void DiscardTank(const Ref<ITank>& tank);
/// Notifies the content that the site is removed for good.
void DiscardDiveSite(const Ref<DiveSite>& site);

/// The two rules that a KeyedRecordSet needs, in one object.
template <class M> struct GameSetRule : IRecordListRule<M>, IRecordSetRule<M> {};

/// Allows as many tanks as the content does in this kind of game, brings their water to life, and discards removed ones.
class GameTankRule final : public GameSetRule<TankModule> {
public:
    GameTankRule(ServiceContainer& context, GameKind kind) : context_(context), kind_(kind) {}
    int MaxCount(const Ref<ITank>&) override;
    void OnAdded(const Ref<ITank>& tank, const Ref<Shared>&) override;
    void OnRemoved(const Ref<ITank>& tank, int) override { DiscardTank(tank); }
    /// If the tank was the game's target, the default target takes its place.
    void OnSold(const Ref<ITank>& tank) override;

private:
    ServiceContainer& context_;
    GameKind kind_;
};

/// The rule of a game's list of dive sites.
class GameDiveSiteRule final : public GameSetRule<DiveSiteModule> {
public:
    GameDiveSiteRule(ServiceContainer& context, GameKind kind) : context_(context), kind_(kind) {}
    int MaxCount(const Ref<DiveSite>&) override;
    void OnRemoved(const Ref<DiveSite>& site, int) override { DiscardDiveSite(site); }
    void OnSold(const Ref<DiveSite>& site) override;

private:
    ServiceContainer& context_;
    GameKind kind_;
};

/// Allows 100 collected species, and notifies the user interface and the content of every change.
class GameSpeciesRule final : public IRecordListRule<SpeciesCodes> {
public:
    explicit GameSpeciesRule(ServiceContainer& context) : context_(context) {}
    int MaxCount(const Item&) override { return 100; }
    void OnAdded(const Item& species, const Ref<Shared>&) override;
    void OnRemoved(const Item& species, int) override;
    void OnMoved() override;

private:
    ServiceContainer& context_;
};

/// The rule of a list that this kind of game doesn't use: it has no room, and refuses every change.
template <class M> struct UnusedListRule : IRecordListRule<M> {
    using Item = Ref<typename M::Record>;

    int MaxCount(const Item&) override { return 0; }
    typename M::AddCode CanAdd(const Item&) override { return M::Add.full; }
    typename M::RemoveCode CanRemove(const Item&) override { return M::RemoveCode::Refused; }
    typename M::ReplaceCode CanReplace(const Item&, const Item&) override { return M::Replace.failed; }
    MoveOutcome CanMove(const Item&, const Item&) override { return MoveOutcome::NotApplicable; }
};

/// Refuses all changes of a KeyedRecordSet. Buying and selling ask the list's rule first, so they are refused too.
template <class M> struct UnusedSetRule final : UnusedListRule<M>, IRecordSetRule<M> {};

}
