#pragma once
#include "core/ServiceContainer.h"
#include "persistence/files/FileOps.h"
#include "support/FakeAppServices.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

namespace game {

/// Gives each test a temporary folder and a context whose storage roots are inside it.
class StorageFixture : public testing::Test {
protected:
    StorageFixture() { context.Register<IAppServices>(New<FakeAppServices>(folder)); }

    static void WriteText(const std::filesystem::path& file, std::string_view text) {
        auto bytes = reinterpret_cast<const std::uint8_t*>(text.data());
        FileOps::WriteFile(file, {bytes, text.size()}, 2).ThrowIfFailed();
    }
    static std::string ReadText(const std::filesystem::path& file) {
        auto bytes = FileOps::ReadFile(file, 2).ValueOr({'-'});
        return {bytes.begin(), bytes.end()};
    }
    /// Returns the names of the files in a directory, separated by spaces.
    static std::string FileNames(const std::filesystem::path& directory) {
        std::string names;
        for (auto& file : FileOps::ListFiles(directory)) names += (names.empty() ? "" : " ") + file.filename().string();
        return names;
    }

    const TempFolder temporary;
    const std::filesystem::path& folder = temporary.path;
    ServiceContainer context;
};

}
