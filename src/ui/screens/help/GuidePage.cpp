#include "ui/screens/help/GuidePage.h"
#include "api/VideoDescription.h"
#include "core/texts/LocalizedText.h"
#include "state/IdentifiedRecord.h"
#include "state/progress/GameProgress.h"
#include "ui/dialogs/VideoClips.h"
#include "ui/service/UiService.h"

namespace game {

using namespace engine;

// The tips

void TipLabel::Show(const Ref<IGameState>& game, const TipEntry& entry) {
    game_ = game;
    entry_ = entry;
    shownAt_.reset();
}

void TipLabel::Update() {
    auto game = game_.Lock();
    const auto now = World::Current().clock.unscaledTime;
    if (!game || (shownAt_ && now - *shownAt_ <= entry_.interval)) return;
    label->Show(game->GetIdentifiedRecord().GetProgress().GetJournal().TipText(entry_.mode));
    shownAt_ = now;
}

// The videos

Ref<VideoTile> VideoTile::AddTo(const Box& at, const Ref<VideoClipEntry>& clip) {
    constexpr float PreviewHeight = 210;
    auto tile = at.Add<VideoTile>(clip);
    tile->preview = at.Part("Preview", {.height = PreviewHeight}).Add<RawImage>();
    tile->preview->radius = Style::SmallRadius;
    if (auto videos = dynamic_cast<VideoClipService*>(tile->Context().Find<IVideoClipService>()))
        tile->preview->SetTexture(videos->GetPreview(clip->Kind()));
    auto foot = at.Row();
    foot.Symbol(Icon::Play, Style::Accent);
    auto title = foot.Paragraph(TextLook::Body, {}, {.width = 1, .grow = 1});
    if (auto info = clip->GetInfo()) {
        title->Show(info->Title());
        tile->hoverText = info->GetText(0);
    }
    auto button = at.Add<Button>();
    button->SetTargetGraphic(at.Object().GetComponent<Image>());
    button->onClick.Add(Bind<&VideoTile::OnClick>(tile.Get()));
    return tile;
}

void VideoTile::OnClick() { Context().Resolve<UiService>().OpenVideo(clip_); }

// The page

static constexpr std::size_t TilesPerRow = 3;

Ref<GuidePage> GuidePage::AddTo(const Box& at, const Ref<IGameState>& game, std::span<const HelpEntry> entries) {
    auto column = at.Column({.spacing = Style::Medium});
    auto page = column.Add<GuidePage>();
    const bool hasVideos = std::ranges::any_of(entries, [](auto& entry) { return entry.template As<VideoEntry>(); });
    if (hasVideos) {
        auto head = column.Row();
        head.Label(TextLook::Heading)->Show(LocalizedText::Create("Help.VideosHeading", page->Context()));
        head.Label(TextLook::Caption)->Show(LocalizedText::Create("Help.VideosNote", page->Context()));
    }
    std::optional<Box> row;
    std::size_t tiles = 0;
    for (auto& entry : entries) {
        auto video = entry.As<VideoEntry>();
        auto tips = entry.As<TipEntry>();
        if (!video && !tips) continue;
        if (tiles++ % TilesPerRow == 0) {
            row = column.Row({.spacing = Style::Medium});
            row->Object().GetComponent<Stack>()->stretchesBreadth = true;
        }
        auto tile = row->Card({.padding = Style::Small, .extent = {.width = 1, .grow = 1}});
        if (video) page->videos.push_back(VideoTile::AddTo(tile, video->clip));
        else page->AddTips(tile, game, *tips);
    }
    return page;
}

void GuidePage::AddTips(const Box& at, const Ref<IGameState>& game, const TipEntry& entry) {
    auto head = at.Row();
    head.Symbol(Icon::LightbulbOutline, Style::Accent);
    head.Label(TextLook::Heading)->Show(LocalizedText::Create("Help.TipsHeading", Context()));
    tip = at.Add<TipLabel>();
    tip->label = at.Paragraph(TextLook::Body);
    tip->Show(game, entry);
}

}
