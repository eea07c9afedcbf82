#include "engine/assets/Texture2D.h"
#include "engine/view/Camera.h"
#include "modules/decorations/DecorationSet.h"
#include "modules/fish/FishSet.h"
#include "player/demos/interface/Hand.h"
#include "scenes/stock/StartingTanks.h"
#include "scenes/stock/TankDesign.h"
#include "scenes/tank/ItemPlacement.h"
#include "state/GameState.h"
#include "tank/ITank.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/GroundController.h"
#include "ui/kit/Style.h"
#include "ui/service/UiService.h"
#include "ui/views/TankPanels.h"
#include <cstdio>

namespace game {

using namespace engine;

/// Drags the first row that shows this text into the middle of the tank.
static void DragIntoTank(const UiService& ui, std::string_view name) {
    Hand hand;
    for (auto& label : ui.screens->Root()->GetComponentInParent<Canvas>()->GetGameObject().GetComponentsInChildren<TextGraphic>()) {
        if (label->GetText() != name) continue;
        auto corners = label->GetRectTransform().GetWorldCorners();
        return hand.Drag(Vector2(corners[0] + corners[2]) / 2, {640, 300});
    }
    throw InvalidOperationError("No list offers it.");
}

namespace {

/// What a player can do with a tank, done without its panels. A picture of the tank's middle follows each step.
class TankWork {
public:
    TankWork(UiService& ui, const Ref<ITank>& tank) : ui_(ui), tank_(tank) {}

    void Play() {
        SetPictureSize(960, 720);
        FindObjectsOfType<TankPanels>().at(0)->GetGameObject().SetActive(false);
        const auto fishBefore = tank_->GetFish().Items().Count(), stonesBefore = tank_->GetDecorations().Items().Count();
        SellUnlockedFish();
        CopyStone();
        RaiseHill();
        LookAround();
        WriteDemoPicture("stocking-work.png", *SideBySide(pictures_));

        auto& counted = As<GameState>(tank_->Owner())->GetTally().Values();
        std::printf("One fish was locked, and the other %d were sold. %d stone was copied, and the ground raised %s times.\n"
                    "At night and from the front: build/demos/stocking-work.png.\n",
                    fishBefore - tank_->GetFish().Items().Count(), tank_->GetDecorations().Items().Count() - stonesBefore,
                    counted[TallyCounter::GroundRaisedCount].ToString().c_str());
    }

private:
    void Draw() {
        RunUnseenFor(Style::PanelTime);
        pictures_.push_back(DrawDemoPicture());
    }

    void SellUnlockedFish() {
        ui_.modes->Set(UiMode::Fish);
        ui_.fish->ToggleLock(Dialogs::All, tank_->GetFish().Items()[0]);
        ui_.fish->SellInScope(Dialogs::All, tank_, RecordScope::Unlocked);
        Draw();
        Hand().Click(*ui_.screens->Root(), "Yes");
    }
    void CopyStone() {
        ui_.modes->Set(UiMode::Decorations);
        auto stone = tank_->GetDecorations().Items()[1];
        ui_.decorations->BuyFromSeed(Dialogs::All, tank_, stone->ToSeed(), New<PointerContext>(Vector2(400, 300)));
        Draw();
    }
    void RaiseHill() {
        constexpr int Strokes = 8;
        ui_.modes->Set(UiMode::Ground);
        auto& radius = ui_.ground->Brush(BrushPart::Radius);
        radius.Set(radius.Range().Value().maximum);
        ui_.ground->viewMode.Set(GroundViewMode::Height);
        Hand().input.FeedPointer({600, 120});
        for (int stroke = 0; stroke < Strokes; ++stroke) {
            RunUnseenFor(DemoFrameSeconds);
            ui_.ground->Use(Dialogs::All, tank_, GroundTool::Raise);
        }
        Draw();
    }
    void LookAround() {
        ui_.modes->Set(UiMode::Home);
        for (auto view : {&ui_.switches->nightMode, &ui_.switches->frontView}) {
            view->TrySet(true, tank_->Owner().Get());
            RunUnseenFor(0.5f);
            ui_.screens->CloseAll();   // the first time, a notice explains the view
            Draw();
            view->TrySet(false, tank_->Owner().Get());
        }
    }

    UiService& ui_;
    const Ref<ITank> tank_;
    std::vector<Ref<Texture2D>> pictures_;
};

}

void PlayStockingDemo(ServiceContainer& services) {
    auto tank = StartingTanks::GiveCopy(BeginPicturedGame(services), TankDesigns::Planted);
    ShowTank(tank);
    RunUnseenFor(0.5f);   // the screen that showed the tank's progress disappears
    auto& ui = services.Resolve<UiService>();
    ui.modes->Set(UiMode::Fish);
    RunUnseenFor(0.5f);   // the screen that showed the tank's progress disappears
    WriteBothSizes("stocking-fish");

    ui.modes->Set(UiMode::Decorations);
    WriteBothSizes("stocking-decorations");
    const int before = tank->GetDecorations().Items().Count();
    DragIntoTank(ui, "Lava stone");
    RunUnseenFor(1);
    WriteDemoPicture("stocking-dropped.png");
    std::printf("%d decoration was dragged from the list into the tank.\n", tank->GetDecorations().Items().Count() - before);
    std::puts("What can be put into it is in build/demos/stocking-fish.png and stocking-decorations.png.");
    TankWork(ui, tank).Play();
}

}
