#pragma once
#include "modules/changers/WaterChangerData.h"
#include "modules/dosing/DosingUnitData.h"
#include "modules/filters/WaterFilterModule.h"
#include "modules/regulators/RegulatorModule.h"
#include "modules/supplies/SupplyData.h"
#include "scenes/catalogue/ContentAssetHolder.h"
#include "scenes/catalogue/entries/SceneEntry.h"

namespace game {

/// A device, or an item that goes into one: a row of one of the asset holder's lists. Its key is the name of its kind.
template <class ModuleData> struct KindEntry : SceneEntry<ModuleData> {
    Ref<engine::Texture> GetPicture(int) const override { return ContentAssetHolder::Instance()->GetImage(this->kind); }

    engine::Color32 colour;   ///< the main colour of its picture
};

/// A device or an item that suits both types of water.
template <class ModuleData> struct AnyWaterKindEntry final : KindEntry<ModuleData> {
    bool Test(ItemKind tested) const override {
        return tested == ItemKind::FreshWater || tested == ItemKind::SaltWater || ModuleData::Test(tested);
    }
};

using WaterFilterKindEntry = AnyWaterKindEntry<WaterFilterData>;
using FilterMediumKindEntry = AnyWaterKindEntry<FilterMediumData>;
using RegulatorKindEntry = AnyWaterKindEntry<RegulatorData>;
using DosingUnitKindEntry = AnyWaterKindEntry<DosingUnitData>;
using TreatmentEntry = KindEntry<TreatmentData>;
using WaterChangerKindEntry = AnyWaterKindEntry<WaterChangerData>;
using WaterRecipeKindEntry = KindEntry<WaterRecipeData>;
using SupplyKindEntry = AnyWaterKindEntry<SupplyData>;
using SupplyItemKindEntry = AnyWaterKindEntry<SupplyItemData>;

}
