#pragma once
#include "api/kinds/SaveSlot.h"
#include "persistence/files/StoragePath.h"

namespace game {

/// Returns the folder of a save slot, or one of its subfolders.
StoragePath SlotPath(SaveSlot slot, std::string subfolder = {});
/// Returns the path of the current slot's configuration file.
std::filesystem::path ConfigFilePath(const ServiceContainer& context);

}
