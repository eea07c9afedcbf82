#pragma once
#include "modules/fish/SpeciesSet.h"
#include "tank/TankSet.h"

namespace game {

/// Each kind of game uses the collections of one of its parts. Those of the other part are closed: they have room for nothing.
enum class Admission : std::uint8_t { Open, Closed };

/// The tanks and the bred species of a ListPart or a StatePart, with their limits and notifications.
class GameCollections final :
    private IRecordListRule<TankModule>,
    private IRecordSetRule<TankModule>,
    private IRecordListRule<SpeciesCodes> {
public:
    static constexpr int SpeciesLimit = 100;

    GameCollections(IGameState& owner, Admission admission);

    bool IsOpen() const { return admission_ == Admission::Open; }
    TankSet& Tanks() { return tanks_; }
    const TankSet& Tanks() const { return tanks_; }
    SpeciesSet& Species() { return species_; }
    const SpeciesSet& Species() const { return species_; }

private:
    int MaxCount(const Ref<ITank>&) override;
    void OnSold(const Ref<ITank>& tank) override;

    int MaxCount(const Ref<SpeciesLink>&) override { return IsOpen() ? SpeciesLimit : 0; }
    void OnAdded(const Ref<SpeciesLink>& species, const Ref<Shared>&) override;
    void OnRemoved(const Ref<SpeciesLink>& species, int) override;

    IGameState& owner_;
    Admission admission_;
    TankSet tanks_;
    SpeciesSet species_;
};

/// Ends a tank or a dive site that has left its game: notifies the content, and deletes the tank's pictures.
/// If it is still the game's target, the default target takes its place first.
void Discard(const TargetRef& model);

}
