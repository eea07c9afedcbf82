#pragma once
#include "base/Event.h"
#include <any>
#include <string_view>

namespace game {

/// Messages by topic, between parts that don't know each other. Main thread only.
class IEventBus : public virtual Shared {
public:
    /// Returns the topic's event, to subscribe to or to raise. Throws CastError when the topic already has other message types.
    template <class... Message> Event<Message...>& Topic(std::string_view name) {
        auto& slot = SlotOf(name);
        if (!slot.has_value()) slot = Event<Message...>();
        if (auto event = std::any_cast<Event<Message...>>(&slot)) return *event;
        throw CastError("The topic has another type of message: " + std::string(name));
    }

protected:
    /// Returns the topic's storage, creating it when needed. The reference stays valid.
    virtual std::any& SlotOf(std::string_view topic) = 0;
};

}
