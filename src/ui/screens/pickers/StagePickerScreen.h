#pragma once
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/ListPickerScreen.h"
#include "ui/screens/pickers/SiteRows.h"
#include "ui/views/StageGoalView.h"

namespace game {

/// The stages of a staged game, and what the selected one asks for. A click on a row chooses its stage.
class StagePickerScreen final : public ListPickerScreen<Stage, Stage, GamePickerRequest<Stage>> {
public:
    // Parts of the prefab
    Ref<TextLabel> name;
    Ref<StageGoalView> goal;
    Ref<TextButton> playButton;

    static void Build(engine::GameObject& object);

    void Select(const Ref<Stage>& stage) override;

    void OnEnable() override;
    void OnDisable() override;

protected:
    Ref<Stage> GetPresent() const override;

private:
    void OnPlay();
    void Follow(bool subscribes);
    void OnCurrentChanged() { Select(GetPresent()); }
};

}
