#pragma once

namespace game {

/// Two amounts that belong together. An amount that isn't above 0 counts as absent.
struct DoublePair {
    double first = 0;
    double second = 0;
    bool operator==(const DoublePair&) const = default;

    bool HasFirst() const { return first > 0; }
    bool HasSecond() const { return second > 0; }
    /// Returns `first` for index 0, `second` for index 1, and 0 otherwise.
    double Get(int index) const { return index == 0 ? first : index == 1 ? second : 0; }
};

}
