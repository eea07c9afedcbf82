#include "Ratio.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/TextGraphic.h"
#include "support/TempFolder.h"
#include "ui/kit/Box.h"

using namespace game;
using namespace engine;

/// A list that scrolls in each frame, with everything but the drawing.
namespace {

struct Shop {
    explicit Shop(int rows) {
        auto root = New<GameObject>("Canvas");
        root->AddComponent<RectTransform>();
        root->AddComponent<Canvas>();
        list = GlassPanel(*New<GameObject>("Panel", &root->GetTransform()), {.width = 500, .height = 800}).List();
        list->createRow = [](Transform& content) {
            auto row = ListRow(content);
            row.Symbol(Icon::Fish);
            row.Label(TextLook::Body, {}, {.grow = 1});
            row.Label(TextLook::Caption);
            return Ref(&row.Object());
        };
        list->bindRow = [](GameObject& row, int index) {
            auto labels = row.GetComponentsInChildren<TextGraphic>();
            labels[1]->SetText("Fish " + std::to_string(10000 + index));
            labels[2]->SetText(std::to_string(10000 + index) + " cm");
        };
        list->SetCount(rows);
        world.RunFrames(3, FrameSeconds);
    }
    /// Turns at both ends.
    void Scroll() {
        auto offset = list->Offset() + step_;
        if (offset < 0 || offset > list->MaxOffset()) step_ = -step_;
        list->SetOffset(offset);
        world.RunFrame(FrameSeconds);
    }

    static constexpr float FrameSeconds = 1 / 60.0f;
    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<VirtualList> list;

private:
    float step_ = 20;
};

void ScrollTenThousandRows(benchmark::State& state) {
    std::optional<Shop> shop(10000);
    bool isLong = true;
    MeasureBeside(
        state, "a list of 20 rows", [&] { shop->Scroll(); },
        [&] {
            if (isLong) {
                shop.reset();
                shop.emplace(20);
                isLong = false;
            }
            shop->Scroll();
        });
}
BENCHMARK(ScrollTenThousandRows)->MinTime(2)->UseRealTime()->Unit(benchmark::kMicrosecond);

}
