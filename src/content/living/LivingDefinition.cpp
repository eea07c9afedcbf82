#include "content/living/LivingDefinition.h"
#include "records/DefinitionRules.h"
#include <cmath>

namespace game {

double SteppedStressReader::Evaluate(const RequirementEntry& requirement, double value) const {
    if (requirement.preferred.Contains(value)) return rates_.preferred;
    return requirement.tolerated.Contains(value) ? rates_.tolerated : rates_.outside;
}

static float TruncateToHundredths(float size) { return std::trunc(size * 100) / 100; }

SizeRule SeededSizeRule(const TypedValue& identity) {
    auto random = RandomFor(identity);
    float minimum = TruncateToHundredths(random.NextFloat01() + 1.2f);
    float maximum = TruncateToHundredths(random.NextFloat01() + 2.5f);
    return {.range = {minimum, maximum}, .initial = 2.5f, .referenceLitres = SizeReferenceLitres};
}

}
