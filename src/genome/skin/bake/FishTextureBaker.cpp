/*
 * Paints a fish's skin into texture atlases for colours, normals and sheen. A slot list first
 * fixes the markings of the body, eye, mouth, gills, appendages and fins for one seed. In a pass,
 * the painter renders the slots into pictures of their own and lays these out as quads in the
 * atlas. A fish with parts also gets an overlay pass, which becomes the alpha of its colours. The
 * textures of scales stay lent to the material library while the passes run.
 */
#include "genome/skin/bake/FishTextureBaker.h"
#include "engine/view/TemporaryTexture.h"
#include "genome/body/FinPreparation.h"
#include "genome/body/generators/AppendagePlaces.h"
#include "genome/skin/bake/PartBatchBuilder.h"
#include "rendering/ShaderNames.h"
#include "rendering/baking/GeneratedMaterials.h"
#include "rendering/baking/MaterialLibrary.h"
#include "rendering/baking/OffscreenRender.h"

namespace game::FishTextureBaker {

using namespace engine;

namespace {

/// Lends the design's textures of scales to the material library for as long as it lives.
class LentScales {
public:
    // Both textures draw from the same random numbers, the first before the second, because
    // members are initialised in the order of their declaration.
    LentScales(OffscreenRenderRig& rig, const FishDesign& design, const MarkingTextureSettings& settings, SubtractiveRandom& random)
        : first_(design.firstScaleTexture.Render(rig, settings.AdjustSize(settings.primarySize, design.bodySize), random)),
          second_(design.secondScaleTexture.Render(rig, settings.AdjustSize(settings.primarySize, design.bodySize), random)) {
        library_->SetFirstTexture(first_.Get());
        library_->SetSecondTexture(second_.Get());
    }
    LentScales(const LentScales&) = delete;
    LentScales& operator=(const LentScales&) = delete;
    ~LentScales() {
        // Runs before the members are destroyed, so the library lets go of the textures before
        // they are released.
        library_->SetFirstTexture(nullptr);
        library_->SetSecondTexture(nullptr);
    }

private:
    Ref<MaterialLibrary> library_ = MaterialLibrary::Instance();
    TemporaryTexture first_;
    TemporaryTexture second_;
};

/// One part of the fish with the region of the atlas that it fills.
struct Slot {
    AtlasRect region;
    PartLayers layers;
};

/// Lists what a fish paints, in drawing order, with the markings that its seed gives it.
class SlotList {
public:
    SlotList(const BodySurface& surface, std::int32_t seed);

    const std::vector<Slot>& All() const { return slots_; }

private:
    void Add(const AtlasRect& region, const MarkingPattern& pattern, const Matrix4x4& matrix, PartBatchFlags flags = {});
    void AddAppendage(const Appendage& appendage);
    void AddFin(FishPart fin);

    const BodySurface& surface_;
    const FishDesign& design_;
    MarkingFactors factors_;
    std::int32_t layerSeed_;
    std::vector<Slot> slots_;
};

// The seed itself drives the factors, and seed + 1 the markings: with seed 7, the factors come
// from 7 and each pattern's instance from 8. The atlas regions must have been assigned already.
SlotList::SlotList(const BodySurface& surface, std::int32_t seed) : surface_(surface), design_(surface.Design()), layerSeed_(seed + 1) {
    if (!design_.bodySlot) throw NullReferenceError("\"" + design_.name + "\" has no atlas yet.");
    SubtractiveRandom random(seed);
    // `BuildInstance` throws when a pattern has variants and a group has no factor, so the factors
    // are complete before the first slot is added. The order of the keys decides which number a
    // group gets.
    for (auto group : SharedGroupKeys) factors_.Add(group, float(random.NextDouble()));

    Add(*design_.bodySlot, design_.bodyPattern, BodyLayerMatrix(design_),
        {.gillStrokes = true, .textures = TextureFit::Tiled, .outlineDecorations = true});
    Add(design_.eye.region, design_.eye.materialSlot, LayerMatrix({-50, -50}, {100, 100}));
    Add(design_.GetMouthShape().region, design_.mouthPattern, LayerMatrix({0, 0}, {100, 100}), {.gradientStrips = true});
    if (design_.HasGillCovers()) Add(design_.GetGillSettings().region, design_.gillPattern, LayerMatrix({0, 100}, {100, -100}));
    for (const auto& appendage : design_.appendages) AddAppendage(appendage);
    for (auto fin : design_.GetAllParts())
        if (!fin->patterns.empty()) AddFin(*fin);
}

// All slots share the factors and the seed, so patterns on different parts use the same factor for
// a group.
void SlotList::Add(const AtlasRect& region, const MarkingPattern& pattern, const Matrix4x4& matrix, PartBatchFlags flags) {
    slots_.push_back({region, {.markings = pattern.BuildInstance(factors_, layerSeed_), .matrix = matrix, .flags = flags}});
}

void SlotList::AddAppendage(const Appendage& appendage) {
    constexpr PartBatchFlags Flags{.textures = TextureFit::Scaled};
    // The height is negative because the layer is measured down from the top edge.
    Vector2 span(appendage.GetExtent().x, -appendage.GetExtent().y);
    if (appendage.IsFlatKind()) {
        // It lies beside the unrolled body, so the body's markings run on over it.
        const auto& first = appendage.firstEdgePath.path;
        const auto& second = appendage.secondEdgePath.path;
        // The top left corner of the two edges taken together.
        Vector2 corner(std::min(first.Min().x, second.Min().x), std::max(first.Max().y, second.Max().y));
        Add(appendage.firstSideRegion, design_.bodyPattern, LayerMatrix(corner + GetThumbnailOffset(appendage, design_), span), Flags);
        return;
    }
    const auto& sides = appendage.materialSlots;
    if (!sides.empty()) Add(appendage.firstSideRegion, sides[0], LayerMatrix({0, 0}, span), Flags);
    if (sides.size() > 1) Add(appendage.secondSideRegion, sides[1], LayerMatrix({0, 0}, span), Flags);
}

// Takes the fin by value, so that preparing it leaves the design's own part alone and the prepared
// copy can move into the slot.
void SlotList::AddFin(FishPart fin) {
    // Only the bounds of the layout matter here, and those are the same at every size and detail.
    PrepareFin(fin, surface_, BodyDetail(), 0);
    // The bounds are given relative to the outline's top left corner: with that at (3, 8), a
    // minimum of (2, 5) becomes (-1, -3).
    Vector2 frameOrigin(fin.outline.Min().x, fin.outline.Max().y);
    Add(fin.region, fin.patterns.front(), BoundsLayerMatrix(fin.layout.boundsMin - frameOrigin, fin.layout.boundsMax - frameOrigin));
    // Comes last, as the lines above still read the fin, and right after `Add`, whose slot is then
    // the last one. Having a fin is also what admits a slot to the overlay pass.
    slots_.back().layers.fin = std::move(fin);
}

MeshMaterialPair MakeSlotQuad(const AtlasRect& region, const Ref<Texture>& texture) {
    auto mesh = New<Mesh>();
    mesh->SetVertices(SlotQuadVertices(region));
    mesh->SetUVs(0, GeneratedMaterials::SlotQuadUvs);
    mesh->SetColors(GeneratedMaterials::SlotQuadColours);
    mesh->SetTriangles(GeneratedMaterials::SlotQuadTriangles);
    auto material = GeneratedMaterials::CreateForKind(BakeMaterialKind::AtlasSlot);
    material->SetMainTexture(texture);
    return {mesh, material};
}

/// Draws the atlases of one fish.
class AtlasPainter {
public:
    // The slots are built once, so all passes paint the same markings.
    AtlasPainter(OffscreenRenderRig& rig, const BodySurface& surface, const MarkingTextureSettings& settings, std::int32_t seed)
        : rig_(rig), surface_(surface), settings_(settings), slots_(surface, seed) {}

    Ref<RenderTexture> BakeNew(BakePass pass) const;
    /// Returns the colours, with the fins' opacity in their alpha.
    Ref<RenderTexture> CombinePrimaryAndOverlay() const;

private:
    TemporaryTexture BakeTemporary(BakePass pass) const;
    /// Draws each part, and returns the batch that places the pictures and then gives them back.
    RenderBatch RenderSlots(BakePass pass) const;
    Ref<RenderTexture> RenderPartSlot(const Slot& slot, BakePass pass) const;
    float FishSize() const { return surface_.Design().bodySize; }

    OffscreenRenderRig& rig_;
    const BodySurface& surface_;
    const MarkingTextureSettings& settings_;
    SlotList slots_;
};

Ref<RenderTexture> AtlasPainter::RenderPartSlot(const Slot& slot, BakePass pass) const {
    auto batch = PartBatchBuilder::BuildPartBatch(surface_, pass, slot.layers);
    auto size = float(settings_.GetSize(pass, FishSize()));
    // The inner region is a fraction of the atlas: at a size of 1024, a width of 0.25 gives 256
    // pixels.
    OffscreenRender::BakeTarget canvas{.width = Mathf::RoundToInt(size * slot.region.inner.width),
                                       .height = Mathf::RoundToInt(size * slot.region.inner.height),
                                       .format = settings_.renderFormat,
                                       .layer = settings_.layer,
                                       .background = batch.background};
    return OffscreenRender::RenderBatchToTemporary(rig_, canvas, batch);
}

RenderBatch AtlasPainter::RenderSlots(BakePass pass) const {
    RenderBatch atlas(pass);
    try {
        // The overlay pass leaves out slots without a fin, so the atlas keeps its background
        // there.
        for (const auto& slot : slots_.All())
            if (pass != BakePass::Overlay || slot.layers.fin) atlas.Add(MakeSlotQuad(slot.region, RenderPartSlot(slot, pass)));
    } catch (...) {
        atlas.Dispose();
        throw;
    }
    return atlas;
}

Ref<RenderTexture> AtlasPainter::BakeNew(BakePass pass) const {
    auto atlas = RenderSlots(pass);
    return OffscreenRender::RenderBatchSizedNew(rig_, settings_, atlas, FishSize());
}

TemporaryTexture AtlasPainter::BakeTemporary(BakePass pass) const {
    auto size = settings_.GetSize(pass, FishSize());
    TemporaryTexture texture({.width = size, .height = size, .format = settings_.renderFormat});
    auto atlas = RenderSlots(pass);
    // The clear background leaves an alpha of 0 where no slot is drawn.
    OffscreenRender::RenderBatchInto(rig_, texture.Get(), settings_.layer, Color::clear, atlas);
    return texture;
}

// Both temporary textures must live until the last render, because the material reads them there.
// The result has the size of the primary pass, whatever the overlay's.
Ref<RenderTexture> AtlasPainter::CombinePrimaryAndOverlay() const {
    auto overlay = BakeTemporary(BakePass::Overlay);
    auto primary = BakeTemporary(BakePass::Primary);
    auto material = GeneratedMaterials::CreateForKind(BakeMaterialKind::Combine);
    material->SetMainTexture(primary.Get());
    material->SetTexture(ShaderProperties::OpacityTexture, overlay.Get());
    RenderBatch batch;
    batch.Add({PartBatchBuilder::TiledQuadMesh({1, 1}, Color::white), material});
    auto size = settings_.GetSize(BakePass::Primary, FishSize());
    return OffscreenRender::RenderBatchToNewTexture(
        rig_, {.width = size, .height = size, .format = settings_.combinedFormat, .layer = settings_.layer}, batch);
}

}

DesignTextureSet BakeFishTextures(OffscreenRenderRig& rig, const BodySurface& surface, const RenderProfile& profile,
                                  SubtractiveRandom& random, std::int32_t seed) {
    const auto& design = surface.Design();
    AtlasPainter painter(rig, surface, profile.textureDetail, seed);
    // Must outlive the bakes below, which run in the order of the fields. The scales draw from
    // `random`, while the markings are drawn from `seed`.
    LentScales scales(rig, design, profile.textureDetail, random);
    return {.colours = design.HasParts() ? painter.CombinePrimaryAndOverlay() : painter.BakeNew(BakePass::Primary),
            .normals = painter.BakeNew(BakePass::Offset),
            .sheen = painter.BakeNew(BakePass::Secondary)};
}

// Regions are measured down from the top, and vertices up from the bottom: y = 0.25 with a height
// of 0.5 gives a top of 0.75 and a bottom of 0.25. The inner corners come first, then two points
// each on the top, bottom, left and right outer edges. The order must match `SlotQuadUvs`,
// `SlotQuadColours` and `SlotQuadTriangles`, which refer to the vertices by index.
std::array<Vector3, 12> SlotQuadVertices(const AtlasRect& region) {
    const auto& inner = region.inner;
    const auto& outer = region.outer;
    auto left = inner.x;
    auto right = inner.x + inner.width;
    auto top = 1 - inner.y;
    auto bottom = 1 - (inner.y + inner.height);
    auto farRight = outer.x + outer.width;
    auto farBottom = 1 - (outer.y + outer.height);
    // clang-format off
    return {{{left, top, 0},         {left, bottom, 0},       {right, bottom, 0}, {right, top, 0},
             {left, 1 - outer.y, 0}, {right, 1 - outer.y, 0},
             {left, farBottom, 0},   {right, farBottom, 0},
             {outer.x, top, 0},      {outer.x, bottom, 0},
             {farRight, top, 0},     {farRight, bottom, 0}}};
    // clang-format on
}

}
