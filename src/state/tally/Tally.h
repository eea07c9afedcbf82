/*
 * Turns game events into statistics, all held in one TallySnapshot. Event methods pick an id and
 * call a small private helper, and the enum type of the id decides which overload of Add runs and
 * so what is stored: a counter, a flag, a set or a count per identity. AddIf drops an event whose
 * record is null, while SourceOf turns null into an invalid identity and lets the event go on. The
 * snapshot leaves as a copy through ToSnapshot and comes back through Restore.
 */
#pragma once
#include "api/ITally.h"
#include "state/tally/TallySnapshot.h"

namespace game {

/// The statistics of one game. Its values only grow, until Restore replaces them.
class Tally final : public ITally {
    using enum TallyCounter;
    using enum TallyFlag;
    using enum TallySet;
    using enum TallyKeyedCounter;

public:
    /// All bred species count under this identity, since a player can breed any number of them.
    static const TypedValue& FoldedIdentity();

    // This refers to the live values, which later events and Restore change. A caller that needs a
    // fixed state takes ToSnapshot instead.
    const TallySnapshot& Values() const { return values_; }
    TallySnapshot ToSnapshot() const { return values_; }
    // Nothing is merged: whatever was counted before the call is gone, so a saved tally has to be
    // restored before new events are counted.
    void Restore(TallySnapshot snapshot) { values_ = std::move(snapshot); }

    // Purchases
    /// Counts only tanks.
    void OnRecordAdded(const Shared& record, const Amount& price) override;
    // The count is kept under the enumerator's number, so renumbering EditedSettingKind would move
    // the counts of existing saves to other settings. A kind has to fit into 8 bits.
    void OnSettingApplied(EditedSettingKind kind) override { values_.settingValueCounts.Add(std::uint8_t(kind)); }
    void OnOptionToggled(ToggledOptionKind kind) override { values_.optionValueCounts.Add(std::uint8_t(kind)); }

    // Sharing
    void OnWorkshopItemPublished(const IIdentified* item) override { AddSharedItem(PublishedItems, item); }
    void OnWorkshopItemUpdated(const IIdentified* item) override { AddSharedItem(UpdatedItems, item); }
    void OnTankListCounted(std::size_t tanks) override;
    void OnGameShared() override { Add(GamesShared); }
    void OnGamePaused() override { Add(GamePauses); }

    // Tanks
    void OnTankTargeted(const ITank* tank) override { AddIfBuiltIn(BuiltInTanksTargeted, tank); }
    void OnTankPresented(const ITank* tank) override;
    void OnTankListReordered() override { Add(TankListsReordered); }
    void OnTankFiltersChanged() override { Add(TankFilterChanges); }
    void OnTankListSorted() override { Add(TankListsSorted); }

    // Walls
    void OnPlainWallBackgroundAdded(const WallBackground* wall) override { Add(PlainWallBackgroundsAdded, SourceOf(wall)); }
    // Each way of making a wall background has its own id, and within it the catalogue entry is
    // the key. A null wall still reaches Add, with the invalid identity, so the container decides
    // what becomes of it.
    void OnPictureWallBackgroundAdded(const WallBackground* wall) override { Add(PictureWallBackgroundsAdded, SourceOf(wall)); }
    void OnColouredWallBackgroundAdded(const WallBackground* wall) override { Add(ColouredWallBackgroundsAdded, SourceOf(wall)); }
    void OnModelledWallBackgroundAdded(const WallBackground* wall) override { Add(ModelledWallBackgroundsAdded, SourceOf(wall)); }
    void OnWallCoatingChosen(const WallCoating* coating) override { Add(WallCoatingsChosen, SourceOf(coating)); }
    void OnWallCoatingSeen(const WallCoating* coating) override { Add(WallCoatingsSeen, SourceOf(coating)); }

    // Ground
    void OnGroundReshaped(const Ground* ground) override { AddIf(GroundsReshaped, ground); }
    // The pointer is converted to bool, so null counts nothing. The ground itself isn't read, and
    // its incomplete type is enough here.
    void OnGroundBrushRadiusEdited(const Ground* ground) override { AddIf(GroundBrushRadiusEdited, ground); }
    void OnGroundBrushStrengthEdited(const Ground* ground) override { AddIf(GroundBrushStrengthEdited, ground); }
    void OnGroundRaised(const Ground* ground) override { AddIf(GroundRaisedCount, ground); }
    void OnGroundLowered(const Ground* ground) override { AddIf(GroundLoweredCount, ground); }
    void OnGroundSmoothed(const Ground* ground) override { AddIf(GroundSmoothedCount, ground); }
    void OnGroundExaggerated(const Ground* ground) override { AddIf(GroundExaggeratedCount, ground); }
    void OnGroundMaterialPainted(const Ground* ground, const IIdentified& material) override;
    // The key is the coating in the ground's slot at the moment of the call, so the event must
    // come while that coating is still current.
    void OnGroundCoatingPainted(const Ground* ground) override { Add(GroundCoatingsPainted, CoatingSourceOf(ground)); }
    // Reads the same slot as painting does, so a wipe is counted under the current coating,
    // whatever was wiped off.
    void OnGroundCoatingWiped(const Ground* ground) override { Add(GroundCoatingsWiped, CoatingSourceOf(ground)); }

    // Dressing
    void OnDressingBrushRadiusEdited(const Dressing* dressing) override { AddIf(DressingBrushRadiusEdited, dressing); }
    void OnDressingBrushStrengthEdited(const Dressing* dressing) override { AddIf(DressingBrushStrengthEdited, dressing); }
    void OnDressingBrushFalloffEdited(const Dressing* dressing) override { AddIf(DressingBrushFalloffEdited, dressing); }
    void OnDressingPlanted(const Dressing* dressing) override { Add(DressingsPlanted, SourceOf(dressing)); }
    void OnDressingCleared(const Dressing* dressing) override { Add(DressingsCleared, SourceOf(dressing)); }

    // Decorations
    void OnDecorationChosen(const Decoration* decoration) override { Add(DecorationsChosen, SourceOf(decoration)); }
    void OnDecorationCopied(const Decoration* decoration) override { Add(DecorationsCopied, SourceOf(decoration)); }
    void OnDecorationSeen(const Decoration* decoration) override { Add(DecorationsSeen, SourceOf(decoration)); }
    void OnDecorationSizeEdited(const Decoration* decoration) override { Add(DecorationSizeEdits, SourceOf(decoration)); }
    void OnDecorationResized(const Decoration* decoration) override { Add(DecorationsResized, SourceOf(decoration)); }
    void OnDecorationVaried(const Decoration* decoration) override { Add(DecorationsVaried, SourceOf(decoration)); }
    void OnDecorationShown(const ModuleLink<DecorationData>* link) override;
    void OnDecorationStepped(const Decoration* decoration) override { Add(DecorationsStepped, SourceOf(decoration)); }
    void OnDecorationGroupMade(const Decoration* decoration) override { Add(DecorationGroupsMade, SourceOf(decoration)); }
    // Next and previous share one id, so the use of the keys is recorded but not the direction.
    // Null adds nothing.
    void OnNextDecorationSelected(const Decoration* decoration) override { AddIf(DecorationsSelectedByKey, decoration); }
    void OnPreviousDecorationSelected(const Decoration* decoration) override { AddIf(DecorationsSelectedByKey, decoration); }
    void OnDecorationActionRun(const Decoration* decoration) override { AddIf(DecorationActionsRun, decoration); }
    void OnDecorationKindsFiltered() override { Add(DecorationKindsFiltered); }
    void OnDecorationKindsSorted() override { Add(DecorationKindsSorted); }
    void OnDecorationCoatingChosen(const DecorationCoating* coating) override { Add(DecorationCoatingsChosen, SourceOf(coating)); }
    void OnDecorationCoatingShareEdited(const DecorationCoating* coating) override { Add(DecorationCoatingsEdited, SourceOf(coating)); }

    // Fish
    void OnFishChosen(const Fish& fish) override { AddFish(FishChosenBySpecies, BredFishChosen, fish); }
    // Copying two fish of different bred species adds 2 to the folded entry of FishCopiedBySpecies
    // and 2 to BredFishCopied. A fish that isn't bred adds 1 under its own species and leaves the
    // second counter alone.
    void OnFishCopied(const Fish& fish) override { AddFish(FishCopiedBySpecies, BredFishCopied, fish); }
    void OnFishLengthEdited(const Fish& fish) override { Add(FishLengthEdits, FoldedSpeciesOf(fish)); }
    void OnFishResized(const Fish& fish) override { Add(FishResized, FoldedSpeciesOf(fish)); }
    void OnNextFishSelected(const Fish* fish) override { AddIf(FishSelectedByKey, fish); }
    void OnPreviousFishSelected(const Fish* fish) override { AddIf(FishSelectedByKey, fish); }
    void OnFishActionRun(const Fish* fish) override { AddIf(FishActionsRun, fish); }
    void OnColourSlotsEdited(std::span<const std::uint8_t> tinted, std::span<const std::uint8_t> weighted,
                             const AmountSlots& cost) override;
    void OnSpeciesFiltered() override { Add(SpeciesListsFiltered); }
    void OnSpeciesSorted() override { Add(SpeciesListsSorted); }

    // Breeding
    void OnFishBred(const ModuleLink<FishData>& species) override;
    void OnPairComposed() override { Add(PairsComposed); }
    void OnPairListSorted() override { Add(PairListsSorted); }

    // Lighting
    void OnBarLightColourEdited(const BarLight* light) override { AddIf(BarLightColourEdited, light); }
    void OnBarLightLevelEdited(const BarLight* light) override { AddIf(BarLightLevelEdited, light); }
    void OnLampPlaced(const Lamp* lamp) override { AddIf(LampsPlaced, lamp); }
    void OnLampColourEdited(const Lamp* lamp) override { AddIf(LampColoursEdited, lamp); }
    void OnLampRadiusEdited(const Lamp* lamp) override { AddIf(LampRadiusEdited, lamp); }
    void OnLampConeAngleEdited(const Lamp* lamp) override { AddIf(LampConeAngleEdited, lamp); }
    void OnLampIntensityEdited(const Lamp* lamp) override { AddIf(LampIntensityEdited, lamp); }
    void OnLampDragged(const Lamp* lamp) override { AddIf(LampDragged, lamp); }
    // The parameter is any Shared object, so parts other than a Lamp can report here.
    void OnLampLevelEdited(const Shared* part) override { AddIf(LampLevelEdited, part); }

    // Rooms
    void OnRoomChosen(const Room* room) override { Add(RoomsChosen, SourceOf(room)); }
    void OnSetupRoomChosen(const ModuleLink<RoomData>* link) override;
    void OnRoomColourEdited(const Room* room) override { Add(RoomColoursEdited, SourceOf(room)); }
    void OnNextRoomSelected(const Room* room) override { Add(RoomsSelectedByKey, SourceOf(room)); }
    // Both directions share an id as for decorations, but here the room's entry is the key, and
    // null is passed on as the invalid identity.
    void OnPreviousRoomSelected(const Room* room) override { Add(RoomsSelectedByKey, SourceOf(room)); }

    // Camera and display
    void OnCameraPanned() override { Add(CameraPanned); }
    void OnCameraTurned() override { Add(CameraTurned); }
    void OnCameraZoomed() override { Add(CameraZoomed); }
    void OnWalkStepped() override { Add(WalkStepped); }
    void OnTankHiddenChanged(bool isHidden) override { Add(isHidden ? TankHiddenCount : TankShownCount); }
    // Switching on and switching off have separate ids, so turning back takes nothing away.
    void OnFrontViewChanged(bool isOn) override { Add(isOn ? FrontViewOnCount : FrontViewOffCount); }
    void OnWalkModeChanged(bool isOn) override { Add(isOn ? WalkModeOnCount : WalkModeOffCount); }
    void OnNightModeChanged(bool isOn) override { Add(isOn ? NightModeOnCount : NightModeOffCount); }
    void OnRoomDisplayChanged(bool isOn) override { Add(isOn ? RoomDisplayOnCount : RoomDisplayOffCount); }

    // Other input
    void OnShortcutFUsed() override { Add(ShortcutFUses); }
    void OnShortcutKUsed() override { Add(ShortcutKUses); }
    void OnButtonsHidden() override { Add(ButtonsHidden); }
    void OnCreatureFollowed() override { Add(CreaturesFollowed); }

private:
    // The id's enum picks the overload. Moving an id from TallyCounter to TallyFlag still compiles
    // at its calls but changes what is stored. The four enums can't share an enumerator name,
    // because using enum brings them into one scope.
    void Add(TallyCounter id) { values_[id] += 1; }
    // Setting it again changes nothing, so a flag tells only that something happened at least
    // once.
    void Add(TallyFlag id) { values_[id] = true; }
    void Add(TallySet id, const TypedValue& identity) { values_[id].AddKey(identity); }
    void Add(TallyKeyedCounter id, const TypedValue& identity) { values_[id].Add(identity); }
    // The id's type is left open so that counters and flags both find their Add. Sets and keyed
    // counters need an identity as well and don't fit.
    void AddIf(auto id, bool condition) {
        if (condition) Add(id);
    }
    void AddSharedItem(TallySet id, const IIdentified* item);
    void AddIfBuiltIn(TallyKeyedCounter id, const ITank* tank);
    // Two tests are made: the kind of the identity decides the key, and the fish's own data
    // decides whether the bred counter is raised.
    void AddFish(TallyKeyedCounter bySpecies, TallyCounter bred, const Fish& fish);

    /// These return the identity of a record's catalogue entry, or an invalid identity if there is no record.
    template <class Record> static const TypedValue& SourceOf(const Record* record);
    static const TypedValue& CoatingSourceOf(const Ground* ground);
    static const TypedValue& FoldedSpeciesOf(const Fish& fish);

    // This is the whole state of the tally, so a new statistic needs a place in TallySnapshot to
    // be saved and restored.
    TallySnapshot values_;
};

}
