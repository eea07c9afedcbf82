#include "api/IGameControls.h"
#include "modules/changers/WaterChanger.h"
#include "modules/dosing/DosingUnit.h"
#include "modules/filters/WaterFilter.h"
#include "modules/regulators/Regulator.h"
#include "steam/SteamScreenshots.h"
#include "support/ControllerTest.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/switches/GameSwitches.h"

using namespace engine;

namespace game {
namespace {

/// A flag source whose requests stay pending until the test completes them.
struct SlowSource final : IFlagSource {
    bool IsOn() const override { return isOn; }
    void RequestChange(bool on, std::function<void(bool)> done) override {
        answers.push_back([this, on, done](bool isAllowed) {
            if (isAllowed) isOn = on;
            done(isAllowed);
        });
    }
    void Subscribe(const Handler<>& handler) override { changed.Add(handler); }
    void Unsubscribe(const Handler<>& handler) override { changed.Remove(handler); }
    Text GetName() const override { return New<PlainText>("Slow"); }
    Text GetDescription() const override { return PlainText::Empty(); }

    bool isOn = false;
    std::vector<std::function<void(bool)>> answers;
    Event<> changed;
};

struct SwitchTest : ControllerTest {
    SwitchTest() {
        auto panel = DialogPanel(AddScreen(), {.width = 500});
        panel.Add<HoverView>()->SetContext(services);
        view = FlagToggleView::AddTo(panel);
    }
    void Flip() { Click(view->toggle->GetGameObject()); }
    bool IsShownOn() const { return view->toggle->IsOn(); }

    Ref<FlagToggleView> view;
};

TEST_F(SwitchTest, EachFollowsItsOptionAndChangesIt) {
    auto filter = tank->GetWaterFilters().Items()[0];
    auto pictures = New<SteamScreenshots>(SteamLink{services, {}});
    struct Case {
        const char* name;
        Ref<IFlagSource> source;
        std::function<void(bool)> set;
        std::function<bool()> isOn;
    };
    auto view = [&](const ViewSwitchRow& row) { return New<FlagSource<ViewSwitches, ModeSwitch>>(services, row, switches, modes); };
    const Case cases[] = {
        {"pause", view(PauseSwitch), [&](bool on) { switches->pause.Set(on); }, [&] { return switches->pause.Get(); }},
        {"walk", view(WalkSwitch), [&](bool on) { switches->walkMode.Set(on); }, [&] { return switches->walkMode.Get(); }},
        {"front view", view(FrontViewSwitch), [&](bool on) { switches->frontView.Set(on); }, [&] { return switches->frontView.Get(); }},
        {"daylight", view(DaylightSwitch), [&](bool on) { switches->nightMode.Set(!on); }, [&] { return !switches->nightMode.Get(); }},
        {"room", view(RoomSwitch), [&](bool on) { switches->roomShown.Set(on); }, [&] { return switches->roomShown.Get(); }},
        {"filter", New<FlagSource<WaterFilter>>(services, FilterSwitch, filter), [&](bool on) { filter->enabled.Restore(on); },
         [&] { return filter->enabled.Get(); }},
        {"pictures for Steam", New<FlagSource<SteamScreenshots>>(services, SteamPicturesSwitch, pictures),
         [&](bool on) { pictures->IsEnabled().Set(on); }, [&] { return pictures->IsEnabled().Value(); }},
    };
    for (auto& option : cases) {
        SCOPED_TRACE(option.name);
        this->view->SetSource(option.source);
        EXPECT_FALSE(this->view->GetHoverText()->GetString().empty());
        for (bool on : {true, false}) {
            option.set(on);
            EXPECT_EQ(IsShownOn(), on);
            Flip();
            EXPECT_EQ(option.isOn(), !on);
            EXPECT_EQ(IsShownOn(), !on);
        }
    }
}

TEST_F(SwitchTest, ARefusedSwitchFlipsBackAlsoWhenTheAnswerComesLate) {
    auto source = New<SlowSource>();
    view->SetSource(source);
    Flip();
    source->changed.Raise();
    EXPECT_TRUE(IsShownOn()) << "it keeps the player's choice until the answer";
    Flip();
    source->answers[1](true);
    source->answers[0](false);
    EXPECT_EQ(IsShownOn(), source->isOn);

    Flip();
    auto other = New<SlowSource>();
    other->isOn = true;
    view->SetSource(other);
    source->answers[2](false);
    EXPECT_TRUE(IsShownOn()) << "the answer was for the former source";
    Flip();
    other->answers[0](false);
    EXPECT_TRUE(IsShownOn());

    view->SetSource({});
    Flip();
    EXPECT_FALSE(IsShownOn());
}

}
}
