#pragma once
#include "core/texts/LocalizedText.h"
#include "core/texts/PlainText.h"
#include "records/catalogue/NameText.h"
#include "tank/TankListSettings.h"
#include "text/keys/CommonKeys.h"
#include "ui/lists/PickerRowView.h"
#include "ui/lists/SortedList.h"

namespace game {

/// What the functions of a list's facts may use besides the record.
struct ListScope {
    ServiceContainer& context;
    Ref<ITank> tank;   ///< for which the list is shown; may be null
};

/// A button at the end of each row.
template <class Record> struct RowAction {
    Icon icon;
    std::string_view hintKey;
    void (*run)(const Ref<Record>& record, const ListScope& scope);
};

/// How lists show one kind of record. Each kind is a constant:
///
///     inline constexpr ListFacts<RoomLink> Rooms{
///         .list = 21,
///         .tankFilter = FilteredList::Rooms,
///         .gameFilter = GameListKind::Rooms,
///         .layout = {.rowHeight = 84},
///         .cell = {.picture = {104, 68}, .hasDetails = true},
///         .details = [](RoomLink& room, const ListScope& scope) { return …; },
///         .picture = [](RoomLink& room, const ListScope& scope) { return New<GraphicStyle>(…); },
///         .sort = [](std::vector<Ref<RoomLink>>& rooms, SortCode code, const ListScope& scope) { SortLinks(rooms, …); },
///     };
///
/// All functions may be missing.
template <class Record> struct ListFacts {
    using TextFunction = Text (*)(Record& record, const ListScope& scope);

    SortedListId list = 0;   ///< under this number its order is kept
    // Whose filter it has: the tank's if it is shown for one, else the game's. A tank that has no filter for it doesn't keep its order either.
    std::optional<FilteredList> tankFilter = {};
    std::optional<GameListKind> gameFilter = {};
    bool hasOneOrder = false;   ///< the order holds for all tanks, and only the filter is the tank's
    GridLayout layout = {};
    CellParts cell = {};

    TextFunction name = nullptr;      ///< missing: the entry's name in the catalogue
    TextFunction details = nullptr;   ///< the second label; `cell` must have one
    TextFunction hint = nullptr;      ///< the hover text
    /// Called once for all cells that show the record at the same time.
    Ref<GraphicStyle> (*picture)(Record& record, const ListScope& scope) = nullptr;
    /// Adds further parts to a row, which `RecordList::filled` then fills.
    void (*addParts)(const Box& row) = nullptr;
    /// Names what a row depends on. It is filled again after a change.
    void (*observe)(Record& record, const RowObserver& observe) = nullptr;
    void (*sort)(std::vector<Ref<Record>>& records, SortCode code, const ListScope& scope) = nullptr;
    /// The colour of the cell's sign; a transparent one hides it. Missing: always visible.
    engine::Color (*signColour)(Record& record) = nullptr;
    std::span<const RowAction<Record>> actions = {};
    /// Called when the player has dragged a row into the scene, with the point of the screen. Missing: rows can't be dragged there.
    void (*drop)(const Ref<Record>& record, const engine::Vector2& point, const ListScope& scope) = nullptr;
};

/// Lets the player drag the rows of a list, to its other rows or to any other `DropTarget`.
template <class Record> struct DraggableRows {
    /// Whether the record may be moved beside the target. Without a target: whether it can be dragged at all.
    std::function<bool(const Ref<Record>& dragged, const Ref<Record>& target)> canMove;
    std::function<void(const Ref<Record>& dragged, const Ref<Record>& target, Placement place)> move;
};

/// A sorted and filtered list of records, as the facts of their kind describe it:
///
///     list = RecordList<RoomLink>::AddTo(panel, Rooms);
///     list->Rows().chosen = [this](const Ref<RoomLink>& room) { … };
///     list->Follow(tank, ScreenId::RoomPicker);   // remembers order, filter and place
///     list->SetItems(rooms);
template <class Record> class RecordList final : public ContextBehaviour {
public:
    using Item = Ref<Record>;
    using Facts = ListFacts<Record>;

    Ref<SortedList<Item, PickerRowView>> sorted;
    DraggableRows<Record> dragging;   ///< set it before the first items
    /// Called after a row was filled for a record. May be empty.
    std::function<void(PickerRowView& row, const Item& record)> filled;

    /// The facts must outlive the list. Rows have handles only if they are draggable.
    static Ref<RecordList> AddTo(const Box& at, const Facts& facts, bool isDraggable = false) {
        auto column = at.Column({.spacing = 0, .extent = facts.layout.extent});
        auto list = column.template Add<RecordList>(facts);
        auto make = [&facts, isDraggable](const Box& row) {
            auto cell = ListCell::AddTo<PickerRowView>(row, facts.cell);
            if (facts.addParts) facts.addParts(row);
            for (auto& action : facts.actions) cell->buttons.push_back(RowButton::AddTo(row, action.icon));
            if (isDraggable) cell->AddDragging(row);
            else if (facts.drop) cell->AddDraggingIntoScene(row);
            return cell;
        };
        auto layout = facts.layout;
        layout.extent = {.grow = 1};
        list->sorted = SortedList<Item, PickerRowView>::AddTo(
            column, layout, make, [list = list.Get()](PickerRowView& cell, const Item& record) { list->Fill(cell, record); });
        if (facts.sort)
            list->sorted->sort = [list = list.Get()](auto& records, SortCode code) { list->facts_->sort(records, code, list->Scope()); };
        return list;
    }
    explicit RecordList(const Facts& facts) : facts_(&facts) {}

    /// Replaces the facts by others whose rows have the same parts. Call `Follow` next.
    void SetFacts(const Facts& facts) { facts_ = &facts; }

    ListAdapter<Item, PickerRowView>& Rows() const { return *sorted->list; }

    /// Shows the list with the order and the filter of a tank, or of the program without one.
    void Follow(const Ref<ITank>& tank = {}, std::optional<ScreenId> screen = {}) {
        tank_ = tank;
        const Ref<ITank> keeper = facts_->tankFilter ? tank : nullptr;
        FilterGroups::Groups groups;
        if (keeper) groups = keeper->GetListSettings().GetKindSets(*facts_->tankFilter);
        else if (facts_->gameFilter) groups = Context().template Resolve<ListSettings>().GetKindSets(*facts_->gameFilter, Context());
        sorted->Follow({.id = facts_->list, .tank = facts_->hasOneOrder ? nullptr : keeper, .groups = groups, .screen = screen});
    }
    void SetItems(std::vector<Item> records, bool keepsPlace = false) { sorted->SetItems(std::move(records), keepsPlace); }

    /// Also while a filter hides the record.
    bool Contains(const Item& record) const {
        return std::ranges::any_of(Rows().AllItems(), [&](auto& other) { return IsSameItem(record, other); });
    }
    /// Marks the record, or none.
    void Choose(const Item& record) { Rows().Choose(record ? std::optional(record) : std::nullopt); }

    void LateUpdate() override {
        if (isStale_) sorted->Refresh();
        isStale_ = false;
    }

private:
    ListScope Scope() const { return {Context(), tank_.Lock()}; }

    Text NameOf(Record& record, const ListScope& scope) const {
        if (facts_->name) return facts_->name(record, scope);
        if constexpr (requires { record.GetDisplayName(); }) return New<NameText<Record>>(Ref(&record));
        else return PlainText::Empty();
    }

    void Fill(PickerRowView& cell, const Item& record) {
        auto scope = Scope();
        auto name = NameOf(*record, scope);
        cell.title->Show(name);
        if (cell.details) cell.details->Show(facts_->details ? facts_->details(*record, scope) : PlainText::Empty());
        cell.hoverText = facts_->hint ? facts_->hint(*record, scope) : Text();
        if (cell.picture && facts_->picture) cell.picture->Show(KeyOf(record), [&] { return facts_->picture(*record, scope); });
        if (facts_->observe)
            cell.Watch([this, record](const RowObserver& observe) { facts_->observe(*record, observe); }, [this] { isStale_ = true; });
        if (cell.sign && facts_->signColour) cell.sign->SetColor(facts_->signColour(*record));
        for (std::size_t i = 0; i < cell.buttons.size(); ++i) {
            auto& action = facts_->actions[i];
            cell.buttons[i]->hoverText = LocalizedText::Create(action.hintKey, Context());
            cell.buttons[i]->run = [this, &action, record] {
                if (Contains(record)) action.run(record, Scope());
            };
        }
        if (cell.target) FillDragging(cell, record, name);
        else if (cell.handle) FillDropping(cell, record, name);
        if (filled) filled(cell, record);
    }

    void FillDropping(PickerRowView& cell, const Item& record, const Text& name) {
        cell.handle->dragged = record;
        cell.handle->name = name;
        cell.handle->hoverText = cell.hoverText;
        cell.handle->droppedIntoScene = [this](const Ref<Shared>& dragged, const engine::Vector2& point) {
            auto dropped = As<Record>(dragged);
            if (dropped && Contains(dropped)) facts_->drop(dropped, point, Scope());   // it may have been removed meanwhile
        };
    }

    void FillDragging(PickerRowView& cell, const Item& record, const Text& name) {
        auto isFree = dragging.canMove && dragging.canMove(record, nullptr);
        cell.handle->GetGameObject().SetActive(isFree);
        cell.handle->dragged = isFree ? record : nullptr;
        cell.handle->name = name;
        cell.handle->hoverText = LocalizedText::Create(CommonKeys::DragHint, Context());
        cell.target->accepts = [this, record](const Ref<Shared>& dragged) {
            auto moved = As<Record>(dragged);
            return moved && moved != record && dragging.canMove && dragging.canMove(moved, record);
        };
        cell.target->dropped = [this, record](const Ref<Shared>& dragged, Placement place) {
            if (dragging.move) dragging.move(As<Record>(dragged), record, place);
        };
    }

    const Facts* facts_;
    WeakRef<ITank> tank_;
    bool isStale_ = false;
};

}
