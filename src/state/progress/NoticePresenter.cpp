#include "state/progress/NoticePresenter.h"
#include "api/IGameOptions.h"
#include "api/IGameState.h"
#include "api/IUiService.h"
#include "core/ServiceContainer.h"
#include "core/texts/LocalizedText.h"
#include "text/keys/HelpKeys.h"

namespace game {

bool NoticePresenter::CanShow(Notice notice, const IGameState& game) {
    if (notice > Notice::Walk || game.GetOptions().CheckNotices() != OptionStatus::Allowed) return false;
    return !VideoCode(notice) || game.Context().Find<IVideoClipService>();
}

void NoticePresenter::Show(Notice notice, ServiceContainer& context) {
    if (auto kind = VideoCode(notice)) context.Resolve<IUiService>().OpenVideo(context.Resolve<IVideoClipService>().CreateEntry(*kind));
    if (auto key = MessageKey(notice); !key.empty()) context.Resolve<IUiService>().ShowMessage(LocalizedText::Create(key, context));
}

std::optional<ClipKind> NoticePresenter::VideoCode(Notice notice) {
    return notice <= Notice::DressingVideo ? std::optional(ClipKind(notice)) : std::nullopt;
}

std::string_view NoticePresenter::MessageKey(Notice notice) {
    switch (notice) {
        case Notice::FrontView: return HelpKeys::FrontViewNotice;
        case Notice::Walk: return HelpKeys::WalkNotice;
        default: return {};
    }
}

}
