/*
 * Keeps one table of what players may dose, and answers from it which item kinds a treatment
 * passes and which doses and hours may be entered. Test, DoseRange and HoursRange find their row
 * through FindOffer. Empty has no row, so it passes no test and gets no range.
 * FindRenamedTreatment works apart from the table, on the names in older files.
 */
#include "modules/dosing/TreatmentData.h"
#include "base/EnumName.h"

namespace game {

namespace {
using enum TreatmentKind;
using enum ItemKind;

/// How a treatment is offered to players. Its effects on the water are in its DoseFacts.
struct Offer {
    TreatmentKind kind;
    double maxDose;
    std::array<ItemKind, 7> passes;   ///< unused entries are Always
};

// clang-format off
constexpr Offer Offers[]{
    {Ammonia,           10, {SaltWater, FreshWater, ChangesNitrogen}},
    {LowBuffer,         35, {SaltWater, FreshWater, ChangesCarbonateHardness, ChangesPh, ChangesGeneralHardness, ChangesCalcium,
                             ChangesSalinity}},
    {SecondCalcium,     50, {SaltWater, FreshWater, ChangesGeneralHardness, ChangesCalcium, ChangesSalinity}},
    {HighBuffer,        35, {SaltWater, FreshWater, ChangesCarbonateHardness, ChangesPh, ChangesGeneralHardness, ChangesCalcium,
                             ChangesSalinity}},
    {PhTarget,           1, {SaltWater, FreshWater, ChangesPh}},
    {Alkalinity,        35, {SaltWater, ChangesCarbonateHardness, ChangesPh, ChangesSalinity}},
    {Acid,              35, {SaltWater, FreshWater, ChangesCarbonateHardness, ChangesPh, ChangesSalinity}},
    {Salt,               4, {SaltWater, ChangesSalinity}},
    {Nitrate,           25, {SaltWater, FreshWater, ChangesNitrogen, ChangesSalinity}},
    {Dechlorinator,      2, {SaltWater, FreshWater, ChangesNitrogen, ChangesSalinity}},
    {Calcium,           50, {SaltWater, ChangesGeneralHardness, ChangesCalcium, ChangesSalinity}},
    {Magnesium,        100, {SaltWater, ChangesGeneralHardness, ChangesMagnesium, ChangesSalinity}},
    {SecondMagnesium,  100, {SaltWater, ChangesGeneralHardness, ChangesMagnesium, ChangesSalinity}},
    {CalciumMagnesium,  50, {SaltWater, ChangesGeneralHardness, ChangesCalcium, ChangesMagnesium, ChangesSalinity}},
};
// clang-format on
static_assert(HasRowForEachKind(Offers, /*without=*/{Empty}));

const Offer* FindOffer(TreatmentKind kind) {
    auto offer = std::find_if(std::begin(Offers), std::end(Offers), [&](auto& each) { return each.kind == kind; });
    return offer == std::end(Offers) ? nullptr : offer;
}

/// A former name is today's name with one of these endings: "SaltDose", "SaltTreatment".
constexpr std::string_view FormerEndings[]{"Dose", "Treatment"};
}

bool TreatmentData::Test(ItemKind tested) const {
    auto* offer = FindOffer(kind);
    // Short rows are padded with Always: the one for Ammonia has four such entries. Without the
    // check, Always would match them but not the full rows of LowBuffer and HighBuffer.
    return offer && tested != Always && std::find(offer->passes.begin(), offer->passes.end(), tested) != offer->passes.end();
}

DoubleRange TreatmentLimits::DoseRange(TreatmentKind kind) {
    auto* offer = FindOffer(kind);
    return offer ? DoubleRange(0, offer->maxDose) : DoubleRange::None;
}

// From one hour to a week, 168 hours, whichever row is found.
DoubleRange TreatmentLimits::HoursRange(TreatmentKind kind) { return FindOffer(kind) ? DoubleRange(1, 7 * 24) : DoubleRange::None; }

std::optional<TreatmentKind> FindRenamedTreatment(std::string_view formerName) {
    for (auto ending : FormerEndings) {
        if (!formerName.ends_with(ending)) continue;
        // "SaltDose" loses four characters here and is parsed as "Salt".
        auto kind = ParseEnumName<TreatmentKind>(formerName.substr(0, formerName.size() - ending.size()));
        // Empty is not returned: the next ending is tried, and the caller gets nothing if none
        // fits.
        if (kind != Empty) return kind;
    }
    return std::nullopt;
}

}
