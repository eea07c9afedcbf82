#include "ui/screens/inhabitants/InhabitantPage.h"
#include "tank/water/TankWaterModel.h"
#include "ui/panels/UiManager.h"

namespace game {

void InhabitantPageBase::AddEffects(const Box& at) {
    auto card = at.Card({.padding = Style::Medium, .extent = {.width = Style::SidePanelWidth}});
    note = card.Paragraph(TextLook::Heading);
    effects = card.Paragraph(TextLook::Body);
    card.Space();
    guideButton = card.Action({}, ButtonLook::Plain, {}, Icon::Help);
    guideButton->onClick.Add(game::Bind<&InhabitantPageBase::OnGuide>(this));
}

void InhabitantPageBase::Bind(const Ref<ITank>& tank) {
    Observe(false);
    tank_ = tank;
    FollowTank(tank);
    Show();
    if (IsActiveAndEnabled()) Observe(true);
}

void InhabitantPageBase::Observe(bool subscribes) {
    auto tank = Tank();
    if (!tank) return;
    ObserveRecords(*tank, RowObserver(game::Bind<&InhabitantPageBase::MarkStale>(this), subscribes));
    auto& equipment = tank->GetEquipment();
    auto handler = game::Bind<&InhabitantPageBase::OnWaterChanged>(this);
    equipment.RemoveChanged(handler);
    if (subscribes) equipment.AddChanged(handler);
}

void InhabitantPageBase::OnEnable() {
    Observe(true);
    MarkStale();
}

void InhabitantPageBase::OnDisable() { Observe(false); }

void InhabitantPageBase::Update() {
    if (isStale_) Show();
}

void InhabitantPageBase::Show() {
    isStale_ = false;
    auto tank = Tank();
    ShowRecords(tank);
    note->Show(LocalizedText::Create(NoteKey(), Context()));
    guideButton->label->Show(LocalizedText::Create("Water.OpenGuide", Context()));
    guideButton->GetGameObject().SetActive(bool(tank));
    effects->Show(tank ? TextFactory::Join(JoinSeparator::LineBreak, ListEffects(tank->GetEquipment().GetWaterBody()))
                       : PlainText::Empty());
}

void InhabitantPageBase::OnGuide() {
    if (auto tank = Tank()) Context().Resolve<UiManager>().Open(New<WaterParameterRequest>(tank, ParameterPage::Guide, Source()));
}

}
