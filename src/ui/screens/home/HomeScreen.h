#pragma once
#include "engine/ui/events/Handlers.h"
#include "ui/panels/HomeRequest.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/SwitchedContent.h"

namespace game {

/// The menu of a game: it opens the main screens and ends the game. A click outside its panel closes it.
class HomeScreen final : public ScreenPanel<HomeRequest>, public engine::IPointerClickHandler {
public:
    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<engine::TextGraphic> kindSign;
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
