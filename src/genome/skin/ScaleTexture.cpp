/*
 * Blends two settings for a pattern of scales into one, field by field, apart from the shape,
 * which comes whole from one of the two.
 */
#include "genome/skin/ScaleTexture.h"
#include "engine/math/Mathf.h"

namespace game {

using namespace engine;

ScaleTexture ScaleTexture::Lerp(const ScaleTexture& a, const ScaleTexture& b, float t) {
    // Takes a pointer to a member, so whole and fractional fields share one formula. Columns of 10
    // and 20 at t = 0.3 blend to 13.
    auto blend = [&](auto field) { return Mathf::Lerp(float(a.*field), float(b.*field), t); };
    return {.columns = Mathf::RoundToInt(blend(&ScaleTexture::columns)),
            .rows = Mathf::RoundToInt(blend(&ScaleTexture::rows)),
            .shadeAmount = blend(&ScaleTexture::shadeAmount),
            .holeChance = blend(&ScaleTexture::holeChance),
            .jitter = blend(&ScaleTexture::jitter),
            .shapeTexture = t > 0.5f ? b.shapeTexture : a.shapeTexture,
            .columnStartScale = blend(&ScaleTexture::columnStartScale),
            .columnEndScale = blend(&ScaleTexture::columnEndScale),
            .rowStartScale = blend(&ScaleTexture::rowStartScale),
            .rowEndScale = blend(&ScaleTexture::rowEndScale),
            .curveExponent = blend(&ScaleTexture::curveExponent)};
}

}
