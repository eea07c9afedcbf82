#pragma once
#include "ui/panels/ScreenRequest.h"

namespace game {

/// What the title menu is opened from. At the start no game runs yet; a running game is saved before the menu opens.
enum class TitleOpening : std::uint8_t { AtStart, FromGame };

/// The title menu:
///
///     context.Resolve<UiManager>().Open(New<TitleMenuRequest>(context, TitleOpening::FromGame));
struct TitleMenuRequest final : ScreenRequest {
    const TitleOpening opening;

    TitleMenuRequest(ServiceContainer& context, TitleOpening opening) : ScreenRequest(context, ScreenId::TitleMenu), opening(opening) {}
};

}
