#include "state/progress/GameProgress.h"
#include "support/TankScreensTest.h"
#include "ui/controllers/DecorationController.h"
#include "ui/controllers/FishController.h"
#include "ui/controllers/LampController.h"
#include "ui/fields/LabeledInputView.h"
#include "ui/input/KeyboardInput.h"

using namespace engine;

namespace game {
namespace {

struct KeyboardTest : TankScreensTest {
    void RunFrame() {
        Run();
        app->FrameHandlers().Raise();
    }
    void Strike(KeyCode key) {
        for (bool isHeld : {true, false}) {
            input.FeedKey(key, isHeld);
            RunFrame();
        }
    }
    bool HasWalked() const { return game->GetTally().Values()[TallyFlag::WalkStepped]; }

    /// All that keys can change.
    std::map<std::string, int> State() {
        auto& view = *ui->switches;
        auto& counted = game->GetTally().Values();
        return {{"fed", int(counted[TallyCounter::ShortcutFUses].ToInt64())},
                {"knocked", int(counted[TallyCounter::ShortcutKUses].ToInt64())},
                {"walked", HasWalked()},
                {"ground view", view.groundEdit.Get()},
                {"glass and lamps", view.tankHidden.Get()},
                {"gizmo", int(view.gizmo.Get())},
                {"fish", tank->GetFish().Items().Count()},
                {"decorations", tank->GetDecorations().Items().Count()},
                {"selected fish", bool(ui->fish->Selected().Value())},
                {"selected decoration", bool(ui->decorations->Selected().Value())},
                {"selected lamp", bool(ui->lamps->Selected().Value())}};
    }
    /// Strikes the key, and returns what that has changed.
    std::string ChangesBy(KeyCode key) {
        game->GetTally().Restore({});
        auto before = State();
        Strike(key);
        std::string changes;
        for (auto& [name, value] : State())
            if (value != before[name]) changes += (changes.empty() ? "" : ", ") + name;
        return changes;
    }

    Ref<KeyboardInput> keyboard = New<KeyboardInput>(*ui, services);
};

TEST_F(KeyboardTest, EachModeHasItsKeysAndNoOthers) {
    using enum KeyCode;
    using Keys = std::map<KeyCode, std::string>;
    const std::pair<UiMode, Keys> cases[] = {
        {UiMode::Home, {{F, "fed"}, {K, "knocked"}}},
        {UiMode::StageMain, {{F, "fed"}, {K, "knocked"}}},
        {UiMode::Ground, {{D, "ground view"}}},
        {UiMode::Dressing, {}},
        {UiMode::Decorations, {{RightArrow, "selected decoration"}, {LeftArrow, "selected decoration"}}},
        {UiMode::Fish, {{RightArrow, "selected fish"}, {LeftArrow, "selected fish"}}},
        {UiMode::StageTankFish, {{RightArrow, "selected fish"}, {LeftArrow, "selected fish"}}},
        {UiMode::Lighting, {}},
        {UiMode::Room, {}},
        {UiMode::Activity, {{W, "walked"}, {E, "walked"}}},
        {UiMode::StageTankHome, {}},
        {UiMode::DiveHome, {}},
    };
    for (auto& [mode, keys] : cases) {
        for (auto key : {A, D, E, F, H, K, Q, R, S, W, RightArrow, LeftArrow, Delete, Backspace}) {
            SCOPED_TRACE(std::to_string(int(mode)) + ", key " + std::to_string(int(key)));
            ui->modes->Set(mode, false);
            ui->switches->walkMode.Set(key == W || key == E);
            ui->fish->ClearSelection();
            ui->decorations->ClearSelection();
            auto expected = keys.find(key);
            EXPECT_EQ(ChangesBy(key), key == H ? "glass and lamps" : expected == keys.end() ? "" : expected->second);
        }
    }
}

TEST_F(KeyboardTest, ASelectedRecordIsSoldOrTurned) {
    ui->modes->Set(UiMode::Decorations, false);
    ui->decorations->TrySelect(tank.Get(), tank->GetDecorations().Items()[0]);
    EXPECT_EQ(ChangesBy(KeyCode::R), "gizmo");
    ui->decorations->ToggleLock({}, tank->GetDecorations().Items()[0]);
    EXPECT_EQ(ChangesBy(KeyCode::R), "") << "it is locked";
    ui->decorations->ToggleLock({}, tank->GetDecorations().Items()[0]);
    EXPECT_EQ(ChangesBy(KeyCode::Backspace), "decorations, selected decoration");

    ui->modes->Set(UiMode::Fish, false);
    Strike(KeyCode::RightArrow);
    EXPECT_EQ(ChangesBy(KeyCode::Delete), "fish, selected fish");
}

TEST_F(KeyboardTest, NoKeyActsWhileThePlayerTypesOrAScreenIsOpen) {
    auto panel = DialogPanel(AddScreen(), {.width = 400});
    panel.Add<HoverView>()->SetContext(services);
    auto name = LabeledInputView::AddTo(panel);
    Click(name->field->GetGameObject());
    for (auto key : {KeyCode::F, KeyCode::H, KeyCode::K}) EXPECT_EQ(ChangesBy(key), "");
    input.FeedKey(KeyCode::K, true);
    RunFrame();
    Type(KeyCode::Return);
    EXPECT_EQ(ChangesBy(KeyCode::F), "fed") << "but the K that is still held was typed";
    input.FeedKey(KeyCode::K, false);

    ui->ShowMessage(PlainText::Empty());
    EXPECT_EQ(ChangesBy(KeyCode::F), "");
    input.FeedKey(KeyCode::K, true);
    RunFrame();
    ui->screens->CloseAll();
    EXPECT_EQ(ChangesBy(KeyCode::F), "fed") << "but the K that is still held belonged to the screen";
    input.FeedKey(KeyCode::K, false);

    ui->screens->BeginBlock();
    EXPECT_EQ(ChangesBy(KeyCode::F), "");
    ui->screens->EndBlock();
    ui->SetGameState({});
    EXPECT_EQ(ChangesBy(KeyCode::H), "") << "there is no game";
}

TEST_F(KeyboardTest, AnArrowKeyStepsOnAfterASliderWasUsed) {
    auto slider = DialogPanel(AddScreen(), {.width = 400}).Slider({.width = 200});
    Click(slider->GetGameObject());
    const float value = slider->Value();
    ui->modes->Set(UiMode::Fish, false);
    EXPECT_EQ(ChangesBy(KeyCode::RightArrow), "selected fish");
    EXPECT_EQ(slider->Value(), value);
}

TEST_F(KeyboardTest, EachPressWaitsForItsTurnAndCountsOnce) {
    auto counted = [&] {
        auto state = State();
        return std::pair(state["knocked"], state["fed"]);
    };
    for (auto key : {KeyCode::K, KeyCode::F}) input.FeedKey(key, true);
    RunFrame();
    EXPECT_EQ(counted(), std::pair(1, 0)) << "one shortcut a frame";
    for (int frame = 0; frame < 3; ++frame) RunFrame();
    EXPECT_EQ(counted(), std::pair(1, 1));
    for (auto key : {KeyCode::K, KeyCode::F}) input.FeedKey(key, false);
    RunFrame();

    ui->screens->BeginBlock();
    input.FeedKey(KeyCode::K, true);
    RunFrame();
    EXPECT_EQ(counted(), std::pair(1, 1));
    ui->screens->EndBlock();
    RunFrame();
    EXPECT_EQ(counted(), std::pair(2, 1)) << "the key is still held";
}

TEST_F(KeyboardTest, OppositeKeysHoldEachOther) {
    ui->modes->Set(UiMode::Activity, false);
    ui->switches->walkMode.Set(true);
    for (auto key : {KeyCode::W, KeyCode::S}) input.FeedKey(key, true);
    RunFrame();
    EXPECT_FALSE(HasWalked());
    input.FeedKey(KeyCode::S, false);
    RunFrame();
    EXPECT_TRUE(HasWalked());
}

TEST_F(KeyboardTest, TextsNameTheKeysOfTheLayout) {
    services.Register<ITextService, TextService>(New<TextService>(services, "assets/texts"));
    auto& screen = AddScreen();
    screen.AddComponent<HoverView>()->SetContext(services);
    auto label = Box(screen).Label(TextLook::Body);
    label->Show(GameKeys::LabelOf(KeyGroup::WalkMovement, services));
    EXPECT_EQ(label->GetText(), "Q W E A S D");
    auto french = input.LetterLabels();
    for (auto [place, letter] : {std::pair('Q', "A"), {'W', "Z"}, {'A', "Q"}, {'Z', "W"}}) french[std::size_t(place - 'A')] = letter;
    input.SetLetterLabels(french);
    EXPECT_EQ(label->GetText(), "A Z E Q S D") << "also what is shown already";
    EXPECT_THAT(LocalizedText("Help.WalkNotice", services).GetString(), testing::HasSubstr("with Z, Q, S and D,"));
}

TEST(GameKeysTest, LabelsStandOnTheirKeys) {
    TextContext services;
    auto label = [&](auto key) { return GameKeys::LabelOf(key, services)->GetString(); };
    EXPECT_EQ(label(GameKeys::KeyFor(KeyHintAction::Feed)), "F");
    EXPECT_EQ(label(KeyCode::Backspace), "Del");
    EXPECT_EQ(label(KeyCode::LeftArrow), "");
    EXPECT_EQ(label(KeyGroup::FishDeletion), "Del");
    for (auto group : {KeyGroup::WalkMovement, KeyGroup::SwimMovement, KeyGroup::DecorationMovement})
        EXPECT_EQ(label(group), "Q W E A S D");
}

}
}
