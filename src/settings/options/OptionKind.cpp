/*
 * Answers questions about an option kind from one constant table: its text keys, the page that
 * stores it and whether it is listed outside a game. The functions at the end look up the kind's
 * row and return one field of it. IdOf and KindOf translate between a kind and its stored
 * identity, and both consult the former names first, so that bytes written under an old name still
 * find their option. Whether a row is shown during a game is decided apart from the table, in
 * IsListedFor.
 */
#include "settings/options/OptionKind.h"
#include "base/EnumName.h"
#include "text/keys/CommonKeys.h"
#include <algorithm>

namespace game::OptionKinds {
namespace {

// One row of the table. The defaults describe a row without texts that has no stored value and is
// listed outside a game, so a row names only what differs from that.
struct Facts {
    OptionKind kind;
    std::string_view title = CommonKeys::Empty;
    std::string_view description = CommonKeys::Empty;
    OptionPage page = OptionPage::Unstored;
    // Concerns the screen outside a game only. GameHeading has false here, yet IsListedFor returns
    // true for it.
    bool isListed = true;
};

using enum OptionKind;
// clang-format off
constexpr Facts Table[] = {
    {Language,              "Option.Language",              "Option.LanguageHint"},
    {Resolution,            "Option.Resolution",            "Option.ResolutionHint"},
    {FullScreen,            "Option.FullScreen",            "Option.FullScreenHint"},
    {VolumeUnit,            "Option.VolumeUnit",            "Option.VolumeUnitHint"},
    {LengthUnit,            "Option.LengthUnit",            "Option.LengthUnitHint"},
    {TemperatureUnit,       "Option.TemperatureUnit",       "Option.TemperatureUnitHint"},
    {CarbonateHardnessUnit, "Option.CarbonateHardnessUnit", "Option.CarbonateHardnessUnitHint"},
    {GeneralHardnessUnit,   "Option.GeneralHardnessUnit",   "Option.GeneralHardnessUnitHint"},
    {ConcentrationUnit,     "Option.ConcentrationUnit",     "Option.ConcentrationUnitHint"},
    {SalinityUnit,          "Option.SalinityUnit",          "Option.SalinityUnitHint"},
    {LightUnit,             "Option.LightUnit",             "Option.LightUnitHint"},

    {ShowFrameRate,         "Option.ShowFrameRate",         "Option.ShowFrameRateHint",   OptionPage::Player},
    {HideWhenIdle,          "Option.HideWhenIdle",          "Option.HideWhenIdleHint",    OptionPage::Player},
    {ShowControls,          "Option.ShowControls",          "Option.ShowControlsHint",    OptionPage::Player},
    {RunInBackground,       "Option.RunInBackground",       "Option.RunInBackgroundHint", OptionPage::Player},
    {StartWatching,         "Option.StartWatching",         "Option.StartWatchingHint",   OptionPage::Player},

    {.kind = GameExtras,  .title = "Option.GameExtras",  .description = "Option.GameExtrasHint",  .page = OptionPage::Game, .isListed = false},
    {.kind = NothingAges, .title = "Option.NothingAges", .description = "Option.NothingAgesHint", .page = OptionPage::Game, .isListed = false},

    {.kind = UnitsHeading,   .title = "Option.UnitsHeading"},
    {.kind = GeneralHeading, .title = "Option.GeneralHeading"},
    {.kind = DisplayHeading, .title = "Option.DisplayHeading"},
    {.kind = SupportHeading, .title = "Option.SupportHeading", .isListed = false},
    {.kind = GameHeading,    .title = "Option.GameHeading",    .isListed = false},

    {.kind = SuitComputer,  .title = "Option.SuitComputer",  .description = "Option.SuitComputerHint",  .isListed = false},
    {.kind = About,         .title = "Option.About",         .description = "Option.AboutHint",         .isListed = false},
    {.kind = EndGame,       .title = "Option.EndGame",       .description = "Option.EndGameHint",       .isListed = false},
    {.kind = SupportReport, .title = "Option.SupportReport", .description = "Option.SupportReportHint", .isListed = false},

    {.kind = SpareSwitch, .title = EnumName(SpareSwitch), .page = OptionPage::Game, .isListed = false},
    {.kind = SpareSlider, .title = EnumName(SpareSlider), .page = OptionPage::Game, .isListed = false},
    {.kind = Spare,       .title = EnumName(Spare),                                 .isListed = false},
};
// clang-format on
static_assert(HasRowForEachKind(Table));

/// The names under which saved games and settings hold the options that have since got another one.
constexpr std::pair<OptionKind, std::string_view> FormerNames[] = {{ShowFrameRate, "PlayerExtras"}, {NothingAges, "ModeExtras"}};

// A kind without a row gets the defaults, not an error: empty keys, no page, and listed.
Facts FactsOf(OptionKind kind) {
    auto row = std::ranges::find(Table, kind, &Facts::kind);
    return row == std::end(Table) ? Facts{kind} : *row;
}

}

// The enumerator's own name is the stored key, so renaming one changes its identity unless
// FormerNames gets a row with the old name. ShowFrameRate is still written as "PlayerExtras".
TypedValue IdOf(OptionKind kind) {
    auto former = std::ranges::find(FormerNames, kind, [](auto& row) { return row.first; });
    return {IdentityKind::Option, std::string(former == std::end(FormerNames) ? EnumName(kind) : former->second)};
}
std::optional<OptionKind> KindOf(const TypedValue& identity) {
    // Identities of another sort may have the same key as an option, so the sort is tested before
    // the key.
    if (identity.GetKind() != IdentityKind::Option) return {};
    auto former = std::ranges::find(FormerNames, identity.GetKey(), [](auto& row) { return row.second; });
    // Both names of a renamed option are understood: "ModeExtras" is found in FormerNames, and
    // "NothingAges" is parsed as the enumerator. As the former names win, a new kind must not be
    // called by one of them.
    return former == std::end(FormerNames) ? ParseEnumName<OptionKind>(identity.GetKey()) : former->first;
}
OptionPage PageOf(OptionKind kind) { return FactsOf(kind).page; }
std::string_view TitleKeyOf(OptionKind kind) { return FactsOf(kind).title; }
std::string_view DescriptionKeyOf(OptionKind kind) { return FactsOf(kind).description; }
bool IsListed(OptionKind kind) { return FactsOf(kind).isListed; }

// A new kind is shown in every game unless it gets a case here; isListed in the table has no
// influence on this.
bool IsListedFor(OptionKind kind, GameKind game) {
    switch (kind) {
        case GameExtras: return false;
        case NothingAges: return game == GameKind::Relaxed;
        default: return true;
    }
}

}
