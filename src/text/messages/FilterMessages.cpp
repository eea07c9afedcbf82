/*
 * Composes the texts about filters, their media and the condition of both. Optional parts are left
 * null or empty, and Lines or ListText drops them, so one layout serves all cases. Functions reach
 * their names through FunctionKeys, kinds of filtration through a table of function sets, and
 * grades through one array of keys that filters and media share. CareMessage ties a grade function
 * to a message key.
 */
#include "text/messages/FilterMessages.h"
#include "api/ItemFunctions.h"
#include "base/EnumName.h"
#include "core/texts/PlainText.h"
#include "text/keys/CommonKeys.h"
#include "text/keys/FilterKeys.h"
#include "text/keys/KeyFamily.h"
#include "text/keys/MediumKeys.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/GameMessages.h"
#include "text/messages/Lines.h"
#include "text/messages/ListText.h"

namespace game {

static_assert(ItemFunctionCount == EnumCount<ItemFunction>, "ItemFunctionCount in ItemFunction.h doesn't name the last enumerator.");

namespace {
constexpr KeyFamily<ItemFunction> FunctionKeys{"Function"};

/// A kind of filtration, and the functions of media that provide it.
struct Filtration {
    std::string_view name;
    ItemFunctionSet functions;
};
// The names go into the summary in this order. A medium that only lowers carbon dioxide counts as
// chemical filtration.
constexpr Filtration Filtrations[]{
    {FilterKeys::Mechanical, ItemFunctions::FiltersMechanically},
    {FilterKeys::Chemical, ItemFunctions::FiltersChemically | ItemFunctions::LowersCarbonDioxide},
    {FilterKeys::Biological, ItemFunctions::HousesBacteria},
};

// An empty enum name marks a value that the enumeration doesn't know, which gets an empty text
// instead of a key built from it.
Text FunctionText(ItemFunction function, std::string_view suffix, ServiceContainer& context) {
    if (EnumName(function).empty()) return PlainText::Empty();
    return LocalizedText::Create(FunctionKeys.Of(function, suffix), context);
}

Text FiltrationSummary(std::span<const ItemFunction> functions, ServiceContainer& context) {
    // Indexed by the number of names found, 0 to 3, so it needs one entry more than Filtrations
    // has. Functions that filter mechanically and house bacteria find two names and take
    // Filtration.Two.
    constexpr std::array<std::string_view, 4> keys{CommonKeys::Empty, "Filtration.One", "Filtration.Two", "Filtration.Three"};
    std::vector<TextParam> names;
    for (auto& filtration : Filtrations)
        if (filtration.functions.HasAny(functions)) names.push_back(TextParam::FromKey(filtration.name, context));
    auto key = keys[names.size()];
    return New<LocalizedText>(key, context, std::move(names));
}
}

Text FilterText(const FilterDescription& filter, ServiceContainer& context) {
    auto media =
        LocalizedText::Create("Filter.Media", context, TextParam::FromInt(filter.mediaUsed), TextParam::FromInt(filter.mediaSlots));
    auto skimming = filter.skimming ? LocalizedText::Create("Filter.Skimming", context, TextParam::FromText(filter.skimming)) : Text();
    return Lines::Create(filter.title, filter.kindNote, filter.volumeLimit, media, filter.condition, skimming);
}

Text FunctionName(ItemFunction function, ServiceContainer& context) { return FunctionText(function, "", context); }
Text FunctionDetail(ItemFunction function, ServiceContainer& context) { return FunctionText(function, ".Detail", context); }

Text FiltrationText(std::span<const ItemFunction> functions, bool hasDetails, ServiceContainer& context) {
    auto summary = FiltrationSummary(functions, context);
    if (!hasDetails || functions.empty()) return summary;
    std::vector<Text> details;
    // Unknown functions give empty details here, which ListText leaves out.
    for (auto function : functions) details.push_back(FunctionDetail(function, context));
    auto joined = TextParam::FromText(New<ListText>(std::move(details), context));
    return Lines::Create(summary, LocalizedText::Create("Filtration.Details", context, joined));
}

Text FunctionSharesText(std::span<const ItemFunction> functions, std::span<const double> shares, ServiceContainer& context) {
    std::vector<Text> lines;
    // Stops at the end of the shorter span, so three functions with two shares give two lines.
    for (std::size_t i = 0; i < std::min(functions.size(), shares.size()); ++i) {
        lines.push_back(NamedValueText(FunctionName(functions[i], context), PercentText(shares[i], context), context));
    }
    return New<Lines>(std::move(lines));
}

// clang-format off
static constexpr std::array GradeKeys{
    FilterKeys::Spotless, FilterKeys::Clean, FilterKeys::ALittleDirty, FilterKeys::Dirty, FilterKeys::VeryDirty, FilterKeys::Clogged,
    MediumKeys::Fresh, MediumKeys::Good, MediumKeys::HalfUsedUp, MediumKeys::GettingWeak, MediumKeys::NearlyUsedUp, MediumKeys::UsedUp,
};
// clang-format on

std::string_view FilterGradeKey(std::int32_t grade) { return KeyOf(grade, std::span(GradeKeys).first(6), CommonKeys::Empty); }
// Media can reach the whole array, filters just its first six keys: grade 7 is MediumKeys::Good
// here but CommonKeys::Empty from FilterGradeKey. Negative grades and those from 12 up give
// CommonKeys::Empty in both.
std::string_view MediaGradeKey(std::int32_t grade) { return KeyOf(grade, GradeKeys, CommonKeys::Empty); }

Text CareMessage::operator()(const BigInteger& now, const BigInteger& then, std::int32_t grade, ServiceContainer& context) const {
    return LocalizedText::Create(key, context, TextParam::FromText(DaysAgoText(now, then, context)),
                                 TextParam::FromKey(gradeKey(grade), context));
}

}
