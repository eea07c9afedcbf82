#include "water/DailyChanges.h"
#include <algorithm>

namespace game {

DailyChanges::Series& DailyChanges::Ensure(std::unique_ptr<Series>& series) {
    if (!series) series = std::make_unique<Series>(Series{});
    return *series;
}

void DailyChanges::Scale(Series& series, double seconds) {
    auto days = seconds / SecondsPerDay;
    for (auto& row : series)
        for (auto& cell : row) cell /= days;
}

void DailyChanges::Begin(std::uint32_t seconds, AdvanceMode mode) {
    isRecording_ = false;
    current_ = nullptr;
    if (mode == AdvanceMode::LiveTick || seconds < 2) return;
    if (mode == AdvanceMode::HourStep) {
        current_ = &Ensure(hours_);
        return;
    }
    current_ = &Ensure(advance_);
    *current_ = {};
    lastDay_ = current_;
}

void DailyChanges::End(std::uint32_t seconds, AdvanceMode mode) {
    isRecording_ = false;
    current_ = nullptr;
    if (mode == AdvanceMode::LiveTick) return;
    if (mode == AdvanceMode::Normal) {
        // only consecutive hour steps make up a day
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
