#pragma once
#include "api/CameraCommand.h"
#include "persistence/files/StoragePath.h"
#include "records/RecordCodes.h"
#include "tank/collections/StepThrough.h"
#include "ui/controllers/Controller.h"
#include "ui/switches/GameSwitches.h"

namespace game {

/// How the player saves pictures. Either may be empty.
struct PictureFiles {
    std::function<void(const DialogOptions&)> save;   ///< saves the picture that the player sees
    /// Asks for the folder of the pictures. `done` gets whether the player has chosen one.
    std::function<void(const DialogOptions&, std::function<void(bool isChosen)> done)> chooseFolder;
};

/// What the player can do while watching the scene.
class WatchingController final : public Controller, public IPictureFolderChooser {
public:
    explicit WatchingController(const ControllerParts& parts) : Controller(parts), camera_(parts.camera) {}

    /// Moves the player through the room.
    CommandStatus Step(const DialogOptions& options, const StepCommand& step);
    /// Whether the tank, which may be null, can be seen from several places in its room.
    static bool HasOtherPlaces(const Ref<ITank>& tank);
    /// Shows the tank from the next place in its room, or the previous one. Returns false if that is not possible.
    bool SelectPlace(const Ref<ITank>& tank, ListDirection direction);

    /// Where pictures are saved; none until the player has chosen a folder.
    IObservableProperty<StoragePath>& PictureFolder() const;
    PictureFiles pictures;
    void ChoosePictureFolder(std::function<void(bool)> done) override;

private:
    CameraCommands& camera_;
};

}
