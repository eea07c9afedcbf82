#include "scenes/game/WorldBridge.h"
#include "core/ServiceContainer.h"
#include "creatures/fish/Creature.h"
#include "editing/layout/LayoutGrid.h"
#include "engine/system/Debug.h"
#include "persistence/payloads/TextureCodec.h"
#include "rendering/RenderManager.h"
#include "scenes/catalogue/SceneCatalogue.h"
#include "scenes/game/DefinitionHandlerHostService.h"
#include "scenes/game/InputQueryService.h"
#include "scenes/game/ProgressPoller.h"
#include "scenes/game/TypedHandlerService.h"
#include "scenes/options/SceneOptions.h"
#include "scenes/tank/SceneDecoration.h"

namespace game {

using namespace engine;

const ISceneControls& WorldBridge::Controls() const { return context_.Resolve<TypedHandlerService>().Controls(); }

Vector2 WorldBridge::GetPlacementPoint() const {
    const auto point = context_.Resolve<InputQueryService>().GetPointerPosition();
    return {point.x, point.y};
}

GizmoMode WorldBridge::GizmoModeFor(GizmoOption option) {
    switch (option) {
        case GizmoOption::Move: return GizmoMode::Move;
        case GizmoOption::Turn: return GizmoMode::Rotate;
        default: return GizmoMode::Hidden;
    }
}

void WorldBridge::RunTimedOperation(SceneTransition transition) {
    auto run = [&context = context_, transition = std::move(transition)](IQueuedOperation& operation) {
        ProgressPoller::Start(context, transition, &operation);
    };
    // Only an operation with a `done` callback can be finished.
    const OperationSetup setup{.kind = OperationKind::WithTip, .run = std::move(run), .done = [](IQueuedOperation&) {}};
    context_.Resolve<TypedHandlerService>().CreateOperation(setup)->Enqueue();
}

void WorldBridge::SaveBoolOptions() { context_.Resolve<SceneOptions>().SaveBoolOptions(); }
void WorldBridge::SaveLevelOptions() { context_.Resolve<SceneOptions>().SaveLevelOptions(); }
void WorldBridge::SaveChoiceOptions() { context_.Resolve<SceneOptions>().SaveChoiceOptions(); }

const std::vector<Ref<ModelEntry>>& WorldBridge::GetAllModels() const { return context_.Resolve<SceneCatalogue>().models->All(); }

std::optional<TypedValue> WorldBridge::GetCreatureKey(const ISceneCreature& creature) const {
    if (!dynamic_cast<const Creature*>(&creature)) return {};
    // A fish's identity is its design's name, the marker and its variant.
    auto& identity = creature.GetIdentity();
    return context_.Resolve<SceneCatalogue>().creatures->Find(
        {IdentityKind::Species, identity.substr(0, identity.rfind(RenderManager::Marker))});
}

OfferStatus WorldBridge::ReportCreature(const ISceneCreature& creature) const {
    return context_.Resolve<TypedHandlerService>().SubmitRecordRequest(
        {.species = GetCreatureKey(creature).value_or(TypedValue()), .size = creature.GetSize(), .variant = creature.GetSeed()});
}

void WorldBridge::SendPlaceable(const SceneDecoration& decoration) const {
    context_.Resolve<TypedHandlerService>().ReportDecorationShown({IdentityKind::DecorationModel, decoration.Key()});
}

void WorldBridge::OnItemMoved(const IGroundPart& record) const {
    if (auto decoration = dynamic_cast<const SceneDecoration*>(&record)) SendPlaceable(*decoration);
}

std::optional<LayoutGrid> WorldBridge::LoadVolumeGrid(const Bytes& stored) const {
    auto reader = context_.Resolve<DefinitionHandlerHostService>().OpenReader(stored);
    auto grid = LayoutGrid::Read(reader);
    if (!grid) Debug::LogError("The cells of a stored layout grid don't match its counts.");
    return grid;
}

Bytes WorldBridge::SaveVolumeGrid(const LayoutGrid& grid) const {
    auto writer = context_.Resolve<DefinitionHandlerHostService>().CreateWriter();
    grid.Write(writer);
    return writer.Finish();
}

Ref<Texture2D> WorldBridge::ConvertImage(const Ref<Texture2D>& image, bool hasAlpha) const {
    auto data =
        TextureCodec::Encode(context_, image, {.option = TextureStorageOption::PackedFast, .isOpaque = !hasAlpha, .copyFirst = true});
    if (!data) return image;
    auto packed = TextureCodec::Decode(context_, data.Value(), /*markNonReadable*/ false);
    if (!packed) return image;
    Object::Destroy(image);
    return packed.Value();
}

}
