/*
 * Manages one wall background of a tank: its look, its optional coating and, for the picture kind,
 * the picture's files. The kind from the catalogue entry decides which parts exist: colours are
 * set up in the constructor, while the picture's loader is made by PictureSlot on first use.
 * Copying, exporting and importing all go through PictureSlot and count a wall without a picture
 * slot as done. Saving and restoring treat the coating as a record of its own beside the wall's
 * values.
 */
#include "modules/walls/WallBackground.h"
#include "persistence/files/StoragePath.h"

namespace game {

using engine::Color32;

static StatusValue<Color32> CheckColour(const ColourMapping& filter, Color32 colour) {
    return filter.Accepts(colour) ? ValueStatus::Accepted : ValueStatus::OutOfRange;
}

// The saved look must match the kind, since the other methods choose by kind or by the presence of
// colours. Colours exist only if the seed holds a ColouredWall.
WallBackground::WallBackground(const Ref<IGameState>& owner, const Seed& seed)
    : LinkedRecord(owner, seed), mountClass_(seed.values.mountClass), coatingRule_(*this, seed.coating), coating_(Context(), coatingRule_) {
    if (seed.values.BackgroundKind() != BackgroundKind()) throw ArgumentError("The values are those of another kind of wall background.");
    if (auto colours = std::get_if<ColouredWall>(&seed.values.look)) colours_.emplace(*this, *colours);
}

// The coating has an identity of its own, which has to be collected in addition to the wall's.
void WallBackground::CollectIdentified(IdentifiedSet& found) {
    LinkedRecord::CollectIdentified(found);
    coating_.ForEach(&WallCoating::CollectIdentified, found);
}

// Each of the two colours has its own filter, so a colour accepted as the first may be refused as
// the second.
StatusValue<Color32> WallBackground::CheckFirstColour(Color32 colour) const {
    return CheckColour(GetData().colourOptions.firstFilter, colour);
}

StatusValue<Color32> WallBackground::CheckSecondColour(Color32 colour) const {
    return CheckColour(GetData().colourOptions.secondFilter, colour);
}

// Returns null for any kind but Picture. The loader is created on the first call and kept, with
// the wall's service as the owner that is notified.
AssetSlotLoader* WallBackground::PictureSlot() {
    if (BackgroundKind() != WallBackgroundKind::Picture) return nullptr;
    if (!picture_) picture_.emplace(Context(), GetIdentity(), Ref<IAssetSlotOwner>(&GetService()));
    return &*picture_;
}

// Having nothing to copy counts as success and leaves this wall's picture as it is. Comparing the
// slots catches a wall that is copied onto itself.
Outcome WallBackground::CopyPictureFrom(WallBackground& other) {
    auto picture = PictureSlot();
    auto source = other.PictureSlot();
    if (!picture || !source || picture == source || !source->Status().HasPicture()) return Outcome::Success();
    return picture->CopyFromObject(other.GetIdentity());
}

/// Named after the mount class, because the identity changes when another player takes the tank over.
StoragePath WallBackground::FolderIn(StoragePath tankFolder) const {
    // The path was passed by value, so the caller's stays unchanged. A mount class with the number
    // 2 gives the folder "Wall2".
    tankFolder.segments.push_back("Wall" + std::to_string(int(mountClass_)));
    return tankFolder;
}

PictureExport WallBackground::ExportTo(const StoragePath& folder) {
    auto picture = PictureSlot();
    return picture ? picture->ExportTo(FolderIn(folder)) : PictureExport::Done;
}

Outcome WallBackground::ImportFrom(const StoragePath& folder) {
    auto picture = PictureSlot();
    return picture ? picture->ImportFrom(FolderIn(folder)) : Outcome::Success();
}

// Drop goes through PictureSlot, which creates the loader if need be, so that a picture is cleared
// even if nothing has asked for it yet. Keep looks at picture_ alone, because without a loader
// there is nothing to unload.
Outcome WallBackground::Release(ReleaseMode mode) {
    if (mode == ReleaseMode::Drop && PictureSlot()) return picture_->Clear();
    if (mode == ReleaseMode::Keep && picture_) picture_->Unload();
    return Outcome::Success();
}

WallBackgroundValues WallBackground::GetValues() const {
    if (colours_) return {mountClass_, ColouredWall{colours_->first.Get(), colours_->second.Get()}};
    return {mountClass_, LookOf(BackgroundKind())};
}

// The base seed knows nothing of the coating, so a current one adds its own seed here.
WallBackgroundSeed WallBackground::ToSeed() const {
    Seed seed{LinkedRecord::ToSeed()};
    if (coating_.HasCurrent()) seed.coating = coating_.CurrentRecord()->ToSeed();
    return seed;
}

WallBackgroundSnapshot WallBackground::ToSnapshot() const { return {LinkedRecord::ToSnapshot(), coating_.ToSnapshot()}; }

// Returns null for an empty snapshot, an unknown source or a kind that differs from the
// catalogue's; the last is checked here because the constructor would throw. The seed carries no
// coating: it is loaded from its own snapshot once the wall exists, followed by the name and the
// service's state.
Ref<WallBackground> WallBackground::Restore(const Ref<IGameState>& owner, const Snapshot& saved) {
    auto link = saved.isNull ? nullptr : FindLink(*owner, saved.source);
    if (!link || link->GetOrCreate()->kind != saved.BackgroundKind()) return {};
    auto wall = New<WallBackground>(owner, Seed{{link, saved, 0, saved.identity}});
    wall->coating_.LoadSnapshot(owner, saved.coating);
    wall->Name().SetText(TextFactory::FromPlainString(saved.name));
    wall->GetService().RestoreState(saved.serviceState, saved.version);
    return wall;
}

}
