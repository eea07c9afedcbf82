#pragma once
#include "api/kinds/SaveSlot.h"
#include "persistence/payloads/MeshStore.h"
#include "persistence/payloads/TextureStore.h"
#include <future>
#include <map>
#include <set>

namespace game {

struct GameStateSnapshot;

/// The files of all save slots. Each store is created on first use and never replaced.
class SlotStores {
public:
    /// The status of outcomes that report a failure with a saved game.
    static constexpr std::uint8_t FailureStatus = ToStatus(FailureCode::GameState);

    explicit SlotStores(ServiceContainer& context) : context_(context) {}

    // Saved games. These never throw.
    LoadResult<GameStateSnapshot> LoadGame(SaveSlot slot);
    /// A failure leaves the slot's previous game as it was.
    SaveResult SaveGame(SaveSlot slot, const GameStateSnapshot& game);
    /// Saves a game on another thread. Every later access to a slot's game waits until it has finished.
    void BeginSave(SaveSlot slot, GameStateSnapshot game);
    /// Returns whether a save that was begun has finished, and its result wasn't fetched yet.
    bool HasFinishedSave() const;
    /// Waits for the save that was begun, and returns its result. Throws InvalidOperationError if there is none.
    SaveResult FinishSave();
    /// Saves a game of the slot `source` in `target`, under a new identity, and copies its pictures even if that fails.
    /// Pictures that can't be copied are reported.
    SaveResult CopyToSlot(GameStateSnapshot game, SaveSlot source, SaveSlot target);

    /// Has the next SaveGame set the slot's present files aside first: they hold something that the running game doesn't.
    void KeepPresentGame(SaveSlot slot) { slotsToSetAside_.insert(slot); }
    /// Returns whether a game of this slot has been set aside, or is about to be.
    bool HasKeptGame(SaveSlot slot);

    /// Holds the slot's game and its two backups. Waits for a save in progress.
    FileStore& SaveStore(SaveSlot slot);
    /// The archive: the last known state of every game, named after its identity.
    FileStore& MainStore();

    // What the content keeps beside the games
    /// The thumbnails of the species that everybody has, for all slots.
    TextureStore& SharedStore();
    /// The thumbnails of the slot's tanks and dive sites; in old games also those of its species.
    TextureStore& TankThumbnailStore(SaveSlot slot);
    TextureStore& BredSpeciesThumbnailStore(SaveSlot slot);
    /// For the meshes of the slot's items. Nothing writes any today.
    MeshStore& ItemStore(SaveSlot slot);

private:
    /// Does what `KeepPresentGame` asked for.
    Outcome SetAsideIfDue(SaveSlot slot);
    Ref<TextureStore> NewTextureStore(StoragePath path) const;

    ServiceContainer& context_;
    std::set<SaveSlot> slotsToSetAside_;
    std::map<SaveSlot, Ref<FileStore>> saveStores_;
    std::map<SaveSlot, Ref<TextureStore>> tankThumbnailStores_, bredSpeciesThumbnailStores_;
    std::map<SaveSlot, Ref<MeshStore>> itemStores_;
    Ref<FileStore> mainStore_;
    Ref<TextureStore> sharedStore_;
    std::future<SaveResult> begunSave_;
};

}
