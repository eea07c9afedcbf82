#include "engine/system/Application.h"
#include <cstdlib>

namespace engine {

/// What the variable says, if it is a whole path; else a place in the user's home folder.
static std::filesystem::path FolderOf(const char* variable, const char* inHome) {
    auto told = std::getenv(variable);
    if (told && std::filesystem::path(told).is_absolute()) return told;
    auto home = std::getenv("HOME");
    return (home && *home ? std::filesystem::path(home) : std::filesystem::temp_directory_path()) / inHome;
}

std::filesystem::path Application::FindAssets() {
    std::error_code error;
    auto folder = std::filesystem::read_symlink("/proc/self/exe", error);
    while (folder.has_relative_path()) {
        folder = folder.parent_path();
        if (std::filesystem::is_directory(folder / "assets" / "texts", error)) return std::filesystem::canonical(folder / "assets", error);
    }
    return {};
}

Application Application::OfTheUser() {
    constexpr auto own = "fishkeeping";
    return {FolderOf("XDG_DATA_HOME", ".local/share") / own, FolderOf("XDG_CACHE_HOME", ".cache") / own,
            FolderOf("XDG_PICTURES_DIR", "Pictures")};
}

}
