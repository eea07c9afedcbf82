/*
 * Checks FileOps against real files in the fixture's folder: writing, copying, deleting, listing
 * and reading with a size limit. The 7 passed to most calls is the status that a failed outcome
 * must carry, which the check lambda verifies together with kind and message. Failures are
 * provoked by a full disk, file permissions, a rival FileReplacement and impossible paths, and the
 * old contents must survive them all.
 */
#include "base/FileReplacement.h"
#include "persistence/FullDisk.h"
#include "persistence/StorageFixture.h"

namespace game {

namespace fs = std::filesystem;

using FileOpsTest = StorageFixture;

TEST_F(FileOpsTest, WritesReadsCopiesAndDeletes) {
    auto file = folder / "new" / "a.dat", copy = folder / "further" / "down" / "b.dat";
    WriteText(file, "long text");
    // The second text is shorter, so a tail of the first would show up in the copy if the file
    // weren't replaced as a whole.
    WriteText(file, "text");
    WriteText(copy, "earlier");
    EXPECT_TRUE(FileOps::CopyFile(file, copy, 7));
    EXPECT_EQ(ReadText(copy), "text");
    EXPECT_EQ(FileNames(file.parent_path()), "a.dat");

    // Value holds the answer; the result on its own only tells whether the question could be
    // answered.
    EXPECT_TRUE(FileOps::FileExists(copy, 7).Value());
    for (auto& notAFile : {fs::path(), folder, folder / "a.dat" / "", folder / "missing"})
        EXPECT_FALSE(FileOps::FileExists(notAFile, 7).Value()) << notAFile;
    EXPECT_TRUE(FileOps::DeleteFile(copy, 7));
    // Deleting a file that is already gone succeeds, unlike DeleteDirectory, which reports
    // NotFound.
    EXPECT_TRUE(FileOps::DeleteFile(copy, 7));
    EXPECT_FALSE(fs::exists(copy));
}

TEST_F(FileOpsTest, ListsByPattern) {
    // The names check that case is ignored, that the list is sorted and that subfolders are left
    // out.
    for (auto name : {"b.png", "a.PNG", "c.jpg", "plain", "below/d.png"}) WriteText(folder / name, "");
    struct {
        std::string_view pattern;
        std::string_view names;
    } cases[] = {
        {"", "a.PNG b.png c.jpg plain"},
        {"*.*", "a.PNG b.png c.jpg plain"},
        {"*.png", "a.PNG b.png"},
        {"?.p*g", "a.PNG b.png"},
        {"*l*n", "plain"},
        {"png", ""},
    };
    for (auto& [pattern, names] : cases) {
        std::string found;
        for (auto& file : FileOps::ListFiles(folder, pattern)) found += (found.empty() ? "" : " ") + file.filename().string();
        EXPECT_EQ(found, names) << pattern;
    }
    EXPECT_TRUE(FileOps::ListFiles(folder / "missing").empty());
}

/// After each kind of write failure the old file is intact, no temporary file is left, and the message names the problem.
TEST_F(FileOpsTest, FailedWritesLeaveTheOldFileIntact) {
    auto file = folder / "tank.dat";
    WriteText(file, "old");
    // Twice the room that FullDisk leaves below, so the write runs out of space.
    Bytes big(100'000, 1);
    auto check = [&](const Outcome& outcome, ErrorKind kind, std::string_view message) {
        EXPECT_EQ(outcome.Status(), 7);
        EXPECT_EQ(outcome.Kind(), kind);
        EXPECT_EQ(outcome.Message(), message);
        EXPECT_EQ(ReadText(file), "old");
        EXPECT_EQ(FileNames(folder), "tank.dat");
    };
    {
        FullDisk full(50'000);
        check(FileOps::WriteFile(file, big, 7), ErrorKind::DiskFull, "The disk has no room left for “tank.dat”.");
    }
    {
        // On POSIX systems a file's own mode stops neither its replacement nor its deletion, as
        // those depend on the folder. The refusal therefore has to come from looking at the file.
        fs::permissions(file, fs::perms::owner_read);
        constexpr auto message = "“tank.dat” is write-protected, or you may not use it.";
        check(FileOps::WriteFile(file, big, 7), ErrorKind::AccessDenied, message);
        check(FileOps::DeleteFile(file, 7), ErrorKind::AccessDenied, message);
        fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write);
    }
    {
        auto other = std::make_unique<FileReplacement>(file);
        auto refused = FileOps::WriteFile(file, big, 7);
        // Given up before check runs, because check expects tank.dat to be alone in the folder.
        other.reset();
        check(refused, ErrorKind::FileInUse, "“tank.dat” is being written by another program.");
    }
    // The parent is a file here, and in the next call the target is a folder. Both are path
    // errors, and the message names only the last part.
    check(FileOps::WriteFile(file / "below", big, 7), ErrorKind::InvalidPath, "“below” can't be the name of a file here.");
    check(FileOps::WriteFile(folder, big, 7), ErrorKind::InvalidPath,
          "“" + folder.filename().string() + "” can't be the name of a file here.");
    check(FileOps::CopyFile(folder / "none", file, 7), ErrorKind::NotFound, "“none” doesn't exist.");
    check(FileOps::DeleteDirectory(folder / "none", true, 7), ErrorKind::NotFound, "“none” doesn't exist.");
}

TEST_F(FileOpsTest, OverwritesALeftoverTemporaryFile) {
    // This is the temporary name for tank.dat. The next write must reuse it and leave nothing
    // behind.
    WriteText(folder / "tank.dat.new", "half of a long fi");
    WriteText(folder / "tank.dat", "new");
    EXPECT_EQ(ReadText(folder / "tank.dat"), "new");
    EXPECT_EQ(FileNames(folder), "tank.dat");
}

TEST_F(FileOpsTest, RejectsOversizedFiles) {
    WriteText(folder / "huge", "");
    // Sets the size to 1 TiB without writing contents, so the file has to be refused by its size
    // and not by reading it.
    fs::resize_file(folder / "huge", 1ull << 40);
    auto result = FileOps::ReadFile(folder / "huge", 7);
    EXPECT_EQ(result.GetOutcome().Kind(), ErrorKind::UnreadableData);
    EXPECT_EQ(result.GetOutcome().Message(), "“huge” is too big.");
    WriteText(folder / "small", "1234");
    // The limit is inclusive: four bytes pass with 4 and fail with 3.
    EXPECT_TRUE(FileOps::ReadFile(folder / "small", 7, 4));
    EXPECT_FALSE(FileOps::ReadFile(folder / "small", 7, 3));
}

}
