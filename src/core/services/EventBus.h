/*
 * Keeps one type-erased slot per topic, which the base class's Topic fills with an event and
 * checks for its message types.
 */
#pragma once
#include "core/services/IEventBus.h"
#include <map>
#include <string>

namespace game {

class EventBus final : public IEventBus {
protected:
    std::any& SlotOf(std::string_view topic) override {
        auto found = topics_.find(topic);
        return found != topics_.end() ? found->second : topics_[std::string(topic)];
    }

private:
    /* Map nodes don't move, so references from SlotOf survive the adding of topics. */
    std::map<std::string, std::any, std::less<>> topics_;
};

}
