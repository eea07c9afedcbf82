#include "support/FakeUiService.h"
#include "support/ScreenTest.h"
#include "ui/fields/OptionChoice.h"

using namespace engine;
using testing::ElementsAre;

namespace game {
namespace {

struct ChoiceTest : ScreenTest {
    ChoiceTest() {
        panel.Add<HoverView>()->SetContext(services);
        view = ChoiceView::AddTo(panel);
    }
    ChoiceList<int> Numbers(std::vector<int> values, int current) {
        return {.title = New<PlainText>("Number"),
                .values = std::move(values),
                .current = current,
                .label = [](int number, ServiceContainer&) { return New<PlainText>(std::to_string(number)); },
                .chosen = [this](int number) { chosen.push_back(number); }};
    }

    Box panel = DialogPanel(AddScreen(), {.width = 500});
    Ref<ChoiceView> view;
    std::vector<int> chosen;
};

TEST_F(ChoiceTest, LooksAtAListWithoutChoosing) {
    struct Case {
        std::vector<int> values;
        int current;
        int index;
        const char* shown;
    };
    for (auto& [values, current, index, shown] :
         {Case{{3, 5, 3}, 3, 2, "3"}, {{10, 11, 12, 13, 14}, 12, 2, "12"}, {{10, 11}, 15, 0, "10"}, {{}, 1, 0, ""}}) {
        view->Show(Numbers(values, current));
        EXPECT_EQ(view->dropdown->Value(), index);
        EXPECT_EQ(view->dropdown->captionText->GetText(), shown);
        EXPECT_EQ(view->dropdown->IsInteractable(), !values.empty());
    }
    EXPECT_THAT(chosen, ElementsAre());
}

TEST_F(ChoiceTest, AnOpenListLiesAboveThePanelsUntilAnOptionIsChosen) {
    auto& tracker = services.Resolve<PanelTracker>();
    view->Show(Numbers({10, 11, 12}, 10));
    Run(2);
    Click(view->dropdown->GetGameObject());
    Run(2);
    EXPECT_TRUE(tracker.HasPopup());
    for (auto& text : view->dropdown->OpenList()->GetComponentsInChildren<TextGraphic>())
        if (text->GetText() == "12") Click(text->GetGameObject());
    Run(2);
    EXPECT_THAT(chosen, ElementsAre(12));
    EXPECT_EQ(view->dropdown->captionText->GetText(), "12");
    EXPECT_FALSE(tracker.HasPopup());
    EXPECT_FALSE(EventSystem::Current().Selected());
}

TEST_F(ChoiceTest, AnOptionThatRefusesIsShownAsItWas) {
    struct Option final : ChoiceEntryBase {
        Option() : ChoiceEntryBase(OptionLabels{{}, "Common.Size"}) {}
        const Choices& GetChoices() const override { return choices; }
        Ref<IChoice> Current() const override { return current; }
        SettingStatus CanSet(const Ref<IChoice>& choice) const override {
            return choice == choices[2] ? SettingStatus::Refused : SettingStatus::Accepted;
        }
        SettingStatus Apply(const Ref<IChoice>& choice) override {
            current = choice;
            return SettingStatus::Accepted;
        }
        Choices choices{NewChoice("A"), NewChoice("B"), NewChoice("C")};
        Ref<IChoice> current = choices[0];

        static Ref<IChoice> NewChoice(const char* name) { return New<Choice<int>>(0, New<PlainText>(name)); }
    };
    auto ui = New<FakeUiService>();
    services.Register<IUiService>(ui);
    auto option = New<Option>();
    auto choice = OptionChoice::AddTo(panel);
    choice->SetOption(option);
    EXPECT_EQ(choice->label->GetText(), "Size");
    for (auto [index, shown, warnings] : {std::tuple(1, "B", 0), {2, "B", 1}, {0, "A", 1}}) {
        choice->dropdown->SetValue(index);
        EXPECT_EQ(choice->dropdown->captionText->GetText(), shown);
        EXPECT_EQ(int(ui->messages.size()), warnings);
    }
}

}
}
