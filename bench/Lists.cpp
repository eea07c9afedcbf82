/*
 * Times three jobs of a list: scrolling through 10,000 rows against 20, reloading records against
 * sorting and filtering a plain vector, and drawing a scrolling list against plain copies of its
 * visible parts. All three start from a shop, which holds the services, the world and a canvas
 * with a simple list; the later two add a record list of their own to that canvas. In the first
 * and the last, the comparison side replaces or hides what the main side works on, so the main
 * side must have finished by then.
 */
#include "Ratio.h"
#include "engine/graphics/GraphicsSystem.h"
#include "engine/scene/World.h"
#include "engine/ui/canvas/Canvas.h"
#include "support/TempFolder.h"
#include "support/TextContext.h"
#include "ui/lists/GraphicStyleCache.h"
#include "ui/lists/RecordList.h"
#include <epoxy/gl.h>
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
        // The first function makes a cell, the second writes an item into it, so a cell can show
        // one fish after another.
        list = ListAdapter<int>::AddTo(
            GlassPanel(*New<GameObject>("Panel", &root->GetTransform()), {.width = 500, .height = 800}), {},
            [](const Box& box) { return ListCell::AddTo(box, {.hasDetails = true, .sign = Icon::Fish}); },
            [](ListCell& cell, int fish) {
                cell.title->SetText("Fish " + std::to_string(fish));
                cell.details->SetText(std::to_string(fish) + " cm");
            });
        std::vector<int> fish(std::size_t(rows), 0);
        // Numbers from 10000 up: 10,000 rows end at 19999 and 20 rows at 10019. All have five
        // digits, so the texts are equally long in both lists.
        std::iota(fish.begin(), fish.end(), 10000);
        list->SetItems(std::move(fish));
        // Lets the first rows be built and laid out before anything is timed.
        world.RunFrames(3, FrameSeconds);
    }
    /// Turns at both ends.
    void Scroll() {
        auto& scrolled = *list->rows;
        auto offset = scrolled.Offset() + step_;
        // Turns the step for the next call; this call still hands over the offset beyond the end.
        // With 10 left and a step of 20, it asks for 10 too much, and the next call goes back.
        if (offset < 0 || offset > scrolled.MaxOffset()) step_ = -step_;
        scrolled.SetOffset(offset);
        world.RunFrame(FrameSeconds);
    }

    static constexpr float FrameSeconds = 1 / 60.0f;
    TextContext services;
    TempFolder folder;
    // Declared before the list and after the folder and services, so the list is released first
    // and the world goes before what it was built with.
    World world{Application::Below(folder.path)};
    Ref<ListAdapter<int>> list;

private:
    float step_ = 20;
};

void ScrollTenThousandRows(benchmark::State& state) {
    // Optional, so that the whole shop with its world can be destroyed and built anew in the
    // middle of the benchmark.
    std::optional<Shop> shop(10000);
    bool isLong = true;
    MeasureBeside(
        state, "a list of 20 rows", [&] { shop->Scroll(); },
        [&] {
            // Swaps the long list for the short one at this side's first call, so the two worlds
            // never exist together. There is no way back: the main side scrolls whatever shop is
            // there. The swap itself falls into that first call.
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
    // Odd numbers are Tetra and even ones Barb, so the records 0 to 999 split into halves of 500.
    bool Test(ItemKind kind) const override { return kind == (number % 2 ? ItemKind::Tetra : ItemKind::Barb); }
    Verdict TestWith(ItemCondition, const Shared*) const override { return Verdict::Undecided; }

    TypedValue identity;
    int number;
};
using Records = std::vector<Ref<Record>>;

// Sorts by number alone, whatever the code and scope; records with equal numbers keep their order.
void SortRecords(Records& records, SortCode, const ListScope&) {
    std::ranges::stable_sort(records, {}, [](auto& record) { return record->number; });
}
constexpr ListFacts<Record> RecordFacts{.list = 19, .sort = &SortRecords};

/// What a screen does when the records have changed: sort, filter, keep the place, and fill the visible rows.
void ReloadThousandRecords(benchmark::State& state) {
    // One row is enough, as only the shop's canvas, world and services matter here.
    Shop shop(1);
    shop.services.Register<ListSettings>(New<ListSettings>());
    auto root = shop.list->GetTransform().Parent()->Parent();
    auto list = RecordList<Record>::AddTo(GlassPanel(*New<GameObject>("Panel", root), {.width = 500, .height = 800}), RecordFacts);
    auto filter = New<KindSet>(KindGroup::Fish, std::vector{ItemKind::Tetra, ItemKind::Barb}, std::vector{ItemKind::Tetra});
    list->sorted->Follow({.id = 19, .groups = {filter}});
    // Taken from the list's own filters, so that the plain vector is tested by the same rule.
    auto rule = list->sorted->filters->BuildRule();
    Records records;
    // 7919 and 1000 share no factor, so each number from 0 to 999 comes up once, but out of order:
    // 0, 919, 838, 757 and so on.
    for (int i = 0; i < 1000; ++i) records.push_back(New<Record>(i * 7919 % 1000));
    list->SetItems(records);
    shop.world.RunFrames(3, Shop::FrameSeconds);

    MeasureBeside(
        state, "sorting and filtering a plain vector", [&] { list->SetItems(records, true); },
        [&] {
            // A fresh copy for each round: sorting the original would leave later rounds, and the
            // list, with records already in order. Only the references are copied.
            auto sorted = records;
            SortRecords(sorted, SortCode::Default, {shop.services, nullptr});
            // Keeps accepted records only; an undecided verdict drops a record as a rejected one
            // does.
            std::erase_if(sorted, [&](auto& record) { return rule->Evaluate(*record) != Verdict::Accepted; });
            benchmark::DoNotOptimize(sorted);
        });
}
BENCHMARK(ReloadThousandRecords)->UseRealTime()->Unit(benchmark::kMicrosecond);

// With the drawing

constexpr ListFacts<Record> PicturedFacts{
    .list = 19,
    .layout = {.rowHeight = 84},
    .cell = {.picture = {64, 64}, .hasDetails = true},
    .name = [](Record& record, const ListScope&) -> Text { return New<PlainText>("Filter medium " + std::to_string(record.number)); },
    .details = [](Record&, const ListScope&) -> Text { return New<PlainText>("mechanical, biological"); },
    .picture =
        [](Record&, const ListScope&) {
            // Made at the first call and shared by all records, while the sprite and the style
            // around it are new in each call.
            static const auto texture = New<Texture2D>(64, 64);
            return New<GraphicStyle>(New<Sprite>(texture, Rect{0, 0, 64, 64}));
        }};

/// The visible rectangles, pictures and texts of the list, in one object each.
Ref<GameObject> CopyGraphics(GameObject& list, Transform& canvas) {
    auto copies = New<GameObject>("Copies", &canvas);
    copies->AddComponent<RectTransform>();
    for (auto& graphic : list.GetComponentsInChildren<Graphic>()) {
        // Hidden graphics aren't drawn by the list, so a copy of them would make the plain side
        // draw more.
        if (!graphic->IsActiveAndEnabled()) continue;
        auto copy = New<GameObject>("Copy", &copies->GetTransform());
        // Corners 0 and 2 are opposite ones: their difference is the size, their mean the middle.
        // From (10, 20) and (110, 60) come a size of 100 by 40 and a position of (60, 40).
        auto corners = graphic->GetGameObject().GetComponent<RectTransform>()->GetWorldCorners();
        auto rect = copy->AddComponent<RectTransform>();
        rect->SetSizeDelta(Vector2(corners[2] - corners[0]));
        copy->GetTransform().SetPosition((corners[0] + corners[2]) / 2);
        // A graphic that is neither an image nor a text leaves an empty rectangle among the
        // copies.
        if (auto image = As<Image>(graphic)) {
            auto part = copy->AddComponent<Image>();
            part->look = image->look;
            part->SetSprite(image->GetSprite());
            part->SetColor(image->GetColor());
        } else if (auto text = As<TextGraphic>(graphic)) {
            auto part = copy->AddComponent<TextGraphic>();
            part->SetLook(text->GetLook());
            part->SetText(text->GetText());
        }
    }
    return copies;
}

void DrawScrollingEntries(benchmark::State& state) {
    Shop shop(1);
    shop.services.Register<ListSettings>(New<ListSettings>());
    shop.services.Register<GraphicStyleCache>(New<GraphicStyleCache>());
    shop.world.drawMode = DrawMode::EveryFrame;
    GraphicsSystem::Current().ResizeScreen(1280, 720);
    auto canvas = shop.list->GetTransform().Parent()->Parent();
    // Hides the shop's own list, which would otherwise be drawn on both sides.
    shop.list->GetTransform().Parent()->GetGameObject().SetActive(false);
    auto panel = New<GameObject>("Panel", canvas);
    auto list = RecordList<Record>::AddTo(GlassPanel(*panel, {.width = 500, .height = 680}), PicturedFacts);
    list->sorted->Follow({.id = 19});
    Records records;
    for (int i = 0; i < 1000; ++i) records.push_back(New<Record>(i));
    list->SetItems(records);
    shop.world.RunFrames(3, Shop::FrameSeconds);
    // Copied after the frames above, once the visible rows are filled, and then hidden so that the
    // main side draws the list alone.
    auto copies = CopyGraphics(*panel, *canvas);
    copies->SetActive(false);

    float step = 20;
    auto draw = [&] {
        shop.world.RunFrame(Shop::FrameSeconds);
        glFinish();
    };
    MeasureBeside(
        state, "as many plain parts",
        [&] {
            auto& rows = *list->Rows().rows;
            // Turns before it moves, unlike the shop's scrolling: at offset 0 with a step of -20,
            // the step becomes 20 and the list goes to 20 at once.
            if (rows.Offset() + step < 0 || rows.Offset() + step > rows.MaxOffset()) step = -step;
            rows.SetOffset(rows.Offset() + step);
            draw();
        },
        [&] {
            // At the first call the copies take the list's place for good. Both panels must not be
            // active together, or this side would draw the list as well.
            if (panel->IsActiveSelf()) {
                panel->SetActive(false);
                copies->SetActive(true);
            }
            // Flips the sign in each frame, so the copies jump back and forth by 20 and the canvas
            // never stands still.
            copies->GetTransform().SetPosition(copies->GetTransform().Position() + Vector3(0, step = -step, 0));
            draw();
        });
}
BENCHMARK(DrawScrollingEntries)->UseRealTime()->Unit(benchmark::kMicrosecond);

}
