#pragma once
#include "base/Event.h"
#include "core/IActionScheduler.h"
#include <string_view>

namespace game {

/// Notifications without arguments, by key. Thread-safe.
class IMessageHub : public virtual Shared {
public:
    virtual void Subscribe(std::string_view key, const Handler<>& handler) = 0;
    virtual void Unsubscribe(std::string_view key, const Handler<>& handler) = 0;
    /// Posts each handler of the key as a separate action. Returns the number of handlers.
    virtual int Publish(std::string_view key, Timing timing) = 0;
};

}
