#include "ui/picking/BreedRows.h"
#include "core/texts/LocalizedText.h"
#include "modules/fish/BredSpeciesLink.h"
#include "modules/fish/FishSorting.h"
#include "ui/picking/EntryPicture.h"

namespace game {

static Text Waters(SpeciesLink& species, const ListScope& scope) {
    return WaterTypesText(species.GetOrCreate()->waterTypes, scope.context);
}
static Ref<GraphicStyle> Picture(SpeciesLink& species, const ListScope&) { return EntryPicture(*species.GetOrCreate()); }

constexpr ListFacts<SpeciesLink> ParentSpeciesRows{
    .list = 3,
    .gameFilter = GameListKind::ParentSpecies,
    .layout = {.rowHeight = 84, .foldsFilters = true},
    .cell = {.picture = {96, 68}, .hasDetails = true},
    .details = &Waters,
    .hint = [](SpeciesLink&, const ListScope& scope) { return LocalizedText::Create("Breeding.DragHint", scope.context); },
    .picture = &Picture,
    .sort = [](std::vector<Ref<SpeciesLink>>& species, SortCode code,
               const ListScope& scope) { SortSpecies(species, code, nullptr, scope.context); },
};

constexpr ListFacts<SpeciesLink> BreedRows{
    .list = 4,
    .gameFilter = GameListKind::Breeds,
    .layout = {.rowHeight = 84},
    .cell = {.picture = {96, 68}, .hasDetails = true},
    .details = &Waters,
    .hint = [](SpeciesLink&, const ListScope& scope) { return LocalizedText::Create("Breeding.RowHint", scope.context); },
    .picture = &Picture,
    .observe =
        [](SpeciesLink& breed, const RowObserver& observe) {
            if (auto bred = dynamic_cast<BredSpeciesLink*>(&breed)) observe(bred->Name().Changes());
        },
    .sort =
        [](std::vector<Ref<SpeciesLink>>& breeds, SortCode code, const ListScope& scope) {
            if (code != SortCode::Default) SortSpecies(breeds, code, nullptr, scope.context);   // the default is the player's own order
        },
};

}
