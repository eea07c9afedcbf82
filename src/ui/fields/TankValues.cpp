/*
 * Describes in tables of rows how value editors read and change a tank's room temperature, its
 * lights and its wall coatings. The rows are sets of functions without state that get their owners
 * as arguments. Each HostOf overload looks the value up in the table for its kind of owner and
 * makes a host from the row. Except for the room temperature, the setters pass on the owner's own
 * verdict through ToTriState.
 */
#include "modules/walls/WallActions.h"
#include "modules/walls/WallBackground.h"
#include "tank/definition/TankData.h"
#include "tank/lighting/TankLighting.h"
#include "tank/time/TankEquipment.h"
#include "tank/water/TankWaterModel.h"
#include "ui/fields/SlotValueHost.h"
#include "ui/fields/ValueRows.h"
#include "ui/views/Captions.h"
#include "water/parameters/ParameterFacts.h"

// The room, the light and the walls of a tank.

namespace game {

namespace {

WaterParameter& RoomTemperatureOf(ITank& tank) { return tank.GetEquipment().GetWaterBody().Parameter(ParameterKind::AmbientTemperature); }

// The range is the one for fresh water whatever the tank holds, since the tank isn't asked. There
// is no observe function here, unlike in the other rows, so the row itself names nothing to watch
// for changes from elsewhere.
constexpr ValueRow<ITank> RoomTemperature{
    .hintKey = "Tank.RoomTemperature",
    .captionKey = "Tank.RoomTemperature",
    .measure = Measure::Temperature,
    .value = [](ITank& tank) { return float(RoomTemperatureOf(tank).Value()); },
    .range = [](ITank&) { return ParameterTable[std::size_t(ParameterKind::AmbientTemperature)].preferred.fresh.To<float>(); },
    .set =
        [](ITank& tank, float value) {
            // The range isn't checked again here, and the result is Passed for each value.
            RoomTemperatureOf(tank).SetValue(value);
            return TriState::Passed;
        },
    .timing = ValueTiming::WhileDragging,
};

/// The brightness of all lamps, or of the bar light.
template <auto PartOf, auto RangeOf, auto Count>
constexpr ValueRow<ITank> BrightnessRow(std::string_view hintKey, std::string_view captionKey) {
    // PartOf picks the light, RangeOf gives its range, and Count is the tally's function that is
    // told of an edit. With GetLampList as PartOf, the value is
    // tank.GetLighting().GetLampList().level.Get(). As template arguments they need no capture in
    // the lambdas.
    return {
        .hintKey = hintKey,
        .captionKey = captionKey,
        .measure = Measure::Share,
        .value = [](ITank& tank) { return (tank.GetLighting().*PartOf)().level.Get(); },
        .range = RangeOf,
        .observe = [](ITank& tank, const RowObserver& observe) { observe((tank.GetLighting().*PartOf)().level.Observable()); },
        .set = [](ITank& tank, float value) { return ToTriState((tank.GetLighting().*PartOf)().level.Set(value)); },
        .edited = [](ITank& tank) { (tank.Owner()->GetTally().*Count)(&(tank.GetLighting().*PartOf)()); },
    };
}

// The lamp list is asked with a pointer to the definition's function, in the same way as for a
// single lamp below. The bar's range stands in the tank's data instead.
FloatRange LampsLevelRange(ITank& tank) { return tank.GetLighting().GetLampList().RangeOf(&ILampListDefinition::LevelRange); }
FloatRange BarLevelRange(ITank& tank) { return tank.GetData().lighting.bar.levelRange; }

// Staged derives a second row from the plain one, so a change to RoomTemperature reaches both
// entries.
constexpr EditedValueRow<ITank> TankRows[]{
    {EditedValue::RoomTemperature, RoomTemperature},
    {EditedValue::StagedRoomTemperature, Staged(RoomTemperature, "Tank.RoomTemperatureHint")},
    {EditedValue::LampsBrightness, BrightnessRow<&TankLighting::GetLampList, &LampsLevelRange, &ITally::OnLampLevelEdited>(
                                       "Light.LampsBrightnessHint", "Light.LampsBrightness")},
    {EditedValue::BarBrightness, BrightnessRow<&TankLighting::GetBarLight, &BarLevelRange, &ITally::OnBarLightLevelEdited>(
                                     "Light.BarBrightnessHint", "Light.BarBrightness")},
};

// One lamp. After it was removed it has no ranges, and refuses every change.

template <auto Setting, LampList::RangeQuery Query, auto Count>
constexpr ValueRow<Lamp, ITank> LampRow(std::string_view hintKey, ValueRow<Lamp, ITank> row) {
    // The row comes in with what differs between the settings, such as caption and measure, and
    // the rest is filled in here. A hint key or function already set in it would be overwritten.
    row.hintKey = hintKey;
    row.value = [](Lamp& lamp, ITank&) { return (lamp.*Setting).Get(); };
    // The range comes from the list, so a lamp without a list has none to offer.
    row.range = [](Lamp& lamp, ITank&) { return lamp.List() ? lamp.List()->RangeOf(Query) : FloatRange::None; };
    // The flag is watched as well as the setting, because isEditable depends on it: an editor has
    // to learn that the lamp is no longer Normal even if its value stays the same.
    row.observe = [](Lamp& lamp, ITank&, const RowObserver& observe) {
        observe((lamp.*Setting).Observable());
        observe(lamp.Flag());
    };
    row.isEditable = [](Lamp& lamp, ITank&) { return lamp.Flag().Value() == ItemState::Normal; };
    row.set = [](Lamp& lamp, ITank&, float value) { return ToTriState((lamp.*Setting).Set(value)); };
    row.edited = [](Lamp& lamp, ITank&) { (lamp.Owner()->GetTally().*Count)(&lamp); };
    return row;
}

// A setting, its range query and its tally function must be chosen to match. The queries share one
// type, so LampRadius with ConeAngleRange would still compile.
constexpr EditedValueRow<Lamp, ITank> LampRows[]{
    {EditedValue::LampRadius,
     LampRow<&Lamp::radius, &ILampListDefinition::RadiusRange, &ITally::OnLampRadiusEdited>(
         "Light.LampRadiusHint",
         {.caption = [](Lamp&, ITank&, float, ServiceContainer& context) { return CaptionText(ValueCaption::LampRadius, context); },
          .measure = Measure::Length})},
    {EditedValue::LampCone, LampRow<&Lamp::coneAngle, &ILampListDefinition::ConeAngleRange, &ITally::OnLampConeAngleEdited>(
                                "Light.LampConeHint", {.captionKey = "Light.LampCone", .measure = Measure::None})},
    {EditedValue::LampIntensity, LampRow<&Lamp::intensity, &ILampListDefinition::IntensityRange, &ITally::OnLampIntensityEdited>(
                                     "Light.LampIntensityHint", {.captionKey = "Light.LampIntensity", .measure = Measure::Share})},
};

// The coating of a wall

constexpr ValueRow<WallCoating, WallBackground, ITank> CoatingStrength{
    .hintKey = "Tank.WallCoatingStrengthHint",
    .captionKey = "Tank.WallCoatingStrength",
    .measure = Measure::Share,
    .value = [](WallCoating& coating, WallBackground&, ITank&) { return coating.strength.Get(); },
    .range = [](WallCoating& coating, WallBackground&, ITank&) { return coating.GetData().strengthRange; },
    .observe = [](WallCoating& coating, WallBackground&, ITank&, const RowObserver& observe) { observe(coating.strength.Observable()); },
    .isEditable = [](WallCoating& coating, WallBackground&,
                     ITank&) { return WallCoatingActions(&coating).CanEditStrength() == WallAvailability::Available; },
    .set = [](WallCoating& coating, WallBackground&, ITank&, float value) { return ToTriState(coating.strength.Set(value)); },
};

// The owners are listed as coating, wall, tank, the order in which SlotValueHost passes them to
// SetOwners.
constexpr EditedValueRow<WallCoating, WallBackground, ITank> WallRows[]{
    {EditedValue::WallCoatingStrength, CoatingStrength},
    {EditedValue::StagedWallCoatingStrength, Staged(CoatingStrength, "Tank.WallCoatingStrengthHint")},
};

}

Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<ITank>& tank) {
    return HostFrom(TankRows, value, context, tank);
}

// The tank is the second owner in the row's type, though the lamp functions don't use it: they
// reach the tally through the lamp.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Lamp>& lamp, const Ref<ITank>& tank) {
    return HostFrom(LampRows, value, context, lamp, tank);
}

// Takes the wall and not its coating: the host reads the coating from the wall's slot, and so
// keeps working when it is replaced. Without a wall or a tank the result is null.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WallBackground>& wall, const Ref<ITank>& tank) {
    return SlotHostFrom(WallRows, value, context, wall, tank);
}

}
