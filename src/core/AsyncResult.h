#pragma once
#include "core/IActionScheduler.h"
#include "core/ServiceContainer.h"
#include <mutex>
#include <optional>
#include <vector>

namespace game {

/// A value that comes later. It comes once; who asks afterwards gets it all the same. Any thread may complete it or ask.
template <class T> class AsyncResult final : public virtual Shared {
public:
    using Continuation = std::function<void(const T&)>;

    explicit AsyncResult(ServiceContainer& context) : context_(context) {}
    /// One that is complete already.
    AsyncResult(ServiceContainer& context, T value) : context_(context), value_(std::move(value)) {}

    /// The first value counts, later ones are ignored.
    void Complete(T value) {
        std::vector<Waiting> waiting;
        {
            std::lock_guard lock(mutex_);
            if (value_) return;
            value_ = std::move(value);
            waiting.swap(waiting_);
        }
        for (auto& each : waiting) Run(std::move(each));
    }

    /// Runs the continuation with the value, as soon as there is one, where the timing says.
    void OnCompleted(Continuation continuation, Timing timing = Timing::MainThread) {
        Waiting waiting{std::move(continuation), timing};
        {
            std::lock_guard lock(mutex_);
            if (!value_) return waiting_.push_back(std::move(waiting));
        }
        Run(std::move(waiting));
    }

    bool IsComplete() const {
        std::lock_guard lock(mutex_);
        return value_.has_value();
    }

private:
    struct Waiting {
        Continuation continuation;
        Timing timing;
    };
    /// The value never changes once it is there, so it is read without the lock.
    void Run(Waiting waiting) {
        auto& scheduler = context_.Resolve<IActionScheduler>();
        scheduler.Post(waiting.timing, [self = Ref<AsyncResult>(this), run = std::move(waiting.continuation)] { run(*self->value_); });
    }

    ServiceContainer& context_;
    mutable std::mutex mutex_;
    std::optional<T> value_;
    std::vector<Waiting> waiting_;
};

}
