#pragma once
#include <cstddef>
#include <cstdint>
#include <span>

namespace game {

class Amount;
class AmountSlots;
class BarLight;
class Decoration;
class DecorationCoating;
class Dressing;
class Fish;
class Ground;
class IIdentified;
class ITank;
class Lamp;
class Room;
class Shared;
class WallBackground;
class WallCoating;
struct DecorationData;
struct FishData;
struct RoomData;
template <class T> class ModuleLink;

/// The number of a kind of countdown, and that of a quota action. Both are stored, and every number is valid.
enum class EditedSettingKind : std::uint8_t {};
enum class ToggledOptionKind : std::uint8_t {};

/// Is notified of what happens in a game, after it has succeeded. An implementation overrides the events that it counts.
/// An event whose pointer argument is null counts nothing.
class ITally {
public:
    // Purchases
    /// A record of any kind was bought, alone or in exchange for another.
    virtual void OnRecordAdded(const Shared& /*record*/, const Amount& /*price*/) {}
    /// A record of any kind was sold, alone or in exchange for another.
    virtual void OnRecordRemoved(const Shared& /*record*/, const Amount& /*refund*/) {}
    /// A level of an upgrade was bought.
    virtual void OnListEvent(std::uint8_t /*upgrade*/, std::uint8_t /*level*/, const Amount& /*price*/) {}
    /// A countdown started a new period.
    virtual void OnSettingApplied(EditedSettingKind) {}
    /// A quota action was used.
    virtual void OnOptionToggled(ToggledOptionKind) {}

    // Sharing
    virtual void OnWorkshopItemPublished(const IIdentified*) {}
    virtual void OnWorkshopItemUpdated(const IIdentified*) {}
    /// The list of downloaded tanks changed, and now holds this many.
    virtual void OnTankListCounted(std::size_t /*tanks*/) {}
    virtual void OnGameShared() {}
    virtual void OnGamePaused() {}

    // Tanks
    /// The player chose the tank to look at.
    virtual void OnTankTargeted(const ITank*) {}
    /// The player made a copy of this tank.
    virtual void OnTankPresented(const ITank*) {}
    virtual void OnTankListReordered() {}
    virtual void OnTankFiltersChanged() {}
    virtual void OnTankListSorted() {}

    // Walls
    virtual void OnPlainWallBackgroundAdded(const WallBackground*) {}
    virtual void OnPictureWallBackgroundAdded(const WallBackground*) {}
    virtual void OnColouredWallBackgroundAdded(const WallBackground*) {}
    virtual void OnModelledWallBackgroundAdded(const WallBackground*) {}
    virtual void OnWallCoatingChosen(const WallCoating*) {}
    virtual void OnWallCoatingSeen(const WallCoating*) {}

    // Ground
    virtual void OnGroundReshaped(const Ground*) {}
    virtual void OnGroundBrushRadiusEdited(const Ground*) {}
    virtual void OnGroundBrushStrengthEdited(const Ground*) {}
    virtual void OnGroundRaised(const Ground*) {}
    virtual void OnGroundLowered(const Ground*) {}
    virtual void OnGroundSmoothed(const Ground*) {}
    virtual void OnGroundExaggerated(const Ground*) {}
    virtual void OnGroundMaterialPainted(const Ground*, const IIdentified& /*material*/) {}
    virtual void OnGroundCoatingPainted(const Ground*) {}
    virtual void OnGroundCoatingWiped(const Ground*) {}

    // Dressing
    virtual void OnDressingBrushRadiusEdited(const Dressing*) {}
    virtual void OnDressingBrushStrengthEdited(const Dressing*) {}
    virtual void OnDressingBrushFalloffEdited(const Dressing*) {}
    virtual void OnDressingPlanted(const Dressing*) {}
    virtual void OnDressingCleared(const Dressing*) {}

    // Decorations
    virtual void OnDecorationChosen(const Decoration*) {}
    virtual void OnDecorationCopied(const Decoration*) {}
    virtual void OnDecorationSeen(const Decoration*) {}
    virtual void OnDecorationSizeEdited(const Decoration*) {}
    virtual void OnDecorationResized(const Decoration*) {}
    virtual void OnDecorationVaried(const Decoration*) {}
    virtual void OnDecorationShown(const ModuleLink<DecorationData>*) {}
    /// The player moved or turned the decoration with a key.
    virtual void OnDecorationStepped(const Decoration*) {}
    virtual void OnDecorationGroupMade(const Decoration*) {}
    virtual void OnNextDecorationSelected(const Decoration*) {}
    virtual void OnPreviousDecorationSelected(const Decoration*) {}
    virtual void OnDecorationActionRun(const Decoration*) {}
    virtual void OnDecorationKindsFiltered() {}
    virtual void OnDecorationKindsSorted() {}
    virtual void OnDecorationsFiltered() {}
    virtual void OnDecorationsSorted() {}
    virtual void OnDecorationCoatingChosen(const DecorationCoating*) {}
    virtual void OnDecorationCoatingShareEdited(const DecorationCoating*) {}

    // Fish
    /// Raised once, with the last fish, when the player adds several of a species together.
    virtual void OnFishChosen(const Fish&) {}
    virtual void OnFishCopied(const Fish&) {}
    virtual void OnFishLengthEdited(const Fish&) {}
    virtual void OnFishResized(const Fish&) {}
    virtual void OnNextFishSelected(const Fish*) {}
    virtual void OnPreviousFishSelected(const Fish*) {}
    virtual void OnFishActionRun(const Fish*) {}
    /// One edit of a fish's colours: the slots whose tint changed, those whose weight changed, and what the edit cost.
    virtual void OnColourSlotsEdited(std::span<const std::uint8_t> /*tinted*/, std::span<const std::uint8_t> /*weighted*/,
                                     const AmountSlots& /*cost*/) {}
    virtual void OnSpeciesFiltered() {}
    virtual void OnSpeciesSorted() {}
    virtual void OnFishListFiltered() {}
    virtual void OnFishListSorted() {}

    // Breeding
    virtual void OnFishBred(const ModuleLink<FishData>& /*species*/) {}
    virtual void OnPairComposed() {}
    virtual void OnPairListSorted() {}

    // Lighting
    virtual void OnBarLightColourEdited(const BarLight*) {}
    virtual void OnBarLightLevelEdited(const BarLight*) {}
    virtual void OnLampPlaced(const Lamp*) {}
    virtual void OnLampColourEdited(const Lamp*) {}
    virtual void OnLampRadiusEdited(const Lamp*) {}
    virtual void OnLampConeAngleEdited(const Lamp*) {}
    virtual void OnLampIntensityEdited(const Lamp*) {}
    virtual void OnLampDragged(const Lamp*) {}
    /// The argument is the lighting part whose level changed.
    virtual void OnLampLevelEdited(const Shared*) {}

    // Rooms
    virtual void OnRoomChosen(const Room*) {}
    /// The player chose a room while setting up a new tank.
    virtual void OnSetupRoomChosen(const ModuleLink<RoomData>*) {}
    virtual void OnRoomColourEdited(const Room*) {}
    virtual void OnNextRoomSelected(const Room*) {}
    virtual void OnPreviousRoomSelected(const Room*) {}

    // Dives
    virtual void OnDiveSiteChosen() {}
    virtual void OnDiveSiteTargeted() {}
    virtual void OnDiveSiteNoticeShown() {}
    virtual void OnDiveSiteListReordered() {}
    virtual void OnDiveSiteListSorted() {}
    virtual void OnDiveStepped() {}

    // Camera and display
    virtual void OnCameraPanned() {}
    virtual void OnCameraTurned() {}
    virtual void OnCameraZoomed() {}
    virtual void OnWalkStepped() {}
    virtual void OnTankHiddenChanged(bool /*isHidden*/) {}
    virtual void OnFrontViewChanged(bool /*isOn*/) {}
    virtual void OnWalkModeChanged(bool /*isOn*/) {}
    virtual void OnNightModeChanged(bool /*isOn*/) {}
    virtual void OnRoomDisplayChanged(bool /*isOn*/) {}

    // Other input
    virtual void OnShortcutFUsed() {}
    virtual void OnShortcutKUsed() {}
    virtual void OnButtonsHidden() {}
    /// A click made the camera follow a creature.
    virtual void OnCreatureFollowed() {}
    virtual void OnSelectionKindChanged() {}
    virtual void OnPickerSorted() {}

protected:
    ~ITally() = default;
};

}
