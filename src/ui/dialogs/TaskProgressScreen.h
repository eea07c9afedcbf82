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
class TaskProgressScreen final : public ScreenPanel<TaskProgressRequest>, public ITaskProgressScreen {
public:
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
    void Close() override { ScreenView::Close(); }

protected:
    bool AllowsClosing() override;
    Ref<ViewTransition> CreateTransition() override { return FadeOfObject(0.1f, 0.01f); }

private:
    static void Build(engine::GameObject& object, bool withTip);
    void OnCancel() { RequestClose(); }
};

}
