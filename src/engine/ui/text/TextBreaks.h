#pragma once
#include <string_view>
#include <vector>

/// Where the parts of a UTF-8 text begin and end, counted in bytes. Main thread only.
namespace engine::TextBreaks {

// A character is what a user sees as one: a letter with its accents, or a sign made of several.
/// Returns where the character at the byte ends; at the text's end that end.
int NextCharacter(std::string_view text, int byte);
/// Returns where the character before the byte begins; at the text's start 0.
int PreviousCharacter(std::string_view text, int byte);

struct Range {
    int first = 0;
    int end = 0;
};
/// Returns the word around the byte, or the spaces or the sign between two words.
Range WordAt(std::string_view text, int byte);

/// Returns all places at which a line may end, in order. The last one is the text's end.
std::vector<int> LineEnds(std::string_view text);

}
