#pragma once
#include "api/kinds/SourceGroup.h"
#include <array>
#include <limits>

namespace game {

/// The surfaces available to one group of bacteria, and the colony capacity that results.
class BacteriaRoom {
public:
    struct Surface {
        SourceGroup source;
        double factor;   ///< room per unit of surface
    };
    static constexpr std::array<Surface, 5> Surfaces{{
        {.source = SourceGroup::Ground, .factor = 0.1},
        {.source = SourceGroup::Decoration, .factor = 0.1},
        {.source = SourceGroup::WaterFilter, .factor = 1},
        {.source = SourceGroup::Dressing, .factor = 0.25},
        {.source = SourceGroup::WallBackground, .factor = 0.1},
    }};

    /// Sets the surface of a source. Ignores a value that isn't finite.
    void Set(SourceGroup source, double surface);
    /// Sets the surface of the filter media and their activity, which depends on age and flow.
    void SetFilterMedia(double surface, double activity);
    /// Clears the surfaces. Capacity and shares are kept until the next `Set`.
    void Clear() { surfaces_ = {}; }

    double Get(SourceGroup source) const;
    /// Returns the source's share of the total room.
    double ShareOf(SourceGroup source) const;
    double FilterActivity() const { return filterActivity_; }

    /// The maximum colony size; unlimited until a surface is set.
    double Capacity() const { return capacity_; }
    /// The fraction of the colony that is active.
    double ActiveShare() const { return activeShare_; }
    /// Returns the bacteria that a new decoration or wall background with this surface adds to a colony.
    static double CarriedBacteria(SourceGroup source, double surface);

private:
    void Recalculate();

    std::array<double, Surfaces.size()> surfaces_{}, shares_{};
    double filterActivity_ = 0;
    double capacity_ = std::numeric_limits<double>::max();
    double activeShare_ = 1;
};

}
