#include "world/items/DressablePart.h"
#include "engine/assets/Material.h"
#include "rendering/ShaderNames.h"
#include "world/AppearanceEntry.h"
#include "world/IGroundPart.h"
#include "world/items/ModelLibrary.h"

namespace game {

using namespace engine;

void DressablePart::ApplyAppearance() {
    auto record = Record();
    if (!record || record->GetAppearanceKey().empty()) return;
    auto coating = ModelLibrary::GetInstance()->TryGetObject(record->GetAppearanceKey());
    SetBlendTextures(coating, record->GetAppearanceAmount(), coating, 0);
}

void DressablePart::SetBlendTextures(const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                                     float secondAmount) {
    SetOverlay(0, first, firstAmount, second, secondAmount);
}

void DressablePart::SetOverlay(std::size_t index, const Ref<AppearanceEntry>& first, float firstAmount, const Ref<AppearanceEntry>& second,
                               float secondAmount) {
    if (index >= materials_.size()) return;
    auto& material = *materials_[index];
    auto takesCoating = first && (overlayForced_ || overlayLevel_ > 0.5f);
    material.SetKeyword(ShaderKeywords::Overlay, takesCoating && firstAmount > 0);
    if (!takesCoating) return;

    auto& other = second ? *second : *first;
    material.SetTexture(ShaderProperties::OverlayTexture, first->texture);
    material.SetTexture(ShaderProperties::OverlaySecondTexture, other.texture);
    if (!(firstAmount > 0)) return;
    material.SetFloat(ShaderProperties::OverlayStrength, first->overlayStrength);
    material.SetFloat(ShaderProperties::OverlayAmount, firstAmount);
    material.SetFloat(ShaderProperties::OverlaySign, first->overlayFlag ? 1 : -1);
    material.SetFloat(ShaderProperties::OverlayThreshold, second ? secondAmount : 0);
    material.SetFloat(ShaderProperties::OverlaySecondSign, other.overlayFlag ? 1 : -1);
}

}
