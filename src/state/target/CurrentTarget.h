#pragma once
#include "api/IGameState.h"
#include "state/target/TargetRef.h"
#include <optional>

namespace game {

/// Holds a game's target, and notifies those who follow it. IGameState describes the operations.
class CurrentTarget {
public:
    /// `game` may still be under construction, but must know its context.
    explicit CurrentTarget(IGameState& game) : game_(game), target_(TargetRef::ForValue(game)) {}

    const TargetRef& Get() const { return target_; }
    bool Set(TargetRef target, TargetNotice notice);
    bool SelectDefault(TargetNotice notice);
    void SetById(const TypedValue& identity);
    void Confirm();

private:
    std::optional<TargetRef> Find(const TypedValue& identity) const;
    TargetRef Default() const;
    void Announce(const TargetRef& target) const;

    IGameState& game_;
    TargetRef target_;
    bool isConfirmed_ = false;
};

}
