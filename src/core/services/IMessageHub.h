#pragma once
#include "base/Event.h"
#include "core/IActionScheduler.h"
#include <string_view>

namespace game {

/// Calls without arguments by key. Any thread may use it.
class IMessageHub : public virtual Shared {
public:
    virtual void Subscribe(std::string_view key, const Handler<>& handler) = 0;
    virtual void Unsubscribe(std::string_view key, const Handler<>& handler) = 0;
    /// Posts each handler of the key by itself; answers how many there are.
    virtual int Publish(std::string_view key, Timing timing) = 0;
};

}
