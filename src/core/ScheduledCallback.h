#pragma once
#include "core/IActionScheduler.h"
#include "core/IContextHolder.h"
#include "core/ServiceContainer.h"

namespace game {

/// A value with two callbacks, of which the scheduler runs the one that is posted.
template <class T> class ScheduledCallback final : public virtual Shared {
public:
    using Callback = std::function<void(const T&)>;

    ScheduledCallback(const Ref<IContextHolder>& owner, Timing timing, T value, Callback first, Callback second)
        : owner_(owner), timing_(timing), value_(std::move(value)), first_(std::move(first)), second_(std::move(second)) {}

    /// `PostFirst` and `PostSecond` throw NullReferenceError when the owner has no context.
    void PostFirst() { Post(first_); }
    void PostSecond() { Post(second_); }
    /// For the operations of a callback that this one doesn't have.
    [[noreturn]] static void Unsupported() { throw InvalidOperationError("A scheduled callback doesn't support this."); }

private:
    void Post(const Callback& callback) {
        owner_->Context().template Resolve<IActionScheduler>().Post(
            timing_, [self = Ref<ScheduledCallback>(this), &callback] { callback(self->value_); });
    }

    const Ref<IContextHolder> owner_;
    const Timing timing_;
    const T value_;
    const Callback first_;
    const Callback second_;
};

}
