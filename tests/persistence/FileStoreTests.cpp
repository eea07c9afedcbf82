/*
 * Checks how FileStore saves, loads, rotates backups and recovers, and how the read-only
 * ResourceStore differs from it. A slot has up to three generations on disk, newest first: the
 * main file, .bak and .bak2. The fixture writes and reads them as short strings such as "32-", so
 * a test can state the disk before and after a save in one word. Failed operations are judged by
 * their code, by the outcome's message and by what is left on disk.
 */
#include "engine/scene/World.h"
#include "persistence/FullDisk.h"
#include "persistence/Note.h"
#include "persistence/StorageFixture.h"
#include "persistence/files/FileStore.h"
#include "persistence/files/ResourceStore.h"
#include "support/QueuedScheduler.h"

namespace game {

struct FileStoreTest : StorageFixture {
    Ref<FileStore> Make(BackupPolicy backups) {
        return New<FileStore>(context, StreamMode::Plain, StoragePath(StorageRoot::PersistentData), backups);
    }
    /// Writes the main file and its backups from one character each: a Note's text, '?' for a damaged file, '-' for none.
    void WriteGenerations(std::string_view notes) {
        std::filesystem::remove_all(data);
        // Position in the string picks the generation: "?2-" gives a damaged main file, a backup
        // with the text 2 and no older backup. The byte 1 is the length of the one-character text,
        // as DataWriter stores it.
        for (std::size_t i = 0; i < notes.size(); ++i)
            if (notes[i] != '-') WriteText(data / GenerationNames[i], std::string{'\1', notes[i]});
    }
    /// Returns the main file and its backups in the notation of WriteGenerations.
    std::string ReadGenerations() {
        std::string notes;
        // The last character is enough, because each note used with this notation has one
        // character after its length byte. A missing file has to come back from ReadText with a
        // '-' at the end.
        for (auto name : GenerationNames) notes += ReadText(data / name).back();
        return notes;
    }

    // Ordered from newest to oldest; both helpers depend on this order.
    static constexpr const char* GenerationNames[] = {"slot.dat", "slot.dat.bak", "slot.dat.bak2"};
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

    // An empty note isn't written, but it doesn't remove the stored file either, as the next line
    // shows.
    EXPECT_EQ(store->Save(Note{""}, slot).code, SaveStatus::NothingToWrite);
    EXPECT_TRUE(store->Exists(slot, 9).Value());
    EXPECT_TRUE(store->Delete(slot, 9));
    EXPECT_FALSE(store->Exists(slot, 9).Value());
}

TEST_F(FileStoreTest, DoesNotReadAFileThatExceedsTheDecodedSize) {
    WriteText(data / "slot.dat", "");
    // 200 MiB of zeros. The message shows that the size is what stops the load, not a failed
    // attempt to decode the contents.
    std::filesystem::resize_file(data / "slot.dat", 200 << 20);
    auto loaded = New<FileStore>(context, StreamMode::CompressedEnciphered, StoragePath(StorageRoot::PersistentData))->Load<Note>(slot);
    EXPECT_EQ(loaded.outcome.Message(), "“slot.dat” is too big.");
}

TEST_F(FileStoreTest, FallsBackToTheNewestGoodFile) {
    // An empty file counts as absent: alone it gives NothingStored, but beside a damaged file the
    // result is Undecodable. NothingStored still counts as a success, since a first start has
    // nothing to load.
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
        // The comparison with Missing below is between pointers, not characters. It works because
        // the table holds the constant itself, so a separate "-" literal in a row might not match.
        for (auto [name, text] : {std::pair("slot.dat", main), {"slot.dat.bak", backup}, {"slot.dat.bak2", older}})
            if (text != Missing) WriteText(data / name, text);
        auto loaded = store->Load<Note>(slot);
        EXPECT_EQ(loaded.code, code) << main << backup << older;
        EXPECT_EQ(loaded.outcome.Succeeded(), succeeded);
        // Relies on the order of LoadStatus, in which the three codes that deliver a value come
        // first.
        EXPECT_EQ(loaded.value.has_value(), code <= LoadStatus::LoadedFromOlderBackup);
    }
    // an unreadable file is reported differently from a missing one
    std::filesystem::create_directories(data / "slot.dat");
    EXPECT_EQ(store->Load<Note>(slot).code, LoadStatus::ReadFailed);
}

TEST_F(FileStoreTest, KeepsTwoBackups) {
    auto store = Make(BackupPolicy::TwoBackups);
    for (auto text : {"1", "2", "3", "4"}) EXPECT_EQ(store->Save(Note{text}, slot).code, SaveStatus::Saved);
    // After four saves the main file holds 4 and the backups 3 and 2; the 1 has dropped out.
    EXPECT_EQ(ReadGenerations(), "432");
    EXPECT_EQ(FileNames(data), "slot.dat slot.dat.bak slot.dat.bak2");

    const std::pair<std::string, SaveStatus> writeProtected[] = {
        {"slot.dat.bak2", SaveStatus::OlderBackupFailed},
        {"slot.dat.bak", SaveStatus::BackupFailed},
        {"slot.dat", SaveStatus::WriteFailed},
    };
    // Each file of the rotation is protected in turn. The code tells which step failed, and all
    // three generations must stay as they were, with no half-finished rotation.
    for (auto& [name, code] : writeProtected) {
        std::filesystem::permissions(data / name, std::filesystem::perms(0444));
        auto failed = store->Save(Note{"5"}, slot);
        EXPECT_EQ(failed.code, code);
        EXPECT_EQ(failed.outcome.Status(), ToStatus(Note::Failure));
        EXPECT_EQ(failed.outcome.Message(), "“" + name + "” is write-protected, or you may not use it.");
        EXPECT_EQ(ReadGenerations(), "432") << name;
        EXPECT_EQ(FileNames(data), "slot.dat slot.dat.bak slot.dat.bak2");
        // Made writable again, so that the next round fails only on its own file.
        std::filesystem::permissions(data / name, std::filesystem::perms(0644));
    }

    // files left by an interrupted save neither hinder the next save nor survive a deletion
    WriteText(data / "slot.dat.prev", "stale");
    EXPECT_EQ(store->Save(Note{"5"}, slot).code, SaveStatus::Saved);
    EXPECT_EQ(ReadGenerations(), "543");
    for (auto name : {"slot.dat.new", "slot.dat.prev"}) WriteText(data / name, "stale");
    EXPECT_TRUE(store->Delete(slot, 9));
    EXPECT_EQ(FileNames(data), "");
}

TEST_F(FileStoreTest, AFullDiskNeverCostsTheNewestGoodVersion) {
    struct {
        std::string_view before, after, loaded;
    } cases[] = {
        {.before = "321", .after = "32-", .loaded = "3"}, {.before = "?2-", .after = "?2-", .loaded = "2"},
        {.before = "?21", .after = "?2-", .loaded = "2"}, {.before = "??1", .after = "??1", .loaded = "1"},
        {.before = "--1", .after = "--1", .loaded = "1"},
    };
    auto store = Make(BackupPolicy::TwoBackups);
    for (auto& [before, after, loaded] : cases) {
        WriteGenerations(before);
        // Each attempt starts from what the last one left, so repeated failures must not eat
        // further into the backups.
        for (int attempt = 0; attempt < 3; ++attempt) {
            auto failed = [&] {
                // Lives only inside the lambda, so the disk has room again for the checks and the
                // next case. The 2000 characters don't fit into 1000 bytes even after a backup is
                // dropped.
                FullDisk full(1000);
                return store->Save(Note{std::string(2000, 'x')}, slot);
            }();
            EXPECT_EQ(failed.code, SaveStatus::WriteFailed);
            EXPECT_EQ(failed.outcome.Message(), "The disk has no room left for “slot.dat”.");
        }
        EXPECT_EQ(ReadGenerations(), after) << before;
        EXPECT_EQ(store->Load<Note>(slot).value.value_or(Note()).text, loaded) << before;
    }
}

TEST_F(FileStoreTest, ResourceStoreOnlyReadsTheAssets) {
    engine::World world(engine::Application::Below(folder));
    // Set before the store is created, because the constructor already needs this path: it throws
    // at the end of the test, once the path is empty.
    world.application.dataPath = folder / "assets";
    auto resources = folder / "assets" / "resources";
    WriteText(resources / "slot.dat", "\1a");
    WriteText(resources / "empty", "");
    WriteText(folder / "assets" / "outside", "\1a");

    auto store = New<ResourceStore>(context, StreamMode::Plain);
    EXPECT_EQ(store->Load<Note>(slot).value.value().text, "a");
    EXPECT_TRUE(store->Exists(slot, 9).Value());
    // "../outside" does exist on disk, but a name that leaves the resources folder is treated as
    // nothing stored. FileStore reports ReadFailed for a path that leaves its root. An empty file
    // counts as absent here too.
    for (auto name : {"missing", "empty", "../outside"}) {
        EXPECT_FALSE(store->Exists({name}, 9).Value()) << name;
        EXPECT_EQ(store->Load<Note>({name}).code, LoadStatus::NothingStored) << name;
    }

    auto failed = store->Save(Note{"b"}, slot);
    EXPECT_EQ(failed.code, SaveStatus::WriteFailed);
    EXPECT_EQ(failed.outcome.Message(), ResourceStore::NotSupportedMessage);
    // The refused deletion carries the status that the caller passed in.
    EXPECT_EQ(store->Delete(slot, 9).Status(), 9);
    EXPECT_EQ(ReadText(resources / "slot.dat"), "\1a");

    world.application.dataPath.clear();
    EXPECT_THROW(New<ResourceStore>(context, StreamMode::Plain), ResultException);
}

TEST_F(FileStoreTest, RejectsPathsOutsideTheRoot) {
    // Building the path and the store succeeds; the refusal comes only with the first save or
    // load.
    auto outside = New<FileStore>(context, StreamMode::Plain, StoragePath(StorageRoot::PersistentData, {".."}));
    auto refused = outside->Save(Note{"b"}, slot);
    EXPECT_EQ(refused.code, SaveStatus::WriteFailed);
    EXPECT_EQ(refused.outcome.Message(), "“..” leads out of the game's folder.");
    EXPECT_EQ(outside->Load<Note>(slot).code, LoadStatus::ReadFailed);
    // The refused save must not even have created the data folder.
    EXPECT_EQ(FileNames(folder), "");
}

TEST_F(FileStoreTest, AsyncOperationsRetryOnTheMainThreadWhenRequired) {
    auto scheduler = New<QueuedScheduler>();
    // Registered before the store is made and used, so that its asynchronous work goes through the
    // queue.
    context.Register<IActionScheduler>(scheduler);
    auto store = Make(BackupPolicy::None);
    std::string seen;
    store->SaveAsync(EngineNote{{"a"}}, slot)->OnCompleted([&](auto& saved) {
        seen += saved.code == SaveStatus::Saved ? "saved " : "failed ";
    });
    // Nothing may complete before the queue runs. The callbacks write to seen by reference, so it
    // has to outlive them.
    EXPECT_EQ(seen, "");
    scheduler->RunAll();
    // Started only after the save has finished in RunAll, so the file is there to be loaded.
    store->LoadAsync<EngineNote>(slot)->OnCompleted([&](auto& loaded) { seen += loaded.value->text; });
    scheduler->RunAll();
    EXPECT_EQ(seen, "saved a");
}

}
