#pragma once
#include "ui/fields/ValueHost.h"

namespace game {

class Decoration;
class DiveSiteController;
class DosingChannel;
class DressingController;
class Fish;
class GroundController;
class ITank;
class Lamp;
class Regulator;
class WallBackground;
class WaterChangerPlan;
class WaterFilter;
struct NewTank;

/// The numbers that the player edits in place. A panel names its editors by them:
///
///     length->SetHost(HostOf(EditedValue::StagedFishLength, Context(), fish, tank));
///
/// A staged value is the same number, but written only when the player presses the editor's button.
enum class EditedValue : std::uint8_t {
    // Of a tank
    RoomTemperature,
    StagedRoomTemperature,
    // Of a water changer's plan
    PlanPortion,
    StagedPlanPortion,
    PlanPeriod,
    StagedPlanPeriod,
    // Of a dosing channel
    DoseAmount,
    StagedDoseAmount,
    DosePeriod,
    StagedDosePeriod,
    // Of a filter
    FilterFlow,
    StagedFilterFlow,
    // Of a regulator
    RegulatorLevel,
    StagedRegulatorLevel,
    ChillerSetpoint,
    StagedChillerSetpoint,
    ThermostatSetpoint,
    StagedThermostatSetpoint,
    // Of a protein skimmer
    SkimmerAir,
    StagedSkimmerAir,
    // Of a water changer's plan that mixes salt water
    PlanSalinity,
    StagedPlanSalinity,
    // Of a regulator
    HeaterSetpoint,
    StagedHeaterSetpoint,
    // Of a decoration. The new ones can also be set while the tank's water is simulated.
    DecorationCoatingShare,
    StagedDecorationCoatingShare,
    NewDecorationSize,
    StagedNewDecorationSize,
    DecorationSize,
    StagedDecorationSize,   ///< the next one bought of this kind gets this size as well
    // Of a fish. The same holds for these.
    NewFishLength,
    StagedNewFishLength,
    FishLength,
    StagedFishLength,
    // Of a tank
    LampsBrightness,
    BarBrightness,
    // Of a lamp
    LampRadius,
    LampCone,
    LampIntensity,
    // Of a wall background
    WallCoatingStrength,
    StagedWallCoatingStrength,
    // Of a GroundController
    GroundBrushRadius,
    GroundBrushStrength,
    // Of a DressingController
    DressingBrushRadius,
    DressingBrushStrength,
    DressingBrushFalloff,
    // Of an option: see OptionBinding
    OptionValue,
    // Of a NewTank
    TankDepth,
    TankWidth,
    TankHeight,
    TankSalinity,
    // Of a DiveSiteController: they are only shown
    SightingSize,
    SightingProgress,
};

/// Returns the row of a value of these objects. Throws ArgumentError if they don't have it.
template <class... Owners> const ValueRow<Owners...>& RowOf(EditedValue value) = delete;
template <> const ValueRow<ITank>& RowOf(EditedValue value);
template <> const ValueRow<NewTank>& RowOf(EditedValue value);
// What is in a tank is named with its tank.
template <> const ValueRow<Fish, ITank>& RowOf(EditedValue value);
template <> const ValueRow<Decoration, ITank>& RowOf(EditedValue value);
template <> const ValueRow<Lamp, ITank>& RowOf(EditedValue value);
template <> const ValueRow<WallBackground, ITank>& RowOf(EditedValue value);
template <> const ValueRow<WaterFilter, ITank>& RowOf(EditedValue value);
template <> const ValueRow<Regulator, ITank>& RowOf(EditedValue value);
template <> const ValueRow<WaterChangerPlan, ITank>& RowOf(EditedValue value);
template <> const ValueRow<DosingChannel, ITank>& RowOf(EditedValue value);
template <> const ValueRow<GroundController>& RowOf(EditedValue value);
template <> const ValueRow<DressingController>& RowOf(EditedValue value);
template <> const ValueRow<DiveSiteController>& RowOf(EditedValue value);

/// Returns what a ValueEditor edits, or null if one of the objects is null.
template <class... Owners> Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Owners>&... owners) {
    if (!(owners && ...)) return {};
    return New<ValueHost<Owners...>>(context, RowOf<Owners...>(value), owners...);
}

}
