#pragma once
#include "records/living/AlgaeRoomDelta.h"
#include "water/life/AlgaeKind.h"
#include <array>
#include <optional>

namespace game {

/// The room for algae on each site, summed over several items.
class AlgaeRoom {
public:
    AlgaeRoom() = default;
    explicit AlgaeRoom(const AlgaeRoomDelta& room) { Add(room); }

    // Amounts that are 0 or not finite are ignored, so they don't create a site
    void Add(const AlgaeRoomDelta& room) { Combine(Amounts{room.glass, room.water, room.hardscape, room.plant}, 1); }
    void Subtract(const AlgaeRoomDelta& room) { Combine(Amounts{room.glass, room.water, room.hardscape, room.plant}, -1); }
    void Add(const AlgaeRoom& other) { Combine(other.amounts_, 1); }

    bool Has(AlgaeSite site) const { return amounts_[std::size_t(site)].has_value(); }
    /// Returns 0 for a site without room.
    double Get(AlgaeSite site) const { return amounts_[std::size_t(site)].value_or(0); }
    bool operator==(const AlgaeRoom&) const = default;

private:
    using Amounts = std::array<std::optional<double>, AlgaeSites.size()>;
    void Combine(const Amounts& other, double sign);
    Amounts amounts_;
};

/// The sources of room for algae, in the order in which they are summed.
enum class AlgaeRoomSource : std::uint8_t { Decorations, WallBackgrounds, Dressing, Glass, Water, Ground };

/// The total room for algae in a tank. Every site has a base room of 1.
class TotalAlgaeRoom {
public:
    TotalAlgaeRoom() { Sum(); }
    void Set(AlgaeRoomSource source, const AlgaeRoom& room) {
        sources_[std::size_t(source)] = room;
        Sum();
    }
    const AlgaeRoom& Of(AlgaeRoomSource source) const { return sources_[std::size_t(source)]; }
    /// Clears the sources. The totals are kept until the next `Set`.
    void ClearSources() { sources_ = {}; }

    double Get(AlgaeSite site) const { return total_[std::size_t(site)]; }
    /// Indexed by site.
    const std::array<double, AlgaeSites.size()>& Amounts() const { return total_; }

private:
    void Sum();
    std::array<AlgaeRoom, 6> sources_;
    std::array<double, AlgaeSites.size()> total_{};
};

}
