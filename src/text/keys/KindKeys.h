/*
 * Names the text keys of the kinds and of the titles of their groups. EnumLabels::FixedText pairs
 * constants of single kinds with ItemKind values in its own table and returns them as they stand.
 * A labelled kind thus takes two steps: a constant here and a row there. Each value repeats its
 * constant's name after "Kind.", but nothing checks this at compile time: a misspelt value still
 * compiles and simply names another key.
 */
#pragma once
#include <string_view>

/// Text keys of the kinds by which lists are filtered.
namespace game::KindKeys {

// Being inline, each constant has one definition that all source files share, and its view can be
// handed on without copying the characters.
inline constexpr std::string_view SaltWater = "Kind.SaltWater";
inline constexpr std::string_view FreshWater = "Kind.FreshWater";
inline constexpr std::string_view Stone = "Kind.Stone";
inline constexpr std::string_view Wood = "Kind.Wood";
inline constexpr std::string_view Coral = "Kind.Coral";
inline constexpr std::string_view Plant = "Kind.Plant";
inline constexpr std::string_view Bubbler = "Kind.Bubbler";
inline constexpr std::string_view Ornament = "Kind.Ornament";
// A kind with a row of its own, as is OtherFish below. Neither is a fallback: a decoration or fish
// kind that is missing from the table gets "Common.Empty" instead.
inline constexpr std::string_view OtherDecoration = "Kind.OtherDecoration";
inline constexpr std::string_view Tetra = "Kind.Tetra";
inline constexpr std::string_view Barb = "Kind.Barb";
inline constexpr std::string_view Rasbora = "Kind.Rasbora";
inline constexpr std::string_view Livebearer = "Kind.Livebearer";
inline constexpr std::string_view Cichlid = "Kind.Cichlid";
inline constexpr std::string_view Gourami = "Kind.Gourami";
inline constexpr std::string_view Catfish = "Kind.Catfish";
inline constexpr std::string_view Loach = "Kind.Loach";
inline constexpr std::string_view Rainbowfish = "Kind.Rainbowfish";
inline constexpr std::string_view Carp = "Kind.Carp";
inline constexpr std::string_view Damselfish = "Kind.Damselfish";
inline constexpr std::string_view Tang = "Kind.Tang";
inline constexpr std::string_view Wrasse = "Kind.Wrasse";
inline constexpr std::string_view Goby = "Kind.Goby";
inline constexpr std::string_view OtherFish = "Kind.OtherFish";
inline constexpr std::string_view Walker = "Kind.Walker";
// In the table this key stands in the last row, far from the fish. The lookup goes by kind, so the
// order here and the order there needn't agree.
inline constexpr std::string_view SwimmingSpecies = "Kind.SwimmingSpecies";
inline constexpr std::string_view BredFish = "Kind.BredFish";
inline constexpr std::string_view Crossbreed = "Kind.Crossbreed";
// No row of FixedText uses this key, unlike BredFish and Crossbreed above, so a lookup by kind
// never returns it.
inline constexpr std::string_view NaturalFish = "Kind.NaturalFish";
inline constexpr std::string_view MechanicalMedium = "Kind.MechanicalMedium";
inline constexpr std::string_view BiologicalMedium = "Kind.BiologicalMedium";
inline constexpr std::string_view ChemicalMedium = "Kind.ChemicalMedium";
inline constexpr std::string_view RemovesWaste = "Kind.RemovesWaste";
inline constexpr std::string_view RemovesAmmonia = "Kind.RemovesAmmonia";
inline constexpr std::string_view RemovesNitrite = "Kind.RemovesNitrite";
inline constexpr std::string_view RemovesNitrate = "Kind.RemovesNitrate";
inline constexpr std::string_view RemovesChlorine = "Kind.RemovesChlorine";
inline constexpr std::string_view RemovesChloramine = "Kind.RemovesChloramine";
inline constexpr std::string_view RemovesTannin = "Kind.RemovesTannin";
inline constexpr std::string_view RemovesCarbonDioxide = "Kind.RemovesCarbonDioxide";
inline constexpr std::string_view Stressed = "Kind.Stressed";
inline constexpr std::string_view AtEase = "Kind.AtEase";
inline constexpr std::string_view NeedsUnmet = "Kind.NeedsUnmet";
inline constexpr std::string_view NeedsMet = "Kind.NeedsMet";
inline constexpr std::string_view ChangesCarbonateHardness = "Kind.ChangesCarbonateHardness";
inline constexpr std::string_view ChangesPh = "Kind.ChangesPh";
inline constexpr std::string_view ChangesGeneralHardness = "Kind.ChangesGeneralHardness";
inline constexpr std::string_view ChangesNitrogen = "Kind.ChangesNitrogen";
inline constexpr std::string_view ChangesCalcium = "Kind.ChangesCalcium";
inline constexpr std::string_view ChangesMagnesium = "Kind.ChangesMagnesium";
inline constexpr std::string_view ChangesSalinity = "Kind.ChangesSalinity";
inline constexpr std::string_view PreparedWater = "Kind.PreparedWater";
inline constexpr std::string_view TapWater = "Kind.TapWater";
inline constexpr std::string_view CanisterFilter = "Kind.CanisterFilter";
inline constexpr std::string_view PowerFilter = "Kind.PowerFilter";
inline constexpr std::string_view SpongeFilter = "Kind.SpongeFilter";
inline constexpr std::string_view ProteinSkimmer = "Kind.ProteinSkimmer";
inline constexpr std::string_view TemperatureDevice = "Kind.TemperatureDevice";
inline constexpr std::string_view GasDevice = "Kind.GasDevice";
// DeviceKeys has a constant of the same name with the value "Device.WaterChanger", so code that
// uses both namespaces must qualify it. Supply and DosingUnit below are in the same position.
inline constexpr std::string_view WaterChanger = "Kind.WaterChanger";
inline constexpr std::string_view Supply = "Kind.Supply";
inline constexpr std::string_view DosingUnit = "Kind.DosingUnit";
inline constexpr std::string_view PictureBackground = "Kind.PictureBackground";
inline constexpr std::string_view ReliefBackground = "Kind.ReliefBackground";
inline constexpr std::string_view ColouredBackground = "Kind.ColouredBackground";

// The titles of the groups
inline constexpr std::string_view HardscapeGroup = "Kind.HardscapeGroup";
// FixedText has no row for the title of a group, so code that shows one has to take the constant
// from here.
inline constexpr std::string_view LivingGroup = "Kind.LivingGroup";
inline constexpr std::string_view OtherDecorationsGroup = "Kind.OtherDecorationsGroup";
inline constexpr std::string_view FishGroup = "Kind.FishGroup";
inline constexpr std::string_view OtherCreaturesGroup = "Kind.OtherCreaturesGroup";
inline constexpr std::string_view WaterTypeGroup = "Kind.WaterTypeGroup";
inline constexpr std::string_view FiltrationGroup = "Kind.FiltrationGroup";
// Despite its name this isn't one of the Removes kinds above but a title, as ChangesGroup is
// beside the Changes kinds.
inline constexpr std::string_view RemovesGroup = "Kind.RemovesGroup";
inline constexpr std::string_view FilterTypeGroup = "Kind.FilterTypeGroup";
inline constexpr std::string_view DeviceTypeGroup = "Kind.DeviceTypeGroup";
inline constexpr std::string_view ChangesGroup = "Kind.ChangesGroup";
inline constexpr std::string_view WaterSourceGroup = "Kind.WaterSourceGroup";
inline constexpr std::string_view WellbeingGroup = "Kind.WellbeingGroup";
inline constexpr std::string_view SuitabilityGroup = "Kind.SuitabilityGroup";
inline constexpr std::string_view WallBackgroundTypeGroup = "Kind.WallBackgroundTypeGroup";

}
