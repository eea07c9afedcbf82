#pragma once
#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include <mutex>
#include <optional>
#include <vector>

namespace game {

/// A value that becomes available later. Continuations added after completion still run. Thread-safe.
template <class T> class AsyncResult final : public virtual Shared {
public:
    using Continuation = std::function<void(const T&)>;

    explicit AsyncResult(ServiceContainer& context) : context_(context) {}
    /// Creates a result that is already complete.
    AsyncResult(ServiceContainer& context, T value) : context_(context), value_(std::move(value)) {}

    /// Stores the value and posts the continuations. Later calls are ignored.
    void Complete(T value) {
        std::vector<Listener> listeners;
        {
            std::lock_guard lock(mutex_);
            if (value_) return;
            value_ = std::move(value);
            listeners.swap(listeners_);
        }
        for (auto& listener : listeners) Post(std::move(listener));
    }

    /// Posts the continuation with the given timing as soon as the value is available.
    void OnCompleted(Continuation continuation, Timing timing = Timing::MainThread) {
        Listener listener{std::move(continuation), timing};
        {
            std::lock_guard lock(mutex_);
            if (!value_) return listeners_.push_back(std::move(listener));
        }
        Post(std::move(listener));
    }

    bool IsComplete() const {
        std::lock_guard lock(mutex_);
        return value_.has_value();
    }

private:
    struct Listener {
        Continuation continuation;
        Timing timing;
    };
    /// The value never changes once it is there, so it is read without the lock.
    void Post(Listener listener) {
        auto& scheduler = context_.Resolve<IActionScheduler>();
        scheduler.Post(listener.timing, [self = Ref<AsyncResult>(this), run = std::move(listener.continuation)] { run(*self->value_); });
    }

    ServiceContainer& context_;
    mutable std::mutex mutex_;
    std::optional<T> value_;
    std::vector<Listener> listeners_;
};

}
