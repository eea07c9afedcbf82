#include "Ratio.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "support/TempFolder.h"
#include "support/TextContext.h"
#include "ui/lists/GraphicStyleCache.h"
#include "ui/lists/RecordList.h"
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

struct Record final : IIdentified, IKeyedTable {
    explicit Record(int number) : identity(IdentityKind::Style, std::to_string(number)), number(number) {}
    const TypedValue& GetIdentity() const override { return identity; }
    bool Test(ItemKind kind) const override { return kind == (number % 2 ? ItemKind::Tetra : ItemKind::Barb); }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }

    TypedValue identity;
    int number;
};
using Records = std::vector<Ref<Record>>;

void SortRecords(Records& records, SortCode, const ListScope&) {
    std::ranges::stable_sort(records, {}, [](auto& record) { return record->number; });
}
constexpr ListFacts<Record> RecordFacts{.list = 19, .sort = &SortRecords};

/// What a screen does when the records have changed: sort, filter, keep the place, and fill the visible rows.
void ReloadThousandRecords(benchmark::State& state) {
    Shop shop(1);
    shop.services.Register<ListSettings>(New<ListSettings>());
    auto root = shop.list->GetTransform().Parent()->Parent();
    auto list = RecordList<Record>::AddTo(GlassPanel(*New<GameObject>("Panel", root), {.width = 500, .height = 800}), RecordFacts);
    auto filter = New<KindSet>(KindGroup::Fish, std::vector{ItemKind::Tetra, ItemKind::Barb}, std::vector{ItemKind::Tetra});
    list->sorted->Follow({.id = 19, .groups = {filter}});
    auto rule = list->sorted->filters->BuildRule();
    Records records;
    for (int i = 0; i < 1000; ++i) records.push_back(New<Record>(i * 7919 % 1000));
    list->SetItems(records);
    shop.world.RunFrames(3, Shop::FrameSeconds);

    MeasureBeside(
        state, "sorting and filtering a plain vector", [&] { list->SetItems(records, true); },
        [&] {
            auto sorted = records;
            SortRecords(sorted, SortCode::Default, {shop.services, nullptr});
            std::erase_if(sorted, [&](auto& record) { return rule->Evaluate(*record) != Verdict::Accepted; });
            benchmark::DoNotOptimize(sorted);
        });
}
BENCHMARK(ReloadThousandRecords)->UseRealTime()->Unit(benchmark::kMicrosecond);

}
