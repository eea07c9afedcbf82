/*
 * Answers how a kind of game is shown from a single table, LookOf, so a new kind needs just one
 * more case there.
 */
#include "state/GameKindInfo.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/CommonKeys.h"

namespace game::GameKindInfo {

namespace {

struct Look {
    int code, firstIcon, secondIcon;
    std::string_view nameKey;
};

// In each row the second icon is the first plus three, as with 0 and 3 for Relaxed.
Look LookOf(GameKind kind) {
    switch (kind) {
        case GameKind::Simulation: return {.code = 2, .firstIcon = 1, .secondIcon = 4, .nameKey = "Game.SimulationName"};
        case GameKind::Relaxed: return {.code = 1, .firstIcon = 0, .secondIcon = 3, .nameKey = "Game.RelaxedName"};
        case GameKind::Staged: return {.code = 3, .firstIcon = 2, .secondIcon = 5, .nameKey = "Game.StagedName"};
        // Shares the icons of Simulation, but its code 0 still tells it apart.
        default: return {.code = 0, .firstIcon = 1, .secondIcon = 4, .nameKey = CommonKeys::Empty};
    }
}

}

int Code(GameKind kind) { return LookOf(kind).code; }

// Any variant other than First gives the second icon.
int IconIndex(GameKind kind, IconVariant variant) {
    return variant == IconVariant::First ? LookOf(kind).firstIcon : LookOf(kind).secondIcon;
}

std::string_view NameKey(GameKind kind) { return LookOf(kind).nameKey; }

Text Name(GameKind kind, ServiceContainer& context) { return LocalizedText::Create(NameKey(kind), context); }

}
