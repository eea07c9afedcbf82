#pragma once
#include "state/stages/Stage.h"
#include "ui/panels/ScreenRequest.h"

namespace game {

/// Shows what a stage asks for and how far the player has come, with the buttons to go on and to begin again.
struct StageStatusRequest final : ScreenRequest {
    const Ref<Stage> stage;
    const std::function<void()> goOn;
    const std::function<void()> beginAgain;
    bool isUntouched = false;   ///< nothing is achieved yet, so there is nothing to begin again
    bool isBeginning = false;   ///< shown because the player comes into the stage for the first time
    Ref<Stage> next = {};       ///< offered once this one is finished; null after the last
    std::function<void()> playNext = {};

    StageStatusRequest(const Ref<Stage>& stage, std::function<void()> goOn, std::function<void()> beginAgain)
        : ScreenRequest(stage->Context(), ScreenId::StageStatus), stage(stage), goOn(std::move(goOn)), beginAgain(std::move(beginAgain)) {}
    Text GetTitle() const override { return stage->KindLabel(); }
};

}
