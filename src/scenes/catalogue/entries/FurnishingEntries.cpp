/*
 * Makes the entries for backgrounds, grounds, scatter shapes, rooms and dive sites from the
 * objects or codes they are given. A constructor sets the identity, name key and properties at
 * once, but no picture. `GetPicture` fetches or paints that when first asked and keeps it, looking
 * up the registry again by key where the entry kept nothing else. Pictures from loaded assets are
 * reduced to small swatches, so that the asset can be released straight away.
 */
#include "scenes/catalogue/entries/FurnishingEntries.h"
#include "api/IHostTank.h"
#include "base/ScopeExit.h"
#include "engine/assets/loading/Addressables.h"
#include "models/scatter/SurfaceScatterSettings.h"
#include "rendering/painting/TexturePainter.h"
#include "scenes/catalogue/KindCodes.h"
#include "scenes/catalogue/entries/EffectGrades.h"
#include "scenes/catalogue/stock/Signs.h"
#include "water/VesselShape.h"
#include "world/glass/WallBackgroundRegistry.h"
#include "world/ground/GroundMaterialRegistry.h"
#include "world/rooms/RoomRegistry.h"
#include "world/walls/BackgroundWallSettings.h"
#include "world/walls/WallModelRegistry.h"

namespace game {

using namespace engine;

namespace {

constexpr int SwatchSize = 64;

/// Returns an opaque, small copy of a square of the texture. `share` is the square's side as a fraction of the texture's height.
Ref<Texture> SwatchOf(const Ref<Texture>& texture, float share) {
    auto source = As<Texture2D>(texture);
    const float side = float(source->Height()) * share;
    // The square is centred. A texture of 512 by 256 with a share of 0.5 gives a side of 128 and a
    // corner at (192, 64).
    const Vector2 corner = (Vector2(float(source->Width()), float(source->Height())) - Vector2(side, side)) / 2;
    return TexturePainter::Paint(SwatchSize, [&](Vector2 uv) {
        Color sum;
        for (auto offset : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, -1), Vector2(1, 1)}) {
            // The four samples lie a quarter of a swatch pixel from `uv` along both axes, 1/256 of
            // the square, and each adds a quarter of its colour. Averaging them softens the
            // reduction.
            auto place = corner + (uv + offset / (4 * SwatchSize)) * side;
            sum += source->GetPixel(int(place.x), int(place.y)) / 4;
        }
        // Leaving out the sum's alpha makes the colour opaque.
        return Color(sum.r, sum.g, sum.b);
    });
}

/// Loads the asset, waiting for it, only for as long as the copy takes. `textureOf` picks one of its textures.
template <class Asset> Ref<Texture> SwatchOfAsset(const std::string& address, float share, auto textureOf) {
    auto handle = Addressables::LoadAssetAsync<Asset>(address);
    // Releases the handle after the return value has been painted, and also if waiting or painting
    // throws.
    ScopeExit release([&] { Addressables::Release(handle); });
    return SwatchOf(textureOf(handle.WaitForCompletion()), share);
}

// A stock picture uses the full height of its image, an own picture is shown by a painted sign,
// and a gradient runs from the bottom colour at `uv.y` 0 to the top colour at 1.
Ref<Texture> PaintFlatWall(const WallBackgroundDefinition& wall) {
    using Kind = WallBackgroundDefinition::Kind;
    if (wall.kind == Kind::StockPicture) return SwatchOfAsset<Texture>(wall.assetKey, 1, std::identity());
    if (wall.kind == Kind::OwnPicture) return Signs::Paint(Signs::FramedPicture, {0.25f, 0.55f, 0.8f});
    return TexturePainter::Paint(SwatchSize, [&](Vector2 uv) { return Color::Lerp(wall.bottomColour, wall.topColour, uv.y); });
}

WallBackgroundKind KindOf(const WallBackgroundDefinition& wall) {
    switch (wall.kind) {
        case WallBackgroundDefinition::Kind::Gradient: return WallBackgroundKind::Coloured;
        case WallBackgroundDefinition::Kind::OwnPicture: return WallBackgroundKind::Picture;
        // A stock picture is `Plain` here, and `ItemKindOf` lists it together with `Picture`.
        default: return WallBackgroundKind::Plain;
    }
}

ItemKind ItemKindOf(WallBackgroundKind kind) {
    switch (kind) {
        case WallBackgroundKind::Coloured: return ItemKind::ColouredBackground;
        case WallBackgroundKind::Modelled: return ItemKind::ReliefBackground;
        default: return ItemKind::PictureBackground;
    }
}

}

WallBackgroundEntry::WallBackgroundEntry(const std::string& key, const WallBackgroundDefinition& flat) {
    // `IdentityKindsOf` needs the kind, so it is set first.
    kind = KindOf(flat);
    identity = {IdentityKindsOf(kind).entry, key};
    nameKey = "Wall." + key;
    // Only a gradient has colours to choose; the rest keep the default `colourOptions`.
    if (kind != WallBackgroundKind::Coloured) return;
    const ColouredWall colours{.first = Color32(flat.topColour), .second = Color32(flat.bottomColour)};
    // The painted wall gets a default `ColourMapping`, while another gradient gets mappings fixed
    // to its own two colours.
    auto filter = [&](Color32 colour) { return key == WallNames::Painted ? ColourMapping() : ColourMapping::FixedColour(colour); };
    colourOptions = {.defaults = colours, .firstFilter = filter(colours.first), .secondFilter = filter(colours.second)};
}

WallBackgroundEntry::WallBackgroundEntry(const std::string& key, const WallModel& relief) {
    kind = WallBackgroundKind::Modelled;
    identity = {IdentityKindsOf(kind).entry, key};
    nameKey = "Wall." + key;
    choiceCount = SeededChoiceCount;
    // Rates become grades: 0.75 and above is `Much`, 0.1 is `Some` and 0.05 is `None`, while any
    // tannin above zero counts.
    effectGrades = GradesOf(relief.nitrifyingRoom, relief.denitrifyingRoom, relief.tannin);
}

bool WallBackgroundEntry::Test(ItemKind tested) const { return SelectsWater(tested, WaterTypes::Both) || tested == ItemKindOf(kind); }

Ref<Texture> WallBackgroundEntry::GetPicture(int) const {
    if (picture_) return picture_;
    if (kind != WallBackgroundKind::Modelled) return picture_ = PaintFlatWall(*WallBackgroundRegistry::Instance()->TryGet(Key()));
    const auto address = WallModelRegistry::Instance()->TryGet(Key())->settingsAddress;
    return picture_ = SwatchOfAsset<BackgroundWallSettings>(address, 0.5f, [](auto settings) { return settings->first.colours; });
}

GroundMaterialEntry::GroundMaterialEntry(const std::string& key, const GroundMaterial& material) {
    identity = {IdentityKind::GroundMaterial, key};
    nameKey = "GroundMaterial." + key;
    effectGrades = GradesOf(material.nitrifyingRoom, material.denitrifyingRoom, material.tannin);
}

Ref<Texture> GroundMaterialEntry::GetPicture(int) const {
    if (picture_) return picture_;
    const auto address = GroundMaterialRegistry::Instance()->TryGet(Key())->textureKey;
    return picture_ = SwatchOfAsset<GroundTextureSet>(address, 0.25f, [](auto textures) { return textures->colours; });
}

ScatterShapeEntry::ScatterShapeEntry(const Ref<SurfaceScatterSettings>& settings) : shape(settings) {
    identity = {IdentityKind::DressingShape, shape->name};
    nameKey = "DressingShape." + shape->name;
    effectGrades = GradesOf(shape->substance.nitrifyingRoom, shape->substance.denitrifyingRoom, shape->substance.tannin);
}

ScatterShapeEntry::~ScatterShapeEntry() = default;

bool ScatterShapeEntry::Test(ItemKind kind) const {
    // The first group wins: a shape in both counts as fresh, and one in neither suits both waters.
    return SelectsWater(kind, shape->inFirstGroup ? WaterTypes::Fresh : shape->inSecondGroup ? WaterTypes::Salt : WaterTypes::Both);
}

Ref<Texture> ScatterShapeEntry::GetPicture(int) const {
    // For a shape without `paintIcon` the picture stays null.
    if (!picture_ && shape->paintIcon) picture_ = shape->paintIcon();
    return picture_;
}

RoomEntry::RoomEntry(const std::string& key, const RoomPlace& place)
    : place(place), standSize(place.room->GetStand(place.stand).bounds.Size()) {
    identity = {IdentityKind::RoomModel, key};
    nameKey = place.room->GetStand(place.stand).nameKey;
    defaultColour = RoomValues().colour;
    showsColour = place.room->GetStand(place.stand).raised;
}

Verdict RoomEntry::TestWith(ItemCondition condition, const Shared* argument) const {
    auto tank = dynamic_cast<const IHostTank*>(argument);
    // Only `Suits` with a tank is judged; another condition, no argument or another kind of object
    // is accepted.
    if (condition != ItemCondition::Suits || !tank) return Verdict::Accepted;
    const auto& shape = tank->Shape();
    // The stand takes the size as width, height, depth.
    return place.room->GetStand(place.stand).Takes({shape.Width(), shape.Height(), shape.Depth()}) ? Verdict::Accepted : Verdict::Rejected;
}

Ref<Texture> RoomEntry::GetPicture(int) const {
    if (!picture_) picture_ = RoomRegistry::Instance()->GetElement(Key());
    return picture_;
}

FixedChoiceEntry::FixedChoiceEntry(DiveSiteCode site) {
    code = site;
    identity = {IdentityKind::DiveSiteModel, std::string(DiveSiteCodes::CodeName(site))};
    nameKey = DiveSiteCodes::NameKey(site);
}

Ref<Texture> FixedChoiceEntry::GetPicture(int) const {
    // The sign depends only on the code, so one painting serves for every choice.
    if (!picture_) picture_ = Signs::OfDiveSite(code);
    return picture_;
}

}
