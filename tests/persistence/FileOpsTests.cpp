#include "base/FileReplacement.h"
#include "persistence/FullDisk.h"
#include "persistence/StorageFixture.h"

namespace game {

namespace fs = std::filesystem;

using FileOpsTest = StorageTest;

TEST_F(FileOpsTest, WritesReadsCopiesAndDeletes) {
    auto file = folder / "new" / "a.dat", copy = folder / "further" / "down" / "b.dat";
    Put(file, "long text");
    Put(file, "text");
    Put(copy, "earlier");
    EXPECT_TRUE(FileOps::CopyFile(file, copy, 7));
    EXPECT_EQ(Get(copy), "text");
    EXPECT_EQ(List(file.parent_path()), "a.dat");

    EXPECT_TRUE(FileOps::FileExists(copy, 7).Value());
    for (auto& nothing : {fs::path(), folder, folder / "a.dat" / "", folder / "missing"})
        EXPECT_FALSE(FileOps::FileExists(nothing, 7).Value()) << nothing;
    EXPECT_TRUE(FileOps::DeleteFile(copy, 7));
    EXPECT_TRUE(FileOps::DeleteFile(copy, 7));
    EXPECT_FALSE(fs::exists(copy));
}

TEST_F(FileOpsTest, ListsByPattern) {
    for (auto name : {"b.png", "a.PNG", "c.jpg", "plain", "below/d.png"}) Put(folder / name, "");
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

/// Each way in which the disk refuses a file: the old one stays whole, nothing is left beside it, and the player reads what is wrong.
TEST_F(FileOpsTest, RefusedWritesLeaveTheOldFile) {
    auto file = folder / "tank.dat";
    Put(file, "old");
    Bytes big(100'000, 1);
    auto check = [&](const Outcome& outcome, ErrorKind kind, std::string_view message) {
        EXPECT_EQ(outcome.Status(), 7);
        EXPECT_EQ(outcome.Kind(), kind);
        EXPECT_EQ(outcome.Message(), message);
        EXPECT_EQ(Get(file), "old");
        EXPECT_EQ(List(folder), "tank.dat");
    };
    {
        FullDisk full(50'000);
        check(FileOps::WriteFile(file, big, 7), ErrorKind::DiskFull, "The disk has no room left for “tank.dat”.");
    }
    {
        fs::permissions(file, fs::perms::owner_read);
        constexpr auto message = "“tank.dat” is write-protected, or you may not use it.";
        check(FileOps::WriteFile(file, big, 7), ErrorKind::AccessDenied, message);
        check(FileOps::DeleteFile(file, 7), ErrorKind::AccessDenied, message);
        fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write);
    }
    {
        auto other = std::make_unique<FileReplacement>(file);
        auto refused = FileOps::WriteFile(file, big, 7);
        other.reset();
        check(refused, ErrorKind::FileInUse, "“tank.dat” is just being written by somebody else.");
    }
    check(FileOps::WriteFile(file / "below", big, 7), ErrorKind::InvalidPath, "“below” can't be the name of a file here.");
    check(FileOps::WriteFile(folder, big, 7), ErrorKind::InvalidPath,
          "“" + folder.filename().string() + "” can't be the name of a file here.");
    check(FileOps::CopyFile(folder / "none", file, 7), ErrorKind::NotFound, "“none” doesn't exist.");
    check(FileOps::DeleteDirectory(folder / "none", true, 7), ErrorKind::NotFound, "“none” doesn't exist.");
}

TEST_F(FileOpsTest, WhatACrashLeftBehindIsNoHindrance) {
    Put(folder / "tank.dat.new", "half of a long fi");
    Put(folder / "tank.dat", "new");
    EXPECT_EQ(Get(folder / "tank.dat"), "new");
    EXPECT_EQ(List(folder), "tank.dat");
}

TEST_F(FileOpsTest, PromisedSizesAreNotBelieved) {
    Put(folder / "huge", "");
    fs::resize_file(folder / "huge", 1ull << 40);
    auto result = FileOps::ReadFile(folder / "huge", 7);
    EXPECT_EQ(result.GetOutcome().Kind(), ErrorKind::UnreadableData);
    EXPECT_EQ(result.GetOutcome().Message(), "“huge” is too big.");
}

}
