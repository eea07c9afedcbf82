#pragma once
#include "engine/ui/events/Handlers.h"
#include "ui/panels/HomeRequest.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/SwitchedContent.h"

namespace game {

/// From here the player reaches the main screens of the game, and leaves it. A click beside it closes it.
class HomeScreen final : public ScreenPanel<HomeRequest>, public engine::IPointerClickHandler {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<TextLabel> kindLabel;
    Ref<engine::Button> closeButton;
    Ref<engine::GameObject> place;   ///< of the buttons that this kind of game has
    Ref<TextButton> quitButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void OnPointerClick(const engine::PointerEvent& event) override;

private:
    void OnClose() { RequestClose(); }
    void AskToQuit();

    SwitchedContent content_;
};

}
