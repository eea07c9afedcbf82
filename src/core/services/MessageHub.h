/*
 * Declares the hub that maps keys to events and delivers through the scheduler, which it resolves
 * from the context when publishing.
 */
#pragma once
#include "core/ServiceContainer.h"
#include "core/services/IMessageHub.h"
#include <map>
#include <mutex>

namespace game {

class MessageHub final : public IMessageHub {
public:
    explicit MessageHub(ServiceContainer& context) : context_(context) {}
    void Subscribe(std::string_view key, const Handler<>& handler) override;
    void Unsubscribe(std::string_view key, const Handler<>& handler) override;
    int Publish(std::string_view key, Timing timing) override;

private:
    ServiceContainer& context_;
    std::mutex mutex_;
    /* Guarded by mutex_. The transparent comparison lets a string_view be looked up without
       building a string. */
    std::map<std::string, Event<>, std::less<>> topics_;
};

}
