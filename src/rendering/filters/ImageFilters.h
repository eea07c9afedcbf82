#pragma once
#include "rendering/filters/ImageFilter.h"

/// Every kind of image filter there is.
namespace game::ImageFilters {

const std::vector<ImageFilterKind>& All();
/// Throws `ArgumentError` for an unknown name.
const ImageFilterKind& Find(std::string_view name);
/// Adds a filter beside the camera that it is for, behind those that are there already.
Ref<ImageFilter> AddTo(engine::GameObject& camera, std::string_view name);

// One file of rows each.
std::vector<ImageFilterKind> ColourFilters();
std::vector<ImageFilterKind> BlurFilters();
std::vector<ImageFilterKind> LookupFilters();
std::vector<ImageFilterKind> StyleFilters();
std::vector<ImageFilterKind> MotionFilters();

/// The texture of thresholds that `PatternTextureFilter` loads.
inline constexpr std::string_view PatternResource = "filters/Pattern";

}
