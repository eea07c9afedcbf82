/*
 * Chooses default units by language; those from 2 to 8 keep the defaults of UnitChoices.
 */
#include "text/language/UsualUnits.h"

namespace game {

UnitChoices UsualUnits(Language language) {
    // These follow the positions in Languages, which has nine entries. A tenth language would take
    // the German units unless FirstUnlisted rises to 10.
    constexpr Language American = 0, German = 1, FirstUnlisted = 9;
    UnitChoices units;
    if (language == American) {
        units.volume = VolumeUnit::UsGallons;
        units.length = LengthUnit::Inches;
        units.temperature = TemperatureUnit::Fahrenheit;
        units.light = LightUnit::LumensPerUsGallon;
    } else if (language == German || language >= FirstUnlisted) {
        units.carbonateHardness = units.generalHardness = HardnessUnit::Degrees;
        units.concentration = ConcentrationUnit::MilligramsPerLitre;
    }
    return units;
}

}
