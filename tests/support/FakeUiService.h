/*
 * Records what the game asks of its user interface, so that a test can check it without screens.
 * Texts, commands, videos and counts pile up in public members, and nothing here clears them.
 * Questions are kept as callbacks that take a bool: what depends on one waits until the test calls
 * it with true or false. Some calls leave no trace, such as the removal of a fish.
 */
#pragma once
#include "api/IUiService.h"
#include "api/IVideoClipService.h"
#include <vector>

namespace game {

/// A user interface without controllers and without a progress screen. Its questions wait in `questions` for their answers.
struct FakeUiService : IUiService {
    IRecordController<Fish>& FishController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<Decoration>& DecorationController() override { throw InvalidOperationError("There is no controller."); }
    IRecordController<WallBackground>& WallBackgroundController() override { throw InvalidOperationError("There is no controller."); }
    void SetGameState(const Ref<IGameState>&) override {}
    // The function returned is empty, so a caller has to test it first; calling it would throw
    // std::bad_function_call.
    std::function<void()> ResetForGameState() override { return {}; }
    void ShowHome(IGameState&) override { ++homesShown; }
    void ResetView() override { ++viewResets; }
    int OpenScreenCount() const override { return openScreens; }
    void OnTargetChanged(const TargetRef&) override { ++targetChanges; }
    void FetchSupportGameState(std::function<void(const Result<Ref<IGameState>>&)>) override {}
    void OnFishRemoved(ITank&, Fish&) override {}
    void OnCollectedSpeciesChanged() override {}
    void ShowMessage(const Text& text) override { messages.push_back(text->GetString()); }
    void ShowNotice(const Text& text) override { notices.push_back(text->GetString()); }
    // Ends up in `messages`, not in `notices`.
    void ShowWarning(const Text& text) override { ShowMessage(text); }
    // Leaves the text in `messages` and the action in `questions`, so the action runs only once a
    // test answers true.
    void ShowMessageWithAction(const Text& text, std::function<void()> onClosed) override { AskConfirmation(text, std::move(onClosed)); }
    void AskConfirmation(const Text& question, std::function<void()> confirmed) override {
        ShowMessage(question);
        ConfirmGameStateChange(std::move(confirmed));
    }
    void OpenVideo(const Ref<VideoClipEntry>& clip) override { videos.push_back(clip->Kind()); }
    // Stored as it is, so unlike a game change it hears a false answer too.
    void ConfirmWaterAction(std::function<void(bool)> answer) override { questions.push_back(std::move(answer)); }
    Ref<ITaskProgressScreen> OpenTaskProgress(IQueuedOperation&) override { return {}; }

    ObservableValue<bool>& KeepsButtonsWhenIdle() override { return keepsButtons; }
    ObservableValue<bool>& HidesControlHints() override { return hidesHints; }
    void StartWatching(IGameState&) override { commands.push_back("watch"); }
    void OpenAboutScreen() override { commands.push_back("about"); }
    void OfferSupportReport() override { commands.push_back("support"); }
    void ConfirmGameStateChange(std::function<void()> confirmed) override {
        // A false answer does nothing, and the question stays in the list after either answer.
        questions.push_back([confirmed](bool isConfirmed) { isConfirmed ? confirmed() : void(); });
    }
    void CloseOptionsScreen() override { commands.push_back("close options"); }

    ObservableValue<bool> keepsButtons, hidesHints;
    std::vector<std::string> messages, notices, commands;
    std::vector<std::function<void(bool)>> questions;
    std::vector<ClipKind> videos;
    int openScreens = 0, homesShown = 0, viewResets = 0, targetChanges = 0;
};

}
