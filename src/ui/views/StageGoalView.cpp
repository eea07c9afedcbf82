#include "ui/views/StageGoalView.h"
#include "engine/assets/Texture2D.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "modules/decorations/DecorationSet.h"
#include "records/catalogue/NameText.h"
#include "scenes/catalogue/entries/SceneEntry.h"
#include "state/stages/DiveStage.h"
#include "state/stages/TankStage.h"
#include "tank/ITank.h"
#include "text/keys/KeyFamily.h"
#include "text/messages/Lines.h"
#include "text/messages/Message.h"

namespace game {

using namespace engine;

namespace {

constexpr Message<std::int32_t, std::int32_t> PlacesTakenText{"Stage.PlacesTaken"}, FishFoundText{"Stage.FishFound"},
    ThingsScannedText{"Stage.ThingsScanned"};
constexpr Message<std::int32_t> LeftInListText{"Stage.LeftInList"}, MisplacedText{"Stage.Misplaced"};
constexpr Message<std::string> PlaceHint{"Stage.PlaceHint"};

constexpr Color Silhouette{0, 0, 0, 0.6f};

void HideFrom(const std::vector<Ref<StagePartView>>& parts, std::size_t count) {
    for (std::size_t index = 0; index < parts.size(); ++index) parts[index]->GetGameObject().SetActive(index < count);
}

Ref<Texture> PictureOfEntry(const CatalogueData& entry) {
    auto pictured = dynamic_cast<const IPictured*>(&entry);
    return pictured ? pictured->GetPicture(0) : nullptr;
}

}

Ref<StageGoalView> StageGoalView::AddTo(const Box& at, const Layout& layout) {
    constexpr float Aspect = 16.0f / 9;
    auto column = at.Column({.spacing = Style::Small});
    auto view = column.Add<StageGoalView>(layout);
    view->sentence = column.Paragraph(TextLook::Body);
    auto frame = column.Part("Picture", {.height = layout.width / Aspect});
    view->picture = frame.Add<RawImage>();
    view->picture->radius = Style::SmallRadius;
    view->picture->raycastTarget = false;
    view->tileRow_ = &column.Row({.spacing = Style::Tight}).Object();
    view->progress = column.Paragraph(TextLook::Caption);
    return view;
}

void StageGoalView::Show(Stage& stage) {
    constexpr KeyFamily<StageKind> Goals{"StageGoal"};
    sentence->Show(LocalizedText::Create(Goals.Of(stage.GetKind()), Context()));
    const bool isPictured = layout_.picturesSite || stage.GetKind() == StageKind::Tank;
    ShowPicture(isPictured ? Context().Resolve<IStageContent>().GetPicture(stage.GetKind()) : nullptr);
    progress->Show({});
    HideFrom(signs_, 0);
    HideFrom(tiles_, 0);
    if (auto inTank = dynamic_cast<TankStage*>(&stage)) ShowTank(*inTank);
    if (auto dive = dynamic_cast<DiveStage*>(&stage)) {
        if (dive->IsForScanning()) ShowScans(*dive);
        else ShowSpecies(*dive);
    }
    if (stage.IsFinished()) progress->Show(LocalizedText::Create("StageStatus.Finished", Context()));
    progress->GetGameObject().SetActive(!progress->GetText().empty());
    tileRow_->SetActive(!tiles_.empty() && tiles_[0]->GetGameObject().IsActiveSelf());
}

void StageGoalView::ShowPicture(const Ref<Texture>& texture) {
    picture->SetTexture(texture);
    picture->GetGameObject().SetActive(bool(texture));
}

// The tank

void StageGoalView::ShowTank(TankStage& stage) {
    if (!stage.IsStarted() || stage.IsFinished()) return;
    const auto places = stage.FindPlaces();
    if (places.empty()) return;

    std::size_t open = 0;
    for (auto& place : places) {
        if (place.isTaken) continue;
        auto& sign = SignAt(open++);
        sign.GetGameObject().GetComponent<RectTransform>()->SetAnchors(place.onPicture, place.onPicture);
        sign.hoverText = PlaceHint(place.decoration->GetDisplayName(), Context());
    }
    HideFrom(signs_, open);

    const int all = int(places.size()), standing = stage.GetTank()->GetDecorations().Items().Count(), taken = all - int(open);
    auto countedIf = [&](int count, auto& text) { return count > 0 ? text(count, Context()) : Text(); };
    progress->Show(Lines::Create(PlacesTakenText(taken, all, Context()), countedIf(all - standing, LeftInListText),
                                 countedIf(standing - taken, MisplacedText)));
}

StagePartView& StageGoalView::SignAt(std::size_t index) {
    constexpr float Size = 16;
    if (index == signs_.size()) {
        auto part = Box(picture->GetGameObject()).Part("Sign");
        auto sign = part.Add<StagePartView>();
        sign->surface = part.Surface(Color::clear, Size / 2);
        sign->surface->look.border = Style::Warning;
        sign->surface->look.borderWidth = 2;
        part.Rect().SetSizeDelta({Size, Size});
        part.Rect().SetAnchoredPosition({});
        signs_.push_back(sign);
    }
    return *signs_[index];
}

// The dives

void StageGoalView::ShowSpecies(DiveStage& stage) {
    auto& species = stage.Species();
    int found = 0;
    for (std::size_t index = 0; index < species.size(); ++index) {
        const bool isFound = stage.Goal().HasObserved(species[index]->GetIdentity());
        auto& tile = TileAt(index);
        tile.surface->SetColor(isFound ? Style::Chosen : Style::Fill);
        const auto texture = PictureOfEntry(*species[index]->GetOrCreate());
        if (texture)
            tile.picture->GetGameObject().GetComponent<AspectRatioFitter>()->SetRatio(float(texture->Width()) / float(texture->Height()));
        tile.picture->SetTexture(texture);
        tile.picture->SetColor(isFound ? Color::white : Silhouette);
        tile.hoverText = isFound ? New<NameText<SpeciesLink>>(species[index]) : LocalizedText::Create("Stage.UnknownFish", Context());
        found += isFound;
    }
    HideFrom(tiles_, species.size());
    if (stage.IsStarted()) progress->Show(FishFoundText(found, int(species.size()), Context()));
}

void StageGoalView::ShowScans(DiveStage& stage) {
    const auto& scans = stage.Goal().Scans();
    if (scans.total > 0) progress->Show(ThingsScannedText(scans.Count(), scans.total, Context()));
}

StagePartView& StageGoalView::TileAt(std::size_t index) {
    const float height = layout_.width / 7;
    if (index == tiles_.size()) {
        auto part = Box(*tileRow_).Part("Species", {.width = 1, .height = height, .grow = 1});
        auto tile = part.Add<StagePartView>();
        tile->surface = part.Surface(Style::Fill, Style::SmallRadius);
        auto picture = part.Part("Picture");
        picture.Add<AspectRatioFitter>();
        tile->picture = picture.Add<RawImage>();
        tile->picture->radius = Style::SmallRadius;
        tile->picture->raycastTarget = false;
        tiles_.push_back(tile);
    }
    return *tiles_[index];
}

}
