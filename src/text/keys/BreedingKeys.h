#pragma once
#include <string_view>

/// Text keys about bred species.
namespace game::BreedingKeys {

inline constexpr std::string_view NoRoom = "Breeding.NoRoom";

}
