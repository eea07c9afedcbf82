#pragma once
#include "ui/picking/GamePickerRequest.h"
#include "ui/picking/ListPickerScreen.h"
#include "ui/screens/pickers/SiteRows.h"

namespace game {

/// The stages of a staged game, and how far the player has come in each. A click on one chooses it.
class StagePickerScreen final : public ListPickerScreen<Stage, Stage, GamePickerRequest<Stage>> {
public:
    static void Build(engine::GameObject& object);

    void OnEnable() override;
    void OnDisable() override;

protected:
    Ref<Stage> GetPresent() const override;

private:
    void Follow(bool subscribes);
    void OnCurrentChanged() { Select(GetPresent()); }
};

}
