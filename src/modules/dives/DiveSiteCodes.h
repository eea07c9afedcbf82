#pragma once
#include "api/kinds/ItemKind.h"
#include "base/EnumName.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/KeyFamily.h"

namespace game {

/// The waters that the player can dive in: four fresh ones, then four salt ones. The enumerators' names are stored.
enum class DiveSiteCode : std::uint8_t { River, Lake, Pond, Stream, Reef, Lagoon, KelpForest, OpenSea };

namespace DiveSiteCodes {

inline constexpr std::array AllCodes{DiveSiteCode::River, DiveSiteCode::Lake,   DiveSiteCode::Pond,       DiveSiteCode::Stream,
                                     DiveSiteCode::Reef,  DiveSiteCode::Lagoon, DiveSiteCode::KelpForest, DiveSiteCode::OpenSea};

/// A site passes the filter for its type of water, and no other. An unknown code passes none.
constexpr bool IsAllowed(DiveSiteCode code, ItemKind kind) {
    if (code > DiveSiteCode::OpenSea) return false;
    return kind == (code < DiveSiteCode::Reef ? ItemKind::FreshWater : ItemKind::SaltWater);
}

constexpr std::string_view CodeName(DiveSiteCode code) { return EnumName(code); }

inline std::string NameKey(DiveSiteCode code) {
    constexpr KeyFamily<DiveSiteCode> NameKeys{"DiveSite"};
    return NameKeys.Of(code);
}
inline Text CodeText(DiveSiteCode code, ServiceContainer& context) { return LocalizedText::Create(NameKey(code), context); }

}

}
