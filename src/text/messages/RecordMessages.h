#pragma once
#include "api/IAmount.h"
#include "base/IntCode.h"
#include "text/messages/Message.h"

namespace game {

// Texts about the records that players own, buy and sell.

// Money

Text AmountText(const IAmount& amount, ServiceContainer& context);
// Questions before something that has this name goes
inline constexpr Message<Text> RemoveQuestion{"Dialog.RemoveQuestion"};
inline constexpr Message<Text> ReplaceQuestion{"Dialog.ReplaceQuestion"};
/// Appends a line with what comes back for it, if that is anything, and the note, if any.
Text WithRefund(const Text& question, const IAmount& refund, const Text& note, ServiceContainer& context);

// Counts

/// Shows the count, or "unlimited" for none.
Text LimitedCount(IntCode count, bool isLong, ServiceContainer& context);
/// How many variants there are to choose from; null when there is no choice.
Text VariantsText(IntCode count, ServiceContainer& context);
/// How many of them the tank has already.
inline constexpr Message<std::int32_t> CountInTankText{"Choice.CountInTank"};

// Choosing fish and decorations for a tank

/// The title for choosing a new fish or a replacement. A bred species is the player's own.
Text FishChoiceTitle(const Text& name, bool isNew, bool isBred, ServiceContainer& context);
inline constexpr Message<Text> NewDecorationTitle{"Choice.NewDecoration"};
inline constexpr Message<Text> ExchangeDecorationTitle{"Choice.ExchangeDecoration"};

// Dives

/// The species of a fish that was found, and what a click on it does.
inline constexpr Message<std::string> FoundFishText{"Dive.FoundFishHint"};
inline constexpr Message<std::string> KeptFishText{"Dive.FishKept"};

/// The facts about one entry that the player can choose.
struct ChoiceSummary {
    Text name, subtitle;
    IntCode variants;
    int countInTank = 0;
    Text size;
    Text note;
};
/// One fact a line; what is empty is left out.
Text ChoiceText(const ChoiceSummary& choice, ServiceContainer& context);
/// Lists the needs that the tank's water does not meet, on a line of their own.
Text UnmetNeedsText(std::span<const Text> needs, ServiceContainer& context);

// Lists

/// Appends the hint that the entry can be dragged.
Text WithMoveHint(const Text& text, ServiceContainer& context);
/// Returns the text indented, as a plain string that does not follow a change of language.
Text Indent(const Text& text);

}
