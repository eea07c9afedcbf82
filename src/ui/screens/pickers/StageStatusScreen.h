#pragma once
#include "ui/kit/Box.h"
#include "ui/lists/GraphicStyleBinding.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/StageStatusRequest.h"

namespace game {

/// How far the player has come in a stage, with the buttons to play it and to begin it again.
class StageStatusScreen final : public ScreenPanel<StageStatusRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<GraphicStyleBinding> picture;
    Ref<TextLabel> status;
    Ref<TextLabel> score;
    Ref<TextButton> playButton;
    Ref<TextButton> restartButton;   ///< hidden while there is nothing to begin again

    static void Build(engine::GameObject& object);

    void Refresh() override;

private:
    void OnPlay();
    void OnRestart();
    void Restart();
};

}
