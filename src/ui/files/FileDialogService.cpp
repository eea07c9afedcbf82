/*
 * Lets the player pick a path in the file browser and runs one action on it, handing back an
 * asynchronous result. The public methods describe the browser in a `Choice` and pass their action
 * to `Start`, which wraps it in two callbacks and has `Open` show the browser. After a choice the
 * action runs behind the busy screen, and its answer completes the result through the scheduler;
 * leaving the browser completes it with the cancelled answer. An export to a given folder skips
 * the browser. The folder last chosen is shared by these operations, and the next browser starts
 * there.
 */
#include "ui/files/FileDialogService.h"
#include "api/IGameState.h"
#include "base/FileNameRules.h"
#include "core/IErrorReporter.h"
#include "modules/dives/DiveSite.h"
#include "modules/dives/DiveSiteFiles.h"
#include "records/naming/FieldBinding.h"
#include "settings/player/IPlayerSettings.h"
#include "tank/ITank.h"
#include "tank/storage/TankFiles.h"
#include "ui/dialogs/BusyScreen.h"
#include "ui/panels/UiManager.h"

namespace game {

namespace fs = std::filesystem;

struct FileDialogService::Choice {
    FileTask task;
    FailureCode failure;   ///< if the browser can't be opened
    FileName name = {};    ///< offered for a new file
    std::span<const std::string_view> extensions = {};
};

namespace {

constexpr std::string_view PictureExtensions[] = {".png", ".jpg", ".jpeg"};

/// Returns the extensions of the files among which this one is listed. None: among all files.
std::span<const std::string_view> ExtensionsLike(const FileName& name) {
    // The spans point into the table, so its order counts: "png" gets the first entry, "jpg" the
    // last two, ".jpg" and ".jpeg".
    const std::span all(PictureExtensions);
    if (name.extension == "png") return all.first(1);
    if (name.extension == "jpg") return all.last(2);
    return {};
}

template <class Answer> Answer FailureOf(const Outcome& outcome) {
    if constexpr (std::is_aggregate_v<Answer>) return {.outcome = outcome};
    else return outcome;
}

/// Offered for tanks and dive sites.
FileName FileNameOf(const FieldBinding& name) { return {FileNameRules::Sanitize(name.GetText()->GetString())}; }

FileAnswer Export(ServiceContainer& context, const Bytes& data, const fs::path& file) {
    FileAnswer answer = ExportAnswer{};
    // The callback writes to a local variable by reference, so it has to be called before
    // `OnFileChosen` returns.
    New<FileExportHandler>(
        context, [&](auto& given) { answer = given; }, data)
        ->OnFileChosen(file.string());
    return answer;
}

}

template <class Answer>
Ref<AsyncResult<Answer>> FileDialogService::Start(const Choice& choice, const Answer& cancelled,
                                                  std::function<Answer(const fs::path&)> action) {
    auto result = New<AsyncResult<Answer>>(context_);
    auto run = [result, action, &scheduler = context_.Resolve<IActionScheduler>()](const fs::path& path) {
        // The capture `answer = action(path)` is evaluated right here, behind the busy screen;
        // only completing the result is put off.
        scheduler.Post([result, answer = action(path)] { result->Complete(answer); });   // after the busy screen has closed
    };
    auto cancel = [result, cancelled] { result->Complete(cancelled); };
    // An exception from `Open` becomes an outcome with the choice's failure code. It is reported
    // and completes the result, which the caller then receives already completed.
    auto opened = Attempt(ToStatus(choice.failure), [&] { Open(choice, run, cancel); });
    if (!opened) {
        context_.Resolve<IErrorReporter>().Report(typeid(*this), opened.Exception());
        result->Complete(FailureOf<Answer>(opened));
    }
    return result;
}

void FileDialogService::Open(const Choice& choice, const std::function<void(const fs::path&)>& run, const std::function<void()>& cancel) {
    // Holds a reference to the service, whose `lastFolder_` it writes when the player chooses,
    // after `Open` has returned.
    auto chosen = [self = Ref(this), run, cancel](const fs::path& path) {
        std::error_code ignored;
        // A chosen folder is remembered itself, a file by its parent: "/a/b.png" gives "/a". A
        // file yet to be saved doesn't exist, so it counts as a file too.
        self->lastFolder_ = fs::is_directory(path, ignored) ? path : path.parent_path();
        BusyScreen::RunBehind(
            self->context_, [run, path] { run(path); }, cancel);
    };
    auto request = New<FileBrowserRequest>(context_, choice.task, chosen);
    request->options.onDismissed = cancel;
    request->folder = lastFolder_.empty() ? context_.Resolve<IAppServices>().GetRootDirectory(StorageRoot::Pictures) : lastFolder_;
    // The remembered folder may have been deleted since. This must come before `FreeName`, which
    // has to look for taken names in the folder that is really shown.
    request->folder = FolderListing::NearestFolder(request->folder);
    if (choice.task == FileTask::SaveFile) request->name = FolderListing::FreeName(request->folder, choice.name);
    request->extensions = choice.extensions;
    if (!context_.Resolve<UiManager>().Open(request)) throw InvalidOperationError("The file browser can't be opened.");
}

// The lambda copies the reference to the tank, which keeps it alive while the browser is open.
// `game::` is needed because this method hides the free function of the same name.
Ref<AsyncResult<SaveResult>> FileDialogService::SaveTankFile(const Ref<ITank>& tank, bool allowsCopies) {
    return Start<SaveResult>({FileTask::SaveFile, FailureCode::FileDialog, FileNameOf(tank->Name())}, {SaveStatus::Cancelled},
                             [=](const fs::path& file) { return game::SaveTankFile(*tank, file, allowsCopies); });
}

Ref<AsyncResult<SaveResult>> FileDialogService::SaveDiveSiteFile(const Ref<DiveSite>& site) {
    return Start<SaveResult>({FileTask::SaveFile, FailureCode::DiveSiteDialog, FileNameOf(site->Name())}, {SaveStatus::Cancelled},
                             [=](const fs::path& file) { return game::SaveDiveSiteFile(site, file); });
}

Ref<AsyncResult<LoadResult<Ref<ITank>>>> FileDialogService::LoadTankFile(const Ref<IGameState>& game) {
    return Start<LoadResult<Ref<ITank>>>({FileTask::OpenFile, FailureCode::FileDialog}, {LoadStatus::Cancelled},
                                         [=](const fs::path& file) { return game::LoadTankFile(game, game->GetTankSet(), file); });
}

Ref<AsyncResult<LoadResult<Ref<DiveSite>>>> FileDialogService::LoadDiveSiteFile(const Ref<IGameState>& game) {
    return Start<LoadResult<Ref<DiveSite>>>(
        {FileTask::OpenFile, FailureCode::DiveSiteDialog}, {LoadStatus::Cancelled},
        [=](const fs::path& file) { return game::LoadDiveSiteFile(game, game->GetDiveSiteSet(), file); });
}

Ref<AsyncResult<FileAnswer>> FileDialogService::ExportFile(const FileName& name, const Bytes& data, ExportTarget target) {
    auto& context = context_;
    // A given folder needs no question, so the export is done before this returns, and the result
    // starts out with its answer.
    if (target != ExportTarget::ChosenFile) return New<AsyncResult<FileAnswer>>(context, ExportToFolder(name, data, target));
    // The action gets its own copy of the data, because the caller's may be gone when the player
    // chooses.
    return Start<FileAnswer>({FileTask::SaveFile, FailureCode::Export, name, ExtensionsLike(name)}, ExportAnswer{ExportStatus::Cancelled},
                             [&context, data](const fs::path& file) { return Export(context, data, file); });
}

FileAnswer FileDialogService::ExportToFolder(const FileName& name, const Bytes& data, ExportTarget target) const {
    // Only finding the folder and a free name is guarded and reported here; `Export` runs
    // afterwards and gives its own answer.
    auto file = AttemptValue(ToStatus(FailureCode::Export), [&] {
        auto folder = target == ExportTarget::Pictures ? StoragePath(StorageRoot::Pictures, {"Aquarium"})
                                                       : context_.Resolve<IPlayerSettings>().Folder().Value();
        auto directory = folder.ToDirectory(context_);
        return directory / FolderListing::FreeName(directory, name);
    });
    if (file) return Export(context_, data, file.Value());
    context_.Resolve<IErrorReporter>().Report(typeid(*this), file.GetOutcome().Exception());
    return file.GetOutcome();
}

Ref<AsyncResult<FileAnswer>> FileDialogService::PickFolder() {
    return Start<FileAnswer>({FileTask::ChooseFolder, FailureCode::Export}, ExportAnswer{ExportStatus::Cancelled},
                             [&context = context_](const fs::path& folder) {
                                 FileAnswer answer = ExportAnswer{};
                                 // No file is written for a folder, hence the empty data. As in
                                 // `Export`, the callback must run before the call returns.
                                 New<FileExportHandler>(
                                     context, [&](auto& given) { answer = given; }, Bytes())
                                     ->OnFolderChosen(folder.string());
                                 return answer;
                             });
}

Ref<AsyncResult<FileAnswer>> FileDialogService::ChoosePicture() {
    return Start<FileAnswer>({FileTask::OpenFile, FailureCode::Export, {}, PictureExtensions}, ExportAnswer{ExportStatus::Cancelled},
                             [](const fs::path& file) {
                                 return ExportAnswer{ExportStatus::Done, file.string()};
                             });
}

}
