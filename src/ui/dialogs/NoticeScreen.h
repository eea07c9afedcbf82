#pragma once
#include "ui/kit/TextLabel.h"
#include "ui/panels/ScreenPanel.h"
#include <deque>

namespace game {

struct NoticeRequest : ScreenRequest {
    Text text;
    float seconds = 1;

    explicit NoticeRequest(ServiceContainer& context) : ScreenRequest(context, ScreenId::Notice) {}
};

/// A short text that disappears by itself. One is visible at a time; the others wait for their turn.
class NoticeScreen final : public ScreenPanel<NoticeRequest> {
public:
    Ref<TextLabel> label;

    /// Opens a notice, or lets it follow the one that is open.
    static void ShowText(ServiceContainer& context, const Text& text, float seconds);
    static void Build(engine::GameObject& object);
    void Refresh() override;

protected:
    Ref<ViewTransition> CreateTransition() override { return FadeOfObject(0.1f, 0.05f); }

private:
    void CloseAfterItsTime();
    std::deque<Ref<NoticeRequest>> waiting_;
};

}
