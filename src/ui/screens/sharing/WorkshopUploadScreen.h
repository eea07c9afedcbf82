#pragma once
#include "core/ObservableValue.h"
#include "ui/fields/LabeledInputView.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/panels/WorkshopUploadRequest.h"
#include "ui/switches/FlagToggleView.h"

namespace game {

/// The form in which the player describes a tank before it is shared.
class WorkshopUploadScreen final : public ScreenPanel<WorkshopUploadRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<LabeledInputView> title, description, changeNote;
    Ref<FlagToggleView> copies;
    Ref<TextButton> submitButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    /// What the switch sets.
    ObservableValue<bool> allowsCopies;

private:
    /// Hands over the form. Without a title or a description it stays open, and the player is told.
    void OnSubmit();
};

}
