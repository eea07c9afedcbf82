#pragma once
#include "engine/assets/ShaderFile.h"
#include "engine/graphics/DrawCall.h"
#include "engine/graphics/device/GlObject.h"

namespace engine {

/// Returns the linked program of a pass with the keywords defined. For `DrawOutput::Depth` it discards the same fragments, and computes
/// no colours. Throws `DataFormatException` with file and line.
GlObject CompileVariant(const ShaderFile& file, const ShaderPass& pass, const KeywordSet& keywords, DrawOutput output);

}
