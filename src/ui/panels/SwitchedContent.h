#pragma once
#include "api/kinds/GameKind.h"
#include "ui/kit/Box.h"
#include <functional>

namespace game {

/// What differs between the kinds of game, such as the buttons in one place of a screen:
///
///     constexpr ForGameKind<std::span<const MainScreen>> Buttons{.simulation = …, .relaxed = …, .staged = …};
///     auto buttons = Buttons.Of(game->Kind());
template <class T> struct ForGameKind {
    T simulation;
    T relaxed;
    T staged;

    constexpr const T& Of(GameKind kind) const {
        if (kind == GameKind::Relaxed) return relaxed;
        return kind == GameKind::Staged ? staged : simulation;
    }
};

/// A part of a screen that is built only when the screen knows what it was opened for, and can be replaced:
///
///     content.Show(*place, [&](const Box& at) { ScreenBar::AddTo(at, buttons); });
class SwitchedContent {
public:
    /// Replaces what was shown before. The new parts are inactive until all of them stand, so that they wake together and find the
    /// screen's context.
    void Show(engine::GameObject& place, const std::function<void(const Box& at)>& build);

private:
    Ref<engine::GameObject> shown_;
};

}
