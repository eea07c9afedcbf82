#pragma once
#include "api/DialogOptions.h"
#include "core/ServiceContainer.h"
#include <filesystem>
#include <functional>

namespace game {

class Dialogs;
class ModeSwitch;
struct ThumbnailRecord;

/// Saves pictures of what the player sees, and adds them to the player's screenshots on Steam.
class PictureDialogs final : public virtual Shared {
public:
    /// The arguments must outlive the object.
    PictureDialogs(ServiceContainer& context, Dialogs& dialogs, ModeSwitch& modes) : context_(context), dialogs_(dialogs), modes_(modes) {}

    /// The picture goes to the player's folder for pictures. Without one, the player chooses a file.
    void Save(const DialogOptions& options);
    /// `done` gets whether the player has chosen a folder. It may be empty.
    void ChooseFolder(const DialogOptions& options, std::function<void(bool isChosen)> done);

private:
    void AddToSteam(const DialogOptions& options, const std::filesystem::path& file, int width, int height);
    void ShowNotice(const DialogOptions& options, std::string_view key) const;

    ServiceContainer& context_;
    Dialogs& dialogs_;
    ModeSwitch& modes_;
};

}
