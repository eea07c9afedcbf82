#pragma once
#include "base/Event.h"
#include <any>
#include <string_view>

namespace game {

/// Messages by topic, between parts that don't know each other. Main thread only.
class IEventBus : public virtual Shared {
public:
    /// The event of a topic, for handlers and senders alike. A topic has one type of message: asking for another throws CastError.
    template <class... Message> Event<Message...>& Topic(std::string_view name) {
        auto& slot = SlotOf(name);
        if (!slot.has_value()) slot = Event<Message...>();
        if (auto event = std::any_cast<Event<Message...>>(&slot)) return *event;
        throw CastError("The topic has another type of message: " + std::string(name));
    }

protected:
    /// Stays where it is.
    virtual std::any& SlotOf(std::string_view topic) = 0;
};

}
