/*
 * Saves a picture of the game and adds it to Steam, or lets the player choose the folder for
 * pictures. `Save` captures first, exports through the `FileDialogService`, and on success shows a
 * notice and calls `AddToSteam` with the path of the file. What follows an asynchronous step is a
 * callback that holds a reference to this object and copies of the values it needs.
 */
#include "ui/files/PictureDialogs.h"
#include "api/IGameControls.h"
#include "api/IGameState.h"
#include "api/ITally.h"
#include "core/texts/LocalizedText.h"
#include "settings/player/IPlayerSettings.h"
#include "steam/SteamService.h"
#include "text/messages/GameMessages.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/files/FileDialogService.h"
#include "ui/switches/ModeSwitch.h"

namespace game {

void PictureDialogs::Save(const DialogOptions& options) {
    // Taken before the export starts, so the player isn't asked for a file when there is no
    // picture.
    auto picture = context_.Resolve<IGameControls>().CaptureSubject();
    if (!picture) return dialogs_.ShowOutcome(options, LocalizedText::Create("Picture.NothingToSave", context_));

    auto hasFolder = !context_.Resolve<IPlayerSettings>().Folder().Value().IsEmpty();
    auto target = hasFolder ? ExportTarget::PictureFolder : ExportTarget::ChosenFile;
    const FileName name{LocalizedText::Create("Name.Game", context_)->GetString(), "png"};
    // The size is copied because the local picture is gone by the time the player has chosen a
    // file.
    auto onSaved = [self = Ref(this), options, width = picture->width, height = picture->height](const FileAnswer& saved) {
        if (!saved) return self->dialogs_.ShowRefusal(options, saved.GetOutcome());
        // The player has left the browser, which needs no message.
        if (saved.Value().status == ExportStatus::Cancelled) return;
        self->ShowNotice(options, "Picture.Saved");
        self->AddToSteam(options, saved.Value().path, width, height);
    };
    context_.Resolve<FileDialogService>().ExportFile(name, picture->png, target)->OnCompleted(onSaved);
}

void PictureDialogs::AddToSteam(const DialogOptions& options, const std::filesystem::path& file, int width, int height) {
    auto& steam = context_.Resolve<SteamService>();
    if (!steam.IsAvailable()) return;   // its switch may still be on, but is hidden
    auto onAdded = [self = Ref(this), options](const WorkshopActionCode& code) {
        if (!options.showNotices || code == WorkshopActionCode::SwitchedOff) return;
        auto& context = self->context_;
        if (code != WorkshopActionCode::Added)
            return self->dialogs_.ShowOutcome(options, NoticeText(WorkshopTexts::ActionCodeText(code, context), context));
        self->ShowNotice(options, "Picture.AddedToSteam");
        // Asked only now, as the game may have ended while Steam was working.
        if (auto game = self->modes_.GetGame()) game->GetTally().OnGameShared();
    };
    steam.Screenshots().AddScreenshotAsync(file, width, height)->OnCompleted(onAdded);
}

void PictureDialogs::ChooseFolder(const DialogOptions& options, std::function<void(bool)> done) {
    auto onPicked = [self = Ref(this), options, done = std::move(done)](const FileAnswer& picked) {
        // Cancelling counts as not chosen but shows nothing: `done` gets false both then and after
        // a failure.
        const bool isChosen = picked && picked.Value().status == ExportStatus::Done;
        if (!picked) self->dialogs_.ShowRefusal(options, picked.GetOutcome());
        else if (isChosen) self->ShowNotice(options, "Picture.FolderChosen");
        if (done) done(isChosen);
    };
    context_.Resolve<FileDialogService>().PickFolder()->OnCompleted(onPicked);
}

void PictureDialogs::ShowNotice(const DialogOptions& options, std::string_view key) const {
    constexpr float Seconds = 2;
    dialogs_.ShowNotice(options, LocalizedText::Create(key, context_), Seconds);
}

}
