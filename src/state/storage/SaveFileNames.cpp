/*
 * Joins a title and the local time into one proposed file name, and picks its second part by the
 * kind of export.
 */
#include "state/storage/SaveFileNames.h"
#include "base/FileNameRules.h"
#include <ctime>

namespace game::SaveFileNames {

FileName Build(ExportKind kind, std::string_view title, Timestamp now) {
    // Rounds down to whole seconds, so 12:30:45.9 ends the name with 12-30-45.
    const auto seconds = std::time_t(std::chrono::floor<std::chrono::seconds>(now).time_since_epoch().count());
    std::tm local{};
    localtime_r(&seconds, &local);
    char suffix[40] = "";
    std::strftime(suffix, sizeof suffix, " %Y-%m-%d %H-%M-%S", &local);
    const std::string name(title.empty() ? "Untitled" : title);
    return {FileNameRules::Sanitize(name + suffix), kind == ExportKind::Tank ? "tank" : "divesite"};
}

}
