/*
 * Weights each surface by its factor to get the room for a colony, then derives capacity, shares
 * and the active fraction from it. Setters end in Recalculate, which rebuilds all three from the
 * stored surfaces.
 */
#include "water/inputs/BacteriaRoom.h"
#include <algorithm>
#include <cmath>

namespace game {

namespace {
/// Returns the source's index in `Surfaces`, or the size of that table if it has no row.
std::size_t RowOf(SourceGroup source) {
    auto& rows = BacteriaRoom::Surfaces;
    return std::size_t(std::find_if(rows.begin(), rows.end(), [&](auto& row) { return row.source == source; }) - rows.begin());
}
}

void BacteriaRoom::Set(SourceGroup source, double surface) {
    auto row = RowOf(source);
    if (row == Surfaces.size() || !std::isfinite(surface)) return;
    surfaces_[row] = surface;
    Recalculate();
}

void BacteriaRoom::SetFilterMedia(double surface, double activity) {
    if (!std::isfinite(activity)) return;
    // Stored first because Set recalculates with it. If the surface isn't finite, the activity
    // waits for the next recalculation.
    filterActivity_ = activity;
    Set(SourceGroup::WaterFilter, surface);
}

double BacteriaRoom::Get(SourceGroup source) const {
    auto row = RowOf(source);
    return row < Surfaces.size() ? surfaces_[row] : 0;
}
double BacteriaRoom::ShareOf(SourceGroup source) const {
    auto row = RowOf(source);
    return row < Surfaces.size() ? shares_[row] : 0;
}
double BacteriaRoom::CarriedBacteria(SourceGroup source, double surface) {
    auto row = RowOf(source);
    return row < Surfaces.size() ? surface * Surfaces[row].factor : 0;
}

void BacteriaRoom::Recalculate() {
    // The base of 1 belongs to no source. Ground 50 and media 4 give a room of 10 and shares of
    // 0.5 and 0.4; at a filter activity of 0.5, the active share is 0.7.
    double room = 1;
    for (std::size_t i = 0; i < Surfaces.size(); ++i) room += surfaces_[i] * Surfaces[i].factor;
    activeShare_ = 0;
    for (std::size_t i = 0; i < Surfaces.size(); ++i) {
        shares_[i] = room != 0 ? surfaces_[i] * Surfaces[i].factor / room : 0;
        activeShare_ += Surfaces[i].source == SourceGroup::WaterFilter ? shares_[i] * filterActivity_ : shares_[i];
    }
    capacity_ = std::max(room, 1.0);
}

}
