#pragma once
#include "api/IVideoClipService.h"
#include <optional>
#include <string_view>

namespace game {

class IGameState;
class ServiceContainer;

/// Help that is shown once in a game. The numbers are stored; those of the videos are their ClipKind.
enum class Notice : std::uint8_t { EditingVideo, GroundVideo, FishVideo, DecorationsVideo, DressingVideo, FrontView, Walk };

namespace NoticePresenter {
/// Returns whether the notice is known, this kind of game shows notices, and there is something to show.
bool CanShow(Notice notice, const IGameState& game);
/// Does nothing for an unknown notice.
void Show(Notice notice, ServiceContainer& context);

/// Each notice has either a video or a message; the other one is empty.
std::optional<ClipKind> VideoCode(Notice notice);
std::string_view MessageKey(Notice notice);
}

}
