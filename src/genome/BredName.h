#pragma once
#include "base/Ref.h"
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game {

class FishDesign;

/// The pieces of a bred design's name, `FirstParent&SecondParent&3`. Saved tanks hold such names in place of designs.
struct BredName {
    static constexpr char Separator = '&';

    std::string first;
    std::string second;
    std::int32_t number = 0;

    bool operator==(const BredName&) const = default;
    std::string ToText() const;
};

inline bool NameHasSeparator(std::string_view name) { return name.find(BredName::Separator) != std::string_view::npos; }
/// Whether a design of that name can be a parent: the name has two characters or more, and no separator.
bool IsParentName(std::string_view name);
/// Returns nothing unless the text is two parents' names and a whole number.
std::optional<BredName> SplitBredName(std::string_view name);

/// While the render manager's `breedingSwitch` is on, puts the parents in the order of their names. Names are compared byte by byte,
/// so the order is the same in every culture. Throws NullReferenceError without a render manager.
void OrderParents(Ref<FishDesign>& first, Ref<FishDesign>& second);
/// Orders the parents and returns the name of their child.
std::string MakeBredName(Ref<FishDesign>& first, Ref<FishDesign>& second, std::int32_t number);

}
