#include "scenes/measures/RangeResponse.h"
#include <algorithm>

namespace game {

namespace {

struct PaceFactors {
    float recovery = 1;
    float suffering = 1;
};

constexpr PaceFactors FactorsOf(PaceCode pace) {
    switch (pace) {
        case PaceCode::VeryHardy: return {.recovery = 2, .suffering = 0.5f};
        case PaceCode::Hardy: return {.recovery = 1.5f, .suffering = 0.75f};
        case PaceCode::Delicate: return {.recovery = 0.75f, .suffering = 1.5f};
        case PaceCode::VeryDelicate: return {.recovery = 0.5f, .suffering = 2};
        default: return {};
    }
}

}

RangeResponse::RangeResponse(PaceCode pace, float preferredRate, float toleratedRate, float outsideRate)
    : preferredRate_(FactorsOf(pace).recovery * preferredRate),
      toleratedRate_(toleratedRate),
      outsideRate_(FactorsOf(pace).suffering * outsideRate) {}

double RangeResponse::Evaluate(const RequirementEntry& requirement, double value) const {
    auto& tolerated = requirement.tolerated;
    if (requirement.preferred.Contains(value)) return preferredRate_;
    if (tolerated.Contains(value)) return toleratedRate_;
    const float excess = std::max(float(value - tolerated.maximum), float(tolerated.minimum - value));
    return std::min(2.0f, excess / float(tolerated.maximum - tolerated.minimum) + 1) * outsideRate_;
}

}
