#pragma once
#include "engine/assets/ShaderPass.h"
#include "engine/assets/ShaderValues.h"
#include <filesystem>
#include <map>

namespace engine {

/// The queues in which a camera draws, lowest first.
namespace RenderQueue {
inline constexpr int Sky = 1000;
inline constexpr int Solid = 2000;
inline constexpr int CutOut = 2450;
inline constexpr int LastOpaque = 2500;   ///< later queues are drawn from far to near
inline constexpr int Transparent = 3000;
inline constexpr int Gizmo = 4000;
}

/// The content of a shader file and its includes. `assets/shaders/README.md` describes the format.
struct ShaderFile {
    /// Drivers drop the file number of `#line`, so the code counts lines as (index in `fileNames` + 1) * LinesPerFile + line.
    static constexpr int LinesPerFile = 10000;

    std::vector<std::string> fileNames;   ///< the shader's own, then its includes
    std::vector<ShaderPass> passes;       ///< sorted by number
    std::map<std::string, std::string, std::less<>> tags;
    ShaderValues defaults;
    std::vector<PropertyId> uniforms;   ///< the names in all uniform declarations, sorted
    int queue = RenderQueue::Solid;

    /// Throws `DataFormatException`, with file and line, for malformed text or a missing include.
    static ShaderFile Parse(const std::string& fileName, std::string_view text, const std::filesystem::path& includeFolder);
    /// Returns nothing if the path is not a readable file.
    static std::optional<std::string> ReadText(const std::filesystem::path& path);

    /// Replaces the line numbers in a compiler's log by "file:line".
    std::string WithFileNames(std::string_view log) const;
};

}
