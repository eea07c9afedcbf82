#pragma once
#include "base/Ref.h"
#include <algorithm>
#include <memory>
#include <type_traits>
#include <vector>

namespace game {

/// An operation of an object that may be gone: equal for the same object and operation, skipped once the object is gone.
template <class... A> class Handler {
public:
    using Call = void (*)(void*, A...);
    Handler(WeakRef<Shared> owner, void* target, Call call) : owner_(std::move(owner)), target_(target), call_(call) {}
    void operator()(A... a) const {
        if (auto alive = owner_.Lock()) call_(target_, a...);
    }
    bool operator==(const Handler& o) const { return owner_ == o.owner_ && call_ == o.call_; }
private:
    WeakRef<Shared> owner_;
    void* target_;
    Call call_;
};

/// Becomes a handler of whatever arguments the operation can take.
template <auto M, class C> struct Bound {
    C* owner;
    template <class... A>
        requires std::invocable<decltype(M), C*, A...>
    operator Handler<A...>() const {
        return {owner, owner, [](void* target, A... a) { (static_cast<C*>(target)->*M)(a...); }};
    }
};
template <class> struct ClassOf;
template <class F, class C> struct ClassOf<F C::*> { using Type = C; };
/// A handler for an event: `button.Pressed().Add(Bind<&Panel::OnPressed>(this))`.
/// The class comes from the operation, not from the pointer: bound through a base or not, it is the same handler.
template <auto M> auto Bind(typename ClassOf<decltype(M)>::Type* owner) { return Bound<M, typename ClassOf<decltype(M)>::Type>{owner}; }

/// Handlers in the order added. They may add and remove handlers while they run: that shows in the next raise.
template <class... A> class Event {
public:
    void Add(Handler<A...> h) { Change().push_back(std::move(h)); }
    bool Remove(const Handler<A...>& h) {
        if (!list_) return false;
        auto& list = Change();
        auto at = std::find(list.begin(), list.end(), h);
        if (at == list.end()) return false;
        list.erase(at);
        return true;
    }
    bool HasHandlers() const { return list_ && !list_->empty(); }
    void Raise(A... a) const {
        ForEach([&](auto& h) { h(a...); });
    }
    /// Hands out the handlers one by one, for those who call them in their own way.
    template <class Visit> void ForEach(Visit&& visit) const {
        if (!list_) return;
        auto walked = list_;
        for (auto& h : *walked) visit(h);
    }
private:
    using List = std::vector<Handler<A...>>;
    List& Change() {   // a list that is being walked is replaced, never touched
        if (!list_) list_ = std::make_shared<List>();
        else if (list_.use_count() > 1) list_ = std::make_shared<List>(*list_);
        return *list_;
    }
    std::shared_ptr<List> list_;
};

}
