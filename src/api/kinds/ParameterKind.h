#pragma once
#include <cstdint>

namespace game {

/// The measured values of a body of water. The numbers are stored and index tables.
enum class ParameterKind : std::int32_t {
    Ph,                           ///< pH
    CarbonateHardness,            ///< carbonate hardness, ppm CaCO3
    GeneralHardness,              ///< general hardness, derived from calcium and magnesium
    Oxygen,                       ///< dissolved oxygen, mg/l
    CarbonDioxide,                ///< dissolved carbon dioxide, mg/l
    Salinity,                     ///< salinity, ppt
    Temperature,                  ///< water temperature, degrees Celsius
    Ammonia,                      ///< from fish and decaying waste; toxic; converted to nitrite by bacteria
    Nitrite,                      ///< made from ammonia and converted to nitrate by bacteria
    Nitrate,                      ///< end product of nitrification; consumed by plants and algae
    Chlorine,                     ///< comes with tap water, escapes into the air, removed by dechlorinator
    Chloramine,                   ///< comes with tap water and doesn't escape; dechlorinator turns it into ammonia
    AmmoniaBacteria,              ///< size of the colony that turns ammonia into nitrite
    NitriteBacteria,              ///< size of the colony that turns nitrite into nitrate
    Calcium,                      ///< calcium, mg/l
    Magnesium,                    ///< magnesium, mg/l
    CarbonDioxideSufficiency,     ///< how far carbon dioxide suffices for plant growth, 0 to 1
    AmmoniaSufficiency,           ///< how far ammonia suffices for plant growth, 0 to 1
    NitrateSufficiency,           ///< how far nitrate suffices for plant growth, 0 to 1
    NitrateBacteria,              ///< size of the colony that removes nitrate
    Flow,                         ///< how strongly the water moves, 0 to 1; speeds gas exchange
    Waste,                        ///< organic waste: from fish, plants, dead algae; filtered, skimmed, decays to ammonia
    AmbientTemperature,           ///< room temperature, which the water approaches
    TotalLight,                   ///< light of the whole tank: light coverage times litres
    Light,                        ///< light per litre left after tannin, waste and algae in the water
    Tannin,                       ///< released by decoration; dims light, lowers pH; removed by carbon
    GlassAlgae,                   ///< amount of soft algae on the tank glass
    WaterAlgae,                   ///< amount of soft algae floating in the water
    HardscapeAlgae,               ///< amount of soft algae on ground, walls and decoration
    PlantAlgae,                   ///< amount of soft algae on plants
    GlassAlgaeCoverage,           ///< fraction of its room that glass algae fill
    WaterAlgaeCoverage,           ///< fraction of its room that water algae fill
    HardscapeAlgaeCoverage,       ///< fraction of its room that hardscape algae fill
    PlantAlgaeCoverage,           ///< fraction of its room that plant algae fill
    None,                         ///< no parameter
    SoftAlgaeCoverage,            ///< coverage by the four soft algae together
    MineralSufficiency,           ///< how far calcium, magnesium, carbonate and pH suffice for calcification, 0 to 1
    GlassCoralline,               ///< amount of coralline algae on the tank glass
    HardscapeCoralline,           ///< amount of coralline algae on ground, walls and decoration
    GlassCorallineCoverage,       ///< fraction of its room that glass coralline fills
    HardscapeCorallineCoverage,   ///< fraction of its room that hardscape coralline fills
    CorallineCoverage,            ///< coverage by both coralline algae together
    GlassCoverage,                ///< coverage of the glass by all algae
    WaterCoverage,                ///< room in the water taken by all algae
    HardscapeCoverage,            ///< coverage of ground, walls and decoration by all algae
    PlantCoverage,                ///< coverage of the plants by all algae
    AlgaeCoverage,                ///< coverage by all algae on all sites
};
inline constexpr int ParameterKindCount = int(ParameterKind::AlgaeCoverage) + 1;

}
