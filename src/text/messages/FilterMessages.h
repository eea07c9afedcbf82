#pragma once
#include "api/kinds/ItemFunction.h"
#include "text/messages/Message.h"

namespace game {

// What is said of filters and their media.

/// The kind of a filter, and the tanks that it is made for.
inline constexpr Message<Text, Text> FilterTitle{"Filter.Title"};

/// A filter as it is described to its owner.
struct FilterDescription {
    Text title;
    Text kindNote;
    Text volumeLimit;   ///< the largest tank that it is made for
    int mediaUsed = 0, mediaPlaces = 0;
    Text condition;   ///< empty for filters that don't wear
    Text flow;        ///< empty for filters that don't move the water
};
Text FilterText(const FilterDescription& filter, ServiceContainer& context);

// What media do

/// Empty for functions that aren't known.
Text FunctionName(ItemFunction function, ServiceContainer& context);
Text FunctionDetail(ItemFunction function, ServiceContainer& context);
/// Whether they filter mechanically, chemically or biologically; with details, what they do in a second line.
Text FiltrationText(std::span<const ItemFunction> functions, bool hasDetails, ServiceContainer& context);
/// How well each function works, a line each; the shares follow the functions.
Text FunctionSharesText(std::span<const ItemFunction> functions, std::span<const double> shares, ServiceContainer& context);

// Condition

/// Keys of the grades from 0, the best, to 5.
std::string_view FilterGradeKey(std::int32_t grade);
/// From 0 to 5 for media that are cleaned, from 6 to 11 for those that are replaced.
std::string_view MediaGradeKey(std::int32_t grade);

/// When something was taken care of, and its condition since. Times are in seconds of game time.
struct CareMessage {
    std::string_view key;
    std::string_view (*gradeKey)(std::int32_t grade);
    Text operator()(const BigInteger& now, const BigInteger& then, std::int32_t grade, ServiceContainer& context) const;
};
inline constexpr CareMessage FilterCleanedText{"Filter.Cleaned", FilterGradeKey};
inline constexpr CareMessage MediaCleanedText{"Media.Cleaned", MediaGradeKey};
inline constexpr CareMessage MediaReplacedText{"Media.Replaced", MediaGradeKey};

}
