#pragma once
#include "modules/decorations/DecorationModule.h"
#include "scenes/services/SceneBehaviour.h"
#include "scenes/tank/PartDelivery.h"
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "world/IGroundPart.h"

namespace game {

class DressablePart;

/// The service of a decoration: its variant, pose and dressing, and its item while its tank is shown.
class SceneDecoration final : public SceneBehaviour<DecorationModule>, public IGroundPart {
public:
    explicit SceneDecoration(const ServiceSetup<DecorationModule>& setup);
    ~SceneDecoration() override;
    /// Throws `std::bad_cast` for a decoration of another catalogue.
    static SceneDecoration& Of(const Decoration& decoration);

    /// The key of its model.
    const std::string& Key() const;
    /// Plants stand on what lies below them, and are rebuilt when they have grown.
    bool IsPlant() const;
    bool IsYawOnly() const;

    /// Includes what has been done to the item in the scene.
    const DecorationState& State() const;
    /// Sets where the next `Show` puts the item. Without a pose, the tank finds it a place.
    void SetPose(std::optional<ItemPose> pose) { state_.value.pose = pose; }
    void SetAnchors(DressingSource anchors) { state_.value.anchors = std::move(anchors); }

    // In the scene
    /// Has the item generated in its pose, which it must have. `ready` is called exactly once: with an empty reference if the model
    /// can't be made, which is logged, or if the decoration is removed first. Without a handler the item joins the host by itself.
    void Show(SceneHost& host, ScenePartReadyHandler ready = {});
    /// Has the next item selected once it stands, if decorations are being edited then.
    void SelectWhenCreated() { selectWhenCreated_ = true; }
    /// Has the next item put down in its place once it stands, in which it may now hang, or overlap others.
    void PutDownWhenCreated() { putDownWhenCreated_ = true; }
    bool IsLoading() const { return delivery_.IsPending(); }
    /// Takes the item from its host, also while it loads.
    void Remove();
    /// Releases the item. Called while its host is being destroyed.
    void Detach();
    /// Empty while the decoration is not shown. The item may still be loading.
    Ref<DressablePart> Item() const;

    // IDecorationService
    int Choice() const override { return state_.value.variant; }
    /// The dressing is lost with the former shape.
    void SetChoice(int choice) override;
    Bytes ExportState() const override;
    void RestoreState(const Bytes& state, std::uint16_t version) override;
    /// What grows while the tank's time runs takes its size by itself, a moment later.
    void SetSize(float size) override;
    void OnCoatingChanged(IDecorationCoatingService* old, IDecorationCoatingService* coating) override;
    /// The copy has the same variant, pose and dressing.
    Ref<IDecorationService> CopyFor(Decoration& duplicate) const override;
    engine::Vector2 GetExtent() const override { return {GetSize(), GetSize()}; }

    /// Adjusting turns a shown item about the vertical.
    bool IsAdjustable() const override;
    AdjustStatus CheckAdjust(std::optional<float> step) const override;
    AdjustStatus Adjust(std::optional<float> step) override;
    /// The action trims what grows by a tenth, as far as its range of sizes allows.
    PricedCode CheckAction() const override;
    Result<float> RunAction() override;

    // IGroundPart
    void Bind(const Ref<ScenePart>& part) override;
    float GetSize() const override;
    std::string AppearanceKey() const override;
    float AppearanceAmount() const override;
    bool IsLocked() const override;
    void OnPlaced() override { ReadBack(); }
    void Release() override { ReadBack(); }
    /// Shows the record's present stress.
    void Invalidate() override;

private:
    WaterEffect ComputeWaterEffect() const override;
    /// Empty unless the item is built and in its place.
    Ref<DressablePart> StandingItem() const;
    void OnItemReady(const Ref<ScenePart>& part);
    void ShowCoating();
    /// Copies pose and dressing from a standing item.
    void ReadBack() const;

    mutable StateSlot<DecorationState> state_;
    WeakRef<DressablePart> item_;
    bool selectWhenCreated_ = false;
    bool putDownWhenCreated_ = false;
    PartDelivery delivery_;
};

}
