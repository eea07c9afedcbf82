#pragma once
#include "api/kinds/ReleaseMode.h"
#include "api/kinds/TargetKind.h"
#include "base/Ref.h"
#include "core/values/TypedValue.h"

namespace game {

class DiveSite;
class IGameState;
class ITank;
class ServiceContainer;
class TankOrRecordTarget;

/// What a game points at: a tank, a dive site or nothing in particular. It keeps the tank or the site alive, but not the game.
class TargetRef {
public:
    /// Returns the target of kind None.
    static TargetRef ForValue(IGameState& game);
    /// `ForTank` and `ForDiveSite` take the kind from the record's origin, and throw NullReferenceError for null.
    static TargetRef ForTank(const Ref<ITank>& tank);
    static TargetRef ForDiveSite(const Ref<DiveSite>& site);

    TargetKind Kind() const { return kind_; }
    /// `GetTank` and `GetDiveSite` return null if the target is of another kind.
    Ref<ITank> GetTank() const;
    Ref<DiveSite> GetDiveSite() const;
    /// Returns an invalid identity for the kind None.
    TypedValue Identity() const;
    ServiceContainer& Context() const { return *context_; }
    /// Returns null once the game is destroyed.
    Ref<IGameState> Owner() const;

    /// Returns the target as the content sees it.
    TankOrRecordTarget ToPair() const;
    /// Releases a tank's pictures. Does nothing for the other kinds.
    void Release(ReleaseMode mode) const;

    /// Targets are equal if they are of the same kind and point at the same record, or at nothing in the same game.
    bool operator==(const TargetRef&) const = default;

private:
    TargetRef(TargetKind kind, Ref<Shared> record, IGameState& game);

    TargetKind kind_;
    Ref<Shared> record_;
    ServiceContainer* context_;
    WeakRef<IGameState> owner_;
};

}
