#pragma once
#include "api/kinds/ParameterKind.h"
#include "api/kinds/SourceKind.h"
#include "water/WaterFeatures.h"
#include <array>

namespace game {

/// The kinds of algae, each by where it grows. The numbers are stored.
enum class AlgaeKind : std::uint8_t { GlassAlgae, WaterAlgae, HardscapeAlgae, PlantAlgae, GlassCoralline, HardscapeCoralline };
/// Where algae grow; the kinds of one site share its room. The numbers are stored.
enum class AlgaeSite : std::uint8_t {
    Glass,   ///< the tank's walls
    Water,
    Hardscape,   ///< ground, background walls and decorations that are no plants
    Plant        ///< leaves
};

/// Soft algae or coralline: what switches the kind on, its column of the day account.
struct AlgaeFamily {
    WaterFeature feature{};
    SourceKind source{};
    ParameterKind coverage{};   ///< of all kinds of the family together
};
inline constexpr AlgaeFamily SoftAlgae{WaterFeature::SoftAlgae, SourceKind::SoftAlgae, ParameterKind::SoftAlgaeCoverage};
inline constexpr AlgaeFamily Coralline{WaterFeature::Coralline, SourceKind::Coralline, ParameterKind::CorallineCoverage};

struct AlgaeFacts {
    AlgaeKind kind{};
    AlgaeSite site{};
    const AlgaeFamily* family = nullptr;
    ParameterKind amount{};     ///< 1 or more
    ParameterKind coverage{};   ///< the share of its room that the kind fills
};
inline constexpr std::array<AlgaeFacts, 6> AlgaeKinds{{
    {AlgaeKind::GlassAlgae, AlgaeSite::Glass, &SoftAlgae, ParameterKind::GlassAlgae, ParameterKind::GlassAlgaeCoverage},
    {AlgaeKind::WaterAlgae, AlgaeSite::Water, &SoftAlgae, ParameterKind::WaterAlgae, ParameterKind::WaterAlgaeCoverage},
    {AlgaeKind::HardscapeAlgae, AlgaeSite::Hardscape, &SoftAlgae, ParameterKind::HardscapeAlgae, ParameterKind::HardscapeAlgaeCoverage},
    {AlgaeKind::PlantAlgae, AlgaeSite::Plant, &SoftAlgae, ParameterKind::PlantAlgae, ParameterKind::PlantAlgaeCoverage},
    {AlgaeKind::GlassCoralline, AlgaeSite::Glass, &Coralline, ParameterKind::GlassCoralline, ParameterKind::GlassCorallineCoverage},
    {AlgaeKind::HardscapeCoralline, AlgaeSite::Hardscape, &Coralline, ParameterKind::HardscapeCoralline,
     ParameterKind::HardscapeCorallineCoverage},
}};

struct AlgaeSiteFacts {
    AlgaeSite site{};
    ParameterKind coverage{};   ///< the share of the site's room that all its kinds fill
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
