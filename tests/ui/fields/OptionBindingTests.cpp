#include "support/EditorHand.h"
#include "support/ScreenTest.h"
#include "ui/fields/OptionBinding.h"

using namespace engine;

namespace game {
namespace {

/// The options of a program that has only these.
struct FewOptions final : IOptionsService {
    Ref<IOptionEntry> GetOption(OptionKind kind) const override {
        if (kind == OptionKind::StartWatching) return watching;
        return kind == OptionKind::SpareSlider ? Ref<IOptionEntry>(speed) : nullptr;
    }
    const OptionEntries& GetOptions(std::optional<GameKind>) override { return none; }
    void ApplyToGame(IGameState&) override {}
    void Load(const Bytes&, OptionPage) override {}
    Bytes Save(OptionPage) const override { return {}; }

    Ref<BoolOptionEntry> watching = New<BoolOptionEntry>(OptionKind::StartWatching);
    Ref<FloatOptionEntry> speed = New<FloatOptionEntry>(OptionKind::SpareSlider, 0.5f, FloatRange(0, 1));
    OptionEntries none;
};

struct OptionBindingTest : EditorHand<ScreenTest> {
    OptionBindingTest() { services.Register<IOptionsService>(options); }

    Ref<FewOptions> options = New<FewOptions>();
};

TEST_F(OptionBindingTest, WidgetsShowAndChangeTheirOption) {
    auto& above = AddScreen();
    auto toggle = FlagToggleView::AddTo(DialogPanel(above, {.width = 500}));
    toggle->SetContext(services);
    OptionBinding::Bind(*toggle, OptionBinding::Find<BoolEntryBase>(OptionKind::StartWatching, services), services);
    for (bool on : {true, false}) {
        Click(toggle->toggle->GetGameObject());
        EXPECT_EQ(options->watching->Current(), on);
        EXPECT_EQ(toggle->toggle->IsOn(), on);
    }
    above.SetActive(false);

    OptionBinding::Bind(*editor, OptionBinding::Find<SliderEntryBase>(OptionKind::SpareSlider, services), services);
    DragTo(1);
    EXPECT_EQ(options->speed->Current(), 1) << "at once";
    Release();
    TypeValue("25%");
    EXPECT_EQ(options->speed->Current(), 0.25f);
    EXPECT_EQ(editor->field->GetText(), "25%");
    services.Resolve<ILanguageSettings>().SetLanguage(1);
    Run();
    EXPECT_EQ(editor->field->GetText(), "25\u00A0%") << "in German";
}

TEST_F(OptionBindingTest, AWidgetWithoutItsOptionStaysOff) {
    auto toggle = FlagToggleView::AddTo(DialogPanel(AddScreen(), {.width = 500}));
    toggle->SetContext(services);
    OptionBinding::Bind(*toggle, OptionBinding::Find<BoolEntryBase>(OptionKind::ShowControls, services), services);
    EXPECT_FALSE(toggle->toggle->IsInteractable());
    OptionBinding::Bind(*editor, Ref<SliderEntryBase>(), services);
    EXPECT_FALSE(editor->slider->IsInteractable());
    EXPECT_THROW(OptionBinding::Find<SliderEntryBase>(OptionKind::StartWatching, services), CastError);
}

}
}
