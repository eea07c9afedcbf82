#pragma once
#include "ui/lists/RecordList.h"
#include "ui/panels/ScreenHead.h"
#include "ui/panels/ScreenPanel.h"
#include "ui/picking/PickerRequest.h"

namespace game {

/// Base of the screens in which the player picks a record from a list. A click on a row picks it:
///
///     class RoomPickerScreen final : public ListPickerScreen<RoomLink, Room> {
///     public:
///         static void Build(engine::GameObject& object) {
///             auto screen = object.AddComponent<RoomPickerScreen>();
///             screen->AddParts(DialogPanel(object, {.width = 560, .height = 760}), Rooms);   // the facts of its list
///         }
///     private:
///         void OnRowClicked(const Ref<RoomLink>& link) override { Answer(link->CreateRoom(…)); }   // only if it differs from the listed one
///     };
///
/// Opening it again shows the same order, filter and place. Tabs are a `TabBar` in `head->middle`, whose `clicked` calls `Reload`.
template <class Listed, class Picked = Listed, class TRequest = PickerRequest<Listed, Picked>>
class ListPickerScreen : public ScreenPanel<TRequest> {
public:
    // Parts of the prefab
    Ref<ScreenHead> head;
    Ref<RecordList<Listed>> list;

    /// Adds title, close button and list to the panel.
    void AddParts(const Box& panel, const ListFacts<Listed>& facts) {
        head = ScreenHead::AddTo(panel);
        AddList(panel, facts);
    }
    /// For screens with more parts.
    void AddList(const Box& at, const ListFacts<Listed>& facts, bool isDraggable = false) {
        list = RecordList<Listed>::AddTo(at, facts, isDraggable);
        list->Rows().chosen = [this](const Ref<Listed>& record) { OnRowClicked(record); };
    }

    void Refresh() override {
        head->Show(this->Request());
        if (this->Request().rows) list->SetFacts(*this->Request().rows);
        list->Follow(this->Request().tank.Lock(), this->Request().screen);
        list->SetItems(LoadItems());
        Select(GetPresent());
    }
    /// Takes the records from the request again. The list stays where it is scrolled to.
    void Reload() {
        isStale_ = false;
        list->SetItems(LoadItems(), true);
        Select(selected_ && list->Contains(selected_) ? selected_ : GetPresent());
    }

    const Ref<Listed>& Selected() const { return selected_; }
    /// Marks a record, or none. One that isn't listed counts as none.
    virtual void Select(const Ref<Listed>& record) {
        selected_ = record && list->Contains(record) ? record : nullptr;
        list->Choose(selected_);
    }

    void OnEnable() override {
        PanelView::OnEnable();
        Observe(true);
    }
    void OnDisable() override {
        PanelView::OnDisable();
        Observe(false);
    }
    void Update() override {
        if (isStale_ && !this->IsClosing()) Reload();
    }

protected:
    /// Closes the screen and hands over what was picked. Does nothing while the screen is closing.
    void Answer(const Ref<Picked>& picked) {
        if (this->IsClosing()) return;
        Ref request = &this->Request();
        this->Close();
        request->Answer(picked);
    }
    virtual void OnRowClicked(const Ref<Listed>& record) {
        Select(record);
        if constexpr (std::same_as<Listed, Picked>) Answer(record);
    }
    /// For screens that list something else on each tab.
    virtual std::vector<Ref<Listed>> LoadItems() const { return this->Request().list(); }
    /// What is marked at first, and when the marked record is gone.
    virtual Ref<Listed> GetPresent() const { return this->Request().marked; }

private:
    void Observe(bool subscribes) {
        auto& observe = this->Request().observe;
        if (observe) observe(RowObserver(Bind<&ListPickerScreen::OnSourceChanged>(this), subscribes));
    }
    void OnSourceChanged() { isStale_ = true; }

    Ref<Listed> selected_;
    bool isStale_ = false;
};

}
