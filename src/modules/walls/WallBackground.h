#pragma once
#include "api/kinds/ReleaseMode.h"
#include "modules/walls/WallBackgroundSeed.h"
#include "modules/walls/WallBackgroundSnapshot.h"

namespace game {

/// What covers one wall of a tank: a picture of the game, two colours, the player's own picture, or a relief.
class WallBackground final : public LinkedRecord<WallBackgroundModule> {
    StatusValue<engine::Color32> CheckFirstColour(engine::Color32 colour) const;
    StatusValue<engine::Color32> CheckSecondColour(engine::Color32 colour) const;
    void ApplyFirstColour(engine::Color32 colour) { GetService().SetFirstColour(colour); }
    void ApplySecondColour(engine::Color32 colour) { GetService().SetSecondColour(colour); }

public:
    using Seed = WallBackgroundSeed;
    using Snapshot = WallBackgroundSnapshot;

    static constexpr PaidOperation FirstColourChange{PricedChange::WallBackgroundColour, &WallBackground::CheckFirstColour,
                                                     &WallBackground::ApplyFirstColour};
    static constexpr PaidOperation SecondColourChange{PricedChange::WallBackgroundColour, &WallBackground::CheckSecondColour,
                                                      &WallBackground::ApplySecondColour};
    struct ColourSettings {
        ColourSettings(WallBackground& wall, const ColouredWall& colours) : first(wall, colours.first), second(wall, colours.second) {}

        PaidSetting<FirstColourChange> first;
        PaidSetting<SecondColourChange> second;
    };

    /// Throws ArgumentError if the seed's values are of another kind than its entry.
    WallBackground(const Ref<IGameState>& owner, const Seed& seed);

    WallBackgroundKind BackgroundKind() const { return GetData().kind; }
    MountClass GetMountClass() const { return mountClass_; }
    TypedValue NewIdentity() const override { return Owner()->NewIdentity(IdentityKindsOf(BackgroundKind()).record); }
    WallCoatingSlot& CoatingSlot() { return coating_; }
    const WallCoatingSlot& CoatingSlot() const { return coating_; }
    WallCoating::Seed DefaultCoating() const { return DefaultCoatingOf<WallCoatingModule>(*GetLink()); }
    void CollectIdentified(IdentifiedSet& found) override;

    /// Returns null unless the kind is Coloured.
    ColourSettings* Colours() { return colours_ ? &*colours_ : nullptr; }
    bool HasEditableColours() const { return colours_ && GetData().colourOptions.IsEditable(); }

    /// Returns null unless the kind is Picture. For the other kinds the four operations below do nothing and succeed.
    AssetSlotLoader* PictureSlot();
    /// Copies the other background's picture, if it has one: for the walls of a copied tank.
    Outcome CopyPictureFrom(WallBackground& other);
    /// Write and read the picture in the folder of a shared tank. All backgrounds of a tank can use the same folder.
    PictureExport ExportTo(const StoragePath& folder);
    Outcome ImportFrom(const StoragePath& folder);
    /// Frees the picture's texture. Drop also deletes its file.
    Outcome Release(ReleaseMode mode);

    WallBackgroundValues GetValues() const;
    /// Returns a seed for creating a copy of this background and its coating, but not of its picture.
    Seed ToSeed() const;
    Snapshot ToSnapshot() const;
    /// Returns null for a null snapshot, and if the catalogue has no such entry of the saved kind.
    static Ref<WallBackground> Restore(const Ref<IGameState>& owner, const Snapshot& saved);

private:
    StoragePath FolderIn(StoragePath tankFolder) const;

    MountClass mountClass_;
    std::optional<ColourSettings> colours_;
    std::optional<AssetSlotLoader> picture_;   ///< created on first use, because it needs the identity and reads the disk
    CoatingRule<WallBackground, WallCoatingModule> coatingRule_;
    WallCoatingSlot coating_;
};

}
