#pragma once
#include <string_view>

/// Text keys about time.
namespace game::TimeKeys {

/// When something happens next. The end of a time axis is `CommonKeys::Now`.
inline constexpr std::string_view Now = "Time.Now";

}
