#include "core/ObservableValue.h"
#include <gtest/gtest.h>
#include <string>
#include <vector>

using namespace game;

struct NamedPanel : virtual Shared {
    ObservableValue<std::string> name{"a"};
    int changes = 0;
    std::vector<std::string> seen;
    void OnChanged() { ++changes; }
    void OnName(const std::string& value) {
        if (value == "short") name.Set("a value too long for inline storage");
        seen.push_back(value);
    }
};

TEST(ObservableValue, DoesNotNotifyForAnEqualValue) {
    auto panel = New<NamedPanel>();
    auto& name = panel->name;
    name.Subscribe(Bind<&NamedPanel::OnChanged>(panel.Get()), true);
    name.SubscribeValue(Bind<&NamedPanel::OnName>(panel.Get()));
    name.Set("a");
    EXPECT_EQ(panel->changes, 1);
    name.Set("b");
    name.NotifyChanged();
    EXPECT_EQ(panel->changes, 3);
    EXPECT_EQ(panel->seen, (std::vector<std::string>{"b", "b"}));
    name.Unsubscribe(Bind<&NamedPanel::OnChanged>(panel.Get()));
    name.UnsubscribeValue(Bind<&NamedPanel::OnName>(panel.Get()));
    name.Set("c");
    EXPECT_EQ(panel->changes, 3);
    EXPECT_EQ(panel->seen.size(), 2u);
}

TEST(ObservableValue, MayBeSetByItsHandlers) {
    auto panel = New<NamedPanel>();
    panel->name.SubscribeValue(Bind<&NamedPanel::OnName>(panel.Get()));
    panel->name.Set("short");
    EXPECT_EQ(panel->seen, (std::vector<std::string>{"a value too long for inline storage", "short"}));
}
