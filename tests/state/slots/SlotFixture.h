#pragma once
#include "engine/scene/World.h"
#include "persistence/files/SlotPaths.h"
#include "state/storage/GameBytes.h"
#include "support/GameRun.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

namespace game {

/// A run of the program in an empty folder, before any game has begun.
struct SlotFixture : testing::Test {
    std::filesystem::path FileOf(SaveSlot slot, const std::string& name = "Game") const {
        return SlotPath(slot).GetFilePath(run->services, {name});
    }
    Bytes Contents(const std::filesystem::path& file) const { return FileOps::ReadFile(file, 0).ValueOr({}); }
    void Put(SaveSlot slot, const Bytes& file) const { FileOps::WriteFile(FileOf(slot), file, 0).ThrowIfFailed(); }
    /// Returns the file that holds a game with these bytes.
    Bytes Encoded(const std::string& game) {
        DataWriter writer(run->services, StreamMode::CompressedEnciphered);
        for (char byte : game) writer.WriteByte(std::uint8_t(byte));
        return writer.Finish();
    }
    /// Goes on with fresh services and the same files.
    void Restart() {
        EXPECT_EQ(run->Errors(), std::exchange(expectedErrors, 0));
        run.emplace(folder.path);
    }
    void TearDown() override { EXPECT_EQ(run->Errors(), expectedErrors); }

    TempFolder folder;
    engine::World world{engine::Application::Below(folder.path)};
    std::optional<GameRun> run{folder.path};
    int expectedErrors = 0;
};

}
