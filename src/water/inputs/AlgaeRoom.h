#pragma once
#include "water/life/AlgaeKind.h"
#include <array>
#include <optional>

namespace game {

/// Room for algae that one thing in the tank gives, on the sites that it has.
struct AlgaeRoomDelta {
    std::optional<double> glass, water, hardscape, plant;
    bool operator==(const AlgaeRoomDelta&) const = default;
};

/// Room for algae on each site, summed over many things.
class AlgaeRoom {
public:
    AlgaeRoom() = default;
    explicit AlgaeRoom(const AlgaeRoomDelta& room) { Add(room); }

    // No room and what is no number change nothing: a site that has none stays without
    void Add(const AlgaeRoomDelta& room) { Combine(Amounts{room.glass, room.water, room.hardscape, room.plant}, 1); }
    void Subtract(const AlgaeRoomDelta& room) { Combine(Amounts{room.glass, room.water, room.hardscape, room.plant}, -1); }
    void Add(const AlgaeRoom& other) { Combine(other.amounts_, 1); }

    bool Has(AlgaeSite site) const { return amounts_[std::size_t(site)].has_value(); }
    /// 0 on a site that has none.
    double Get(AlgaeSite site) const { return amounts_[std::size_t(site)].value_or(0); }
    bool operator==(const AlgaeRoom&) const = default;

private:
    using Amounts = std::array<std::optional<double>, AlgaeSites.size()>;
    void Combine(const Amounts& other, double sign);
    Amounts amounts_;
};

/// What in a tank gives room for algae, in the order of its summing up.
enum class AlgaeRoomSource : std::uint8_t { Decorations, WallBackgrounds, Dressing, Glass, Water, Ground };

/// All room for algae in a tank. Every site has a little even in an empty one.
class TotalAlgaeRoom {
public:
    TotalAlgaeRoom() { Sum(); }
    void Set(AlgaeRoomSource source, const AlgaeRoom& room) {
        sources_[std::size_t(source)] = room;
        Sum();
    }
    const AlgaeRoom& Of(AlgaeRoomSource source) const { return sources_[std::size_t(source)]; }
    /// Forgets what gave the room. The algae keep it until something gives room again.
    void ClearSources() { sources_ = {}; }

    double Get(AlgaeSite site) const { return total_[std::size_t(site)]; }
    /// By site.
    const std::array<double, AlgaeSites.size()>& Amounts() const { return total_; }

private:
    void Sum();
    std::array<AlgaeRoom, 6> sources_;
    std::array<double, AlgaeSites.size()> total_{};
};

}
