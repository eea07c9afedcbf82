#pragma once
#include "base/Ref.h"
#include <algorithm>
#include <memory>
#include <type_traits>
#include <vector>

namespace game {

/// A member function bound to a weakly held object. Calling it does nothing once the object is destroyed.
/// Two handlers are equal when they have the same object and function.
template <class... A> class Handler {
public:
    using Call = void (*)(void*, A...);
    Handler(WeakRef<Shared> owner, void* target, Call call) : owner_(std::move(owner)), target_(target), call_(call) {}
    void operator()(A... arguments) const {
        if (auto alive = owner_.Lock()) call_(target_, arguments...);
    }
    bool operator==(const Handler& other) const { return owner_ == other.owner_ && call_ == other.call_; }
private:
    WeakRef<Shared> owner_;
    void* target_;
    Call call_;
};

/// The result of `Bind`: converts to a Handler of any arguments that the member function accepts.
template <auto Method, class C> struct Bound {
    C* owner;
    template <class... A>
        requires std::invocable<decltype(Method), C*, A...>
    operator Handler<A...>() const {
        return {owner, owner, [](void* target, A... arguments) { (static_cast<C*>(target)->*Method)(arguments...); }};
    }
};
template <class> struct ClassOf;
template <class F, class C> struct ClassOf<F C::*> { using Type = C; };
/// Makes a handler for an event: `button.Pressed().Add(Bind<&Panel::OnPressed>(this))`.
/// The class is taken from the member function, so binding through a base or a derived pointer gives equal handlers.
template <auto Method> auto Bind(typename ClassOf<decltype(Method)>::Type* owner) {
    return Bound<Method, typename ClassOf<decltype(Method)>::Type>{owner};
}

/// Calls its handlers in the order they were added. Handlers added or removed during a `Raise` take effect with the next one.
template <class... A> class Event {
public:
    void Add(Handler<A...> handler) { MutableList().push_back(std::move(handler)); }
    bool Remove(const Handler<A...>& handler) {
        if (!list_) return false;
        auto& list = MutableList();
        auto found = std::find(list.begin(), list.end(), handler);
        if (found == list.end()) return false;
        list.erase(found);
        return true;
    }
    bool HasHandlers() const { return list_ && !list_->empty(); }
    void Raise(A... arguments) const {
        ForEach([&](auto& handler) { handler(arguments...); });
    }
    /// Passes each handler to `visit` without calling it.
    template <class Visit> void ForEach(Visit&& visit) const {
        if (!list_) return;
        auto snapshot = list_;
        for (auto& handler : *snapshot) visit(handler);
    }
private:
    using List = std::vector<Handler<A...>>;
    /// Copy on write: a list that is being iterated is copied first.
    List& MutableList() {
        if (!list_) list_ = std::make_shared<List>();
        else if (list_.use_count() > 1) list_ = std::make_shared<List>(*list_);
        return *list_;
    }
    std::shared_ptr<List> list_;
};

}
