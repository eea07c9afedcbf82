#pragma once
#include "api/kinds/GameKind.h"
#include "core/texts/IText.h"

namespace game {

class ServiceContainer;

/// How the screens show the kinds of game. Each function also accepts an unknown kind.
namespace GameKindInfo {

/// Each kind has two icons.
enum class IconVariant : std::uint8_t { First, Second };

/// Returns which of a view's four variants shows the kind; 0 for an unknown one.
int Code(GameKind kind);
/// Returns which of a presenter's six images shows the kind. An unknown kind looks like Simulation.
int IconIndex(GameKind kind, IconVariant variant);
/// An unknown kind has the empty text as its name.
std::string_view NameKey(GameKind kind);
Text Name(GameKind kind, ServiceContainer& context);

}

}
