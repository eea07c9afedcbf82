#pragma once
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

/// Shows what is chosen for one part of the tank, and lets the player choose something else:
///
///     auto button = ChoiceButton::AddTo(row, ChoiceButton::Look::Picture);
///     button->caption->Show(…);
///     button->clicked = [] { … };
///     button->ShowName(New<NameText<WallBackgroundLink>>(wall->GetLink()));
class ChoiceButton final : public HoverView {
public:
    enum class Look : std::uint8_t {
        Picture,   ///< a picture above the caption and the name, for half a row
        Name,      ///< the name on a button below the caption
        Colour,    ///< a swatch beside the caption
    };

    // Parts of the prefab. A look has those that it shows.
    Ref<TextLabel> caption;
    Ref<TextLabel> name;
    Ref<engine::RawImage> picture;
    Ref<engine::Image> swatch;
    Ref<engine::Button> button;

    static Ref<ChoiceButton> AddTo(const Box& at, Look look);

    std::function<void()> clicked;   ///< may be empty

    /// Null or empty: "Not set".
    void ShowName(const Text& text);

private:
    static Ref<ChoiceButton> AddPicture(const Box& at);
    static Ref<ChoiceButton> AddName(const Box& at);
    static Ref<ChoiceButton> AddColour(const Box& at);
    void OnClick();
};

}
