#include "content/living/SeriesEntry.h"
#include "content/living/LivingDefinition.h"
#include "content/living/SpeciesDefinition.h"
#include <charconv>

namespace game {

static constexpr char Separator = '/';

std::optional<SeriesName> SeriesName::Parse(std::string_view text) {
    if (std::count(text.begin(), text.end(), Separator) != 2) return {};
    auto firstEnd = text.find(Separator), secondEnd = text.rfind(Separator);
    SeriesName name;
    auto end = text.data() + text.size();
    auto parsed = std::from_chars(text.data() + secondEnd + 1, end, name.position);
    if (parsed.ec != std::errc() || parsed.ptr != end) return {};
    name.parents.first = TypedValue::Parse(text.substr(0, firstEnd));
    name.parents.second = TypedValue::Parse(text.substr(firstEnd + 1, secondEnd - firstEnd - 1));
    return name;
}

TypedValue SeriesName::ToIdentity() const {
    return {IdentityKind::BredSpecies,
            parents.first.GetText() + Separator + parents.second.GetText() + Separator + std::to_string(position)};
}

SeriesEntry::SeriesEntry(const TypedValue& key, SeriesName name) : name_(std::move(name)) {
    identity = key;
    nameKey = "Name.BredSpecies";
    titleKey = "Kind.BredFish";
    choiceCount = VariantCountOf(identity);
    parents = name_.parents;
    seriesLength = 5;
    adultLength = 20;
    waterTypes = WaterTypes::Both;
    needs = {{.reader = New<SteppedStressReader>(FishStressRates), .kind = ParameterKind::Ph, .preferred = {7, 9}, .tolerated = {6, 10}}};
    size = SeededSizeRule(identity);
    growth = DailyDriftRule(1);
}

bool SeriesEntry::Test(ItemKind kind) const { return kind == ItemKind::FreshWater || SelectsBredSpecies(kind); }

std::optional<TypedValue> SeriesEntry::PreviousInSeries() const {
    if (name_.position % seriesLength == 0) return {};
    return Neighbour(-1);
}

std::optional<TypedValue> SeriesEntry::NextInSeries() const {
    if (name_.position % seriesLength == seriesLength - 1) return {};
    return Neighbour(1);
}

}
