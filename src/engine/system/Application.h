#pragma once
#include "engine/system/Desktop.h"
#include <cstdint>
#include <filesystem>
#include <functional>
#include <string>

namespace engine {

/// The running program as the engine knows it.
struct Application {
    static constexpr std::uint8_t Platform = 5;   ///< the platform code of a desktop player

    std::filesystem::path persistentDataPath;        ///< for what the game keeps
    std::filesystem::path temporaryCachePath;        ///< for what may vanish between two starts
    std::filesystem::path picturesPath;              ///< the user's own pictures
    std::filesystem::path dataPath = FindAssets();   ///< the game's assets; empty when they weren't found
    std::string version = "1.0";
    bool isFocused = true;
    bool isQuitting = false;
    bool runsInBackground = false;   ///< frames keep running while the program has no focus
    int targetFrameRate = -1;        ///< the most frames a second in a window without vertical sync; below 1: no limit
    std::string clipboard = {};      ///< the desktop's while there is a window
    std::function<void(const std::string& address)> openAddress = Desktop::OpenAddress;

    /// Returns the path below the folder of the running program or below the nearest folder above it; empty when there is none.
    static std::filesystem::path FindNearProgram(const std::filesystem::path& path);
    /// Returns the folder `assets` beside the running program or in the nearest folder above it; empty without one.
    static std::filesystem::path FindAssets();
    /// Uses the user's standard data, cache and picture folders.
    static Application OfTheUser();
    /// Puts all folders below `root`.
    static Application Below(const std::filesystem::path& root) { return {root / "data", root / "cache", root / "pictures"}; }
};

}
