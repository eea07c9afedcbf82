#include "scenes/tank/SceneDecoration.h"
#include "core/EngineObjects.h"
#include "modules/decorations/Decoration.h"
#include "scenes/catalogue/entries/ModelEntry.h"
#include "scenes/measures/WaterMeasures.h"
#include "scenes/services/CoatingServices.h"
#include "world/hosts/HostContents.h"
#include "world/hosts/HostSelection.h"
#include "world/hosts/SceneHost.h"
#include "world/items/DressablePart.h"
#include "world/items/ModelLibrary.h"
#include "world/items/ModelObject.h"
#include "world/items/RiggedModelObject.h"

namespace game {

using namespace engine;

namespace {

/// The turn of a whole step of adjusting.
constexpr float DegreesPerStep = 15;
constexpr float ShareLeftByTrimming = 0.9f;

/// The end of an item that the host doesn't wait for.
void OnModelCreated(const Ref<ScenePart>& part) {
    auto item = As<PlacedItem>(part);
    if (!Alive(item) || !item->ApplyPlacement()) return;
    item->FollowGround();
    item->GetHost()->RebuildCurrentField();
    if (auto record = item->Record()) record->OnPlaced();
}

}

SceneDecoration::SceneDecoration(const ServiceSetup<DecorationModule>& setup) : SceneBehaviour(setup) {
    state_.value.variant = setup.choice;
}
SceneDecoration::~SceneDecoration() = default;

SceneDecoration& SceneDecoration::Of(const Decoration& decoration) { return dynamic_cast<SceneDecoration&>(decoration.GetService()); }

const std::string& SceneDecoration::Key() const { return GetRecord().GetData().identity.GetKey(); }
bool SceneDecoration::IsPlant() const { return ModelLibrary::GetInstance()->HasRiggedDefinition(Key()); }

bool SceneDecoration::IsYawOnly() const {
    auto model = dynamic_cast<const ModelEntry*>(&GetRecord().GetData());
    return !model || model->isYawOnly;
}

// In the scene

void SceneDecoration::Show(SceneHost& host, ScenePartReadyHandler ready) {
    const auto& state = state_.value;
    ModelRequest request{.variant = state.variant,
                         .size = GetSize(),
                         .key = Key(),
                         .position = state.pose.value().position,
                         .rotation = Quaternion::Euler(state.pose->angles),
                         .owner = &host,
                         .dressing = state.anchors,
                         .record = this};
    request.ready = [self = WeakRef(this)](const Ref<ScenePart>& part) {
        if (auto decoration = self.Lock()) decoration->OnItemReady(part);
    };
    delivery_.Begin(ready ? std::move(ready) : OnModelCreated);

    // A group's key is no model's, whatever it reads.
    if (!GetRecord().GetData().IsGroup() && ModelLibrary::GetInstance()->GenerateModel(std::move(request))) return;
    Debug::LogWarning(GetIdentity().GetText() + " is not shown: the scene can't make " + Key() + ".");
    delivery_.Finish({});
}

void SceneDecoration::OnItemReady(const Ref<ScenePart>& part) {
    auto item = Item();
    if (!item || item != part) return;
    // The record may have changed while the item was loading.
    item->SetSize(GetSize());
    Invalidate();
    ShowCoating();
    if (auto host = item->GetHost(); host && host->Contents().IsPaused()) item->SetHostPaused(true);
    const bool select = std::exchange(selectWhenCreated_, false);
    const bool putDown = std::exchange(putDownWhenCreated_, false);
    const auto place = state_.value.pose.value().position;
    delivery_.Finish(part);
    if (auto host = item->GetHost(); putDown && Alive(host)) {
        if (auto model = As<ModelObject>(item)) model->PutDownAt(place);
        else item->MoveConstrained(place);
        host->RebuildCurrentField();
    }
    if (auto host = item->GetHost(); select && host && host->GetMode() == HostMode::EditDecorations) host->Selection().SetSelected(item);
}

void SceneDecoration::Remove() {
    ReadBack();
    if (auto item = Item()) {
        auto host = item->GetHost();
        if (Alive(host) && host->Contents().HasSceneObject(item)) {
            host->RemoveSceneObject(item);
            host->RebuildCurrentField();
        } else {
            EngineObjects::DeactivateAndDestroy(&item->GetGameObject());
        }
    }
    item_ = {};
    delivery_.Finish({});
}

void SceneDecoration::Detach() {
    ReadBack();
    if (auto item = Item()) {
        item->SetRecord({});
        // The host destroys only what has joined it.
        if (IsLoading()) EngineObjects::DeactivateAndDestroy(&item->GetGameObject());
    }
    item_ = {};
    delivery_.Abandon();
}

void SceneDecoration::Bind(const Ref<ScenePart>& part) { item_ = As<DressablePart>(part); }
Ref<DressablePart> SceneDecoration::Item() const { return Alive(item_) ? item_.Lock() : nullptr; }

Ref<DressablePart> SceneDecoration::StandingItem() const {
    auto item = Item();
    return item && item->IsBuilt() && !IsLoading() ? item : nullptr;
}

void SceneDecoration::Invalidate() {
    if (auto item = Item()) item->SetOverlayLevel(GetRecord().Stress());
}

float SceneDecoration::GetSize() const { return GetRecord().Size(); }
bool SceneDecoration::IsLocked() const { return GetRecord().IsLocked(); }

// The state

const DecorationState& SceneDecoration::State() const {
    ReadBack();
    return state_.value;
}

void SceneDecoration::ReadBack() const {
    auto item = StandingItem();
    if (!item) return;
    auto& state = state_.value;
    // Angles don't survive the way through a rotation exactly, so those of an item that has not turned stay.
    const bool hasTurned = !state.pose || Quaternion::Euler(state.pose->angles) != item->GetRotation();
    state.pose = {.position = item->GetPosition(), .angles = hasTurned ? item->GetEulerAngles() : state.pose->angles};
    if (item->Dressing().IsEnabled()) state.anchors = MergeAnchors(item->Dressing(), state.anchors);
}

void SceneDecoration::SetChoice(int choice) {
    if (choice == Choice()) return;
    auto item = Item();
    auto host = item ? item->GetHost() : nullptr;
    if (item && item->IsHeld()) SelectWhenCreated();
    Remove();
    state_.value.variant = choice;
    state_.value.anchors.Clear();
    if (Alive(host)) Show(*host);
}

Bytes SceneDecoration::ExportState() const {
    ReadBack();
    return state_.Export(GetRecord().Context());
}

void SceneDecoration::RestoreState(const Bytes& state, std::uint16_t) { state_.Restore(GetRecord().Context(), state, GetIdentity()); }

void SceneDecoration::SetSize(float size) {
    auto item = StandingItem();
    auto host = item ? item->GetHost() : nullptr;
    if (!Alive(host) || (GetRecord().CanGrow() && host->IsMemberActive())) return;
    item->SetSize(size);
    if (auto plant = As<RiggedModelObject>(item)) plant->BendIn();
}

Ref<IDecorationService> SceneDecoration::CopyFor(Decoration& duplicate) const {
    auto copy = New<SceneDecoration>(ServiceSetup<DecorationModule>{duplicate, duplicate.NewIdentity()});
    copy->state_.value = State();
    return copy;
}

WaterEffect SceneDecoration::ComputeWaterEffect() const { return MeasureDecoration(Key(), Choice(), GetSize()); }

// The coating

std::string SceneDecoration::AppearanceKey() const {
    auto& coating = GetRecord().CoatingSlot().CurrentRecord();
    return coating ? coating->GetData().identity.GetKey() : "";
}

float SceneDecoration::AppearanceAmount() const {
    auto& coating = GetRecord().CoatingSlot().CurrentRecord();
    return coating ? ranges::Unit.Clamp(coating->share.Get()) : 0;
}

void SceneDecoration::OnCoatingChanged(IDecorationCoatingService* old, IDecorationCoatingService*) {
    if (auto former = dynamic_cast<SceneDecorationCoating*>(old)) former->view = {};
    ShowCoating();
}

void SceneDecoration::ShowCoating() {
    auto item = Item();
    if (!item || !item->IsBuilt()) return;
    auto& coating = GetRecord().CoatingSlot().CurrentRecord();
    if (!coating) return item->SetBlendTextures({}, 0, {}, 0);

    dynamic_cast<SceneDecorationCoating&>(coating->GetService()).view = [item = WeakRef(item)](float) {
        if (Alive(item)) item->ApplyAppearance();
    };
    item->ApplyAppearance();
}

// Adjusting and trimming

bool SceneDecoration::IsAdjustable() const {
    auto item = StandingItem();
    return item && !ModelLibrary::IsBubblesKey(Key());
}

AdjustStatus SceneDecoration::CheckAdjust(std::optional<float> step) const {
    if (!IsAdjustable() || !step || std::isnan(*step)) return AdjustStatus::Refused;
    return ranges::MinusOneToOne.Contains(*step) ? AdjustStatus::Done : AdjustStatus::Limited;
}

AdjustStatus SceneDecoration::Adjust(std::optional<float> step) {
    const auto status = CheckAdjust(step);
    if (status == AdjustStatus::Refused) return status;
    auto item = Item();
    const auto turn = Quaternion::Euler(0, DegreesPerStep * ranges::MinusOneToOne.Clamp(*step), 0);
    item->SetPose(item->GetPosition(), turn * item->GetRotation());
    item->FollowGround();
    return status;
}

PricedCode SceneDecoration::CheckAction() const {
    return GetRecord().CanGrow() && GetSize() > GetRecord().GetData().size.range.minimum ? PricedCode::Done : PricedCode::Failed;
}

Result<float> SceneDecoration::RunAction() { return GetRecord().GetData().size.range.Clamp(ShareLeftByTrimming * GetSize()); }

}
