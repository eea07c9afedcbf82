#pragma once

namespace game {

/// Two amounts that belong together. One that isn't above 0 is absent.
struct DoublePair {
    double first = 0;
    double second = 0;
    bool operator==(const DoublePair&) const = default;

    bool HasFirst() const { return first > 0; }
    bool HasSecond() const { return second > 0; }
    /// By place; 0 beyond the second.
    double Get(int place) const { return place == 0 ? first : place == 1 ? second : 0; }
};

}
