/*
 * Runs the dialog in which the player opens a file, names one to save or picks a folder, depending
 * on the request's task. `OpenFolder` fills the list and drops the former choice, then
 * `ShowWhetherDone` decides whether the main button works. The button, Return and a double click
 * meet in `OnConfirmed`, which for files looks at the disk again and may ask before one is
 * replaced. Success ends in `Finish`, which closes the screen before it calls the request's
 * callback.
 */
#include "ui/files/FileBrowser.h"
#include "base/FileNameRules.h"
#include "core/texts/LocalizedText.h"
#include "engine/ui/events/EventSystem.h"
#include "persistence/files/StoragePath.h"
#include "text/messages/Message.h"
#include "ui/dialogs/Dialogs.h"
#include "ui/panels/UiManager.h"

namespace game {

namespace fs = std::filesystem;
using namespace engine;

namespace {

struct TaskTexts {
    std::string_view titleKey;
    std::string_view confirmKey;
};
// Indexed by `FileTask`, so the rows must keep the order of its values: open, save, choose a
// folder.
constexpr TaskTexts Texts[] = {
    {"File.OpenTitle", "File.Open"},
    {"File.SaveTitle", "File.Save"},
    {"File.FolderTitle", "File.UseFolder"},
};
const TaskTexts& TextsOf(FileTask task) { return Texts[std::size_t(task)]; }

/// File systems take 255 bytes, of which the temporary file that is written first needs a few.
constexpr std::size_t MaxNameLength = 240;

// A name that `Sanitize` would alter is refused instead of being changed silently. The length
// counts bytes, so letters outside ASCII use up more of it in UTF-8.
bool IsPossibleName(const std::string& name) { return name.size() <= MaxNameLength && FileNameRules::Sanitize(name) == name; }

Ref<ListCell> MakeCell(const Box& box) {
    auto sign = box.Symbol(Icon::File);
    auto cell = ListCell::AddTo(box);
    cell->sign = sign;
    return cell;
}

void FillCell(ListCell& cell, const FolderEntry& entry) {
    cell.sign->SetText(TextOf(entry.isFolder ? Icon::Folder : Icon::File));
    cell.sign->SetColor(entry.isFolder ? Style::Accent : Style::SoftInk);
    cell.title->SetText(entry.name);
}

}

Text FileBrowserRequest::GetTitle() const { return LocalizedText::Create(TextsOf(task).titleKey, context); }

void FileBrowserScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<FileBrowserScreen>();
    auto panel = DialogPanel(object, {.width = 760, .height = 800});
    screen->head = ScreenHead::AddTo(panel);
    auto place = panel.Row();
    screen->upButton = place.IconAction(Icon::ArrowUp, ButtonLook::Plain);
    auto names = place.Column({.spacing = 0, .extent = {.width = 1, .grow = 1}});
    screen->folderLabel = names.Label(TextLook::Heading);
    screen->pathLabel = names.Label(TextLook::Caption);
    screen->list = ListAdapter<FolderEntry>::AddTo(panel, {.rowHeight = 52}, MakeCell, FillCell);
    auto name = panel.Row({.spacing = Style::Medium});
    screen->nameRow = &name.Object();
    screen->nameLabel = name.Label(TextLook::Body);
    screen->nameField = name.Field();
    screen->nameField->selectsAllAtFirst = true;
    auto buttons = panel.Row({.packing = 1});
    screen->cancelButton = buttons.Action({}, ButtonLook::Quiet);
    screen->confirmButton = buttons.Action({}, ButtonLook::Main);

    screen->upButton->onClick.Add(Bind<&FileBrowserScreen::OnUp>(screen.Get()));
    screen->cancelButton->onClick.Add(Bind<&FileBrowserScreen::OnClose>(screen.Get()));
    screen->confirmButton->onClick.Add(Bind<&FileBrowserScreen::OnConfirmed>(screen.Get()));
    screen->nameField->onValueChanged.Add(Bind<&FileBrowserScreen::OnNameTyped>(screen.Get()));
    screen->list->chosen = [screen = screen.Get()](const FolderEntry& entry) { screen->OnEntryChosen(entry); };
}

void FileBrowserScreen::Refresh() {
    auto textOf = [&](std::string_view key) { return LocalizedText::Create(key, Context()); };
    head->Show(Request());
    nameLabel->Show(textOf("File.Name"));
    cancelButton->label->Show(textOf("Button.Cancel"));
    confirmButton->label->Show(textOf(TextsOf(Request().task).confirmKey));
    nameRow->SetActive(Request().task == FileTask::SaveFile);
    nameField->SetText(Request().name);
    OpenFolder(FolderListing::NearestFolder(Request().folder));
}

void FileBrowserScreen::OpenFolder(const fs::path& folder) {
    auto entries = FolderListing::Read(folder, Request().extensions);
    if (!entries) New<Dialogs>(Context())->ShowResult(entries.GetOutcome());
    // With a folder already open, a failure leaves everything as it was. The first folder is taken
    // even if it can't be read, with an empty list, so that `folder_` is set and the player can go
    // up from there.
    if (!entries && !folder_.empty()) return;
    folder_ = folder;
    // "/home/fish" shows "fish" above "/home". A root such as "/" has no file name and is shown
    // whole; it also has no relative path, which turns the up button off.
    folderLabel->SetText(folder.has_filename() ? folder.filename().string() : folder.string());
    pathLabel->SetText(folder.parent_path().string());
    upButton->SetInteractable(folder.has_relative_path());
    // The choice belongs to the former folder. If it stayed, the main button could confirm a name
    // that isn't in this one.
    list->Choose({});
    list->SetItems(entries.ValueOr({}));
    ShowWhetherDone();
}

void FileBrowserScreen::OnEntryChosen(const FolderEntry& entry) {
    EventSystem::Current().Select(nullptr);   // Return belongs to the screen, not to the row
    const auto now = World::Current().clock.unscaledTime;
    // `clickTime_` starts at minus infinity, so the very first click never counts as a second one.
    const bool isSecond = now - clickTime_ < EventSystem::DoubleClickTime;
    clickTime_ = now;
    // Kept before `clicked_` is overwritten: two quick clicks confirm only if both hit the same
    // path, not two neighbouring files.
    const auto former = clicked_;
    clicked_ = folder_ / entry.name;
    if (entry.isFolder) {
        EventSystem::Current().IgnoreDoubleClick();   // or it opens what the folder shows in the same row
        return OpenFolder(clicked_);
    }
    if (Request().task == FileTask::SaveFile) nameField->SetText(entry.name);
    ShowWhetherDone();
    if (isSecond && former == clicked_) OnConfirmed();
}

void FileBrowserScreen::Update() {
    // Return follows the state of the button, so it does nothing while there is nothing to
    // confirm.
    if (confirmButton->IsInteractable() && IsReturnPressed()) OnConfirmed();
}

std::string FileBrowserScreen::TypedName() const {
    auto& text = nameField->GetText();
    auto first = text.find_first_not_of(' ');
    // Only the outer spaces go: " my tank " gives "my tank". A name of nothing but spaces counts
    // as empty and keeps the button off.
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

void FileBrowserScreen::ShowWhetherDone() {
    auto isDone =
        Request().task == FileTask::ChooseFolder || (Request().task == FileTask::SaveFile ? !TypedName().empty() : bool(list->Choice()));
    confirmButton->SetInteractable(isDone);
}

void FileBrowserScreen::OnConfirmed() {
    if (IsClosing()) return;
    if (Request().task == FileTask::ChooseFolder) return Finish(folder_);
    if (Request().task == FileTask::SaveFile) return ConfirmNewFile();
    // The button and Return are off without a choice, so there is an entry to read when they lead
    // here.
    auto file = folder_ / list->Choice()->name;
    std::error_code ignored;
    if (fs::is_regular_file(file, ignored)) return Finish(file);
    Warn("File.Gone");
    // The folder may have vanished along with the file, so the nearest one that is left is read
    // afresh.
    OpenFolder(FolderListing::NearestFolder(folder_));
}

void FileBrowserScreen::ConfirmNewFile() {
    auto name = TypedName();
    // Added before the check below, so that the ending counts towards the length: "tank" becomes
    // "tank.png" if ".png" comes first.
    if (!FolderListing::HasExtension(name, Request().extensions)) name += Request().extensions.front();
    if (!IsPossibleName(name)) return Warn("File.BadName");
    // the file that would be written, which may differ in case
    auto file = StoragePath(StorageRoot::None, {folder_.string()}).GetFilePath(Context(), {name});
    std::error_code ignored;
    auto present = fs::status(file, ignored).type();
    if (present == fs::file_type::not_found) return Finish(file);
    // A folder of that name ends here, and so does a path whose status can't be read, since only
    // `not_found` counts as free.
    if (present != fs::file_type::regular) return Warn("File.NameTaken");
    // The answer comes later, when the screen may be gone, so the callback holds it weakly and
    // does nothing in that case.
    auto replace = [screen = WeakRef<FileBrowserScreen>(this), file] {
        if (auto self = screen.Lock(); Alive(self)) self->Finish(file);
    };
    constexpr Message<std::string> question{"File.ReplaceQuestion"};
    New<Dialogs>(Context())->AskConfirmation(question(file.filename().string(), Context()), replace);
}

void FileBrowserScreen::Finish(const fs::path& path) {
    // Keeps `chosen` from being called a second time, or after a cancel, when a late answer
    // arrives while the screen is closing.
    if (IsClosing()) return;
    // Holds the request beyond `Close`, because its callback is still needed afterwards.
    Ref request = &Request();
    Close();
    if (request->chosen) request->chosen(path);
}

void FileBrowserScreen::Warn(std::string_view key) const { New<Dialogs>(Context())->ShowWarning(LocalizedText::Create(key, Context())); }

}
