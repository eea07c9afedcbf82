/*
 * Keeps handlers by key under a mutex, and publishes by posting them to the action scheduler with
 * the caller's timing.
 */
#include "core/services/MessageHub.h"

namespace game {

void MessageHub::Subscribe(std::string_view key, const Handler<>& handler) {
    std::lock_guard lock(mutex_);
    topics_[std::string(key)].Add(handler);
}

void MessageHub::Unsubscribe(std::string_view key, const Handler<>& handler) {
    std::lock_guard lock(mutex_);
    // Uses find instead of the index operator, so an unknown key adds no entry.
    if (auto found = topics_.find(key); found != topics_.end()) found->second.Remove(handler);
}

int MessageHub::Publish(std::string_view key, Timing timing) {
    Event<> handlers;
    {
        std::lock_guard lock(mutex_);
        // Copied under the lock, because the loop below runs without it. An unknown key leaves the
        // event empty and the result 0.
        if (auto found = topics_.find(key); found != topics_.end()) handlers = found->second;
    }
    // posted without the lock, since a handler may run at once and call the hub
    auto& scheduler = context_.Resolve<IActionScheduler>();
    int count = 0;
    handlers.ForEach([&](const Handler<>& handler) {
        scheduler.Post(timing, handler);
        ++count;
    });
    // Counts the handlers posted; some may not have run yet.
    return count;
}

}
