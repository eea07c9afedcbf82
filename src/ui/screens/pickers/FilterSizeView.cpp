#include "ui/screens/pickers/FilterSizeView.h"
#include "core/texts/LocalizedText.h"
#include "modules/filters/WaterFilterTexts.h"

namespace game {

Ref<FilterSizeView> FilterSizeView::AddTo(const Box& row) {
    auto column = row.Column({.spacing = Style::Tight});
    auto view = row.Add<FilterSizeView>();
    view->limit = column.Label(TextLook::Caption);
    view->sizes = TabBar::AddTo(column, TabLook::Segments);
    view->sizes->clicked = [view = view.Get()](int tab) {
        if (view->sized) view->sized(WaterFilterSizeClass(tab));
    };
    view->chooseButton = row.Action({});
    view->chooseButton->onClick.Add(Bind<&FilterSizeView::OnChoose>(view.Get()));
    return view;
}

void FilterSizeView::Show(WaterFilterSizeClass size) {
    using enum WaterFilterSizeClass;
    using WaterFilterTexts::Form, WaterFilterTexts::Label;
    auto& context = Context();
    if (!hasCaptions_) {
        std::vector<TabBar::Tab> tabs;
        for (auto each : {SmallTank, MediumTank, LargeTank})
            tabs.push_back({.caption = Label(each, Form::Short, context), .hint = Label(each, Form::Long, context)});
        sizes->SetTabs(tabs);
        chooseButton->label->Show(LocalizedText::Create("Filter.Choose", context));
        hasCaptions_ = true;
    }
    sizes->Select(int(size));
    auto volume = TextParam::FromText(WaterFilterTexts::LimitText(size, context));
    limit->Show(LocalizedText::Create("Filter.SizeCaption", context, volume));
}

void FilterSizeView::OnChoose() {
    if (chosen) chosen();
}

}
