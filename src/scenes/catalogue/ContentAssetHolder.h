#pragma once
#include "base/LazyValue.h"
#include "engine/assets/Texture.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include <tuple>
#include <vector>

namespace game {

enum class DosingUnitKind : std::int32_t;
enum class FilterMediumKind : std::uint8_t;
enum class RegulatorKind : std::int32_t;
enum class SupplyItemKind : std::int32_t;
enum class SupplyKind : std::int32_t;
enum class TreatmentKind : std::int32_t;
enum class WaterChangerKind : std::int32_t;
enum class WaterFilterKindCode : std::uint8_t;
enum class WaterRecipeKind : std::int32_t;

/// One kind of device or item, with its picture.
template <class Kind> struct KindAsset {
    Kind kind{};
    mutable LazyValue<Ref<engine::Texture>> image;
    engine::Color32 colour;   ///< the picture's main colour
};
template <class Kind> using KindAssets = std::vector<KindAsset<Kind>>;

/// Lists the devices of the game and the items that go into them. There is one in the scene; `DeviceStock::AddToScene` puts it there.
class ContentAssetHolder : public engine::Component {
public:
    /// Returns an empty reference when the scene has none.
    static Ref<ContentAssetHolder> Instance();

    /// A list must not change once the catalogue has read it.
    template <class Kind> KindAssets<Kind>& List() { return std::get<KindAssets<Kind>>(lists_); }

    /// Returns the picture of the first row of that kind, or an empty reference.
    template <class Kind> Ref<engine::Texture> GetImage(Kind kind) {
        for (auto& row : List<Kind>())
            if (row.kind == kind) return row.image.Value();
        return {};
    }

private:
    std::tuple<KindAssets<FilterMediumKind>, KindAssets<SupplyItemKind>, KindAssets<TreatmentKind>, KindAssets<WaterRecipeKind>,
               KindAssets<WaterFilterKindCode>, KindAssets<SupplyKind>, KindAssets<DosingUnitKind>, KindAssets<WaterChangerKind>,
               KindAssets<RegulatorKind>>
        lists_;
};

}
