#pragma once
#include "api/IGameControls.h"
#include "api/ITally.h"
#include "core/ObservableValue.h"
#include "core/ServiceContainer.h"
#include "state/progress/NoticePresenter.h"

namespace game {

class IGameState;

/// What one of the player's view switches means to the game.
template <class Value> struct ViewSwitchFacts {
    Value initial{};
    SwitchCheck (IGameControls::*check)(Value) const = nullptr;
    void (IGameControls::*announce)(Value) = nullptr;
    void (ITally::*counted)(bool) = nullptr;   ///< may be missing
    Value countedAsOn{};                       ///< the value that the tally counts as "on"
    std::optional<Notice> notice = {};         ///< shown once, when the player first switches it on
};

/// A switch of the view: checked with the game before it changes, and announced to it afterwards.
template <class Value> class ViewSwitch {
public:
    ViewSwitch(ServiceContainer& context, const ViewSwitchFacts<Value>& facts) : context_(context), facts_(facts), value_(facts.initial) {}

    IObservableProperty<Value>& Observable() { return value_; }
    const Value& Get() const { return value_.Value(); }

    /// Returns whether the game would allow the value.
    SwitchCheck Check(Value value) const { return (context_.Resolve<IGameControls>().*facts_.check)(value); }
    /// Changes the value if the game allows it, and counts that. The game may be null.
    SwitchCheck TrySet(Value value, IGameState* game);
    /// Changes the value without a check.
    void Set(Value value, bool announces = true);
    void Reset() { Set(facts_.initial); }

private:
    ServiceContainer& context_;
    const ViewSwitchFacts<Value>& facts_;
    ObservableValue<Value> value_;
};

}
