#pragma once
#include "ui/fields/ValueEditor.h"
#include "ui/lists/DragSource.h"
#include "ui/screens/devices/DeviceFacts.h"
#include "ui/switches/FlagToggleView.h"
#include "ui/views/ActionButtonView.h"
#include "ui/views/ValueKindGauge.h"

namespace game {

/// The name of a part. Its hint is made only when the pointer rests on it, and leaves the place to that of a drop while something is dragged.
class PartName final : public HoverView {
public:
    std::function<Text()> hint;

    Text GetHoverText() const override;
};

/// The parts of a `PartView`, whatever it shows.
class PartViewBase : public ContextBehaviour {
public:
    struct Look {
        bool isItem = false;   ///< smaller, and the name is a button
        bool isDraggable = false;
    };

    std::function<void()> clicked;   ///< the name of an item
    Ref<DragSource> handle;          ///< missing unless it is draggable

    void MarkStale() { isStale_ = true; }
    void LateUpdate() override;
    void OnDestroy() override { Observe({}); }

protected:
    /// Shows the present texts and buttons.
    virtual void Refresh() = 0;
    void Release();

    /// Which parts the facts ask for.
    struct Layout {
        bool hasPower = false;
        bool hasNote = false;
        bool hasCondition = false;
        bool hasButtons = false;
        std::size_t editors = 0, switches = 0;
    };
    void Build(const Box& at, const Look& look, const Layout& layout);
    Ref<ActionButtonView> AddButton(bool hasCaption) const;
    Ref<ActionButtonView> AddDetailsButton() const;

    void Observe(std::function<void(const RowObserver& observe)> name);
    void ShowHead(const Text& name, const CatalogueData* entry) const;
    static void SetShown(const engine::Component& part, bool isShown) { part.GetGameObject().SetActive(isShown); }
    Text TextOf(std::string_view key) const { return LocalizedText::Create(key, Context()); }

    Ref<PartName> hover_;
    Ref<TextLabel> name_;
    Ref<TextLabel> note_;
    Ref<ValueKindGauge> condition_;
    Ref<FlagToggleView> power_;
    std::vector<Ref<ValueEditor>> editors_;
    std::vector<Ref<FlagToggleView>> switches_;

private:
    void BuildHead(const Box& at, const Look& look, bool hasPower);
    void OnNameClicked();

    Ref<engine::RawImage> picture_;
    Ref<engine::GameObject> captions_, signs_, details_;   ///< where the buttons are
    std::function<void(const RowObserver& observe)> observed_;
    bool isStale_ = false;
};

/// Shows a device or a thing that is in one, as its facts say. Follows it, and redraws at most once a frame.
template <class Place> class PartView final : public PartViewBase {
public:
    /// The facts must outlive the view.
    static Ref<PartView> AddTo(const Box& at, const PartFacts<Place>& facts, const Look& look) {
        auto view = at.Add<PartView>(facts);
        view->Build(at, look,
                    {.hasPower = bool(facts.power),
                     .hasNote = bool(facts.note),
                     .hasCondition = bool(facts.conditionOf),
                     .hasButtons = look.isItem || !facts.buttons.empty(),
                     .editors = facts.editors.size(),
                     .switches = facts.switches.size()});
        for (auto& button : facts.buttons) view->buttons_.push_back(view->AddButton(!button.captionKey.empty()));
        if (facts.details) view->detailsButton_ = view->AddDetailsButton();
        if (facts.hint) view->hover_->hint = [view = view.Get()] { return view->Hint(); };
        return view;
    }
    explicit PartView(const PartFacts<Place>& facts) : facts_(facts) {}

    void Show(const Place& place) {
        if (place_ != place) Follow(place);
        Refresh();
    }
    /// Forgets what it showed.
    void Clear() {
        place_.reset();
        Release();
    }

protected:
    void Refresh() override {
        With([this](const Place& place) { ShowAll(place); });
    }

private:
    UiService& Ui() const { return Context().template Resolve<UiService>(); }
    Text Hint() const {
        Text hint;
        With([&](const Place& place) { hint = facts_.hint(place); });
        return hint;
    }
    /// Calls the function with the place, unless that is gone: then the panel shows another one with the next frame.
    template <class Use> void With(Use use) const {
        const auto place = place_;   // the function may show another one
        if (place && place->Exists()) use(*place);
    }

    void Follow(const Place& place) {
        place_ = place;
        for (std::size_t i = 0; i < editors_.size(); ++i) {
            auto host = facts_.editors[i](place);
            editors_[i]->SetHost(host);
            SetShown(*editors_[i], bool(host));
        }
        for (std::size_t i = 0; i < switches_.size(); ++i) switches_[i]->SetSource(facts_.switches[i](place));
        if (power_) power_->SetSource(facts_.power(place));
        if (condition_) condition_->SetValue(facts_.condition);
        Observe([place, &facts = facts_](const RowObserver& observe) {
            if (facts.observe) facts.observe(place, observe);
        });
    }

    void ShowAll(const Place& place) const {
        ShowHead(facts_.name(place), facts_.entry ? facts_.entry(place) : nullptr);
        if (power_) name_->SetColor(power_->GetSource()->IsOn() ? Style::Ink : Style::SoftInk);
        if (note_) note_->Show(facts_.note(place));
        if (condition_) {
            condition_->Bind(facts_.conditionOf(place));
            condition_->title->Show(facts_.grade(place));
        }
        for (std::size_t i = 0; i < buttons_.size(); ++i) ShowButton(*buttons_[i], facts_.buttons[i], place);
        if (!detailsButton_) return;
        auto show = [this] { With([this](auto& now) { Ui().dialogs->ShowMessage(facts_.details(now)); }); };
        detailsButton_->SetEntry(
            {.icon = Icon::Info, .caption = TextOf("Common.Details"), .isAvailable = [](auto&) { return true; }, .invoke = show});
    }

    void ShowButton(ActionButtonView& view, const DeviceButton<Place>& button, const Place& place) const {
        SetShown(view, !button.isShown || button.isShown(place));
        const auto refusal = button.refusal ? button.refusal(place) : Refusal();
        auto hint = TextOf(HintKeyOf(button.hintKey, refusal));
        view.SetEntry({.icon = button.icon,
                       .caption = TextOf(button.captionKey.empty() ? button.hintKey : button.captionKey),
                       .title = [hint](auto&) { return hint; },
                       .isAvailable = [isOn = !refusal](auto&) { return isOn; },
                       .invoke = [this, &button] { With([&](auto& now) { button.run(Ui(), now); }); }});
    }

    const PartFacts<Place>& facts_;
    std::optional<Place> place_;
    std::vector<Ref<ActionButtonView>> buttons_;   ///< in the order of the facts
    Ref<ActionButtonView> detailsButton_;
};

}
