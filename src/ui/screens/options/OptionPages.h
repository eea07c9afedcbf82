#pragma once
#include "settings/options/ContentOptions.h"
#include "settings/options/OptionKind.h"
#include "ui/kit/Box.h"
#include <span>
#include <variant>

namespace game {

/// The number of an option, by the service that has it, or the beginning of another card on the page.
using OptionCode = std::variant<std::monostate, OptionKind, ToggleSetting, WorldLevelOption, WorldChoiceOption>;
inline constexpr OptionCode NextCard = std::monostate();

/// Options with a common heading.
struct OptionGroup {
    std::string_view headingKey;
    Icon icon;
    std::span<const OptionCode> options;
};

/// The options that hold for all games.
std::span<const OptionGroup> GeneralOptions();
/// Those of the running game.
std::span<const OptionGroup> GameOptionsOf(GameKind game);

/// Adds a row for each option, on cards. Skips what the content doesn't have.
void AddOptionRows(const Box& at, std::span<const OptionCode> options, ServiceContainer& context);

}
