#include "base/FileNameRules.h"
#include <algorithm>
#include <array>

namespace game::FileNameRules {

static constexpr std::string_view ForbiddenChars = "\"<>|:*?\\/";
static constexpr std::array<std::string_view, 6> Devices = {"CON", "PRN", "AUX", "NUL", "CONIN$", "CONOUT$"};
static constexpr std::array<std::string_view, 2> NumberedDevices = {"COM", "LPT"};
static constexpr std::array<std::string_view, 12> DeviceNumbers = {"1", "2", "3", "4", "5", "6", "7", "8", "9", "¹", "²", "³"};

static bool IsDevice(std::string_view stem) {
    std::string name(stem);
    std::transform(name.begin(), name.end(), name.begin(), [](char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; });
    auto isOneOf = [](const auto& names, std::string_view text) { return std::find(names.begin(), names.end(), text) != names.end(); };
    if (isOneOf(Devices, name)) return true;
    auto text = std::string_view(name);
    return text.size() > 3 && isOneOf(NumberedDevices, text.substr(0, 3)) && isOneOf(DeviceNumbers, text.substr(3));
}

std::string Sanitize(std::string_view name) {
    std::string allowed(name);
    auto isForbidden = [](char c) { return (c >= 0 && c < ' ') || ForbiddenChars.find(c) != ForbiddenChars.npos; };
    std::replace_if(allowed.begin(), allowed.end(), isForbidden, ReplacementChar);
    for (auto at = allowed.size(); at > 0 && (allowed[at - 1] == '.' || allowed[at - 1] == ' '); --at) allowed[at - 1] = ReplacementChar;

    // "nul.txt" and "nul .txt" also name the device
    auto stem = std::string_view(allowed).substr(0, allowed.find('.'));
    stem = stem.substr(0, stem.find_last_not_of(' ') + 1);
    if (IsDevice(stem)) allowed.insert(stem.size(), 1, ReplacementChar);
    return allowed;
}

std::string KeepInFolder(std::string_view name) {
    std::string kept(name);
    auto leadsAway = [](char c) { return c == '/' || c == '\0'; };
    std::replace_if(kept.begin(), kept.end(), leadsAway, ReplacementChar);
    return kept == "." || kept == ".." ? Sanitize(kept) : kept;
}

}
