#pragma once
#include "api/IAmount.h"
#include "base/IntCode.h"
#include "text/messages/Message.h"

namespace game {

// What is said of the things that people own, buy and give up. `Lines` puts their names above what there is to say about them.

// Money

Text AmountText(const IAmount& amount, ServiceContainer& context);
/// Whether so many things may be bought or given up for this amount. Add what else the player should know.
Text AmountQuestion(int count, const IAmount& amount, const Text& note, ServiceContainer& context);

// Counts

/// A number that may be without limit.
Text LimitedCount(IntCode count, bool isLong, ServiceContainer& context);
/// How many variants there are to choose from; null when there is no choice.
Text VariantsText(IntCode count, ServiceContainer& context);
/// How many of them the tank has already.
inline constexpr Message<std::int32_t> CountInTankText{"CountInTank"};
/// Behind the title of a list: how many it has, and how many it may have.
inline constexpr Message<std::int32_t, std::int32_t> CountOfLimitText{"CountOfLimit"};

// Choosing fish and decorations for a tank

/// Above the choice: a new fish, or one in place of this one. A bred species is the player's own.
Text FishChoiceTitle(const Text& name, bool isNew, bool isBred, ServiceContainer& context);
inline constexpr Message<Text> NewDecorationTitle{"NewDecoration"};
inline constexpr Message<Text> ExchangeDecorationTitle{"ExchangeDecoration"};

/// What the player chooses from.
struct ChoiceSummary {
    Text name, subtitle;
    IntCode variants;
    int countInTank = 0;
    Text size;
    Text note;
};
/// One fact a line; what is empty is left out.
Text ChoiceText(const ChoiceSummary& choice, ServiceContainer& context);
/// What of the tank's water wouldn't suit the thing.
Text UnmetNeedsText(std::span<const Text> needs, ServiceContainer& context);

// Lists

/// For things that can be dragged to another place.
Text WithMoveHint(const Text& text, ServiceContainer& context);
/// For lines that belong to the one above them. Shows what the text says now.
Text Indent(const Text& text);

}
