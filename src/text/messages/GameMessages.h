#pragma once
#include "base/Errors.h"
#include "core/ServiceContainer.h"
#include "core/texts/ITextService.h"
#include "engine/system/Resolution.h"
#include "text/messages/Message.h"

namespace game {

// Texts about the program and saved games.

// Dialogs

/// Formats a dialog's notice, such as a result or the reason for a refusal.
Text NoticeText(const Text& text, ServiceContainer& context);
Text NoticeText(std::string_view key, ServiceContainer& context);
/// How many were done before the rest was refused, and why.
inline constexpr Message<std::int32_t, Text> StoppedAfterText{"Dialog.StoppedAfter"};
/// The minimum width and height of a picture.
inline constexpr Message<std::int32_t, std::int32_t> PictureTooSmallText{"Dialog.PictureTooSmall"};
inline constexpr Message<Text> TipText{"Dialog.Tip"};
inline constexpr Message<std::string> ProgramVersionText{"Dialog.ProgramVersion"};
/// The message that a player sends about a fault. The parameter is the error report.
inline constexpr Message<std::string> FaultLetter{"Dialog.FaultLetter"};

// Games

/// Tanks, fish and decorations of a game.
inline constexpr Message<std::int32_t, std::int32_t, std::int32_t> GameCountsText{"Game.Counts"};
/// When a game was saved, its two kinds, and its number of tanks.
inline constexpr Message<Text, Text, Text, std::int32_t> SavedGameText{"Game.SaveSummary"};
/// When a game with stages was saved, its two kinds, and its current stage.
inline constexpr Message<Text, Text, Text, Text> SavedStagedGameText{"Game.StagedSaveSummary"};
/// Asks whether to end the game with this summary.
inline constexpr Message<Text> EndGameQuestion{"Game.ConfirmEnd"};
/// Asks whether to replace the first game with the second.
inline constexpr Message<Text, Text> ChangeGameQuestion{"Game.ConfirmChange"};
/// Tells that the running game couldn't be saved, and why.
Text SaveFailedText(ErrorKind reason, ServiceContainer& context);
/// Asks whether to delete a game. Pass a null summary for a game that can't be read.
Text DeleteGameQuestion(const Text& name, const Text& summary, ServiceContainer& context);

// Time, in seconds of game time

/// Returns "today", "yesterday" or the whole days since `then`. A time in the future counts as today.
Text DaysAgoText(const BigInteger& now, const BigInteger& then, ServiceContainer& context);
/// Day and hour, both counted from 1.
Text GameTimeText(const BigInteger& seconds, ServiceContainer& context);

// Settings

/// Returns the language's name in that language, or the empty text for an unknown one.
Text LanguageName(Language language, ServiceContainer& context);
Text ResolutionText(const engine::Resolution& resolution, ServiceContainer& context);

/// Shows the labels of six keyboard keys in their keyboard order, two rows of three. `order` gives each position's label.
struct KeyBlockMessage {
    std::array<std::uint8_t, 6> order;
    Text operator()(std::span<const Text, 6> labels, ServiceContainer& context) const;
};
/// Takes the labels in the order W S A D Q E.
inline constexpr KeyBlockMessage MovementKeysText{{4, 0, 5, 2, 1, 3}};
/// Takes the labels in the order S W D A Q E.
inline constexpr KeyBlockMessage DecorationKeysText{{4, 1, 5, 3, 0, 2}};

}
