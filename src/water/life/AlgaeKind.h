#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceKind.h"
#include "water/WaterFeatures.h"
#include <array>

namespace game {

/// The kinds of algae, by family and site. The numbers are stored.
enum class AlgaeKind : std::uint8_t { GlassAlgae, WaterAlgae, HardscapeAlgae, PlantAlgae, GlassCoralline, HardscapeCoralline };
/// Where algae grow; the kinds of one site share its room. The numbers are stored.
enum class AlgaeSite : std::uint8_t {
    Glass,   ///< the tank's walls
    Water,
    Hardscape,   ///< ground, background walls and decorations other than plants
    Plant        ///< leaves
};

/// Soft algae or coralline: the switch that enables the family, and the source under which its changes are recorded.
struct AlgaeFamily {
    WaterFeature feature{};
    SourceKind source{};
    ParameterKind coverage{};   ///< of all kinds of the family together
};
inline constexpr AlgaeFamily SoftAlgae{
    .feature = WaterFeature::SoftAlgae,
    .source = SourceKind::SoftAlgae,
    .coverage = ParameterKind::SoftAlgaeCoverage,
};
inline constexpr AlgaeFamily Coralline{
    .feature = WaterFeature::Coralline,
    .source = SourceKind::Coralline,
    .coverage = ParameterKind::CorallineCoverage,
};

struct AlgaeFacts {
    AlgaeKind kind{};
    AlgaeSite site{};
    const AlgaeFamily* family = nullptr;
    ParameterKind amount{};     ///< 1 or more
    ParameterKind coverage{};   ///< the fraction of its room that the kind fills
};
// clang-format off
inline constexpr std::array<AlgaeFacts, 6> AlgaeKinds{{
    {.kind = AlgaeKind::GlassAlgae,               .site = AlgaeSite::Glass,     .family = &SoftAlgae,
     .amount = ParameterKind::GlassAlgae,         .coverage = ParameterKind::GlassAlgaeCoverage},
    {.kind = AlgaeKind::WaterAlgae,               .site = AlgaeSite::Water,     .family = &SoftAlgae,
     .amount = ParameterKind::WaterAlgae,         .coverage = ParameterKind::WaterAlgaeCoverage},
    {.kind = AlgaeKind::HardscapeAlgae,           .site = AlgaeSite::Hardscape, .family = &SoftAlgae,
     .amount = ParameterKind::HardscapeAlgae,     .coverage = ParameterKind::HardscapeAlgaeCoverage},
    {.kind = AlgaeKind::PlantAlgae,               .site = AlgaeSite::Plant,     .family = &SoftAlgae,
     .amount = ParameterKind::PlantAlgae,         .coverage = ParameterKind::PlantAlgaeCoverage},
    {.kind = AlgaeKind::GlassCoralline,           .site = AlgaeSite::Glass,     .family = &Coralline,
     .amount = ParameterKind::GlassCoralline,     .coverage = ParameterKind::GlassCorallineCoverage},
    {.kind = AlgaeKind::HardscapeCoralline,       .site = AlgaeSite::Hardscape, .family = &Coralline,
     .amount = ParameterKind::HardscapeCoralline, .coverage = ParameterKind::HardscapeCorallineCoverage},
}};
// clang-format on

struct AlgaeSiteFacts {
    AlgaeSite site{};
    ParameterKind coverage{};   ///< the fraction of the site's room that all its kinds fill
};
inline constexpr std::array<AlgaeSiteFacts, 4> AlgaeSites{{
    {AlgaeSite::Glass, ParameterKind::GlassCoverage},
    {AlgaeSite::Water, ParameterKind::WaterCoverage},
    {AlgaeSite::Hardscape, ParameterKind::HardscapeCoverage},
    {AlgaeSite::Plant, ParameterKind::PlantCoverage},
}};

constexpr bool IsAlgaeAmount(ParameterKind kind) {
    return (kind >= ParameterKind::GlassAlgae && kind <= ParameterKind::PlantAlgae) || kind == ParameterKind::GlassCoralline ||
           kind == ParameterKind::HardscapeCoralline;
}

}
