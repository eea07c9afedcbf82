#include "core/services/EventBus.h"
#include "core/services/MessageHub.h"
#include "support/QueuedScheduler.h"
#include <gtest/gtest.h>

namespace game {
namespace {

struct Listener final : virtual Shared {
    explicit Listener(IMessageHub& hub) : hub(hub) {}
    void OnFed() { ++fed; }
    void OnFedOnce() {
        ++fed;
        hub.Unsubscribe("fed", Bind<&Listener::OnFedOnce>(this));
    }
    IMessageHub& hub;
    int fed = 0;
};

TEST(MessageHubTest, PostsEachHandlerOfTheKey) {
    ServiceContainer services;
    auto scheduler = New<QueuedScheduler>();
    services.Register<IActionScheduler>(scheduler);
    auto hub = New<MessageHub>(services);
    auto listener = New<Listener>(*hub);
    hub->Subscribe("fed", Bind<&Listener::OnFed>(listener.Get()));
    hub->Subscribe("fed", Bind<&Listener::OnFedOnce>(listener.Get()));

    EXPECT_EQ(hub->Publish("lit", Timing::Here), 0);
    EXPECT_EQ(hub->Publish("fed", Timing::MainThreadDelayed), 2);
    EXPECT_EQ(listener->fed, 0);
    scheduler->RunAll();
    EXPECT_EQ(listener->fed, 2);
    EXPECT_EQ(hub->Publish("fed", Timing::Here), 1);
    EXPECT_EQ(listener->fed, 3);
}

struct HourCounter final : virtual Shared {
    void OnPassed(int passed) { hours += passed; }
    int hours = 0;
};

TEST(EventBusTest, ATopicHasOneTypeOfMessage) {
    auto bus = New<EventBus>();
    auto clock = New<HourCounter>();
    bus->Topic<int>("hours").Add(Bind<&HourCounter::OnPassed>(clock.Get()));
    bus->Topic<int>("hours").Raise(5);
    bus->Topic<int>("days").Raise(7);
    EXPECT_EQ(clock->hours, 5);
    EXPECT_THROW(bus->Topic<>("hours"), CastError);
}

}
}
