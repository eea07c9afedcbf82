#include "Ratio.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "support/TempFolder.h"
#include "support/TextContext.h"
#include "ui/lists/ListAdapter.h"
#include <numeric>

using namespace game;
using namespace engine;

/// A list that scrolls in each frame, with everything but the drawing.
namespace {

struct Shop {
    explicit Shop(int rows) {
        auto root = New<GameObject>("Canvas");
        root->AddComponent<RectTransform>();
        root->AddComponent<Canvas>();
        root->AddComponent<ContextBehaviour>()->SetContext(services);
        list = ListAdapter<int>::AddTo(
            GlassPanel(*New<GameObject>("Panel", &root->GetTransform()), {.width = 500, .height = 800}), {},
            [](const Box& box) { return ListCell::AddTo(box, {.hasDetails = true, .sign = Icon::Fish}); },
            [](ListCell& cell, int fish) {
                cell.title->SetText("Fish " + std::to_string(fish));
                cell.details->SetText(std::to_string(fish) + " cm");
            });
        std::vector<int> fish(std::size_t(rows), 0);
        std::iota(fish.begin(), fish.end(), 10000);
        list->SetItems(std::move(fish));
        world.RunFrames(3, FrameSeconds);
    }
    /// Turns at both ends.
    void Scroll() {
        auto& scrolled = *list->rows;
        auto offset = scrolled.Offset() + step_;
        if (offset < 0 || offset > scrolled.MaxOffset()) step_ = -step_;
        scrolled.SetOffset(offset);
        world.RunFrame(FrameSeconds);
    }

    static constexpr float FrameSeconds = 1 / 60.0f;
    TextContext services;
    TempFolder folder;
    World world{Application::Below(folder.path)};
    Ref<ListAdapter<int>> list;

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
