#pragma once
#include <string>
#include <string_view>

namespace game {

/// A file name and its extension, which may be empty.
struct FileName {
    std::string name;
    std::string extension{};

    std::string ToString() const { return extension.empty() ? name : name + "." + extension; }
    /// Adds a further extension: "slot.dat" with "bak" gives "slot.dat.bak".
    FileName AppendExtension(std::string_view more) const { return {ToString(), std::string(more)}; }
    /// Returns the pattern that matches this extension, or every file when it is empty.
    static std::string SearchPattern(std::string_view extension) { return "*." + (extension.empty() ? "*" : std::string(extension)); }
    /// Case-insensitive wildcard match: `*` matches any characters, `?` one; `*.*` also matches names without a dot.
    static bool Matches(std::string_view name, std::string_view pattern);
    /// Returns a case-folded key, so that names compare as they do on a case-insensitive file system.
    static std::string Key(std::string_view name);
    bool operator==(const FileName&) const = default;
};

}
