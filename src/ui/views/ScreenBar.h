#pragma once
#include "ui/views/ActionButtonView.h"
#include <span>

namespace game {

class UiService;

/// The game's main screens, with the numbers of the buttons that open them.
enum class MainScreen : std::uint8_t { Options = 81, Help = 82, Breeding = 83, Tanks = 84, DiveSites = 86, Stages = 106 };

/// A column of buttons for some of the main screens:
///
///     ScreenBar::AddTo(panel, std::array{MainScreen::Tanks, MainScreen::Options});
///
/// The button of what the player is looking at, a tank or a dive site, is lit. A choice that was made closes all screens.
class ScreenBar final : public ContextBehaviour {
public:
    static Ref<ScreenBar> AddTo(const Box& at, std::span<const MainScreen> screens);
    void Start() override;

private:
    struct Facts;
    static const Facts& FactsOf(MainScreen screen);
    ActionButton MakeButton(MainScreen screen) const;

    struct Button {
        MainScreen screen;
        Ref<ActionButtonView> view;
    };
    std::vector<Button> buttons_;
};

}
