#include "text/measures/SizeText.h"
#include "api/IUnitChoices.h"
#include "core/ServiceContainer.h"
#include "text/measures/Unit.h"
#include <cmath>

namespace game {

Text SizeText(float size, ServiceContainer& context) {
    const Unit unit(context.Resolve<IUnitChoices>().Units().length);
    const double shown = unit.ToDisplay(std::trunc(size * 10) / 10);   // in whole millimetres, as where it is edited
    const bool isWhole = std::abs(shown - std::round(shown)) < 0.05;
    return unit.WithNumber(shown, shown < 10 && !isWhole ? 1 : 0, context);
}

}
