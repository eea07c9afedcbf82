/*
 * Checks how file names are made valid and how a StoragePath becomes a directory, finds and
 * deletes files and is stored as bytes. A path is a root plus segments, resolved against the
 * fixture's context, so the named roots used for writing lie in the temporary folder. Paths that
 * leave their root must be refused by each operation before it touches the disk.
 */
#include "base/FileNameRules.h"
#include "persistence/StorageFixture.h"
#include "persistence/files/StoragePath.h"

namespace game {

using StoragePathTest = StorageFixture;

// Forbidden characters are replaced one for one, as are a dot or space at the end. A reserved
// device name gets an underscore directly after it, even before a space: "Com1 .tar.gz" becomes
// "Com1_ .tar.gz". Only the part before the first dot counts, so "contest.com1" is left alone.
TEST(FileNameTest, SanitizesNamesForEverySystem) {
    struct {
        FileName file;
        std::string_view allowed;
    } cases[] = {
        {{"my:tank", "dat"}, "my_tank.dat"},
        {{"a"}, "a"},
        {{"", "png"}, ".png"},
        {{"../up\\\x01", "dat"}, ".._up__.dat"},
        {{".."}, "__"},
        {{"Fish. "}, "Fish__"},
        {{"con"}, "con_"},
        {{"Com1 ", "tar.gz"}, "Com1_ .tar.gz"},
        {{"lpt²", "dat"}, "lpt²_.dat"},
        {{"contest.com1"}, "contest.com1"},
        {{"Prächtig?", "dat"}, "Prächtig_.dat"},
        {FileName{"slot", "dat"}.AppendExtension("bak"), "slot.dat.bak"},
    };
    for (auto& [file, allowed] : cases) EXPECT_EQ(FileNameRules::Sanitize(file.ToString()), allowed);
}

TEST_F(StoragePathTest, ResolvesDirectories) {
    auto data = folder / "data";
    // An unknown root such as 7 acts like None, and the segments alone form the path. Empty
    // segments are skipped, while ".." is kept as long as the path stays inside the root.
    struct {
        StoragePath path;
        std::filesystem::path directory;
    } cases[] = {
        {StoragePath(), ""},
        {StoragePath(StorageRoot::None, {folder}), folder},
        {StoragePath(StorageRoot(7), {folder}), folder},
        {StoragePath(StorageRoot::PersistentData), data},
        {StoragePath(StorageRoot::PersistentData, {"saves", "", "first"}), data / "saves" / "first"},
        {StoragePath(StorageRoot::PersistentData, {"saves", "..", "first"}), data / "saves" / ".." / "first"},
    };
    for (auto& [path, directory] : cases) EXPECT_EQ(path.ToDirectory(context), directory);
    EXPECT_FALSE(StoragePath(StorageRoot::PersistentData).IsEmpty());
    EXPECT_TRUE(StoragePath(StorageRoot::None, {""}).IsEmpty());
}

TEST_F(StoragePathTest, RejectsPathsOutsideTheRoot) {
    // In the third case the first ".." cancels "saves" and the second leaves the root. An absolute
    // segment would replace everything before it when joined. The last string needs its explicit
    // length, or it would end at the null character.
    std::vector<std::string> escapes[] = {{"/etc"}, {".."}, {"saves", "../.."}, {"saves", "/etc"}, {std::string("a\0b", 3)}};
    for (auto& segments : escapes) {
        StoragePath path(StorageRoot::PersistentData, segments);
        EXPECT_THROW((void)path.GetFilePath(context, {"a"}), ResultException) << segments[0];
        // This query answers false for a refused path, where GetFilePath throws and
        // DeleteDirectory returns a failure.
        EXPECT_FALSE(path.DirectoryExists(context));
        auto refused = path.DeleteDirectory(context, true);
        EXPECT_EQ(refused.Status(), 2);
        EXPECT_EQ(refused.Kind(), ErrorKind::InvalidPath);
    }
    EXPECT_EQ(StoragePath(StorageRoot::Pictures, {"../a"}).DeleteFiles(context).Message(), "“../a” leads out of the game's folder.");
}

TEST_F(StoragePathTest, MatchesExistingFilesIgnoringCase) {
    StoragePath path(StorageRoot::None, {folder});
    // With no match on disk the requested spelling is returned. Once both spellings exist, the
    // exact one wins over the one that differs in case.
    EXPECT_EQ(path.GetFilePath(context, {"Äsche", "dat"}), folder / "Äsche.dat");
    WriteText(folder / "äsche.DAT", "");
    EXPECT_EQ(path.GetFilePath(context, {"Äsche", "dat"}), folder / "äsche.DAT");
    WriteText(folder / "Äsche.dat", "");
    EXPECT_EQ(path.GetFilePath(context, {"Äsche", "dat"}), folder / "Äsche.dat");
}

TEST_F(StoragePathTest, DeletesFiles) {
    StoragePath path(StorageRoot::PersistentData);
    auto missing = path.DeleteFiles(context, "png");
    EXPECT_EQ(missing.Status(), 2);
    EXPECT_EQ(missing.Message(), "“data” doesn't exist.");
    for (auto name : {"x.png", "Y.png", "z.jpg", "below/w.png"}) WriteText(folder / "data" / name, "");

    // The pattern limits what may be deleted, so z.jpg stays although it isn't in the list of
    // exceptions. The exception "y.png" protects "Y.png" because case is ignored.
    EXPECT_TRUE(path.DeleteFilesExcept(context, {{"y", "png"}}, "*.png"));
    EXPECT_EQ(FileNames(folder / "data"), "Y.png z.jpg");
    EXPECT_TRUE(path.DeleteFiles(context, "png"));
    EXPECT_EQ(FileNames(folder / "data"), "z.jpg");
    EXPECT_EQ(FileNames(folder / "data" / "below"), "w.png");
    // An empty extension matches every file, and only the recursive depth reaches the folder
    // below.
    EXPECT_TRUE(path.DeleteFiles(context, "", FileOps::Depth::Recursive));
    EXPECT_EQ(FileNames(folder / "data" / "below"), "");

    EXPECT_EQ(path.DeleteDirectory(context, false).Status(), 2);
    EXPECT_TRUE(path.DeleteDirectory(context, true));
    EXPECT_FALSE(path.DirectoryExists(context));
}

TEST_F(StoragePathTest, ReadsAndWritesItsStoredForm) {
    StoragePath path(StorageRoot::Pictures, {"a", "bc"});
    // The root is the second byte, here 3. The number of segments follows in four bytes, then each
    // segment with its length in front.
    Bytes stored = {0, 3, 2, 0, 0, 0, 1, 'a', 2, 'b', 'c'};
    EXPECT_EQ(path.ToBytes(context), stored);
    EXPECT_EQ(StoragePath::FromBytes(context, stored), path);
    // The legacy form has no count, just one string after the root; an empty string gives a path
    // without segments.
    EXPECT_EQ(StoragePath::FromLegacyBytes(context, {0, 2, 1, 'a'}), StoragePath(StorageRoot::TemporaryCache, {"a"}));
    EXPECT_EQ(StoragePath::FromLegacyBytes(context, {0, 2, 0}), StoragePath(StorageRoot::TemporaryCache));
    // Read in the current form, 1, 4, 0, 0 is a count of 1025 segments, for which no bytes are
    // left.
    EXPECT_THROW(StoragePath::FromBytes(context, {0, 3, 1, 4, 0, 0}), DataFormatException);
}

}
