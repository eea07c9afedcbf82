/*
 * Checks that an event calls its handlers in the order they were added, passes over those whose
 * object is gone, and copes with changes to its list during a raise. Handlers write into a shared
 * vector, so its content shows both who was called and in what order.
 */
#include "base/Event.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

// Writes its id plus the raised value, which tells the panels apart. The vector is held by
// reference and must outlive the panel.
struct Panel : virtual Shared {
    explicit Panel(std::vector<int>& received, int id = 0) : received(received), id(id) {}
    void OnChanged(int value) { received.push_back(id + value); }
    void OnClosed(int) { received.push_back(-1); }
    std::vector<int>& received;
    int id;
};
struct DerivedPanel : Panel {
    using Panel::Panel;
};

TEST(Event, CallsHandlersInOrderAndSkipsDestroyedObjects) {
    std::vector<int> received;
    auto first = New<Panel>(received, 10), second = New<Panel>(received, 20), third = New<Panel>(received, 30);
    Event<int> changed;
    for (auto& panel : {first, second, third}) changed.Add(Bind<&Panel::OnChanged>(panel.Get()));
    // This drops the last reference and destroys the panel, as the event doesn't keep it alive.
    // Its 21 is therefore absent below.
    second = {};
    changed.Raise(1);
    EXPECT_EQ(received, (std::vector{11, 31}));
}

TEST(Event, RemovesAHandlerBoundThroughADerivedClass) {
    std::vector<int> received;
    auto panel = New<DerivedPanel>(received);
    Event<int> changed;
    changed.Add(Bind<&DerivedPanel::OnChanged>(panel.Get()));
    // Same object but another method, so nothing matches and the handler stays.
    EXPECT_FALSE(changed.Remove(Bind<&Panel::OnClosed>(panel.Get())));
    // The handler was added through the derived type and is removed through the base, so both
    // forms must compare equal.
    EXPECT_TRUE(changed.Remove(Bind<&Panel::OnChanged>(static_cast<Panel*>(panel.Get()))));
    changed.Raise(1);
    EXPECT_TRUE(received.empty());
}

/// Removes its own handler and adds another while the event is raised.
struct Relay : Shared {
    Relay(Event<int>& changed, Ref<Panel> next) : changed(changed), next(std::move(next)) {}
    void OnChanged(int) {
        changed.Remove(Bind<&Relay::OnChanged>(this));
        changed.Add(Bind<&Panel::OnChanged>(next.Get()));
    }
    Event<int>& changed;
    // Owns the panel, which would otherwise be destroyed before its handler could run.
    Ref<Panel> next;
};

TEST(Event, HandlersMayChangeTheListWhileTheyRun) {
    std::vector<int> received;
    Event<int> changed;
    auto relay = New<Relay>(changed, New<Panel>(received, 10));
    changed.Add(Bind<&Relay::OnChanged>(relay.Get()));
    // The panel's handler is added during this raise and must wait for the next one, where it
    // receives 2 and writes 12.
    changed.Raise(1);
    EXPECT_TRUE(received.empty());
    changed.Raise(2);
    EXPECT_EQ(received, (std::vector{12}));
}

}
