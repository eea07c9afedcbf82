/*
 * Holds the strings and numbers by which the C++ code addresses the effect shaders.
 * `PostEffectRenderer::ChooseMaterial` takes a name from `PathShaders` with `Mode` as the index,
 * and drawing then picks passes of that shader from `EffectPasses`. A string or number here has to
 * change together with its counterpart in the shader, because the C++ compiler can't compare the
 * two. The variables are `inline`, so the source files that include them share one object for each
 * name.
 */
#pragma once
#include "engine/assets/ShaderIds.h"
#include <array>

// What the image effects share with the files in `assets/shaders/effects`. The includes there explain each uniform.
// clang-format off

namespace game::PostEffectIds {

/// In the order of `RenderPath`.
inline constexpr std::array PathShaders = {"effects/Full", "effects/Reduced", "effects/Minimal"};
// Kept out of `PathShaders`, because a position in that array is a value of `Mode`, and an entry
// added there would count as a path.
inline constexpr auto DepthMaskShader   = "effects/FocusDepthMask";
inline constexpr auto DepthMaskTag      = "Focus";
inline constexpr auto SharpMaskShader   = "effects/FocusSharpMask";
inline constexpr auto HazeShader        = "effects/Haze";

// The composite.
inline const engine::PropertyId Sharpening       = "sharpening";
inline const engine::PropertyId DitherAndRange   = "ditherAndRange";
inline const engine::PropertyId EdgeSmoothing    = "edgeSmoothing";
inline const engine::PropertyId ColourBoost      = "colourBoost";
inline const engine::PropertyId ColourLevels     = "colourLevels";
inline const engine::PropertyId FilterColour     = "filterColour";
inline const engine::PropertyId ColourMode       = "colourMode";
inline const engine::PropertyId LookupTexture    = "lookupTexture";
inline const engine::PropertyId LookupVolume     = "lookupVolume";
inline const engine::PropertyId LookupVolumeSize = "lookupVolumeSize";
inline const engine::PropertyId VignetteColour   = "vignetteColour";
inline const engine::PropertyId VignetteShape    = "vignetteShape";
inline const engine::PropertyId VignetteCentre   = "vignetteCentre";
inline const engine::PropertyId VignetteMask     = "vignetteMask";
inline const engine::PropertyId Darkness         = "darkness";
inline const engine::PropertyId BorderColour     = "borderColour";
inline const engine::PropertyId BorderShape      = "borderShape";
inline const engine::PropertyId BorderMask       = "borderMask";
inline const engine::PropertyId OutlineColour    = "outlineColour";
inline const engine::PropertyId OutlineStrength  = "outlineStrength";
inline const engine::PropertyId Fringe           = "fringe";
inline const engine::PropertyId LineView         = "lineView";
inline const engine::PropertyId TreatedFrame     = "treatedFrame";
inline const engine::PropertyId BlurSpread       = "blurSpread";

// Bloom, streaks and dirt.
inline const engine::PropertyId GlowStrength     = "glowStrength";
inline const engine::PropertyId GlowTexture      = "glowTexture";   ///< global
inline const engine::PropertyId FineWeights      = "fineWeights";
inline const engine::PropertyId CoarseWeights    = "coarseWeights";
inline const engine::PropertyId BloomTint        = "bloomTint";
inline const engine::PropertyId StreakTint       = "streakTint";
inline const engine::PropertyId BloomFarFalloff  = "bloomFarFalloff";
inline const engine::PropertyId BloomNearFalloff = "bloomNearFalloff";
inline const engine::PropertyId GlowLayerColour  = "glowLayerColour";
inline const engine::PropertyId GlowLayerDepth   = "glowLayerDepth";
inline const engine::PropertyId GlowLayerBias    = "glowLayerBias";
inline const engine::PropertyId Dirt             = "dirt";
inline const engine::PropertyId DirtTexture      = "dirtTexture";
inline const engine::PropertyId DirtLight        = "dirtLight";     ///< global
// The index is the level, from 0 to 4. The size is written out, so a sixth name doesn't compile
// until it is raised.
inline const std::array<engine::PropertyId, 5> BloomLevels = {"bloomLevel0", "bloomLevel1", "bloomLevel2", "bloomLevel3", "bloomLevel4"};

// Depth of field.
inline const engine::PropertyId FocusPlane       = "focusPlane";
inline const engine::PropertyId FocusLimits      = "focusLimits";
inline const engine::PropertyId FocusBlur        = "focusBlur";
inline const engine::PropertyId FocusBuffer      = "focusBuffer";       ///< global
inline const engine::PropertyId FocusMaskCutoff  = "focusMaskCutoff";   ///< global
inline const engine::PropertyId FocusDepthMask   = "focusDepthMask";
inline const engine::PropertyId FocusSharpMask   = "focusSharpMask";

// Luminance.
inline const engine::PropertyId Exposure          = "exposure";
inline const engine::PropertyId LuminanceHistory  = "luminanceHistory";
inline const engine::PropertyId MeasuredLuminance = "measuredLuminance";

// Shafts.
inline const engine::PropertyId ShaftsLight      = "shaftsLight";
inline const engine::PropertyId ShaftsTint       = "shaftsTint";
inline const engine::PropertyId ShaftsSource     = "shaftsSource";
inline const engine::PropertyId ShaftsPattern    = "shaftsPattern";
inline const engine::PropertyId ShaftsRays       = "shaftsRays";
inline const engine::PropertyId ShaftsFans       = "shaftsFans";    ///< two vectors
inline const engine::PropertyId ShaftsSpots      = "shaftsSpots";   ///< four vectors
inline const engine::PropertyId ShaftsRing       = "shaftsRing";

inline const engine::PropertyId Haze             = "haze";

}

namespace game::PostEffectKeywords {

// Several names, such as `Fringe`, `Dirt` and `Exposure`, also exist in `PostEffectIds` with
// another type. Code that opens both namespaces has to qualify them, or the name is ambiguous.
inline const engine::KeywordId Glow             = "GLOW";
inline const engine::KeywordId SparesHighlights = "SPARES_HIGHLIGHTS";
inline const engine::KeywordId GlowFalloff      = "GLOW_FALLOFF";
inline const engine::KeywordId GlowLayers       = "GLOW_LAYERS";
inline const engine::KeywordId Fringe           = "FRINGE";
inline const engine::KeywordId RedGreenBoost    = "RED_GREEN_BOOST";
inline const engine::KeywordId Focus            = "FOCUS";
inline const engine::KeywordId MaskedFocus      = "MASKED_FOCUS";
inline const engine::KeywordId Dirt             = "DIRT";
inline const engine::KeywordId Exposure         = "EXPOSURE";
inline const engine::KeywordId Border           = "BORDER";
inline const engine::KeywordId MaskedBorder     = "MASKED_BORDER";
inline const engine::KeywordId LookupTexture    = "LOOKUP_TEXTURE";
inline const engine::KeywordId LookupVolume     = "LOOKUP_VOLUME";
inline const engine::KeywordId ColourTint       = "COLOUR_TINT";
// Here the keyword differs from the constant's name, so a search in the shaders has to use the
// string.
inline const engine::KeywordId Outline          = "SILHOUETTES";
inline const engine::KeywordId Darkness         = "DARKNESS";
inline const engine::KeywordId RedTint          = "RED_TINT";
inline const engine::KeywordId FilmicTone       = "FILMIC_TONE";
inline const engine::KeywordId Vignette         = "VIGNETTE";
inline const engine::KeywordId MaskedVignette   = "MASKED_VIGNETTE";

}

namespace game {

/// A pass by its numbers in the shader of the full path and in those of the other two.
struct EffectPass {
    // Has to stay before `reduced`, whose default reads it: members are initialised in the order
    // of their declaration.
    int full = 0;
    // `{1}` gives 1 on all paths, while `{29, 19}` gives 29 on the full path and 19 on the others.
    int reduced = full;
};

}

/// A pass with one number has it on every path that uses it.
namespace game::EffectPasses {

// The full numbers in this namespace run from 0 to 32, each used once. The reduced ones overlap
// with them but mean other passes: 18 is `KeepLuminance` on the full path and `GlowDown` on the
// others. A number taken from the wrong member can therefore draw a valid but different pass.
inline constexpr EffectPass LineView         {0};
inline constexpr EffectPass Composite        {1};
inline constexpr EffectPass GlowAlone        {3};
inline constexpr EffectPass Fringe           {29, 19};
inline constexpr EffectPass BlurAcross       {4};
inline constexpr EffectPass BlurUp           {5};
// On the reduced paths this shares pass 18 with `GlowDown`, so a change to that shader pass
// affects both.
inline constexpr EffectPass Downsample       {22, 18};

inline constexpr EffectPass Prefilter        {2};
// The reduced paths have no separate pass for this: 2 is also the number of `Prefilter`, so the
// choice between the two makes a difference on the full path alone.
inline constexpr EffectPass SteadyPrefilter  {9, 2};
// `reduced` becomes 6 as well, but there 6 is `FocusBuffer`. Drawing this pass on a reduced path
// would need a number of its own first.
inline constexpr EffectPass CombineLevels    {6};
inline constexpr EffectPass GlowDown         {7, 18};
// Shares 13 with `Add` on the reduced paths, while the full path keeps 8 and 11 apart.
inline constexpr EffectPass GlowUp           {8, 13};
inline constexpr EffectPass FinishStreak     {10, 14};
inline constexpr EffectPass Add              {11, 13};
inline constexpr EffectPass Shafts           {20, 16};
inline constexpr EffectPass ShaftsOverGlow   {21, 17};

// The reduced numbers 6, 7 and 8 of this and the next two passes belong to `CombineLevels`,
// `GlowDown` and `GlowUp` on the full path.
inline constexpr EffectPass FocusBuffer      {12, 6};
inline constexpr EffectPass FocusDebug       {13, 7};
inline constexpr EffectPass FocusBokeh       {14, 8};
inline constexpr EffectPass FocusBlur        {19, 15};
// The default copies 23 into `reduced`, though the reduced numbers written out here end at 19. The
// copy alone doesn't show that those shaders have such a pass; the same holds for the highlights
// and the outline.
inline constexpr EffectPass SpreadAcross     {23};
inline constexpr EffectPass SpreadUp         {24};
inline constexpr EffectPass FindHighlights   {30};
inline constexpr EffectPass AddHighlights    {31};
inline constexpr EffectPass GrowHighlights   {32};

// The four luminance passes follow each other in both numberings, 15 to 18 and 9 to 12, so a pass
// inserted among them in a shader shifts the later ones.
inline constexpr EffectPass FirstLuminance   {15, 9};
inline constexpr EffectPass HalveLuminance   {16, 10};
inline constexpr EffectPass AdaptLuminance   {17, 11};
inline constexpr EffectPass KeepLuminance    {18, 12};

inline constexpr EffectPass FindOutline      {25};
inline constexpr EffectPass OutlineAcross    {26};
inline constexpr EffectPass OutlineUp        {27};
inline constexpr EffectPass DrawOutline      {28};

}

// clang-format on
