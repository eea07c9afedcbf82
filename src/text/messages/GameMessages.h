#pragma once
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "engine/system/Resolution.h"
#include "text/messages/Message.h"

namespace game {

// What the program says about itself and its games.

// Dialogs

/// How dialogs put what they tell: why something was refused, how it ended.
Text NoticeText(const Text& text, ServiceContainer& context);
Text NoticeText(std::string_view key, ServiceContainer& context);
/// For results that have no sentence, only a name.
inline constexpr Message<std::string> UnexpectedResultText{"UnexpectedResult"};
/// How many were done before the rest was refused, and why.
inline constexpr Message<std::int32_t, Text> StoppedAfterText{"StoppedAfter"};
/// The least width and height of a picture.
inline constexpr Message<std::int32_t, std::int32_t> PictureTooSmallText{"PictureTooSmall"};
inline constexpr Message<Text> TipText{"Tip"};
inline constexpr Message<std::string> ProgramVersionText{"ProgramVersion"};
/// The letter that a player sends about a fault, around the report.
inline constexpr Message<std::string> FaultLetter{"FaultLetter"};

// Games

/// Tanks, fish and decorations of a game.
inline constexpr Message<std::int32_t, std::int32_t, std::int32_t> GameCountsText{"GameCounts"};
/// The name of a game's copy.
inline constexpr Message<Text> CopiedGameName{"CopiedGame"};
/// When a game was saved, its two kinds, and its number of tanks.
inline constexpr Message<Text, Text, Text, std::int32_t> SavedGameText{"SavedGame"};
/// The same of a game that goes by stages, with the one that it is in.
inline constexpr Message<Text, Text, Text, Text> SavedStagedGameText{"SavedStagedGame"};
/// Whether the game of this summary may end.
inline constexpr Message<Text> EndGameQuestion{"EndGame"};
/// Whether the first game may make room for the second.
inline constexpr Message<Text, Text> ChangeGameQuestion{"ChangeGame"};
/// Without a summary for a game that can't be read.
Text DeleteGameQuestion(const Text& summary, ServiceContainer& context);

// Time, in seconds of game time

/// The whole days from one time to another, as people say it; today when the other is earlier.
Text DaysAgoText(const BigInteger& now, const BigInteger& then, ServiceContainer& context);
/// Day and hour, both counted from 1.
Text GameTimeText(const BigInteger& seconds, ServiceContainer& context);

// Settings

/// In the language itself; empty for numbers without a language.
Text LanguageName(Language language, ServiceContainer& context);
Text ResolutionText(const engine::Resolution& resolution, ServiceContainer& context);

/// Six keys that lie in two rows of three, by their labels. The order of the labels is that of the keys' group.
struct KeyBlockMessage {
    std::array<std::uint8_t, 6> order;
    Text operator()(std::span<const Text, 6> labels, ServiceContainer& context) const;
};
/// W S A D Q E
inline constexpr KeyBlockMessage MovementKeysText{{4, 0, 5, 2, 1, 3}};
/// S W D A Q E
inline constexpr KeyBlockMessage DecorationKeysText{{4, 1, 5, 3, 0, 2}};

}
