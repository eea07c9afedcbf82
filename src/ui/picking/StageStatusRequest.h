#pragma once
#include "state/stages/Stage.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Shows how far the player has come in a stage, with the buttons to go on and to begin again.
struct StageStatusRequest final : ScreenRequest {
    const Ref<Stage> stage;
    const std::function<void()> goOn;
    const std::function<void()> beginAgain;

    StageStatusRequest(const Ref<Stage>& stage, std::function<void()> goOn, std::function<void()> beginAgain)
        : ScreenRequest(stage->Context(), ScreenId::StageStatus), stage(stage), goOn(std::move(goOn)), beginAgain(std::move(beginAgain)) {}
    Text GetTitle() const override { return stage->KindLabel(); }
};

}
