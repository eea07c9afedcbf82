#pragma once
#include "engine/assets/ShaderIds.h"

// The one table of the names that the game's code shares with the files in `assets/shaders`. Add rows at the place of their topic.
// clang-format off

/// For `Shader::Find`.
namespace game::Shaders {

// The layers of a fish's skin; `ShaderKind` numbers them.
inline constexpr auto AtlasSlot            = "baking/AtlasSlot";
inline constexpr auto VertexColour         = "baking/VertexColour";
inline constexpr auto Combine              = "baking/Combine";
inline constexpr auto Decal                = "baking/Decal";
inline constexpr auto Tiled                = "baking/Tiled";
inline constexpr auto OffsetDecal          = "baking/OffsetDecal";
inline constexpr auto OffsetTiled          = "baking/OffsetTiled";
inline constexpr auto Spare                = "baking/Spare";
inline constexpr auto PatternedDecal       = "baking/PatternedDecal";
inline constexpr auto OffsetPatternedDecal = "baking/OffsetPatternedDecal";
inline constexpr auto PatternedFill        = "baking/PatternedFill";
inline constexpr auto Scales               = "baking/Scales";

// The textures of a generated model.
inline constexpr auto ModelColours         = "baking/ModelColours";
inline constexpr auto ModelNormals         = "baking/ModelNormals";

// Blits and flat drawing.
inline constexpr auto FinishNormals        = "tools/FinishNormals";
inline constexpr auto GrowEdges            = "tools/GrowEdges";
inline constexpr auto Recolour             = "tools/Recolour";
inline constexpr auto Region               = "tools/Region";
inline constexpr auto Soften               = "tools/Soften";
inline constexpr auto Sprite               = "tools/Sprite";

// The scene around a tank.
inline constexpr auto Sky                  = "places/Sky";
inline constexpr auto ShowcaseBackdrop     = "places/ShowcaseBackdrop";
inline constexpr auto TankBase             = "places/TankBase";

// A tank's glass and walls.
inline constexpr auto Glass                = "glass/Glass";
inline constexpr auto GlassEdge            = "glass/GlassEdge";
inline constexpr auto BackedPane           = "glass/BackedPane";
inline constexpr auto MirrorWall           = "glass/MirrorWall";
inline constexpr auto CoatedWall           = "glass/CoatedWall";
inline constexpr auto CoatingOverlay       = "glass/CoatingOverlay";
inline constexpr auto GradientWall         = "glass/GradientWall";
inline constexpr auto ImageWall            = "glass/ImageWall";

// The water's surface.
inline constexpr auto SurfaceAbove         = "water/SurfaceAbove";
inline constexpr auto SurfaceBelow         = "water/SurfaceBelow";
inline constexpr auto Ripples              = "water/Ripples";
inline constexpr auto CausticsProjector    = "places/CausticsProjector";

// A dive site.
inline constexpr auto OpenWater            = "dive/OpenWater";   ///< what lies beyond the diver's sight, on any mesh
inline constexpr auto DiveSurface          = "dive/Surface";
inline constexpr auto DiveShell            = "dive/Shell";
inline constexpr auto Shoal                = "dive/Shoal";
inline constexpr auto SurfaceSpeck         = "dive/SurfaceSpeck";

// The room around a tank.
inline constexpr auto Room                 = "places/Room";
inline constexpr auto Outdoors             = "places/Outdoors";
inline constexpr auto ShadeProjector       = "places/ShadeProjector";

// Light in the water.
inline constexpr auto Caustics             = "water/Caustics";
inline constexpr auto Shadows              = "water/Shadows";
inline constexpr auto SuspendedParticles   = "water/SuspendedParticles";
inline constexpr auto SurfaceRays          = "water/SurfaceRays";
inline constexpr auto Lamp                 = "things/Lamp";
inline constexpr auto Depth                = "tools/Depth";

// The ground.
inline constexpr auto Ground                 = "ground/Ground";
inline constexpr auto TessellatedGround      = "ground/TessellatedGround";
inline constexpr auto GroundDepth            = "ground/GroundDepth";
inline constexpr auto TessellatedGroundDepth = "ground/TessellatedGroundDepth";
inline constexpr auto GroundBottom           = "ground/Bottom";
inline constexpr auto Dust                   = "ground/Dust";

// Things in a tank.
inline constexpr auto Override             = "things/Override";
inline constexpr auto Model                = "things/Model";
inline constexpr auto ModelLeaves          = "things/ModelLeaves";
inline constexpr auto Plant                = "things/Plant";
inline constexpr auto ReliefWall           = "things/ReliefWall";
inline constexpr auto Bubble               = "things/Bubble";
inline constexpr auto MarkerColumn         = "things/MarkerColumn";   ///< in its `HighlightColour`
inline constexpr auto Flake                = "things/Flake";

// The gizmo.
inline constexpr auto GizmoHandle          = "gizmo/Handle";
inline constexpr auto GizmoBackdrop        = "gizmo/Backdrop";

// The pieces of a dressing, by their shape.
inline constexpr auto DressingCopies       = "dressing/Copies";
inline constexpr auto DressingStrands      = "dressing/Strands";
inline constexpr auto DressingCones        = "dressing/Cones";
inline constexpr auto DressingRosettes     = "dressing/Rosettes";
inline constexpr auto DressingLathes       = "dressing/Lathes";
inline constexpr auto DressingStars        = "dressing/Stars";

// Living things.
inline constexpr auto FishSkin             = "creatures/FishSkin";
inline constexpr auto FishFins             = "creatures/FishFins";

}

/// For `Camera::SetReplacementShader`.
namespace game::ShaderTags {

inline constexpr auto Shape = "Shape";   ///< `Solid` or `Cutout`: how a thing casts its shadow

}

/// For `Material::SetShaderPassEnabled`.
namespace game::ShaderPasses {

inline constexpr auto Highlight = "Highlight";   ///< marks what the player has chosen
inline constexpr auto CutFaces = "CutFaces";     ///< closes the furniture that the camera cuts open

}

namespace game::ShaderKeywords {

// Global; the render manager's fields say when each is on.
inline const engine::KeywordId SurfaceDetail      = "SURFACE_DETAIL";
inline const engine::KeywordId LightEffects       = "LIGHT_EFFECTS";
inline const engine::KeywordId SimpleShading      = "SIMPLE_SHADING";
inline const engine::KeywordId FineShading        = "FINE_SHADING";
inline const engine::KeywordId DiveSite           = "DIVE_SITE";
inline const engine::KeywordId DiveWater          = "DIVE_WATER";
inline const engine::KeywordId OutsideCapture     = "OUTSIDE_CAPTURE";
inline const engine::KeywordId Thumbnail          = "THUMBNAIL";
inline const engine::KeywordId TwoSidedReflection = "TWO_SIDED_REFLECTION";
inline const engine::KeywordId OneSidedReflection = "ONE_SIDED_REFLECTION";
inline const engine::KeywordId RoomOutsideView    = "ROOM_OUTSIDE_VIEW";
inline const engine::KeywordId RaySources         = "RAY_SOURCES";   ///< on while the second camera of a `SecondaryCameraComposite` renders

// A placed item. It fades by `Weak`.
inline const engine::KeywordId Overlay            = "OVERLAY";   ///< it is coated
inline const engine::KeywordId Cutout             = "CUTOUT";    ///< of `Shaders::Override`: the texture's alpha is an outline

// A dressing.
inline const engine::KeywordId OnGround           = "ON_GROUND";

// A marking layer's first three parameters. Each needs `MaskMin` and `MaskMax`.
inline const engine::KeywordId Outline            = "OUTLINE";   ///< with `OutlineWidth` and `OutlineColour`
inline const engine::KeywordId Blur               = "BLUR";      ///< with `BlurRadius`
inline const engine::KeywordId Ragged             = "RAGGED";    ///< with `Raggedness`

// The ground, while its maps from above are rendered.
inline const engine::KeywordId CaptureColours     = "CAPTURE_COLOURS";
inline const engine::KeywordId CaptureNormals     = "CAPTURE_NORMALS";

// A fish's skin and fins.
inline const engine::KeywordId Weak               = "WEAK";         ///< with `Weakness`
inline const engine::KeywordId Stamped            = "STAMPED";      ///< with `StampTexture`
inline const engine::KeywordId FixedPose          = "FIXED_POSE";   ///< posed for a picture, and lit a little from the front

}

namespace game::ShaderProperties {

inline const engine::PropertyId MainTexture      = "mainTexture";
inline const engine::PropertyId NormalTexture    = "normalTexture";
inline const engine::PropertyId Region           = "region";             ///< x, y, width and height in `MainTexture`

// A plant.
inline const engine::PropertyId PatchTexture     = "patchTexture";       ///< where leaves wither and are coated first

// Every layer of a bake.
inline const engine::PropertyId CommonStrength   = "commonStrength";     ///< the layer's opacity
inline const engine::PropertyId SourceBlend      = "sourceBlend";
inline const engine::PropertyId DestinationBlend = "destinationBlend";
inline const engine::PropertyId BlendSign        = "blendSign";          ///< 1 raises a relief, -1 engraves it

// The fins' opacity, which `Combine` joins to the colours in `MainTexture`.
inline const engine::PropertyId OpacityTexture   = "opacityTexture";

// The mask in `MainTexture` that gives a layer its shape.
inline const engine::PropertyId MaskChannel      = "maskChannel";
inline const engine::PropertyId MaskOffset       = "maskOffset";
inline const engine::PropertyId MaskScale        = "maskScale";
inline const engine::PropertyId MaskMin          = "maskMin";            ///< the corners of the mask's rectangle in its atlas
inline const engine::PropertyId MaskMax          = "maskMax";
inline const engine::PropertyId OutlineWidth     = "outlineWidth";       ///< in texels of the mask
inline const engine::PropertyId OutlineColour    = "outlineColour";
inline const engine::PropertyId BlurRadius       = "blurRadius";         ///< in texels of the mask
inline const engine::PropertyId Raggedness       = "raggedness";         ///< 0 to 1

// The repeating mask that a patterned style fills its shape with.
inline const engine::PropertyId PatternTexture   = "patternTexture";
inline const engine::PropertyId PatternChannel   = "patternChannel";
inline const engine::PropertyId PatternColour    = "patternColour";      ///< where the pattern is white: a style's second tint
inline const engine::PropertyId GroundColour     = "groundColour";       ///< where it is black: the first tint
inline const engine::PropertyId PatternDirection = "patternDirection";   ///< a tile's size in the part's texture, then (1, 0), or (0, 1) to swap the axes
inline const engine::PropertyId PatternOffset    = "patternOffset";
inline const engine::PropertyId PatternScale     = "patternScale";

/// One of the two layers that are baked onto a generated model.
struct ModelLayer {
    engine::PropertyId colours;    ///< alpha is the height
    engine::PropertyId normals;
    engine::PropertyId tiling;     ///< tiles per centimetre
    engine::PropertyId offsets;    ///< three, in tiles: for the projections along x, y and z
    engine::PropertyId range;      ///< the start and the span of its heights
    engine::PropertyId rotation;   ///< sine and cosine
};
inline const ModelLayer FirstModelLayer  {"firstColours",  "firstNormals",  "firstTiling",  "firstOffsets",  "firstRange",  "firstRotation"};
inline const ModelLayer SecondModelLayer {"secondColours", "secondNormals", "secondTiling", "secondOffsets", "secondRange", "secondRotation"};

// A fish's skin and fins. `MainTexture`, `NormalTexture` and `SheenTexture` hold its `DesignTextureSet`.
inline const engine::PropertyId SheenTexture     = "sheenTexture";
inline const engine::PropertyId SurfaceValue     = "surfaceValue";       ///< 0 is wet and smooth, 1 is velvet
inline const engine::PropertyId Weakness         = "weakness";           ///< 0 to 1: the colours fade
inline const engine::PropertyId StampTexture     = "stampTexture";       ///< the player's stamps, in the side view
inline const engine::PropertyId HighlightColour  = "highlightColour";    ///< of `ShaderPasses::Highlight`

// A placed item. `MainTexture` holds colours and heights; `SurfaceValue` is 1 for a coral.
inline const engine::PropertyId Gloss                = "gloss";
inline const engine::PropertyId Glaze                = "glaze";              ///< 1 mirrors its surroundings a little
inline const engine::PropertyId OverlayTexture       = "overlayTexture";     ///< the first coating's colours
inline const engine::PropertyId OverlaySecondTexture = "overlaySecondTexture";
inline const engine::PropertyId OverlayStrength      = "overlayStrength";    ///< repeats of both in one unit
inline const engine::PropertyId OverlayAmount        = "overlayAmount";      ///< the share that the first covers
inline const engine::PropertyId OverlayThreshold     = "overlayThreshold";   ///< the share that the second covers
inline const engine::PropertyId OverlaySign          = "overlaySign";        ///< 1 starts in the light, -1 in the hollows
inline const engine::PropertyId OverlaySecondSign    = "overlaySecondSign";
inline const engine::PropertyId MarkPosition         = "markPosition";       ///< of the brush's spot, in the world
inline const engine::PropertyId MarkRadius           = "markRadius";         ///< 0 highlights the whole item
inline const engine::PropertyId MarkIntensity        = "markIntensity";

// A relief wall. Its first surface, its coatings and its highlight are set as an item's.
inline const engine::PropertyId BlendedColours = "blendedColours";   ///< of the second surface
inline const engine::PropertyId BlendedNormals = "blendedNormals";
inline const engine::PropertyId GrainNormals   = "grainNormals";
inline const engine::PropertyId GrainRatio     = "grainRatio";       ///< repeats of the grain in one of the first surface

// A dressing. It also has `MainTexture` and `Gloss`.
inline const engine::PropertyId DressingValue = "swaySpeed";
inline const engine::PropertyId DressingScale = "swayReach";
inline const engine::PropertyId DressingTint  = "coatingTint";    ///< alpha is the share that it covers
inline const engine::PropertyId AccentColour  = "accentColour";   ///< of tips, mouths and veins
inline const engine::PropertyId BaseColour    = "baseColour";     ///< for pieces without colours of their own
inline const engine::PropertyId Translucency  = "translucency";
inline const engine::PropertyId Flatness      = "flatness";   ///< of a funnel; 1 makes it a disc

// A lamp over a tank.
inline const engine::PropertyId LampColour       = "lampColour";
inline const engine::PropertyId LampFaceHeight   = "lampFaceHeight";     ///< of its underside, in the world
inline const engine::PropertyId LampMarked       = "lampMarked";         ///< 1 for the selected lamp
inline const engine::PropertyId LampSurroundings = "lampSurroundings";   ///< what its housing reflects

// The ground; the files in `include/ground` explain them.
inline const engine::PropertyId FirstColours      = "firstColours";
inline const engine::PropertyId SecondColours     = "secondColours";
inline const engine::PropertyId FirstNormals      = "firstNormals";
inline const engine::PropertyId SecondNormals     = "secondNormals";
inline const engine::PropertyId FirstRelief       = "firstRelief";
inline const engine::PropertyId SecondRelief      = "secondRelief";
inline const engine::PropertyId TileFrequencies   = "tileFrequencies";
inline const engine::PropertyId TessellationScale = "tessellationScale";
inline const engine::PropertyId FirstCoating      = "firstCoating";
inline const engine::PropertyId SecondCoating     = "secondCoating";
inline const engine::PropertyId CoatingScale      = "coatingScale";
inline const engine::PropertyId BrushPosition     = "brushPosition";
inline const engine::PropertyId BrushSize         = "brushSize";
inline const engine::PropertyId BrushHardness     = "brushHardness";

// A handle of the gizmo.
inline const engine::PropertyId HandleColour     = "handleColour";
inline const engine::PropertyId HandleWidth      = "handleWidth";        ///< a line's radius, in its mesh's units; 0 for a square
inline const engine::PropertyId HandleCentre     = "handleCentre";       ///< the gizmo's, in the world
inline const engine::PropertyId HandleDepthLimit = "handleDepthLimit";   ///< it fades this far behind that centre

// The sky.
inline const engine::PropertyId EnvironmentLight = "environmentLight";   ///< 1 is full day

// The showcase's backdrop.
inline const engine::PropertyId ScreenScale      = "screenScale";        ///< the size of its grain follows this

// The rays that a diver sees near the surface.
inline const engine::PropertyId FrameTexture     = "frameTexture";       ///< that they are added to
inline const engine::PropertyId RaySamples       = "raySamples";
inline const engine::PropertyId RayLength        = "rayLength";
inline const engine::PropertyId RayStrength      = "rayStrength";
inline const engine::PropertyId RayDecay         = "rayDecay";
inline const engine::PropertyId RayOrigin        = "rayOrigin";          ///< in the image, in red and green

// A room. It also has `MainTexture`.
inline const engine::PropertyId GlossTexture      = "glossTexture";
inline const engine::PropertyId DayLightTexture   = "dayLightTexture";     ///< half the light by day
inline const engine::PropertyId NightLightTexture = "nightLightTexture";   ///< half the light at night
inline const engine::PropertyId DayTint        = "dayTint";
inline const engine::PropertyId NightTint      = "nightTint";
inline const engine::PropertyId TankGlow       = "tankGlow";
inline const engine::PropertyId ShadeColour    = "shadeColour";
inline const engine::PropertyId RoomFadeRange  = "roomFadeRange";
inline const engine::PropertyId Tint           = "tint";             ///< of the outdoors and the projectors
inline const engine::PropertyId ProjectorEdges = "projectorEdges";

// A tank's base.
inline const engine::PropertyId SurroundColour   = "surroundColour";
inline const engine::PropertyId SurroundTint     = "surroundTint";
inline const engine::PropertyId SurroundTexture  = "surroundTexture";    ///< the same image as `GlassTexture`

// A tank's glass, and mirrors.
inline const engine::PropertyId GlassColour      = "glassColour";
inline const engine::PropertyId GlassTexture     = "glassTexture";       ///< the room all around: u is the bearing, v the height
inline const engine::PropertyId GlassThickness   = "glassThickness";
inline const engine::PropertyId GlassFacingLimit = "glassFacingLimit";   ///< a pane that faces the camera more than this is hidden
inline const engine::PropertyId MirrorTexture    = "mirrorTexture";
inline const engine::PropertyId PaintTexture     = "paintTexture";       ///< shades a wall background

// The two coatings on a wall's glass; the textures are those of an `AppearanceEntry`.
struct CoatingSlot { engine::PropertyId colours, relief, growth, weight; };
inline const CoatingSlot FirstGlassCoating  = {"firstCoatingColours",  "firstCoatingRelief",  "firstCoatingGrowth",  "firstCoatingWeight"};
inline const CoatingSlot SecondGlassCoating = {"secondCoatingColours", "secondCoatingRelief", "secondCoatingGrowth", "secondCoatingWeight"};

// The water's surface, and the kernels that move its ripples.
inline const engine::PropertyId SurfaceTint          = "surfaceTint";
inline const engine::PropertyId RippleTexture        = "rippleTexture";
inline const engine::PropertyId RippleFirstState     = "heights";
inline const engine::PropertyId RippleSecondState    = "speeds";
inline const engine::PropertyId RippleSlotOut        = "shownHeights";
inline const engine::PropertyId RippleImpulseData    = "impulse";        ///< x and z from -1 to 1, and the strength
inline const engine::PropertyId RippleDeltaTime      = "deltaTime";
inline const engine::PropertyId RippleFirstConstant  = "damping";
inline const engine::PropertyId RippleSecondConstant = "stiffness";

// A dive site's surface, and its shoals.
inline const engine::PropertyId WaveTexture      = "waveTexture";
inline const engine::PropertyId WaveFrequency    = "waveFrequency";      ///< repeats of the texture in one unit
inline const engine::PropertyId WaveDistortion   = "waveDistortion";     ///< how far the waves shift the mirror's image
inline const engine::PropertyId BeatRate         = "beatRate";
inline const engine::PropertyId BodyWaves        = "bodyWaves";          ///< radians of the beat between nose and tail
inline const engine::PropertyId TailSwing        = "tailSwing";

// The outer box of a tank's base, whose edges the shader rounds.
inline const engine::PropertyId BaseMin          = "baseMin";
inline const engine::PropertyId BaseMax          = "baseMax";

// What the six key hues of a palette become.
inline const engine::PropertyId RedTarget        = "redTarget";
inline const engine::PropertyId GreenTarget      = "greenTarget";
inline const engine::PropertyId BlueTarget       = "blueTarget";
inline const engine::PropertyId YellowTarget     = "yellowTarget";
inline const engine::PropertyId MagentaTarget    = "magentaTarget";
inline const engine::PropertyId CyanTarget       = "cyanTarget";

}

// clang-format on
