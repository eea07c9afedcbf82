#include "genome/species/DrawSkin.h"
#include "genome/body/ShapeUtil.h"
#include "genome/species/DrawMarking.h"

namespace game {

using namespace engine;

namespace {

/// The eyeball's texture is 100 wide; the rest of it lies in the socket.
constexpr float VisibleEye = 45;
constexpr Color MouthColour{0.78f, 0.45f, 0.42f};
constexpr Color GillColour{0.55f, 0.08f, 0.1f};
constexpr Color ToothRootColour{0.85f, 0.72f, 0.62f};

StyleId FixedColour(FishDesign& design, std::string name, const Color& colour) {
    return FixedStyle(design, {.name = std::move(name), .tint = colour});
}

void DrawStyles(FishDesign& design, std::span<const StyleFacts> styles) {
    for (const auto& style : styles)
        design.skinStyles.push_back(
            {.name = std::string(style.name),
             .hasSecondTexture = style.pattern.has_value(),
             .tint = style.tint,
             .secondTint = style.pattern ? style.patternTint : style.tint,
             .size = style.tile,
             .secondTextureId = style.pattern ? Masks::IdOf(*style.pattern) : 0,
             .blendMode = style.blendMode,
             .orientation = style.orientation,
             .variation = {
                 .hueMinus = style.variety, .valueMinus = 4 * style.variety, .huePlus = style.variety, .valuePlus = style.variety}});
}

void DrawTextures(FishDesign& design, std::span<const TextureFacts> textures) {
    // By `TextureUse`, and by `MarkingChannel`.
    constexpr std::array Sets{&FishDesign::underlayTextures,     &FishDesign::overlayTextures,  &FishDesign::eyeSpotTextures,
                              &FishDesign::pectoralBandTextures, &FishDesign::upperLipTextures, &FishDesign::lowerLipTextures};
    constexpr std::array Lists{&SkinTextureSet::primary, &SkinTextureSet::offset, &SkinTextureSet::secondary, &SkinTextureSet::overlay};
    for (const auto& texture : textures) {
        auto& list = design.*Sets.at(std::size_t(texture.use)).*Lists.at(std::size_t(texture.channel));
        list.push_back(
            {.entryId = Masks::IdOf(texture.mask), .color = texture.colour, .blendMode = texture.blendMode, .size = texture.size});
    }
}

// The body

/// Levels are spread evenly over the unrolled flank. Beyond the body both coordinates run on in a straight line.
Vector2 PlaceOnBody(const FishDesign& design, const Vector2& place) {
    auto x = Mathf::Clamp(place.x, 0.5f, 99.5f);
    auto flank = ShapeUtil::GetCrossingRange(design.sideOutline, x);
    auto back = ShapeUtil::ScaleToPart(design, {x, flank.low});
    auto belly = ShapeUtil::ScaleToPart(design, {x, flank.high});
    return {back.x + place.x - x, back.y + (belly.y - back.y) * place.y};
}

void AddScales(FishDesign& design, PatternPainter& body, const ScaleFacts& facts, ScaleTexture& texture, MaterialEntryId heights) {
    texture = {.columns = facts.columns,
               .rows = facts.rows,
               .shadeAmount = 0.6f,
               .holeChance = -1,
               .jitter = 0.1f,
               .shapeTexture = Masks::TextureOf(facts.shape),
               .columnStartScale = 1.1f,
               .columnEndScale = 0.65f,
               .rowStartScale = 0.7f,
               .rowEndScale = 0.7f,
               .curveExponent = 1.5f};
    auto styleOf = [&](MaterialEntryId entry, const Color& ground, const Color& pattern, LayerBlendMode blendMode) {
        return FixedStyle(design, {.name = "Scales",
                                   .hasSecondTexture = true,
                                   .tint = ground,
                                   .secondTint = pattern,
                                   .size = {design.shapeMeasures.length, design.shapeMeasures.height},
                                   .secondTextureId = entry,
                                   .blendMode = blendMode});
    };

    // They begin and end gently. The front edge leaves room for the gill cover, and the upper and lower one lie just off the body.
    auto top = facts.fromLevel > 0 ? facts.fromLevel : -0.06f;
    auto bottom = facts.toLevel < 1 ? facts.toLevel : 1.06f;
    auto middle = (top + bottom) / 2;
    Places around{{facts.from + 6, middle}, {facts.from - 1, top}, {45, top}, {83, top}, {92, middle}, {83, bottom}, {45, bottom},
                  {facts.from + 3, bottom}};
    // A child gets the shape of its scales from the parent that it is nearer to, so it needs that parent's marking too.
    auto& surface = body.Add({.group = MarkingGroup::Dominant, .shape = Area{.around = around, .rim = 7}});
    body.AddLayer(surface, MarkingChannel::Offset, Mask::Fade,
                  styleOf(heights, Color::clear, {0, 0, 0, facts.relief}, LayerBlendMode::Normal));
    body.AddLayer(surface, MarkingChannel::Secondary, Mask::Fade,
                  styleOf(heights + 1, Color::black, Color::white, LayerBlendMode::Multiply));

    // Each scale is a little lighter or darker than its neighbours, whatever marking it is part of, and darkest along its rim.
    auto rims = facts.rims;
    rims.a = std::min(0.24f + 1.2f * rims.a, 1.0f);
    body.AddLayer(surface, MarkingChannel::Primary, Mask::Fade, styleOf(heights + 1, rims, {1, 1, 1, 0.05f}, LayerBlendMode::Normal));
}

StyleId GroundOf(const SkinFacts& facts) { return facts.styles.empty() ? WhiteStyle : 0; }

void SetSkinGround(FishDesign& design, PatternPainter& painter, const SkinFacts& facts) {
    painter.SetGround(MarkingChannel::Primary, GroundOf(facts));
    painter.SetGround(MarkingChannel::Secondary, FixedColour(design, "Sheen", SheenColour(facts.sheen)));
}

/// The ground's colour once more, strongest on the belly. It shows on children alone: one that has its ground from one parent and
/// this from the other wears all colours between theirs. The tail keeps the ground, as its fin does.
void AddUndercoat(FishDesign& design, PatternPainter& body, const SkinFacts& facts) {
    auto tint = design.GetSkinStyle(GroundOf(facts))->tint;
    auto& coat = body.Add({.group = MarkingGroup::Undercoat, .shape = Patch{{32, 1}, {124, 2 * design.shapeMeasures.height}}});
    body.AddLayer(coat, MarkingChannel::Primary, Mask::Glow, FixedColour(design, "Undercoat", tint));
}

/// A pit on each side of the snout, half way to the eye.
void AddNostrils(const FishDesign& design, PatternPainter& body) {
    if (design.HasEyeStalk() || design.IsWiderThanTall()) return;
    auto size = 0.55f * design.eye.radius;
    body.Add({.shape = Patch{{0.45f * design.eye.x, 0.36f}, {1.3f * size, size}}, .mask = Mask::Glow, .style = "Black", .opacity = 0.8f});
}

/// Fins are matte, so the body loses its shine where it runs into the tail fin.
void DullTail(const FishDesign& design, PatternPainter& body) {
    if (design.GetPartsWithFlags(FinKind::Caudal).empty()) return;
    body.Add({.group = MarkingGroup::Accent, .shape = Patch{{101, 0.5f}, {32, 50}}, .mask = Mask::Glow, .sheen = {{0.1f}}});
}

void DrawBody(FishDesign& design, const SkinFacts& facts) {
    if (facts.scales.size() > 2) throw ArgumentError("\"" + design.name + "\" has more than two kinds of scales.");
    PatternPainter body(design, design.bodyPattern, On::Body, [&](const Vector2& place) { return PlaceOnBody(design, place); });
    SetSkinGround(design, body, facts);
    AddUndercoat(design, body, facts);
    body.AddAll(facts.markings);
    AddNostrils(design, body);
    DullTail(design, body);
    if (!facts.scales.empty()) AddScales(design, body, facts.scales[0], design.firstScaleTexture, Masks::FirstScaleHeights);
    if (facts.scales.size() > 1) AddScales(design, body, facts.scales[1], design.secondScaleTexture, Masks::SecondScaleHeights);
    body.Finish();
}

void DrawAppendage(FishDesign& design, Appendage& appendage, const SkinFacts& facts) {
    appendage.Relink();
    Vector2 span(appendage.GetExtent().x, -appendage.GetExtent().y);
    for (auto& pattern : appendage.materialSlots) {
        PatternPainter painter(design, pattern, On::Appendages, [=](const Vector2& place) { return Vector2::Scale(place, span); });
        SetSkinGround(design, painter, facts);
        painter.AddAll(facts.markings);
        painter.Finish();
    }
}

// The head

void DrawEye(FishDesign& design, const SkinFacts& facts) {
    PatternPainter eye(design, design.eye.materialSlot, On::Eye,
                       [](const Vector2& place) { return (place - Vector2(0.5f, 0.5f)) * VisibleEye; });
    eye.SetGround(MarkingChannel::Primary, FixedColour(design, "Pupil", {0.01f, 0.015f, 0.025f}));
    eye.SetGround(MarkingChannel::Secondary, FixedColour(design, "Cornea", SheenColour({.gloss = 1})));
    eye.Add({.shape = Patch{{0.5f, 0.5f}, {104, 104}}, .mask = Mask::Iris, .style = facts.iris, .sheen = {{.gloss = 1, .metal = 0.5f}}});
    eye.AddAll(facts.markings);
    eye.Finish();
}

void DrawInside(FishDesign& design, MarkingPattern& pattern, On surface, const Color& colour, const SkinFacts& facts) {
    PatternPainter inside(design, pattern, surface, [](const Vector2& place) { return place * 100; });
    inside.SetGround(MarkingChannel::Primary, FixedColour(design, "Flesh", colour));
    inside.AddAll(facts.markings);
    inside.Finish();
}

void DrawGillLines(FishDesign& design, const Color& line) {
    auto gills = std::get_if<SideGills>(&design.gills);
    if (!gills) return;
    for (auto& cover : gills->covers) {
        cover.strokeWidthMax = std::min(0.6f, cover.outline.GetSize().x * 0.2f);
        cover.strokeWidthMin = cover.strokeWidthMax * 0.85f;
        cover.haloScale = 2.5f;
        cover.primaryFillColour = line;
        cover.primaryHaloColour = {line.r, line.g, line.b, line.a * 0.2f};
        cover.offsetFillColour = {0, 0, 0, 0.25f};
        cover.offsetHaloColour = {0, 0, 0, 0.2f};
    }
}

// Fins

Vector2 PlaceOnFin(const FishPart& fin, const Vector2& place) {
    const auto& outline = fin.outline;
    auto base = Vector2::Lerp(outline.FirstPoint(), outline.LastPoint(), place.x);
    auto edge = outline.PointAt(Mathf::Lerp(fin.startParameter, fin.endParameter, place.x));
    return base + (edge - base) * place.y - Vector2(outline.Min().x, outline.Max().y);
}

/// `gap` is the distance between two rays at the fin's edge.
Band RaysOf(const FishDesign& design, const FishPart& fin, float gap) {
    const auto& outline = fin.outline;
    auto edge = outline.Length() * (fin.endParameter - fin.startParameter);
    auto unit = fin.IsCrossPart() ? design.GetHeightRatio() : 1;
    // A band's stripes flare only as far as the outer rays do, so those of a wide fan must be broader at the root.
    auto straightness = Vector2::Distance(outline.PointAt(fin.startParameter), outline.PointAt(fin.endParameter)) / edge;
    return {.mode = BandMode::Flared, .count = std::max(Mathf::RoundToInt(edge * unit / gap), 7), .gap = 1.9f * straightness - 1};
}

/// The flesh at the fin's base, which thins out into the membrane.
Area RootOf(const FishPart& fin) {
    auto reach = Vector2::Distance(PlaceOnFin(fin, {0.5f, 0}), PlaceOnFin(fin, {0.5f, 1}));
    return {.around = {{-0.1f, -0.3f}, {0.5f, -0.3f}, {1.1f, -0.3f}, {1.1f, 0.01f}, {0.5f, 0.01f}, {-0.1f, 0.01f}}, .rim = 0.28f * reach};
}

void DrawFin(FishDesign& design, FishPart& fin, const SkinFacts& facts) {
    const auto& membrane = facts.membrane;
    auto ground = membrane.style.empty() ? GroundOf(facts) : FindStyle(design, membrane.style);
    PatternPainter painter(design, fin.patterns.front(), On(fin.kind), [&](const Vector2& place) { return PlaceOnFin(fin, place); });
    painter.SetGround(MarkingChannel::Primary, ground);
    painter.SetGround(MarkingChannel::Overlay, FixedColour(design, "Membrane", {membrane.opacity, membrane.opacity, membrane.opacity}));

    // The rays colour the fin under its markings, and their relief shows through those.
    auto rayStyle = membrane.rayStyle.empty() ? design.GetSkinStyle(ground)->name : std::string(membrane.rayStyle);
    painter.Add({.shape = RaysOf(design, fin, membrane.rayGap),
                 .style = rayStyle,
                 .sheen = {{.gloss = 0.5f}},
                 .relief = 0.9f,
                 .finOpacity = membrane.rayOpacity});
    auto isOnFlank = fin.kind == FinKind::Pectoral;
    if (!isOnFlank)
        painter.Add({.shape = RootOf(fin),
                     .style = design.GetSkinStyle(GroundOf(facts))->name,
                     .finOpacity = std::min(1.8f * membrane.opacity, 1.0f)});
    painter.AddAll(facts.markings);
    // Behind the base of a pectoral fin lies the flank, whose colours show through.
    if (isOnFlank) {
        auto& root = painter.Add({.shape = RootOf(fin)});
        painter.AddLayer(root, MarkingChannel::Overlay, Mask::Fade, FixedColour(design, "Bare", Color::black));
    }
    painter.Finish();
}

}

void DrawSkin(FishDesign& design, const SkinFacts& facts) {
    for (auto& appendage : design.appendages) appendage.RebuildOutlines();
    design.ComputeShapeMeasures();
    design.skinSurfaceValue = facts.velvet;
    design.toothRootColour = ToothRootColour;
    DrawStyles(design, facts.styles);
    DrawTextures(design, facts.textures);
    DrawBody(design, facts);
    DrawEye(design, facts);
    DrawInside(design, design.mouthPattern, On::Mouth, MouthColour, facts);
    DrawInside(design, design.gillPattern, On::Gills, GillColour, facts);
    DrawGillLines(design, facts.gillLine);
    for (auto fin : design.GetAllParts()) DrawFin(design, *fin, facts);
    for (auto& appendage : design.appendages) DrawAppendage(design, appendage, facts);
}

}
