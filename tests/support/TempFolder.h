#pragma once
#include <cstdlib>
#include <filesystem>

namespace game {

/// A unique, empty temporary folder. The destructor deletes it with its contents.
struct TempFolder {
    TempFolder() = default;
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;
    ~TempFolder() { std::filesystem::remove_all(path); }

    const std::filesystem::path path = Create();

private:
    static std::filesystem::path Create() {
        auto name = (std::filesystem::temp_directory_path() / "game-XXXXXX").string();
        return mkdtemp(name.data());
    }
};

}
