#pragma once
#include "genome/skin/SkinStyle.h"
#include <vector>

namespace game {

class FishDesign;

/// Names one style of one design.
struct StyleKey {
    const FishDesign* design = nullptr;
    StyleId id = NoStyle;

    bool operator==(const StyleKey&) const = default;
};

/// Collects the styles of several designs without duplicates, in the order of their first use. The designs must outlive it.
class SkinStyleTable {
public:
    /// From now on `key` means the style of `target`. A key keeps its first redirection.
    void AddRemap(const StyleKey& key, const StyleKey& target) { remaps_.push_back({key, target}); }
    /// Returns the style's index, adding it if the table has none that equals it; `NoStyle` when the id names no style.
    StyleId IndexOf(const FishDesign& design, StyleId id);
    const std::vector<SkinStyle>& ToArray() const { return styles_; }

private:
    struct Remap {
        StyleKey key;
        StyleKey target;
    };

    // Both are searched in order: a fish has a handful of styles, and equality within a tolerance has no hash.
    std::vector<SkinStyle> styles_;
    std::vector<Remap> remaps_;
};

}
