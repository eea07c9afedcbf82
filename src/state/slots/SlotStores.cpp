#include "state/slots/SlotStores.h"
#include "core/IErrorReporter.h"
#include "persistence/files/SlotPaths.h"
#include "state/GameState.h"
#include "state/storage/GamePictures.h"
#include "state/storage/GameStateSnapshot.h"
#include "state/storage/SaveFileNames.h"

namespace game {

static FileName SavedGameName() { return {std::string(SaveFileNames::SavedGame)}; }

LoadResult<GameStateSnapshot> SlotStores::LoadGame(SaveSlot slot) { return SaveStore(slot).Load<GameStateSnapshot>(SavedGameName()); }

SaveResult SlotStores::SaveGame(SaveSlot slot, const GameStateSnapshot& game) {
    if (auto kept = SetAsideIfDue(slot); !kept) return {SaveStatus::BackupFailed, kept};
    return SaveStore(slot).Save(game, SavedGameName());
}

void SlotStores::BeginSave(SaveSlot slot, GameStateSnapshot game) {
    Ref store = &SaveStore(slot);
    begunSave_ = std::async(std::launch::async, [store, kept = SetAsideIfDue(slot), game = std::move(game)]() -> SaveResult {
        if (!kept) return {SaveStatus::BackupFailed, kept};
        return store->Save(game, SavedGameName());
    });
}

bool SlotStores::HasFinishedSave() const {
    return begunSave_.valid() && begunSave_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

SaveResult SlotStores::FinishSave() {
    if (!begunSave_.valid()) throw InvalidOperationError("No save was begun.");
    return begunSave_.get();
}

Outcome SlotStores::SetAsideIfDue(SaveSlot slot) {
    if (!slotsToSetAside_.contains(slot)) return {};
    auto kept = SaveStore(slot).SetAside(SavedGameName(), FailureStatus);
    if (kept) slotsToSetAside_.erase(slot);
    return kept;
}

/// Those of the species are rendered again when they are needed.
static void CopyTankThumbnails(ServiceContainer& context, const StoragePath& from, const StoragePath& to) {
    if (from == to) return;
    const auto folder = to.ToDirectory(context);
    for (auto& file : FileOps::ListFiles(from.ToDirectory(context)))
        FileOps::CopyFile(file, folder / file.filename(), SlotStores::FailureStatus).ThrowIfFailed();
}

SaveResult SlotStores::CopyToSlot(GameStateSnapshot game, SaveSlot source, SaveSlot target) {
    auto prepared = Attempt(FailureStatus, [&] {
        // The copy is written in the current version, and only restoring converts the values of an older one.
        if (game.version < SaveVersion) game = GameState::Restore(context_, game, source)->CreateSnapshot();
        game.identifiedRecord.RenewIdentity();
    });
    if (!prepared) return {SaveStatus::NotConverted, prepared};
    auto saved = SaveGame(target, game);
    ReportErrors(context_, typeid(*this), [&] { CopyPictures(game, context_, source, target).ThrowIfFailed(); });
    ReportErrors(context_, typeid(*this),
                 [&] { CopyTankThumbnails(context_, TankThumbnailStore(source).Path(), TankThumbnailStore(target).Path()); });
    return saved;
}

bool SlotStores::HasKeptGame(SaveSlot slot) {
    return slotsToSetAside_.contains(slot) || SaveStore(slot).WasSetAside(SavedGameName(), FailureStatus).ValueOr(true);
}

FileStore& SlotStores::SaveStore(SaveSlot slot) {
    if (begunSave_.valid()) begunSave_.wait();
    auto& store = saveStores_[slot];
    if (!store) store = New<FileStore>(context_, StreamMode::CompressedEnciphered, SlotPath(slot), BackupPolicy::TwoBackups);
    return *store;
}

FileStore& SlotStores::MainStore() {
    if (!mainStore_)
        mainStore_ = New<FileStore>(context_, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::PersistentData, {"Archive"}));
    return *mainStore_;
}

Ref<TextureStore> SlotStores::NewTextureStore(StoragePath path) const {
    return New<TextureStore>(context_, StreamMode::Plain, std::move(path), TextureKind{{.markNonReadable = true}});
}

TextureStore& SlotStores::SharedStore() {
    if (!sharedStore_) sharedStore_ = NewTextureStore(StoragePath(StorageRoot::PersistentData, {"SharedTextures"}));
    return *sharedStore_;
}

TextureStore& SlotStores::TankThumbnailStore(SaveSlot slot) {
    auto& store = tankThumbnailStores_[slot];
    if (!store) store = NewTextureStore(SlotPath(slot, "Textures"));
    return *store;
}

TextureStore& SlotStores::BredSpeciesThumbnailStore(SaveSlot slot) {
    auto& store = bredSpeciesThumbnailStores_[slot];
    if (!store) store = NewTextureStore(SlotPath(slot, "FurtherTextures"));
    return *store;
}

MeshStore& SlotStores::ItemStore(SaveSlot slot) {
    auto& store = itemStores_[slot];
    if (!store) store = New<MeshStore>(context_, StreamMode::Plain, SlotPath(slot, "Items"));
    return *store;
}

}
