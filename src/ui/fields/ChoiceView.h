#pragma once
#include "core/texts/PlainText.h"
#include "ui/kit/Box.h"
#include "ui/panels/HoverView.h"

namespace game {

class ITextService;

/// What the player can choose one of, such as the periods of a chart.
template <class Value> struct ChoiceList {
    Text title = PlainText::Empty();
    std::vector<Value> values;
    Value current{};   ///< the first value is shown if this is not among them
    std::function<Text(const Value&, ServiceContainer&)> label;
    std::function<void(const Value&)> chosen;   ///< called only when the player chooses

    /// Returns the last one if several are equal.
    int CurrentIndex() const {
        auto found = std::find(values.rbegin(), values.rend(), current);
        return found == values.rend() ? 0 : int(values.rend() - found) - 1;
    }
};

/// A drop-down list with its title:
///
///     view->Show(ChoiceList<PeriodKind>{.values = …, .current = period_, .label = PeriodKinds::NameText, .chosen = …});
class ChoiceView : public HoverView {
public:
    Ref<TextLabel> label;   ///< may be missing
    Ref<engine::Dropdown> dropdown;

    static constexpr float UsualWidth = 360;   ///< of the drop-down

    static Ref<ChoiceView> AddTo(const Box& box, float width = UsualWidth) { return AddView<ChoiceView>(box, width); }

    /// Replaces the list. Notifies nobody.
    template <class Value> void Show(const ChoiceList<Value>& list) {
        auto shared = std::make_shared<const ChoiceList<Value>>(list);
        SetChoices({.title = list.title,
                    .count = int(list.values.size()),
                    .current = list.CurrentIndex(),
                    .label = [shared, this](int index) { return shared->label(shared->values[std::size_t(index)], Context()); },
                    .chosen =
                        [shared](int index) {
                            if (shared->chosen) shared->chosen(shared->values[std::size_t(index)]);
                        }});
    }
    /// Has no choices until the next call of `Show`, and is off.
    void Clear() { SetChoices({}); }

    void OnEnable() override;
    void OnDisable() override;

protected:
    template <class View> static Ref<View> AddView(const Box& box, float width = UsualWidth) {
        auto row = box.Row();
        auto view = row.Add<View>();
        view->Fill(row, width);
        return view;
    }

private:
    struct Choices {
        Text title = PlainText::Empty();
        int count = 0;
        int current = 0;
        std::function<Text(int)> label;
        std::function<void(int)> chosen;
    };

    void Fill(const Box& row, float width);
    void SetChoices(Choices choices);
    void ShowOptions(int current);
    void OnChosen(int index);
    void OnLanguageChanged(Language) { ShowOptions(dropdown->Value()); }

    Choices choices_;
    WeakRef<ITextService> texts_;   ///< whose language it follows
};

}
