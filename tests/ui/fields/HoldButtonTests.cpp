#include "state/time/GameClock.h"
#include "support/ControllerTest.h"
#include "ui/fields/HoldButton.h"

using namespace engine;
using testing::ElementsAre;
using testing::FloatNear;
using testing::Pair;

namespace game {
namespace {

struct LoggedButton final : HoldButton {
    Ref<IGameState> GetGame() const override { return game; }
    void OnHeld(PointerButton button, float seconds) override { held.emplace_back(button, seconds); }

    Ref<IGameState> game;
    std::vector<std::pair<PointerButton, float>> held;
};

struct HoldButtonTest : ControllerTest {
    HoldButtonTest() {
        auto& object = AddImage("Button", {100, 50});
        button = object.AddComponent<LoggedButton>();
        button->SetContext(services);
        button->game = game;
        MoveTo(object);
    }
    auto Held() { return std::exchange(button->held, {}); }

    Ref<LoggedButton> button;
};

TEST_F(HoldButtonTest, ReportsTheTimeUntilItsOwnMouseButtonIsReleased) {
    const auto frame = FloatNear(FrameSeconds, 1e-4f), none = FloatNear(0, 1e-4f);
    InterfaceTest::Press(MouseButton::Middle);
    EXPECT_THAT(Held(), ElementsAre()) << "the middle button has no meaning";
    Release(MouseButton::Middle);

    InterfaceTest::Press(MouseButton::Right);
    Run(2);
    EXPECT_THAT(Held(),
                ElementsAre(Pair(PointerButton::Right, none), Pair(PointerButton::Right, frame), Pair(PointerButton::Right, frame)));
    InterfaceTest::Press();
    Release();
    EXPECT_THAT(Held(), ElementsAre(Pair(PointerButton::Right, frame), Pair(PointerButton::Right, frame))) << "it is already held";
    Release(MouseButton::Right);
    EXPECT_FALSE(button->IsHeld());
    EXPECT_THAT(Held(), ElementsAre());

    InterfaceTest::Press();
    button->GetGameObject().SetActive(false);
    button->GetGameObject().SetActive(true);
    EXPECT_FALSE(button->IsHeld()) << "its panel was closed";
}

TEST_F(HoldButtonTest, TimeWithoutAGameDoesNotCount) {
    button->game = nullptr;
    InterfaceTest::Press();
    Run(5);
    EXPECT_THAT(Held(), ElementsAre());
    button->game = game;
    Run();
    EXPECT_THAT(Held(), ElementsAre(Pair(PointerButton::Left, 0)));
}

}
}
