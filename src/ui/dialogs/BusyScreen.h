#pragma once
#include "ui/kit/TextLabel.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

struct BusyRequest : ScreenRequest {
    std::function<void()> action;
    bool endsWithAction = false;   ///< else the caller closes the screen when the work is over

    BusyRequest(ServiceContainer& context, std::function<void()> action)
        : ScreenRequest(context, ScreenId::Busy, {.isClosable = false}), action(std::move(action)) {}
};

/// Covers everything while its action runs, which begins once the screen is visible.
class BusyScreen final : public ScreenPanel<BusyRequest> {
public:
    Ref<TextLabel> label;
    Ref<engine::TextGraphic> spinner;

    /// Opens the screen for as long as the action runs. If it is closed before that, the action never runs, and `cancelled` is called.
    static void RunBehind(ServiceContainer& context, std::function<void()> action, std::function<void()> cancelled);

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void Update() override;
    void OnDestroy() override { DismissAtEnd(); }

private:
    /// Also closes the screen if the action throws.
    void RunAction();
};

}
