/*
 * Builds captions that join a name with the player's unit, for value rows in general and for the
 * salinity of new water.
 */
#include "ui/fields/ValueRows.h"
#include "api/IUnitChoices.h"
#include "modules/changers/WaterChangerTexts.h"
#include "modules/changers/WaterChangerValueDisplay.h"
#include "text/messages/Message.h"

namespace game {

Text CaptionWithUnit(const Text& name, const Text& unit, ServiceContainer& context) {
    constexpr Message<Text, Text> Caption{"Number.CaptionWithUnit"};
    return unit->GetString().empty() ? name : Caption(name, unit, context);
}

Text CaptionWithUnit(std::string_view nameKey, Measure measure, float value, ServiceContainer& context) {
    if (nameKey.empty()) return PlainText::Empty();
    // A length takes the symbol of the unit the player has chosen, whatever the value. For other
    // measures `UnitName` gets the value, so the caption has to be built again when the value
    // changes.
    const auto unit = measure == Measure::Length ? Unit(context.Resolve<IUnitChoices>().Units().length).Name(1, UnitForm::Symbol, context)
                                                 : MeasureText(measure, context).UnitName(value);
    return CaptionWithUnit(LocalizedText::Create(nameKey, context), unit, context);
}

Text SalinityCaption(WaterRecipeKind kind, double salinity, ServiceContainer& context) {
    auto unit = WaterChangerValueDisplay(kind, context).SalinityUnitText(salinity, UnitForm::Symbol);
    return CaptionWithUnit(WaterRecipeTexts::MixText(kind, {}, context), unit, context);
}

}
