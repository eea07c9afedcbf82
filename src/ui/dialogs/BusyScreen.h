#pragma once
#include "ui/kit/TextLabel.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

struct BusyRequest : ScreenRequest {
    std::function<void()> action;

    BusyRequest(ServiceContainer& context, std::function<void()> action)
        : ScreenRequest(context, ScreenId::Busy, {.isClosable = false}), action(std::move(action)) {}
};

/// Covers everything while its action runs, which begins once the screen is visible. The caller closes the screen when the work is over.
class BusyScreen final : public ScreenPanel<BusyRequest> {
public:
    Ref<TextLabel> label;
    Ref<engine::TextGraphic> spinner;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    void Update() override;

private:
    /// Closes the screen if the action throws.
    void RunAction();
};

}
