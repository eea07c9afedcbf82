#pragma once
#include "api/IRecordService.h"
#include "records/living/WaterEffectSource.h"
#include <vector>

namespace game {

struct GroundCoatingData;
struct GroundMaterialData;

/// The ground tools that take no argument. Reshape generates the whole ground again; the others are brushes under the pointer.
enum class GroundTool : std::uint8_t { Reshape, Raise, Lower, Smooth, Exaggerate, AddCoating, RemoveCoating };

/// The result of using a ground tool. Players see its name.
enum class GroundStatus : std::uint8_t { Done, Blocked };

class IGroundService : public IRecordService, public WaterEffectSource {
public:
    /// Returns true if the tool can't be used now.
    virtual bool Blocks(GroundTool tool) const = 0;
    virtual GroundStatus Use(GroundTool tool) = 0;
    /// Returns true if the brush that paints this material over the ground's other one can't be used now.
    virtual bool BlocksPaintMaterial(const GroundMaterialData& material) const = 0;
    virtual GroundStatus PaintMaterial(const GroundMaterialData& material) = 0;

    /// Returns the coatings that suit this ground.
    virtual std::vector<Ref<GroundCoatingData>> Coatings() const = 0;
    /// Returns the coating that takes the place of a removed one, or null if the ground can't be coated.
    virtual Ref<GroundCoatingData> DefaultGroundCoatingData() const = 0;
    bool HasDefaultGroundCoatingData() const { return bool(DefaultGroundCoatingData()); }

    /// Called once the ground holds the new material. An exception undoes the exchange.
    virtual void OnMaterialReplaced(std::size_t index, const GroundMaterialData& old, const GroundMaterialData& material) = 0;
    /// Called with the coatings' services, either of which may be null. Not called for the first coating of a new or loaded ground.
    virtual void OnCoatingChanged(IRecordService* old, IRecordService* coating) = 0;
};

}
