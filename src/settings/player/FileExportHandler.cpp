/*
 * Turns the player's choice in a file dialog into an answer for the callback. Both kinds of choice
 * wrap their work in an Outcome and pass it to Finish, while cancelling goes straight to Answer.
 */
#include "settings/player/FileExportHandler.h"
#include "core/IErrorReporter.h"
#include "persistence/files/FileOps.h"
#include "settings/player/IPlayerSettings.h"

namespace game {

void FileExportHandler::OnFileChosen(const std::string& path) {
    Finish(FileOps::WriteFile(path, data_, ToStatus(FailureCode::Export)), path);
}

void FileExportHandler::OnFolderChosen(const std::string& folder) {
    Finish(Attempt(ToStatus(FailureCode::Export), [&] { context_.Resolve<IPlayerSettings>().SetFolderByName(folder); }), folder);
}

void FileExportHandler::Finish(const Outcome& outcome, const std::string& path) {
    // Only a success carries the path. After a failure the callback gets the outcome instead, so
    // it must check for that before it reads a status.
    if (outcome) return Answer(ExportAnswer{ExportStatus::Done, path});
    context_.Resolve<IErrorReporter>().Report(typeid(*this), outcome.Exception());
    Answer(outcome);
}

void FileExportHandler::Answer(const Result<ExportAnswer>& answer) const {
    // Calling an empty std::function would throw.
    if (callback_) callback_(answer);
}

}
