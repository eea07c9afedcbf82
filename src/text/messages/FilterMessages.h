#pragma once
#include "api/kinds/ItemFunction.h"
#include "text/messages/Message.h"

namespace game {

// Texts about filters and their media.

/// The kind of a filter, and the tanks that it is made for.
inline constexpr Message<Text, Text> FilterTitle{"Filter.Title"};

/// The parts of a filter's description.
struct FilterDescription {
    Text title;
    Text kindNote;
    Text volumeLimit;   ///< the largest tank that it is made for
    int mediaUsed = 0, mediaSlots = 0;
    Text condition;   ///< empty for filters that don't wear
    Text skimming;    ///< how well it skims in water this salty; empty for other filters
};
Text FilterText(const FilterDescription& filter, ServiceContainer& context);

// Functions of media

/// Empty for functions that aren't known.
Text FunctionName(ItemFunction function, ServiceContainer& context);
Text FunctionDetail(ItemFunction function, ServiceContainer& context);
/// Names the kinds of filtration (mechanical, chemical, biological). With details, a second line lists the functions.
Text FiltrationText(std::span<const ItemFunction> functions, bool hasDetails, ServiceContainer& context);
/// How well each function works, a line each; `shares` is in the order of `functions`.
Text FunctionSharesText(std::span<const ItemFunction> functions, std::span<const double> shares, ServiceContainer& context);

// Condition

/// Keys of the grades from 0, the best, to 5.
std::string_view FilterGradeKey(std::int32_t grade);
/// From 0 to 5 for media that are cleaned, from 6 to 11 for those that are replaced.
std::string_view MediaGradeKey(std::int32_t grade);

/// When a filter or medium was last cleaned or replaced, and its present condition. Times are in seconds of game time.
struct CareMessage {
    std::string_view key;
    std::string_view (*gradeKey)(std::int32_t grade);
    Text operator()(const BigInteger& now, const BigInteger& then, std::int32_t grade, ServiceContainer& context) const;
};
inline constexpr CareMessage FilterCleanedText{"Filter.Cleaned", FilterGradeKey};
inline constexpr CareMessage MediaCleanedText{"Medium.Cleaned", MediaGradeKey};
inline constexpr CareMessage MediaReplacedText{"Medium.Replaced", MediaGradeKey};

}
