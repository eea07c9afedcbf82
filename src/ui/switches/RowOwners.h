#pragma once
#include "base/Event.h"
#include <tuple>

namespace game {

/// Subscribes a handler to all that a row's value depends on, or unsubscribes it. A row names the sources once for both:
///
///     .observe = [](Fish& fish, const RowObserver& observe) {
///         observe(fish.size.Observable());
///         observe(fish.Flag());
///     }
class RowObserver {
public:
    RowObserver(const Handler<>& handler, bool subscribes) : handler_(handler), subscribes_(subscribes) {}

    void operator()(Event<>& event) const {
        if (subscribes_) event.Add(handler_);
        else event.Remove(handler_);
    }
    template <class Observable> void operator()(Observable& value) const {
        if (subscribes_) value.Subscribe(handler_);
        else value.Unsubscribe(handler_);
    }

private:
    const Handler<>& handler_;
    bool subscribes_;
};

/// The objects that a row of facts speaks of, known weakly: a record, perhaps with its tank.
template <class... Owners> class RowOwners {
public:
    explicit RowOwners(const WeakRef<Owners>&... owners) : owners_(owners...) {}

    bool AreAlive() const {
        return std::apply([](auto&... owners) { return (owners.Peek() && ...); }, owners_);
    }
    /// Calls a function of the row with all objects. Returns `otherwise` if the row has no such function, or an object is gone.
    template <class Result, class Function, class... A> Result Ask(Result otherwise, Function* function, A&&... arguments) const {
        if (!function) return otherwise;
        auto call = [&](const Ref<Owners>&... owners) -> Result {
            return (owners && ...) ? Result(function(*owners..., std::forward<A>(arguments)...)) : std::move(otherwise);
        };
        return std::apply([&](auto&... owners) { return call(owners.Lock()...); }, owners_);
    }
    template <class Function, class... A> void Tell(Function* function, A&&... arguments) const {
        if (!function) return;
        auto call = [&](const Ref<Owners>&... owners) {
            if ((owners && ...)) function(*owners..., std::forward<A>(arguments)...);
        };
        std::apply([&](auto&... owners) { call(owners.Lock()...); }, owners_);
    }

private:
    std::tuple<WeakRef<Owners>...> owners_;
};

}
