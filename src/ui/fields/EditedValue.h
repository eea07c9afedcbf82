#pragma once
#include "ui/fields/IValueHost.h"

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
class ServiceContainer;
class SliderEntryBase;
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
    // Of a decoration. The new ones can also be set while the tank's water is simulated. Sizes that aren't staged are for what the
    // player tries out before it is bought or changed: they cost nothing.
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
    // Of an option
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

/// Return what a ValueEditor edits, or null if one of the objects is null. They throw ArgumentError if the object doesn't have the value.
/// The host brings the caption that stands beside the slider. What is in a tank is named with its tank.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Fish>& fish, const Ref<ITank>& tank);
/// That of the coating follows the decoration's present one.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Decoration>& decoration, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Lamp>& lamp, const Ref<ITank>& tank);
/// Follows the wall's present coating.
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WallBackground>& wall, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WaterFilter>& filter, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<Regulator>& regulator, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<WaterChangerPlan>& plan, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DosingChannel>& channel, const Ref<ITank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<GroundController>& brush);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DressingController>& brush);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<DiveSiteController>& dive);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<NewTank>& tank);
Ref<IValueHost> HostOf(EditedValue value, ServiceContainer& context, const Ref<SliderEntryBase>& option);

}
