#include "content/BuiltInContent.h"
#include "content/Registration.h"
#include "modules/dressing/Dressing.h"

namespace game {

namespace {

// clang-format off
constexpr NamedRow DressingRows[]{
    {"1",  "DressingShape.Pebbles"},
    {"2",  "DressingShape.SlateChips"},
    {"3",  "DressingShape.Hairgrass"},
    {"4",  "DressingShape.MossTufts"},
    {"5",  "DressingShape.Clover"},
    {"6",  "DressingShape.OakLeaves"},
    {"7",  "DressingShape.AlmondLeaves"},
    {"8",  "DressingShape.Twigs"},
    {"9",  "DressingShape.AlderCones"},
    {"10", "DressingShape.Bark"},
    {"11", "DressingShape.SnailShells"},
    {"12", "DressingShape.Seashells"},
    {"13", "DressingShape.CoralRubble"},
    {"14", "DressingShape.LavaChips"},
    {"15", "DressingShape.SeaLettuce"},
    {"16", "DressingShape.Ferns"},
    {"17", "DressingShape.GlassBeads"},
};
// clang-format on

/// Built-in dressing is not drawn: the service only counts the brush strokes.
class BuiltInDressingService final : public BuiltInService<DressingModule> {
public:
    using BuiltInService::BuiltInService;

    DressingStatus CheckPlant() const override { return DressingStatus::Done; }
    DressingStatus Plant() override { return SetCount(count_ + 1); }
    DressingStatus CheckClear() const override { return DressingStatus::Done; }
    DressingStatus Clear() override { return SetCount(std::max(0, count_ - 1)); }
    bool HasAny() const override { return count_ > 0; }
    DressingStatus ClearAll() override { return SetCount(0); }
    void OnDataChanged(const DressingData&, const DressingData&) override {}

private:
    DressingStatus SetCount(int count) {
        count_ = count;
        return DressingStatus::Done;
    }
    WaterEffect ComputeWaterEffect() const override {
        double number = NameAsNumber(GetRecord().GetLink()->GetIdentity());
        return {.nitrifyingRoom = 2 * number,
                .denitrifyingRoom = number,
                .tannin = number,
                .algaeRoom = {.hardscape = 2 * number},
                .plantSize = 100};
    }

    int count_ = 0;
};

}

void RegisterDressings(ServiceContainer& services) {
    RegisterModule<DressingModule, BuiltInDressingService>(services, Lookup::ByIdentity).AddAll(DressingModule::Source, DressingRows);
}

}
