#pragma once
#include "ui/kit/Box.h"

namespace game::TitlePanels {

/// A panel of the title menu, with its head: the way back and a title. It is inactive until it is shown.
struct Panel {
    Box box;
    Ref<engine::Button> backButton;
    Ref<TextLabel> titleLabel;
};
Panel AddPanel(const Box& screen, const char* name);

/// Of what lies below the head, in the smallest window.
inline constexpr float MaxContentHeight = 700;

}
