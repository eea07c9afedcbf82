/*
 * Builds paths below the persistent data root; an omitted subfolder is dropped by StoragePath,
 * which leaves the slot's own folder.
 */
#include "persistence/files/SlotPaths.h"
#include "api/IGameStateService.h"
#include "core/ServiceContainer.h"

namespace game {

StoragePath SlotPath(SaveSlot slot, std::string subfolder) {
    return StoragePath(StorageRoot::PersistentData, {FolderName(slot), std::move(subfolder)});
}

std::filesystem::path ConfigFilePath(const ServiceContainer& context) {
    return SlotPath(context.Resolve<IGameStateService>().CurrentSlot()).GetFilePath(context, {"Config"});
}

}
