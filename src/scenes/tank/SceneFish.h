#pragma once
#include "modules/fish/FishModule.h"
#include "scenes/services/SceneBehaviour.h"
#include "scenes/tank/states/RecordStates.h"
#include "scenes/tank/states/StateSlot.h"
#include "world/ICreatureHolder.h"

namespace game {

class SceneHost;

/// The service of a fish, walker or swimmer: its variant and colours, and its creature while its tank is shown.
class SceneFish final : public SceneBehaviour<FishModule>, public ICreatureHolder {
public:
    explicit SceneFish(const ServiceSetup<FishModule>& setup);
    ~SceneFish() override;
    /// Throws `std::bad_cast` for a fish of another catalogue.
    static SceneFish& Of(const Fish& fish);

    // In the scene
    /// Creates the creature and gives it a free place. Logs a warning and returns false if it can't be made.
    bool Show(SceneHost& host);
    /// Takes the creature from its host.
    void Remove();
    /// Releases the creature. Called while its host is being destroyed.
    void Detach();
    /// Empty while the fish is not shown.
    Ref<ISceneCreature> GetCreature() const;
    /// Returns a new creature with this fish's look, or an empty reference. The host may be empty. Only a design takes the size.
    Ref<ISceneCreature> Spawn(const Ref<SceneHost>& host, float size) const;

    // IFishService
    int Choice() const override { return state_.value.variant; }
    void SetChoice(int choice) override;
    Bytes ExportState() const override;
    void RestoreState(const Bytes& state, std::uint16_t version) override;
    /// While the tank's time runs, the creature follows with the host's next refresh.
    void SetSize(float size) override;

    /// The slots are the six key hues of `ColorRemapPalette`.
    int SlotCount() const override;
    /// Throws `IndexError` for an unknown slot.
    ColourSlotEntry SlotAt(std::uint8_t slot) const override;
    std::vector<ColourSlotEntry> RandomSlots(std::int32_t seed) const override;
    /// Refuses a weight outside 0 to 1.
    ChangeStatus CheckSlots(std::span<const ColourSlotEntry> entries) const override;
    ChangeStatus SetSlots(std::span<const ColourSlotEntry> entries) override;

    /// Two fish breed if they are of one species, or of two that can be crossed.
    ChangeStatus CheckBreed(const IFishService& partner) const override;
    Breeding Breed(const IFishService& partner) override;

    /// The scene's creatures have no stages.
    ChangeStatus CheckStage(StageCode, float) const override { return ChangeStatus::Refused; }
    ChangeStatus ApplyStage(StageCode, float) override { return ChangeStatus::Refused; }

    // ICreatureHolder
    void SetOccupant(const Ref<ISceneCreature>& creature) override;
    float GetWeakness() const override;
    float GetCapacity() const override;
    /// A fish takes whatever food it is given.
    bool CanInteract(int) const override { return true; }
    bool Interact(int) override { return true; }
    /// A locked fish is safe.
    bool CanBeEaten() const override;
    void SetFrozen(bool) override {}

private:
    WaterEffect ComputeWaterEffect() const override;

    StateSlot<FishState> state_;
    WeakRef<SceneHost> host_;
    WeakRef<ISceneCreature> creature_;
};

}
