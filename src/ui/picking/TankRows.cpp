#include "ui/picking/TankRows.h"
#include "api/IStoredAsset.h"
#include "api/IUnitChoices.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/filters/WaterFilterSet.h"
#include "modules/fish/FishSet.h"
#include "tank/TankSet.h"
#include "text/measures/MeasureText.h"
#include "text/messages/TankMessages.h"

namespace game {

Text TankTexts::Size(const TankShape& shape, ServiceContainer& context) {
    const MeasureText measure(Measure::Length, context);
    auto box = shape.AsBox();
    std::vector<float> sides;
    if (box) sides = {box->length, box->width, box->height};
    else if (auto cylinder = shape.AsCylinder()) sides = {cylinder->diameter, cylinder->height};
    std::string text;
    for (auto side : sides) text += (text.empty() ? "" : " × ") + measure.FormatNumber(side)->GetString();
    const Unit unit = context.Resolve<IUnitChoices>().Units().length;
    return SizeLine(New<PlainText>(text + ' ' + unit.Name(1, UnitForm::Symbol, context)->GetString()), context);
}

Text TankTexts::Status(const ITank& tank) {
    const auto origin = tank.GetOrigin();
    const bool isReadyMade = origin == TankOrigin::BuiltIn || origin == TankOrigin::ReadyMade;
    return LocalizedText::Create(IsOwn(origin)          ? "Tank.OwnStatus"
                                 : IsDownloaded(origin) ? "Tank.WorkshopStatus"
                                 : isReadyMade          ? "Tank.ReadyMadeStatus"
                                                        : "Tank.PlainStatus",
                                 tank.Context());
}

}
