#include "text/messages/FilterMessages.h"
#include "api/ItemFunctions.h"
#include "base/EnumName.h"
#include "core/texts/PlainText.h"
#include "text/TextCatalog.h"
#include "text/measures/MeasureMessages.h"
#include "text/messages/GameMessages.h"
#include "text/messages/Lines.h"

namespace game {

namespace {
/// In which way media filter, by what they do.
struct Way {
    std::string_view name;
    ItemFunctionSet functions;
};
constexpr Way Ways[]{
    {TextCatalog::StaticKey286, ItemFunctions::FiltersMechanically},
    {TextCatalog::StaticKey288, ItemFunctions::FiltersChemically | ItemFunctions::LowersCarbonDioxide},
    {TextCatalog::StaticKey287, ItemFunctions::HousesBacteria},
};

Text FunctionText(ItemFunction function, std::string_view form, ServiceContainer& context) {
    auto name = EnumName(function);
    if (name.empty()) return PlainText::Empty();
    return LocalizedText::Create("Function." + std::string(name) + std::string(form), context);
}

Text FiltrationSummary(std::span<const ItemFunction> functions, ServiceContainer& context) {
    constexpr std::array<std::string_view, 4> keys{TextCatalog::Key310, "Filtration.One", "Filtration.Two", "Filtration.Three"};
    std::vector<TextParam> ways;
    for (auto& way : Ways)
        if (way.functions.HasAny(functions)) ways.push_back(TextParam::FromKey(way.name, context));
    auto key = keys[ways.size()];
    return New<LocalizedText>(key, context, std::move(ways));
}
}

Text FilterText(const FilterDescription& filter, ServiceContainer& context) {
    auto media =
        LocalizedText::Create("Filter.Media", context, TextParam::FromInt(filter.mediaUsed), TextParam::FromInt(filter.mediaPlaces));
    auto flow = filter.flow ? LocalizedText::Create("Filter.Flow", context, TextParam::FromText(filter.flow)) : Text();
    return Lines::Create(filter.title, filter.kindNote, filter.volumeLimit, media, filter.condition, flow);
}

Text FunctionName(ItemFunction function, ServiceContainer& context) { return FunctionText(function, "", context); }
Text FunctionDetail(ItemFunction function, ServiceContainer& context) { return FunctionText(function, ".Detail", context); }

Text FiltrationText(std::span<const ItemFunction> functions, bool hasDetails, ServiceContainer& context) {
    auto summary = FiltrationSummary(functions, context);
    if (!hasDetails || functions.empty()) return summary;
    std::vector<Text> details;
    for (auto function : functions) details.push_back(FunctionDetail(function, context));
    auto joined = TextParam::FromText(TextFactory::Join(JoinSeparator::Comma, details));
    return Lines::Create(summary, LocalizedText::Create("Filtration.Details", context, joined));
}

Text FunctionSharesText(std::span<const ItemFunction> functions, std::span<const double> shares, ServiceContainer& context) {
    std::vector<Text> lines;
    for (std::size_t i = 0; i < std::min(functions.size(), shares.size()); ++i) {
        lines.push_back(NamedValueText(FunctionName(functions[i], context), PercentText(shares[i], context), context));
    }
    return New<Lines>(std::move(lines));
}

static constexpr std::array<std::string_view, 12> GradeKeys{TextCatalog::StaticKey84, TextCatalog::StaticKey85, TextCatalog::StaticKey86,
                                                            TextCatalog::StaticKey87, TextCatalog::StaticKey88, TextCatalog::StaticKey89,
                                                            TextCatalog::StaticKey90, TextCatalog::StaticKey91, TextCatalog::StaticKey92,
                                                            TextCatalog::StaticKey93, TextCatalog::StaticKey94, TextCatalog::StaticKey95};

std::string_view FilterGradeKey(std::int32_t grade) { return KeyOf(grade, std::span(GradeKeys).first(6), TextCatalog::Key310); }
std::string_view MediaGradeKey(std::int32_t grade) { return KeyOf(grade, GradeKeys, TextCatalog::Key310); }

Text CareMessage::operator()(const BigInteger& now, const BigInteger& then, std::int32_t grade, ServiceContainer& context) const {
    return LocalizedText::Create(key, context, TextParam::FromText(DaysAgoText(now, then, context)),
                                 TextParam::FromKey(gradeKey(grade), context));
}

}
