/*
 * Locates the read-only resources directory below the current world's assets and tells whether a
 * file there exists with content.
 */
#include "persistence/files/ResourceStore.h"
#include "engine/scene/World.h"

namespace game {

static StoragePath ResourceDirectory() {
    auto& assets = engine::World::Current().application.dataPath;
    // The StoragePath constructor drops empty segments, so an empty asset path would quietly turn
    // into a relative one.
    if (assets.empty()) throw ResultException("The game's assets were not found.", ErrorKind::NotFound);
    return StoragePath(StorageRoot::None, {assets.string(), ResourceStore::PathPrefix});
}

ResourceStore::ResourceStore(ServiceContainer& context, StreamMode mode) : files_(New<FileStore>(context, mode, ResourceDirectory())) {}

Result<bool> ResourceStore::Exists(const FileName& name, std::uint8_t status) const {
    return AttemptValue(status, [&] {
        auto file = files_->Path().GetFilePath(files_->Context(), name);
        return FileOps::FileExists(file, status).Value() && !std::filesystem::is_empty(file);
    });
}

}
