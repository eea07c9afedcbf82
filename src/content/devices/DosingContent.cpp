#include "content/Registration.h"
#include "content/devices/BuiltInDevice.h"
#include "modules/dosing/DosingTexts.h"
#include "modules/dosing/DosingUnit.h"
#include "text/messages/TreatmentTexts.h"

namespace game {

namespace {

struct TreatmentRow {
    std::string_view name;
    TreatmentKind kind;
};
// clang-format off
constexpr TreatmentRow Treatments[]{
    {"01", TreatmentKind::Ammonia},
    {"2",  TreatmentKind::LowBuffer},
    {"3",  TreatmentKind::SecondCalcium},
    {"4",  TreatmentKind::HighBuffer},
    {"5",  TreatmentKind::PhTarget},
    {"6",  TreatmentKind::Alkalinity},
    {"7",  TreatmentKind::Acid},
    {"8",  TreatmentKind::Salt},
    {"9",  TreatmentKind::Nitrate},
    {"10", TreatmentKind::Dechlorinator},
    {"11", TreatmentKind::Calcium},
    {"12", TreatmentKind::Magnesium},
    {"13", TreatmentKind::CalciumMagnesium},
    {"14", TreatmentKind::SecondMagnesium},
    {"15", TreatmentKind::Empty},
};
// clang-format on

}

void RegisterDosingUnits(ServiceContainer& services) {
    auto& treatments = RegisterTable<TreatmentData>(services, Lookup::ByName);
    for (auto& row : Treatments) {
        auto& treatment = treatments.Add<AdditiveDefinition<TreatmentData>>(IdentityKind::Treatment, row.name);
        treatment.kind = row.kind;
        treatment.nameKey = TreatmentTexts::NameKey(row.kind);
    }

    constexpr auto kind = DosingUnitKind::TripleDosingUnit;
    auto& units = RegisterModule<DosingUnitModule, BuiltInDeviceService<DosingUnitModule>>(services, Lookup::ByName);
    auto& unit = AddDevice<DosingUnitModule>(units, "01", DosingUnitTexts::NameKey(kind));
    unit.kind = kind;
    unit.treatments = treatments.FirstOfEach(DosingUnitData::TreatmentKindsOf(kind), &TreatmentData::kind);
}

}
