#include "content/BuiltInControls.h"
#include "api/IGameState.h"
#include "api/IGameStateService.h"
#include "content/tanks/BuiltInKindSets.h"
#include "content/tanks/GreyPreviews.h"
#include "engine/assets/ImageConversion.h"
#include "engine/assets/Texture2D.h"
#include "modules/dressing/DressingData.h"
#include "modules/ground/GroundMaterialData.h"
#include "state/target/TargetRef.h"
#include "tank/ITank.h"
#include "water/VesselShape.h"

namespace game {

using namespace engine;
using CommandStatus::Done, CommandStatus::Refused, CommandStatus::Unavailable;

namespace {

constexpr float LongestDrag = 100;
constexpr std::string_view NameWithoutBrush = "2";

/// A brush's size is a number of fiftieths of the tank's litres.
float Fiftieths(int count, const VesselShape& tank) { return tank.Litres() * float(count) / 50; }

FloatRange RangeFor(const CatalogueData& entry, const FloatRange& range) {
    return entry.identity.GetKey() == NameWithoutBrush ? FloatRange() : range;
}

BrushSetting SizeSetting(int initial, const VesselShape& tank, const CatalogueData& entry) {
    return {.range = RangeFor(entry, {Fiftieths(5, tank), Fiftieths(10, tank)}), .initial = Fiftieths(initial, tank)};
}

BrushSetting ShareSetting(float initial, const CatalogueData& entry) { return {.range = RangeFor(entry, {0, 1}), .initial = initial}; }

}

CommandStatus BuiltInControls::CheckCameraPan(const CameraCommand& command) const {
    return std::holds_alternative<PointerDrag>(command) ? Done : Unavailable;
}

CommandStatus BuiltInControls::ApplyCameraPan(const CameraCommand& command) {
    auto drag = std::get_if<PointerDrag>(&command);
    if (!drag) return Unavailable;
    return drag->delta.Magnitude() > LongestDrag ? CommandStatus::Limited : Done;
}

CommandStatus BuiltInControls::CheckCameraTurn(const CameraCommand& command) const {
    return std::holds_alternative<ScrollInput>(command) ? Unavailable : Done;
}

CommandStatus BuiltInControls::ApplyCameraTurn(const CameraCommand& command) {
    if (auto step = std::get_if<StepCommand>(&command)) return std::abs(step->amount) > 1 ? CommandStatus::Limited : Done;
    auto drag = std::get_if<PointerDrag>(&command);
    return drag && drag->delta.Magnitude() < LongestDrag ? Done : Unavailable;
}

CommandStatus BuiltInControls::CheckCameraZoom(const CameraCommand& command) const {
    return std::holds_alternative<ScrollInput>(command) ? Done : Refused;
}

GroundBrushSettings BuiltInControls::GetGroundBrushSettings(const VesselShape& tank,
                                                            std::span<const GroundMaterialData* const> materials) const {
    if (materials.empty()) throw IndexError("The ground has no material.");
    auto& first = *materials.front();
    return {.radius = SizeSetting(7, tank, first), .strength = ShareSetting(0.2f, first)};
}

DressingBrushSettings BuiltInControls::GetDressingBrushSettings(const VesselShape& tank, const DressingData& dressing) const {
    return {.radius = SizeSetting(7, tank, dressing), .strength = SizeSetting(5, tank, dressing), .falloff = ShareSetting(0.4f, dressing)};
}

ViewSetting BuiltInControls::GetViewSetting(WallSide side) const {
    // Front, back, left and right.
    const ViewSetting settings[] = {
        {.isHidden = false},
        {.screenPoint = {100, 100}},
        {.screenPoint = {100, 100}},
        {.screenPoint = {800, 600}, .rotation = Quaternion::AngleAxis(230, Vector3::down), .isHidden = false},
    };
    return std::size_t(side) < std::size(settings) ? settings[std::size_t(side)] : ViewSetting();
}

std::optional<ThumbnailRecord> BuiltInControls::CaptureSubject() const {
    auto game = context_.Resolve<IGameStateService>().CurrentGameState();
    auto tank = game ? game->GetTarget().GetTank() : nullptr;
    if (!tank) return {};
    auto grey = New<GreyPreviews>()->GetTexture();
    return ThumbnailRecord{tank->GetIdentity(), ImageConversion::EncodeToPNG(*grey), grey->Width(), grey->Height()};
}

VesselShape BuiltInControls::GetReferenceShape() const { return VesselShape::Box(100, 100, 100); }

std::vector<Ref<KindSet>> BuiltInControls::GetFixedKindGroups(GameListKind list) const { return BuiltInKindSets::WithoutTank(list); }

void BuiltInControls::OpenShowcase(const std::function<void()>& onReady) {
    if (onReady) onReady();
}

}
