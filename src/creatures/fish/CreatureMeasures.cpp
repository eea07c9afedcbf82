#include "creatures/fish/CreatureMeasures.h"
#include "genome/FishDesign.h"
#include "rendering/RenderManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float Percent = 0.01f;

/// Returns a quarter more than the gap between the tips of the open jaws, as a fraction of the length.
float MouthFactor(const FishDesign& design) {
    auto* mouth = std::get_if<HingedMouth>(&design.mouth);
    if (!mouth) return 0;
    float jaw = Vector2::Distance(mouth->outline.FirstPoint(), mouth->Tip());
    float angle = (mouth->upperOpenAngle + mouth->lowerOpenAngle) * Mathf::Deg2Rad;
    return Vector2::Distance(Vector2(std::cos(angle), std::sin(angle)) * jaw, {jaw, 0}) * 1.25f * Percent;
}

}

CreatureMeasures::CreatureMeasures(const FishDesign& design, float size)
    : baseSize_(RenderManager::RoundSize(size)),
      heightFactor_(design.sideOutline.GetSize().y * Percent),
      widthFactor_(2 * design.topOutline.GetSize().y * Percent),
      mouthFactor_(MouthFactor(design)) {
    if (!std::isfinite(baseSize_) || baseSize_ <= 0) throw ArgumentRangeError("A fish needs a length of half a centimetre or more.");
    float middle = (design.sideOutline.Min().y + design.sideOutline.Max().y) / 2;
    localBounds_ = {Vector3(0, -middle * Percent * size, 0), Vector3(1, heightFactor_, widthFactor_) * (size / 2)};
}

}
