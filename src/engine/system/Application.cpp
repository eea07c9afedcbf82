/*
 * Works out where the game's files live: the user's folders come from environment variables, the
 * assets from a search upwards from the running executable.
 */
#include "engine/system/Application.h"
#include <cstdlib>

namespace engine {

/// Returns the environment variable's value if it is an absolute path, else `inHome` below the user's home folder.
static std::filesystem::path FolderOf(const char* variable, const char* inHome) {
    auto value = std::getenv(variable);
    if (value && std::filesystem::path(value).is_absolute()) return value;
    auto home = std::getenv("HOME");
    return (home && *home ? std::filesystem::path(home) : std::filesystem::temp_directory_path()) / inHome;
}

std::filesystem::path Application::FindNearProgram(const std::filesystem::path& path) {
    std::error_code error;
    auto folder = std::filesystem::read_symlink("/proc/self/exe", error);
    // For /opt/game/play this tries /opt/game, /opt and then the root, where it ends. If the link
    // can't be read, the folder is empty and the loop doesn't start.
    while (folder.has_relative_path()) {
        folder = folder.parent_path();
        if (std::filesystem::exists(folder / path, error)) return std::filesystem::canonical(folder / path, error);
    }
    return {};
}

// Searching for the subfolder passes over an unrelated folder named assets.
std::filesystem::path Application::FindAssets() { return FindNearProgram("assets/texts").parent_path(); }

Application Application::OfTheUser() {
    constexpr auto gameFolder = "fishkeeping";
    return {FolderOf("XDG_DATA_HOME", ".local/share") / gameFolder, FolderOf("XDG_CACHE_HOME", ".cache") / gameFolder,
            FolderOf("XDG_PICTURES_DIR", "Pictures")};
}

}
