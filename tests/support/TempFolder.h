#pragma once
#include <cstdlib>
#include <filesystem>

namespace game {

/// An empty folder that nobody else uses, gone at the end with all that is in it.
struct TempFolder {
    TempFolder() = default;
    TempFolder(const TempFolder&) = delete;
    TempFolder& operator=(const TempFolder&) = delete;
    ~TempFolder() { std::filesystem::remove_all(path); }

    const std::filesystem::path path = Make();

private:
    static std::filesystem::path Make() {
        auto name = (std::filesystem::temp_directory_path() / "game-XXXXXX").string();
        return mkdtemp(name.data());
    }
};

}
