#include "persistence/files/FileStore.h"
#include "persistence/payloads/BytesItem.h"
#include "player/demos/Demos.h"
#include <cstdio>

namespace game {

void PlayStorageDemo(ServiceContainer& services) {
    StoragePath folder(StorageRoot::TemporaryCache, {"notes"});
    FileName name{"note", "dat"};
    auto file = folder.GetFilePath(services, name);
    auto store = New<FileStore>(services, StreamMode::CompressedEnciphered, folder, BackupPolicy::TwoBackups);

    auto save = [&](std::string_view text) { return store->Save(BytesItem{{text.begin(), text.end()}}, name); };
    auto read = [&] {
        auto loaded = store->Load<BytesItem>(name);
        loaded.outcome.ThrowIfFailed();
        return std::string(loaded.value->data.begin(), loaded.value->data.end());
    };

    for (auto text : {"Twelve guppies", "Thirteen guppies"}) save(text).outcome.ThrowIfFailed();
    std::printf("A note was saved as %s: “%s”\n", file.filename().c_str(), read().c_str());

    auto bytes = FileOps::ReadFile(file, FileOps::FileStatus).Value();
    bytes.back() ^= 1;
    FileOps::WriteFile(file, bytes, FileOps::FileStatus).ThrowIfFailed();
    std::printf("With one byte changed it can't be read, so the one before comes back: “%s”\n", read().c_str());
}

}
