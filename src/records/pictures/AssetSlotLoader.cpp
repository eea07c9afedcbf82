/*
 * Manages one object's picture as a file in a save slot and a texture that is loaded from it on
 * demand. The file is the lasting copy: captures, copies and imports write it first, and the old
 * texture is dropped only when that succeeded, so that the next GetTexture loads the new picture.
 * The status is kept in step with both. A loader stays with the slot it was created for, while
 * PruneOrphans works on the slot that is current when it is called.
 */
#include "records/pictures/AssetSlotLoader.h"
#include "api/ICaptureService.h"
#include "api/IGameStateService.h"
#include "persistence/payloads/TextureStore.h"
#include "records/pictures/PictureFile.h"
#include <utility>

namespace game {

using engine::Texture2D;

namespace {

constexpr std::uint8_t FailureStatus = ToStatus(TextureData::Failure);
constexpr char ExportName[] = "Picture";

/// Includes the kind, because keys are unique only within their kind. The store replaces what a file name must not contain.
std::string NameOf(const TypedValue& identity) { return identity.GetText(); }

SaveSlot CurrentSlot(ServiceContainer& context) { return context.Resolve<IGameStateService>().CurrentSlot(); }

Ref<TextureStore> StoreOf(ServiceContainer& context, SaveSlot slot) {
    TextureKind packed{{.option = TextureStorageOption::PackedHighQuality, .isOpaque = true}};
    return New<TextureStore>(context, StreamMode::Plain, PictureFile::FolderOf(slot), packed);
}

// The store is given the plain name, but a path built here needs the converted one to reach the
// same file.
PictureFile StoredFile(SaveSlot slot, const std::string& name) { return {PictureFile::FolderOf(slot), TextureStore::ToFileName(name)}; }
PictureFile ExportedFile(const StoragePath& folder) { return {folder, {ExportName}}; }

Outcome Copy(ServiceContainer& context, const PictureFile& from, const PictureFile& to) {
    return Attempt(FailureStatus, [&] {
        auto source = from.folder.GetFilePath(context, from.name);
        // A failed copy is thrown so that Attempt can return it as the outcome.
        FileOps::CopyFile(source, to.folder.GetFilePath(context, to.name), FailureStatus).ThrowIfFailed();
    });
}

void Destroy(ServiceContainer& context, const Ref<Texture2D>& texture) {
    if (engine::Alive(texture)) context.Resolve<IAppServices>().DestroyObject(texture);
}

/// Destroys a texture at the end of the scope.
struct ScopedTexture {
    ServiceContainer& context;
    Ref<Texture2D> texture;
    ~ScopedTexture() { Destroy(context, texture); }
};

PictureState StateFromLoadError(LoadStatus error) {
    switch (error) {
        case LoadStatus::ReadFailed: return PictureState::Unreadable;
        case LoadStatus::NothingStored: return PictureState::Absent;
        case LoadStatus::Undecodable: return PictureState::Undecodable;
        // Other errors say nothing certain about the file, so it still counts as stored.
        default: return PictureState::Stored;
    }
}

}

AssetSlotLoader::AssetSlotLoader(ServiceContainer& context, const TypedValue& identity, const Ref<IAssetSlotOwner>& owner)
    : context_(context), owner_(owner), name_(NameOf(identity)), slot_(CurrentSlot(context)) {
    RefreshStatus();
}

void AssetSlotLoader::RefreshStatus() {
    // A check that fails counts as no file. The result is Stored or Absent even while a texture is
    // loaded.
    bool exists = StoreOf(context_, slot_)->Exists(name_).ValueOr(false);
    status_ = ImageSlotStatus::Of(exists ? PictureState::Stored : PictureState::Absent, texture_);
}

Ref<Texture2D> AssetSlotLoader::GetTexture() {
    // A texture that was destroyed elsewhere is not alive, and is loaded again.
    if (engine::Alive(texture_)) return texture_;
    auto loaded = StoreOf(context_, slot_)->Load(name_);
    texture_ = loaded.value.value_or(nullptr);
    status_ = ImageSlotStatus::Of(texture_ ? PictureState::Loaded : StateFromLoadError(loaded.code), texture_);
    // The status is set first because a successful Delete changes it from Undecodable to Absent.
    // If deleting fails, Undecodable remains.
    if (status_.state == PictureState::Undecodable && !IsFromNewerVersion(loaded.outcome)) (void)Delete();
    return texture_;
}

void AssetSlotLoader::Unload() {
    // Only the state changes: the status keeps the size and format of the texture that is about to
    // go.
    if (status_.state == PictureState::Loaded) status_.state = PictureState::Stored;
    Destroy(context_, std::exchange(texture_, {}));
}

Outcome AssetSlotLoader::Delete() {
    auto deleted = StoreOf(context_, slot_)->Delete(name_);
    if (deleted) status_ = ImageSlotStatus::Of(PictureState::Absent, texture_);
    return deleted;
}

Outcome AssetSlotLoader::Clear() {
    Unload();
    return Delete();
}

// The new texture serves only to write the file and is destroyed on return; the picture is later
// loaded from the file. This is the one replacement that notifies the owner.
Outcome AssetSlotLoader::CaptureAndSave(const Ref<Texture2D>& source, const engine::Rect& region) {
    ScopedTexture captured{context_, context_.Resolve<ICaptureService>().Capture(source, region)};
    auto saved = StoreOf(context_, slot_)->Save(captured.texture, name_);
    if (!IsSuccess(saved.code)) {
        // A living texture still shows the previous picture, and its status remains right.
        // Refreshing would turn Loaded into Stored.
        if (!engine::Alive(texture_)) RefreshStatus();
        return saved.outcome;
    }
    // The owner may still be showing the previous texture, so it lives until the owner has fetched the new one.
    ScopedTexture previous{context_, std::exchange(texture_, {})};
    // The member is already empty here, so that a GetTexture call by the owner loads the new file
    // instead of returning the old texture. The size and format therefore come from the captured
    // one.
    status_ = ImageSlotStatus::Of(PictureState::Stored, captured.texture);
    if (auto owner = owner_.Lock()) owner->OnPictureChanged(*this);
    return Outcome::Success();
}

Outcome AssetSlotLoader::CopyFromObject(const TypedValue& other) {
    auto copied = Copy(context_, StoredFile(slot_, NameOf(other)), StoredFile(slot_, name_));
    if (copied) OnFileReplaced();
    return copied;
}

Outcome AssetSlotLoader::ImportFrom(const StoragePath& folder) {
    auto picture = ExportedFile(folder).Read(context_);
    if (!picture) return picture.GetOutcome();
    // Write checks that the bytes can be decoded before it touches the file, so a bad import keeps
    // the old picture.
    auto written = StoredFile(slot_, name_).Write(context_, picture.Value());
    if (written) OnFileReplaced();
    return written;
}

PictureExport AssetSlotLoader::ExportTo(const StoragePath& folder) const {
    // This goes by the last known status and doesn't look for the file.
    if (!status_.HasPicture()) return PictureExport::NoPicture;
    return Copy(context_, StoredFile(slot_, name_), ExportedFile(folder)) ? PictureExport::Done : PictureExport::Failed;
}

Outcome AssetSlotLoader::CopyBetweenFolders(SaveSlot from, SaveSlot to) {
    // A failed check counts as an existing file here, so that the copy is tried and reports the
    // error instead of a false success.
    if (from == to || !StoreOf(context_, from)->Exists(name_).ValueOr(true)) return Outcome::Success();
    auto copied = Copy(context_, StoredFile(from, name_), StoredFile(to, name_));
    // A copy into another slot leaves this loader's own file and texture as they were.
    if (copied && to == slot_) OnFileReplaced();
    return copied;
}

void AssetSlotLoader::OnFileReplaced() {
    // Unloading comes first, so that the new status doesn't take over the size of the old texture.
    Unload();
    RefreshStatus();
}

Outcome AssetSlotLoader::DeleteAllIn(ServiceContainer& context, SaveSlot slot) { return StoreOf(context, slot)->DeleteAllExcept({}); }

// With no owners, this deletes each picture in the slot.
Outcome AssetSlotLoader::PruneOrphans(ServiceContainer& context, std::span<const TypedValue> owners) {
    std::vector<std::string> names;
    for (auto& owner : owners) names.push_back(NameOf(owner));
    return StoreOf(context, CurrentSlot(context))->DeleteAllExcept(names);
}

}
