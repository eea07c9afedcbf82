/*
 * Looks up the coating named in a part's record and shows it on the part's material, provided that
 * the part takes coatings.
 */
#include "world/items/DressablePart.h"
#include "engine/assets/Material.h"
#include "world/AppearanceEntry.h"
#include "world/IGroundPart.h"
#include "world/PartMaterial.h"
#include "world/items/ModelLibrary.h"

namespace game {

using namespace engine;

void DressablePart::ApplyAppearance() {
    auto record = Record();
    if (!record || record->AppearanceKey().empty()) return;
    auto coating = ModelLibrary::GetInstance()->TryGetObject(record->AppearanceKey());
    // The same coating fills both places, the second with amount 0, so the record's amount alone
    // counts.
    SetBlendTextures(coating, record->AppearanceAmount(), coating, 0);
}

void DressablePart::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                     float secondAmount) {
    SetOverlay(0, first, firstAmount, second, secondAmount);
}

void DressablePart::SetOverlay(std::size_t index, const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                               float secondAmount) {
    if (index >= materials_.size()) return;
    auto takesCoating = overlayForced_ || overlayLevel_ > 0.5f;
    // At a level of exactly 0.5 a part that isn't forced still gets null as its first coating.
    PartMaterial::SetCoatings(*materials_[index], takesCoating ? first.Get() : nullptr, firstAmount, second.Get(), secondAmount);
}

}
