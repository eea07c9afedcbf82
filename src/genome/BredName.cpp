/*
 * Joins two parents' names and a number into a child's name and takes such names apart again.
 * Parents' names may hold no separator, which is what makes the split unambiguous.
 */
#include "genome/BredName.h"
#include "base/StoredText.h"
#include "base/StringUtil.h"
#include "genome/FishDesign.h"
#include "rendering/RenderManager.h"

namespace game {

std::string BredName::ToText() const { return first + Separator + second + Separator + StoredText::FromNumber(number); }

bool IsParentName(std::string_view name) { return StringUtil::Length(name) > 1 && !NameHasSeparator(name); }

std::optional<BredName> SplitBredName(std::string_view name) {
    auto firstEnd = name.find(BredName::Separator);
    auto secondEnd = name.rfind(BredName::Separator);
    // The positions are equal with no separator, both being npos, and with just one.
    if (firstEnd == secondEnd) return {};
    auto first = name.substr(0, firstEnd);
    auto second = name.substr(firstEnd + 1, secondEnd - firstEnd - 1);
    auto number = StoredText::ToNumber<std::int32_t>(name.substr(secondEnd + 1));
    // Further separators end up in the second name and fail here: "Ab&Cd&Ef&3" yields "Cd&Ef".
    if (!number || !IsParentName(first) || !IsParentName(second)) return {};
    return BredName{std::string(first), std::string(second), *number};
}

void OrderParents(Ref<FishDesign>& first, Ref<FishDesign>& second) {
    // Swaps the caller's own references, so they stay swapped after MakeBredName too.
    if (RenderManager::Instance()->breedingSwitch && first->name > second->name) std::swap(first, second);
}

std::string MakeBredName(Ref<FishDesign>& first, Ref<FishDesign>& second, std::int32_t number) {
    OrderParents(first, second);
    return BredName{first->name, second->name, number}.ToText();
}

}
