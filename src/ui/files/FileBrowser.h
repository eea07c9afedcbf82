#pragma once
#include "ui/files/FolderListing.h"
#include "ui/lists/ListAdapter.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"

namespace game {

enum class FileTask : std::uint8_t { OpenFile, SaveFile, ChooseFolder };

/// Lets the player choose a file that exists, name one to write, or choose a folder:
///
///     auto request = New<FileBrowserRequest>(context, FileTask::SaveFile, [](const std::filesystem::path& file) { … });
///     request->name = "Aquarium.png";
///     context.Resolve<UiManager>().Open(request);
struct FileBrowserRequest final : ScreenRequest {
    const FileTask task;
    /// Called once the screen has closed, unless the player cancels. A file to be replaced was asked about.
    const std::function<void(const std::filesystem::path&)> chosen;
    std::filesystem::path folder;   ///< to begin in; if it is gone, the nearest one above it
    std::string name;               ///< offered for the new file
    /// Of the files to list, with the dot; none: all files. A new file that has none of them gets the first one.
    std::span<const std::string_view> extensions;

    FileBrowserRequest(ServiceContainer& context, FileTask task, std::function<void(const std::filesystem::path&)> chosen)
        : ScreenRequest(context, ScreenId::FileBrowser), task(task), chosen(std::move(chosen)) {}
    Text GetTitle() const override;
};

class FileBrowserScreen final : public ScreenPanel<FileBrowserRequest> {
public:
    Ref<ScreenHead> head;
    Ref<engine::Button> upButton;
    Ref<TextLabel> folderLabel;
    Ref<TextLabel> pathLabel;
    Ref<ListAdapter<FolderEntry>> list;
    Ref<engine::GameObject> nameRow;
    Ref<TextLabel> nameLabel;
    Ref<engine::InputField> nameField;
    Ref<TextButton> cancelButton;
    Ref<TextButton> confirmButton;

    static void Build(engine::GameObject& object);
    void Refresh() override;
    /// Return confirms, as the main button does.
    void Update() override;
    void OnDestroy() override { DismissAtEnd(); }

private:
    /// Stays in the present folder, and says why, if the other one can't be read.
    void OpenFolder(const std::filesystem::path& folder);
    /// A folder opens at once. A double click also confirms a file.
    void OnEntryChosen(const FolderEntry& entry);
    void OnNameTyped(const std::string&) { ShowWhetherDone(); }
    void OnUp() { OpenFolder(folder_.parent_path()); }
    void OnClose() { RequestClose(); }
    void OnConfirmed();
    /// The main button is off until there is something to confirm.
    void ShowWhetherDone();
    std::string TypedName() const;
    /// Asks before the file replaces another one.
    void ConfirmNewFile();
    void Finish(const std::filesystem::path& path);
    void Warn(std::string_view key) const;

    std::filesystem::path folder_;
    std::filesystem::path clicked_;   ///< what was clicked last, and when
    double clickTime_ = -INFINITY;
};

}
