#include "support/NumberedEntry.h"
#include "support/ScreenTest.h"
#include "ui/picking/ListPickerScreen.h"

using namespace engine;
using testing::ElementsAre;

namespace game {
namespace {

struct Entry final : NumberedEntry {
    using NumberedEntry::NumberedEntry;

    std::string name = "Entry " + std::to_string(number);
    Event<> changes;
};

constexpr ListFacts<Entry> EntryFacts{
    .list = 19,
    .layout = {.rowHeight = 50},
    .name = [](Entry& entry, const ListScope&) -> Text { return New<PlainText>(entry.name); },
    .observe = [](Entry& entry, const RowObserver& observe) { observe(entry.changes); },
    .sort =
        [](std::vector<Ref<Entry>>& entries, SortCode code, const ListScope&) {
            if (code == SortCode::GivenNameDescending) std::ranges::sort(entries, std::greater(), &Entry::number);
        },
};

struct EntryScreen final : ListPickerScreen<Entry> {
    static void Build(GameObject& object) {
        auto screen = object.AddComponent<EntryScreen>();
        auto panel = DialogPanel(object, {.width = 500, .height = 600});
        screen->head = ScreenHead::AddTo(panel);
        screen->AddList(panel, EntryFacts, true);
    }
};

struct ListPickerTest : ScreenTest {
    ListPickerTest() {
        screens = New<UiManager>(services, Rows);
        screens->SetRoot(canvasObject);
        services.Register<UiManager>(screens);
        for (int i = 0; i < 40; ++i) entries.Add(New<Entry>(i), Notify::No);
    }

    ~ListPickerTest() override {
        screens->CloseAll();
        WaitForPanels();
    }

    Ref<EntryScreen> Open() {
        auto request = New<PickerRequest<Entry>>(
            services, ScreenId::TankPicker, [this] { return entries.ToArray(); }, [this](auto& entry) { picked.push_back(entry->number); });
        request->marked = entries[3];
        request->observe = [this](const RowObserver& observe) { observe(entries.Changes()); };
        auto screen = screens->OpenAs<EntryScreen>(request);
        screen->list->dragging = {
            .canMove = [screen = screen.Get()](auto&, auto&) { return screen->list->sorted->GetSortCode() == SortCode::Default; },
            .move = [this](auto& dragged, auto& target,
                           Placement place) { entries.MoveRelative(dragged, target, place, ListLayout::Column, 1); }};
        screen->Reload();
        WaitForPanels();
        return screen;
    }
    PickerRowView& RowOf(const EntryScreen& screen, int number) {
        Run(2);
        auto& rows = screen.list->Rows();
        auto cell = rows.FindCell(rows.IndexOf(New<Entry>(number)));
        return dynamic_cast<PickerRowView&>(*cell);
    }
    void Drag(const EntryScreen& screen, int number, int target) {
        MoveTo(RowOf(screen, number).handle->GetGameObject());
        InterfaceTest::Press();
        auto& row = RowOf(screen, target).GetGameObject();
        MoveTo(CenterOf(row) + Vector2(0, 10));
        Release();
        Run(2);
    }

    static constexpr ScreenRow Rows[] = {{ScreenId::TankPicker, EntryScreen::Build, "Common.Selection", 23}};
    ReorderableList<Ref<Entry>> entries;
    std::vector<int> picked;
};

TEST_F(ListPickerTest, OrderSelectionAndPlaceHoldWhateverHappens) {
    auto first = Open();
    auto& rows = first->list->Rows();
    EXPECT_EQ(first->Selected(), entries[3]);
    EXPECT_TRUE(RowOf(*first, 3).IsChosen());

    Drag(*first, 5, 2);
    EXPECT_EQ(rows.IndexOf(New<Entry>(5)), 2) << "above the upper half of its target";
    EXPECT_TRUE(RowOf(*first, 3).IsChosen());
    EXPECT_FALSE(screens->IsBlocking());

    first->list->sorted->headers->clicked(SortColumn::GivenName);
    first->list->sorted->headers->clicked(SortColumn::GivenName);
    EXPECT_EQ(rows.Items()[0]->number, 39);
    EXPECT_FALSE(RowOf(*first, 39).handle->dragged) << "a sorted list has no order of its own";

    rows.rows->SetOffset(10 * 50);
    entries.RemoveAt(0, Notify::Yes);
    Run(2);
    EXPECT_EQ(rows.rows->Offset(), 10 * 50);
    auto& renamed = *rows.Items()[12];
    renamed.name = "Renamed";
    renamed.changes.Raise();
    Run(2);
    EXPECT_TRUE(IsShown("Renamed"));
    auto top = rows.Items()[10];

    first->head->closeButton->onClick.Raise();
    WaitForPanels();
    EXPECT_FALSE(entries.Changes().HasHandlers());
    EXPECT_FALSE(renamed.changes.HasHandlers());
    EXPECT_THAT(picked, testing::IsEmpty()) << "closing picks nothing";

    auto second = Open();
    auto& again = second->list->Rows();
    EXPECT_EQ(again.Items()[10], top);
    EXPECT_EQ(again.rows->Offset(), 10 * 50);
    EXPECT_EQ(second->Selected(), entries[3]);
}

TEST_F(ListPickerTest, PicksOneRecordOnce) {
    auto screen = Open();
    auto& row = RowOf(*screen, 4);
    Click(row.GetGameObject());
    Click(row.GetGameObject());
    EXPECT_THAT(picked, ElementsAre(4));
}

TEST_F(ListPickerTest, ARecordThatIsGoneIsNoLongerMarked) {
    auto screen = Open();
    auto marked = entries[3];
    screen->Select(entries[5]);
    entries.RemoveAt(5, Notify::Yes);
    Run(2);
    EXPECT_EQ(screen->Selected(), marked);
    entries.Remove(marked);
    Run(2);
    EXPECT_FALSE(screen->Selected());
}

}
}
