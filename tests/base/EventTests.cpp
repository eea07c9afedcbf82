#include "base/Event.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct Panel : virtual Shared {
    explicit Panel(std::vector<int>& heard, int name = 0) : heard(heard), name(name) {}
    void OnChanged(int value) { heard.push_back(name + value); }
    void OnClosed(int) { heard.push_back(-1); }
    std::vector<int>& heard;
    int name;
};
struct WidePanel : Panel {
    using Panel::Panel;
};

TEST(Event, CallsHandlersInOrderAndSkipsTheGone) {
    std::vector<int> heard;
    auto first = New<Panel>(heard, 10), second = New<Panel>(heard, 20), third = New<Panel>(heard, 30);
    Event<int> changed;
    for (auto& panel : {first, second, third}) changed.Add(Bind<&Panel::OnChanged>(panel.Get()));
    second = {};
    changed.Raise(1);
    EXPECT_EQ(heard, (std::vector{11, 31}));
}

TEST(Event, FindsAHandlerHoweverItWasBound) {
    std::vector<int> heard;
    auto panel = New<WidePanel>(heard);
    Event<int> changed;
    changed.Add(Bind<&WidePanel::OnChanged>(panel.Get()));
    EXPECT_FALSE(changed.Remove(Bind<&Panel::OnClosed>(panel.Get())));
    EXPECT_TRUE(changed.Remove(Bind<&Panel::OnChanged>(static_cast<Panel*>(panel.Get()))));
    changed.Raise(1);
    EXPECT_TRUE(heard.empty());
}

/// Takes itself out and puts another in while it runs.
struct Relay : Shared {
    Relay(Event<int>& changed, Ref<Panel> next) : changed(changed), next(std::move(next)) {}
    void OnChanged(int) {
        changed.Remove(Bind<&Relay::OnChanged>(this));
        changed.Add(Bind<&Panel::OnChanged>(next.Get()));
    }
    Event<int>& changed;
    Ref<Panel> next;
};

TEST(Event, HandlersMayChangeTheListWhileTheyRun) {
    std::vector<int> heard;
    Event<int> changed;
    auto relay = New<Relay>(changed, New<Panel>(heard, 10));
    changed.Add(Bind<&Relay::OnChanged>(relay.Get()));
    changed.Raise(1);
    EXPECT_TRUE(heard.empty());
    changed.Raise(2);
    EXPECT_EQ(heard, (std::vector{12}));
}

}
