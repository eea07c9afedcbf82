#pragma once
#include "api/IUiService.h"
#include <vector>

namespace game {

/// A user interface without controllers and without a progress screen. Its questions wait in `questions` for their answers.
struct FakeUiService : IUiService {
    IRecordController<Fish>& FishController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<Decoration>& DecorationController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<WallBackground>& WallBackgroundController() override { throw InvalidOperationError("There is no controller."); }
    void SetGameState(const Ref<IGameState>&) override {}
    std::function<void()> ResetForGameState() override { return {}; }
    void ShowHome(IGameState&) override { ++homesShown; }
    void ResetView() override {}
    int OpenScreenCount() const override { return openScreens; }
    void OnTargetChanged(const TargetRef&) override { ++targetChanges; }
    void ShowNotice(const Text& notice) override { notices.push_back(notice->GetString()); }
    void FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)>) override {}
    void OnFishRemoved(ITank&, Fish&) override {}
    void OnCollectedSpeciesChanged() override {}
    void ConfirmWaterAction(std::function<void(bool)> answer) override { questions.push_back(std::move(answer)); }
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation&) override { return {}; }

    std::vector<std::function<void(bool)>> questions;
    std::vector<std::string> notices;
    int openScreens = 0, homesShown = 0, targetChanges = 0;
};

}
