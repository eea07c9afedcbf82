#pragma once
#include "api/kinds/SourceGroup.h"
#include <array>
#include <limits>

namespace game {

/// The surfaces on which one sort of bacteria settles, and what they mean for its colonies.
class BacteriaRoom {
public:
    struct Surface {
        SourceGroup source;
        double factor;   ///< the room that a unit of it gives
    };
    static constexpr std::array<Surface, 5> Surfaces{{
        {SourceGroup::Ground, 0.1},
        {SourceGroup::Decoration, 0.1},
        {SourceGroup::WaterFilter, 1},
        {SourceGroup::Dressing, 0.25},
        {SourceGroup::WallBackground, 0.1},
    }};

    /// The surface that a source has; something that is no number is ignored.
    void Set(SourceGroup source, double surface);
    /// The surface of the filters' media, and how well it works by age and flow.
    void SetFilterMedia(double surface, double activity);
    /// No surfaces. The colonies keep their room until a surface is set again.
    void Clear() { surfaces_ = {}; }

    double Get(SourceGroup source) const;
    /// Share of the source in all room.
    double ShareOf(SourceGroup source) const;
    double FilterActivity() const { return filterActivity_; }

    /// The largest colony; without limit until a surface was set.
    double Capacity() const { return capacity_; }
    /// The share of the colony that works.
    double ActiveShare() const { return activeShare_; }
    /// What bacteria that come along with new decorations or wall backgrounds add to the colonies.
    static double Settlers(SourceGroup source, double surface);

private:
    void Balance();

    std::array<double, Surfaces.size()> surfaces_{}, shares_{};
    double filterActivity_ = 0;
    double capacity_ = std::numeric_limits<double>::max();
    double activeShare_ = 1;
};

}
