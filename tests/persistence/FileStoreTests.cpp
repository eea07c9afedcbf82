#include "core/QueuedScheduler.h"
#include "persistence/FullDisk.h"
#include "persistence/Note.h"
#include "persistence/StorageFixture.h"
#include "persistence/files/FileStore.h"

namespace game {

struct FileStoreTest : StorageFixture {
    Ref<FileStore> Make(BackupPolicy backups) {
        return New<FileStore>(context, StreamMode::Plain, StoragePath(StorageRoot::PersistentData), backups);
    }
    const std::filesystem::path data = folder / "data";
    const FileName slot{"slot", "dat"};
};

TEST_F(FileStoreTest, SavesAndLoads) {
    auto store = Make(BackupPolicy::None);
    EXPECT_EQ(store->Load<Note>(slot).code, LoadStatus::NothingStored);
    EXPECT_EQ(store->Save(Note{"one"}, slot).code, SaveStatus::Saved);
    EXPECT_EQ(store->Save(Note{"two"}, slot).code, SaveStatus::Saved);
    auto loaded = store->Load<Note>(slot);
    EXPECT_EQ(loaded.code, LoadStatus::Loaded);
    EXPECT_EQ(loaded.value->text, "two");
    EXPECT_EQ(FileNames(data), "slot.dat");

    EXPECT_EQ(store->Save(Note{""}, slot).code, SaveStatus::NothingToWrite);
    EXPECT_TRUE(store->Exists(slot, 9).Value());
    EXPECT_TRUE(store->Delete(slot, 9));
    EXPECT_FALSE(store->Exists(slot, 9).Value());
}

TEST_F(FileStoreTest, FallsBackToTheNewestGoodFile) {
    constexpr auto Missing = "-", Empty = "", Damaged = "\1?", Good = "\1a";
    struct {
        const char *main, *backup, *older;
        LoadStatus code;
        bool succeeded;
    } cases[] = {
        {Good, Damaged, Damaged, LoadStatus::Loaded, true},
        {Damaged, Good, Good, LoadStatus::LoadedFromBackup, true},
        {Missing, Damaged, Good, LoadStatus::LoadedFromOlderBackup, true},
        {Damaged, Missing, Missing, LoadStatus::Undecodable, false},
        {Damaged, Missing, Empty, LoadStatus::Undecodable, false},
        {Missing, Damaged, Missing, LoadStatus::Undecodable, false},
        {Missing, Missing, Empty, LoadStatus::NothingStored, true},
        {Missing, Missing, Missing, LoadStatus::NothingStored, true},
    };
    auto store = Make(BackupPolicy::TwoBackups);
    for (auto& [main, backup, older, code, succeeded] : cases) {
        std::filesystem::remove_all(data);
        for (auto [name, text] : {std::pair("slot.dat", main), {"slot.dat.bak", backup}, {"slot.dat.bak2", older}})
            if (text != Missing) WriteText(data / name, text);
        auto loaded = store->Load<Note>(slot);
        EXPECT_EQ(loaded.code, code) << main << backup << older;
        EXPECT_EQ(loaded.outcome.Succeeded(), succeeded);
        EXPECT_EQ(loaded.value.has_value(), code <= LoadStatus::LoadedFromOlderBackup);
    }
    // an unreadable file is reported differently from a missing one
    std::filesystem::create_directories(data / "slot.dat");
    EXPECT_EQ(store->Load<Note>(slot).code, LoadStatus::ReadFailed);
}

TEST_F(FileStoreTest, KeepsTwoBackups) {
    auto store = Make(BackupPolicy::TwoBackups);
    auto expect = [&](const char* main, const char* backup, const char* older) {
        EXPECT_EQ(ReadText(data / "slot.dat"), main);
        EXPECT_EQ(ReadText(data / "slot.dat.bak"), backup);
        EXPECT_EQ(ReadText(data / "slot.dat.bak2"), older);
    };
    auto protect = [&](const char* name, bool isProtected) {
        std::filesystem::permissions(data / name, isProtected ? std::filesystem::perms(0444) : std::filesystem::perms(0644));
    };
    for (auto text : {"1", "2", "3", "4"}) EXPECT_EQ(store->Save(Note{text}, slot).code, SaveStatus::Saved);
    expect("\1"
           "4",
           "\1"
           "3",
           "\1"
           "2");

    protect("slot.dat.bak2", true);
    auto refused = store->Save(Note{"5"}, slot);
    EXPECT_EQ(refused.code, SaveStatus::OlderBackupFailed);
    EXPECT_EQ(refused.outcome.Status(), Note::FailureCode);
    EXPECT_EQ(refused.outcome.Message(), "“slot.dat.bak2” is write-protected, or you may not use it.");
    expect("\1"
           "4",
           "\1"
           "3",
           "\1"
           "2");
    protect("slot.dat.bak2", false);

    protect("slot.dat.bak", true);
    EXPECT_EQ(store->Save(Note{"5"}, slot).code, SaveStatus::BackupFailed);
    expect("\1"
           "4",
           "\1"
           "3",
           "\1"
           "3");
    protect("slot.dat.bak", false);

    // the oldest backup makes room, in vain here
    {
        FullDisk full(1000);
        refused = store->Save(Note{std::string(2000, '5')}, slot);
    }
    EXPECT_EQ(refused.code, SaveStatus::WriteFailed);
    EXPECT_EQ(refused.outcome.Message(), "The disk has no room left for “slot.dat”.");
    expect("\1"
           "4",
           "\1"
           "4",
           "-");

    EXPECT_TRUE(store->Delete(slot, 9));
    EXPECT_EQ(FileNames(data), "");
}

TEST_F(FileStoreTest, RejectsPathsOutsideTheRoot) {
    WriteText(data / "slot.dat", "\1a");
    auto readOnly = Make(BackupPolicy::ReadOnly);
    EXPECT_EQ(readOnly->Load<Note>(slot).value->text, "a");
    EXPECT_EQ(readOnly->Save(Note{"b"}, slot).outcome.Message(), FileStore::NotSupportedMessage);
    EXPECT_EQ(readOnly->Delete(slot, 9).Status(), 9);
    EXPECT_EQ(ReadText(data / "slot.dat"), "\1a");

    auto outside = New<FileStore>(context, StreamMode::Plain, StoragePath(StorageRoot::PersistentData, {".."}));
    auto refused = outside->Save(Note{"b"}, slot);
    EXPECT_EQ(refused.code, SaveStatus::WriteFailed);
    EXPECT_EQ(refused.outcome.Message(), "“..” leads out of the game's folder.");
    EXPECT_EQ(outside->Load<Note>(slot).code, LoadStatus::ReadFailed);
    EXPECT_EQ(FileNames(folder), "");
}

TEST_F(FileStoreTest, AsyncOperationsRetryOnTheMainThreadWhenRequired) {
    auto scheduler = New<QueuedScheduler>();
    context.Register<IActionScheduler>(scheduler);
    auto store = Make(BackupPolicy::None);
    std::string seen;
    store->SaveAsync(EngineNote{{"a"}}, slot)->OnCompleted([&](auto& saved) {
        seen += saved.code == SaveStatus::Saved ? "saved " : "failed ";
    });
    EXPECT_EQ(seen, "");
    scheduler->RunAll();
    store->LoadAsync<EngineNote>(slot)->OnCompleted([&](auto& loaded) { seen += loaded.value->text; });
    scheduler->RunAll();
    EXPECT_EQ(seen, "saved a");
}

}
