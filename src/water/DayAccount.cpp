#include "water/DayAccount.h"
#include <algorithm>

namespace game {

DayAccount::Series& DayAccount::Ensure(std::unique_ptr<Series>& series) {
    if (!series) series = std::make_unique<Series>(Series{});
    return *series;
}

void DayAccount::Scale(Series& series, double seconds) {
    auto days = seconds / SecondsPerDay;
    for (auto& row : series)
        for (auto& cell : row) cell /= days;
}

void DayAccount::Begin(std::uint32_t seconds, bool isLiveTick, bool isHourStep) {
    isOpen_ = false;
    current_ = nullptr;
    if (isLiveTick || seconds < 2) return;
    if (isHourStep) {
        current_ = &Ensure(hours_);
        return;
    }
    current_ = &Ensure(advance_);
    *current_ = {};
    lastDay_ = current_;
}

void DayAccount::End(std::uint32_t seconds, bool isLiveTick, bool isHourStep) {
    isOpen_ = false;
    current_ = nullptr;
    if (isLiveTick) return;
    if (!isHourStep) {
        // the hours of a day follow each other without a break
        if (hours_ && hourSeconds_ > 0) *hours_ = {};
        hourSeconds_ = 0;
        if (seconds >= 2) Scale(*advance_, std::min(seconds, SecondsPerDay));
        return;
    }
    hourSeconds_ += seconds;
    if (hourSeconds_ < SecondsPerDay || !hours_) return;
    Scale(*hours_, hourSeconds_);
    Ensure(dayOfHours_) = *hours_;
    lastDay_ = dayOfHours_.get();
    *hours_ = {};
    hourSeconds_ = 0;
}

}
