/*
 * Holds the fixed facts of the filter media: text key, care, ageing curve and the strength of
 * their functions. FactsOf hands out references into this table, which lasts as long as the
 * program, so FilterMedium can keep one without owning it. The care decides which of a medium's
 * times its age is counted from, and the curve turns that age into the fractions of effect and
 * lifespan that are left.
 */
#include "modules/filters/FilterMediumKinds.h"
#include "base/EnumName.h"
#include "text/keys/CommonKeys.h"

namespace game {

namespace {
using enum FilterMediumKind;
using enum ItemFunction;
using enum MediumCare;

// For the media that are cleaned. The effect ends at a tenth rather than at nothing, so a
// neglected medium still works a little from day 35 on.
constexpr AgeCurve Clogs{.days = 35, .floor = 0.1};
// Falls slowly at first: on day 21 the effect is 1 - 0.5 * 0.5 = 0.75, and from day 42 it is 0.
constexpr AgeCurve RunsOut{.days = 42, .floor = 0};
// On day 42, when RunsOut reaches 0, this curve still leaves 1 - 0.75 * 0.75 = 0.4375.
constexpr AgeCurve RunsOutSlowly{.days = 56, .floor = 0};
constexpr AgeCurve RunsLow{.days = 42, .floor = 0.1};

// clang-format off
constexpr FilterMediumFacts Media[]{
    {Empty,            CommonKeys::Empty},
    {CoarsePad,        "Medium.CoarsePad",        Cleaning,  Clogs,         {{WasteFiltration, 0.2}, {Nitrification, 0.2}}},
    {FinePad,          "Medium.FinePad",          Cleaning,  Clogs,         {{WasteFiltration, 0.4}, {Nitrification, 0.2}}},
    {CoarseSponge,     "Medium.CoarseSponge",     Cleaning,  Clogs,         {{WasteFiltration, 0.2}, {Nitrification, 0.3}}},
    {FineSponge,       "Medium.FineSponge",       Cleaning,  Clogs,         {{WasteFiltration, 0.4}, {Nitrification, 0.3}}},
    {FilterWool,       "Medium.FilterWool",       Cleaning,  Clogs,         {{WasteFiltration, 0.6}, {Nitrification, 0.6}}},
    {BioBalls,         "Medium.BioBalls",         Cleaning,  Clogs,         {{Nitrification, 0.5}}},
    {LavaRock,         "Medium.LavaRock",         Cleaning,  Clogs,         {{Nitrification, 0.7}}},
    {CeramicRings,     "Medium.CeramicRings",     Cleaning,  Clogs,         {{Nitrification, 0.8}}},
    {SinteredGlass,    "Medium.SinteredGlass",    Cleaning,  Clogs,         {{Nitrification, 0.9}}},
    {PorousStone,      "Medium.PorousStone",      Cleaning,  Clogs,         {{Nitrification, 0.5}, {Denitrification, 0.4}}},
    {PorousBlock,      "Medium.PorousBlock",      Cleaning,  Clogs,         {{Nitrification, 0.7}, {Denitrification, 0.6}}},
    {NitrateResin,     "Medium.NitrateResin",     Replacing, RunsOut,       {{NitrateRemoval, 0.5}}},
    {Zeolite,          "Medium.Zeolite",          Replacing, RunsOut,       {{AmmoniaRemoval, 0.5}}},
    {MixedResin,       "Medium.MixedResin",       Replacing, RunsOut,       {{ChlorineRemoval, 0.5}, {ChloramineRemoval, 0.5},
                                                                             {AmmoniaRemoval, 0.3}}},
    {RefreshableResin, "Medium.RefreshableResin", Replacing, RunsLow,       {{TanninRemoval, 0.4}, {WasteRemoval, 0.5},
                                                                             {NitrateRemoval, 0.3}}},
    {ActivatedCarbon,  "Medium.ActivatedCarbon",  Replacing, RunsOutSlowly, {{TanninRemoval, 0.6}, {WasteRemoval, 0.7}}},
    {FineLimeGranules, "Medium.FineLimeGranules", Replacing, RunsOut,       {{CarbonDioxideRemoval, 0.33}}},
    {LimeGranules,     "Medium.LimeGranules",     Replacing, RunsOut,       {{CarbonDioxideRemoval, 0.75}}},
    {SkimmerFoam,      CommonKeys::Empty,         None,      {},            {{Oxygenation, 0.5}, {WasteSkimming, 0.5}}},
};
// clang-format on
static_assert(HasRowForEachKind(Media));
}

const FilterMediumFacts& FactsOf(FilterMediumKind kind) {
    for (auto& medium : Media)
        if (medium.kind == kind) return medium;
    // Falls back to the facts of Empty, so that row must stay first in the table.
    return Media[0];
}

}
