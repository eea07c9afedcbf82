#pragma once
#include "api/IOperationQueue.h"
#include "api/ITaskProgressScreen.h"
#include "ui/kit/Box.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

struct TaskProgressRequest : ScreenRequest {
    Ref<IQueuedOperation> operation;

    TaskProgressRequest(ServiceContainer& context, IQueuedOperation& operation)
        : ScreenRequest(context, operation.Kind() == OperationKind::Plain ? ScreenId::PlainTaskProgress : ScreenId::TaskProgress,
                        {.isClosable = operation.HasDone()}),
          operation(&operation) {}
};

/// Shows the progress of an operation, which it starts. The player can cancel an operation that can also be finished.
/// A tank is loaded in several operations, one soon after the other: they share one screen, whose bar only grows.
class TaskProgressScreen final : public ScreenPanel<TaskProgressRequest>, public ITaskProgressScreen {
public:
    static constexpr float PanelWidth = 520;

    // Parts of the prefab
    Ref<TextLabel> titleLabel;
    Ref<TextLabel> messageLabel;   ///< only with a tip
    Ref<TextLabel> progressLabel;
    Ref<engine::RectTransform> progressBar;
    Ref<TextButton> cancelButton;

    static void BuildWithTip(engine::GameObject& object) { Build(object, true); }
    static void BuildPlain(engine::GameObject& object) { Build(object, false); }

    void Refresh() override;
    bool IsOpen() const override { return !IsClosing() && !IsDestroyed(); }
    void SetProgress(double fraction) override;
    void Rebind(IQueuedOperation& operation) override;
    /// Does nothing if the screen already shows the next operation. One with a tip waits some frames for a next one.
    void Close() override;
    /// Whether the operation is over, and the screen can show another one with a tip.
    bool IsWaiting() const;
    void Update() override;

protected:
    bool AllowsClosing() override;
    Ref<ViewTransition> CreateTransition() override { return FadeOfObject(0.1f, 0.01f); }

private:
    static void Build(engine::GameObject& object, bool withTip);
    void OnCancel() { RequestClose(); }
    void ShowOperation();

    static constexpr int WaitingFrames = 4;
    std::optional<int> framesLeft_;   ///< until the screen closes
    float start_ = 0;                 ///< of the present operation on the bar
    float shown_ = 0;
};

}
