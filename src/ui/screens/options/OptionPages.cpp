/*
 * Holds the order of the options as tables of codes and turns them into rows on cards. `Finder`
 * looks up each code in the service that its type belongs to, and `AddOptionRows` groups the rows
 * into cards wherever `NextCard` stands. A code is only a request: an option that isn't found gets
 * no row.
 */
#include "ui/screens/options/OptionPages.h"
#include "ui/fields/OptionBinding.h"
#include "ui/panels/SwitchedContent.h"

namespace game {

namespace {

using enum OptionKind;
using enum ToggleSetting;
using enum WorldLevelOption;
using enum WorldChoiceOption;

// clang-format off
constexpr OptionCode Graphics[] = {
    Shading, VerticalSync, NextCard,
    SurfaceDetail, SmoothEdges, Tessellation, LiveReflections, NextCard,
    Bloom, Haze, DepthOfField, LensDirt, NextCard,
    PlantCollisions, MoreFish, NextCard,
    SuitComputer,
};
constexpr OptionCode Sound[] = {MasterVolume, MusicVolume, AmbientVolume, EffectsVolume, NextCard, MusicMode};
constexpr OptionCode Controls[] = {CameraSpeed, NextCard, ShowControls};
constexpr OptionCode Units[] = {
    VolumeUnit, LengthUnit, TemperatureUnit, LightUnit, NextCard,
    CarbonateHardnessUnit, GeneralHardnessUnit, SalinityUnit, ConcentrationUnit,
};
constexpr OptionCode General[] = {Language, NextCard, StartWatching, RunInBackground, ShowFrameRate};
constexpr OptionCode Display[] = {OptionKind::FullScreen, Resolution, NextCard, HideWhenIdle};

// The order is that of the tabs in the options screen, which uses the number of a tab as the index
// into this table.
constexpr OptionGroup GeneralGroups[] = {
    {"Option.GraphicsHeading", Icon::Picture, Graphics},
    {"Option.SoundHeading",    Icon::Sound,   Sound},
    {"Option.ControlsHeading", Icon::Mouse,   Controls},
    {"Option.UnitsHeading",    Icon::Ruler,   Units},
    {"Option.GeneralHeading",  Icon::Sliders, General},
    {"Option.DisplayHeading",  Icon::Screen,  Display},
};

constexpr OptionCode SimulationGame[] = {EndGame};
constexpr OptionCode RelaxedGame[] = {NothingAges, EndGame};
constexpr OptionCode Support[] = {SupportReport};
constexpr OptionCode More[] = {About};

constexpr OptionGroup SupportGroup{"Option.SupportHeading", Icon::Help, Support}, MoreGroup{"Option.MoreHeading", Icon::Info, More};
constexpr OptionGroup SimulationGroups[] = {{"Option.GameHeading", Icon::Fish, SimulationGame}, SupportGroup, MoreGroup};
constexpr OptionGroup RelaxedGroups[] = {{"Option.GameHeading", Icon::Fish, RelaxedGame}, SupportGroup, MoreGroup};
// Games with stages have no group of their own, so neither `EndGame` nor `NothingAges` is offered
// there.
constexpr OptionGroup StagedGroups[] = {SupportGroup, MoreGroup};
constexpr ForGameKind<std::span<const OptionGroup>> GameGroups{
    .simulation = SimulationGroups, .relaxed = RelaxedGroups, .staged = StagedGroups};
// clang-format on

Box AddCard(const Box& at) {
    auto card = at.Card({.padding = Style::Small});
    auto stack = card.Object().GetComponent<engine::Stack>();
    // Widens only the sides; above and below the small padding stays.
    stack->left = stack->right = Style::Medium;
    return card;
}

// `std::visit` needs a call operator for each type in `OptionCode`, so another type there needs
// another one here.
struct Finder {
    ServiceContainer& context;

    // The beginning of a card is no option. The null makes the loop below skip it.
    Ref<IOptionEntry> operator()(std::monostate) const { return {}; }
    Ref<IOptionEntry> operator()(OptionKind kind) const { return context.Resolve<IOptionsService>().GetOption(kind); }
    Ref<IOptionEntry> operator()(ToggleSetting code) const { return context.Resolve<IContentOptions>().FindToggleOption(code); }
    Ref<IOptionEntry> operator()(WorldLevelOption code) const { return context.Resolve<IContentOptions>().FindLevelOption(code); }
    Ref<IOptionEntry> operator()(WorldChoiceOption code) const { return context.Resolve<IContentOptions>().FindChoiceOption(code); }
};

}

std::span<const OptionGroup> GeneralOptions() { return GeneralGroups; }

std::span<const OptionGroup> GameOptionsOf(GameKind game) { return GameGroups.Of(game); }

void AddOptionRows(const Box& at, std::span<const OptionCode> options, ServiceContainer& context) {
    std::optional<Box> card;
    for (auto& code : options) {
        // Only closes the card. The next one is made when an option for it is found, so no card is
        // empty: if neither `PlantCollisions` nor `MoreFish` exists, `LiveReflections`, `LensDirt`
        // and `SuitComputer` still get their cards, with no gap between the last two.
        if (code == NextCard) card.reset();
        auto option = std::visit(Finder{context}, code);
        if (!option) continue;
        if (!card) card = AddCard(at);
        OptionBinding::AddRow(*card, option, context);
    }
}

}
