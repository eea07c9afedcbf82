#pragma once
#include "api/IUiService.h"
#include <vector>

namespace game {

/// A user interface without controllers and without a progress screen. Its questions wait in `questions` for their answers.
struct FakeUiService : IUiService {
    IRecordController<Fish>& FishController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<Decoration>& DecorationController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<WallBackground>& WallBackgroundController() override { throw InvalidOperationError("There is no controller."); }
    void OnFishRemoved(ITank&, Fish&) override {}
    void OnCollectedSpeciesChanged() override {}
    void ConfirmWaterAction(std::function<void(bool)> answer) override { questions.push_back(std::move(answer)); }
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation&) override { return {}; }

    std::vector<std::function<void(bool)>> questions;
};

}
