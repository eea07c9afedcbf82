#pragma once
#include "persistence/files/StoreJob.h"
#include "settings/player/FileExportHandler.h"
#include "ui/files/FileBrowser.h"

namespace game {

class DiveSite;
class IGameState;
class ITank;

enum class ExportTarget : std::uint8_t {
    ChosenFile,
    Pictures,        ///< the game's folder among the player's pictures
    PictureFolder,   ///< the one that `PickFolder` has set
};

/// The path that the player has chosen, unless they have cancelled.
using FileAnswer = Result<ExportAnswer>;

/// Asks the player for a file or a folder, and does something with it:
///
///     files.SaveTankFile(tank)->OnCompleted([](const SaveResult& saved) { … });
///
/// Each operation completes exactly once, after its screens have closed. It counts as cancelled when the player leaves the browser,
/// and when another game or the end of the program closes it.
class FileDialogService final : public virtual Shared {
public:
    explicit FileDialogService(ServiceContainer& context) : context_(context) {}

    Ref<AsyncResult<SaveResult>> SaveTankFile(const Ref<ITank>& tank, bool allowsCopies = false);
    Ref<AsyncResult<SaveResult>> SaveDiveSiteFile(const Ref<DiveSite>& site);
    // Both add to the game what they have loaded.
    Ref<AsyncResult<LoadResult<Ref<ITank>>>> LoadTankFile(const Ref<IGameState>& game);
    Ref<AsyncResult<LoadResult<Ref<DiveSite>>>> LoadDiveSiteFile(const Ref<IGameState>& game);

    /// Only a chosen file may replace another one: in a given folder it gets a name that is still free.
    Ref<AsyncResult<FileAnswer>> ExportFile(const FileName& name, const Bytes& data, ExportTarget target = ExportTarget::ChosenFile);
    /// Sets the folder for the player's pictures.
    Ref<AsyncResult<FileAnswer>> PickFolder();
    /// Chooses a PNG or JPEG file, without reading it.
    Ref<AsyncResult<FileAnswer>> ChoosePicture();

private:
    struct Choice;
    /// Opens the browser, then runs the action with the chosen path. The action must not throw.
    template <class Answer>
    Ref<AsyncResult<Answer>> Start(const Choice& choice, const Answer& cancelled,
                                   std::function<Answer(const std::filesystem::path&)> action);
    /// Calls one of the two functions, once.
    void Open(const Choice& choice, const std::function<void(const std::filesystem::path&)>& run, const std::function<void()>& cancel);

    FileAnswer ExportToFolder(const FileName& name, const Bytes& data, ExportTarget target) const;

    ServiceContainer& context_;
    std::filesystem::path lastFolder_;   ///< in which the player has chosen something
};

}
