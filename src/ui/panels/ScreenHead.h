#pragma once
#include "ui/kit/Box.h"

namespace game {

struct ScreenRequest;

/// The header row of a screen: title, optional parts in the middle, close button.
///
///     head = ScreenHead::AddTo(panel);
///     tabs = TabBar::AddTo(head->middle, TabLook::Segments);
///     …
///     head->Show(Request());   // in Refresh
class ScreenHead final : public engine::Component {
public:
    Ref<TextLabel> title;
    Box middle;   ///< a row between the title and the button
    Ref<engine::Button> closeButton;

    static Ref<ScreenHead> AddTo(const Box& panel);
    explicit ScreenHead(const Box& middle) : middle(middle) {}

    /// Shows the request's title if it has one, and the button if the player may close the screen.
    void Show(const ScreenRequest& request);

private:
    void OnClose();
};

}
