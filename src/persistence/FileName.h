#pragma once
#include <string>
#include <string_view>

namespace game {

/// The name of a file and what follows its last full stop, if anything does.
struct FileName {
    std::string name;
    std::string extension{};

    std::string ToString() const { return extension.empty() ? name : name + "." + extension; }
    /// The name of a companion: slot.dat with bak is slot.dat.bak.
    FileName AppendExtension(std::string_view more) const { return {ToString(), std::string(more)}; }
    /// Finds all files with the extension, or all files when there is none.
    static std::string SearchPattern(std::string_view extension) { return "*." + (extension.empty() ? "*" : std::string(extension)); }
    /// `*` stands for any characters, `?` for one; `*.*` finds names without a full stop too.
    static bool Matches(std::string_view name, std::string_view pattern);
    /// Equal for names that are the same file on some system, as those are that differ only by case.
    static std::string Key(std::string_view name);
    bool operator==(const FileName&) const = default;
};

}
