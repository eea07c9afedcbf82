/*
 * Sends pointer, wheel, key and selection input to widgets and checks what their audio components
 * do in answer: begin sounds, save a volume or change a scale. Sounds are counted from the
 * recorded samples, not from calls, which works because the test clip is steady. In each test the
 * component under test is added to an inactive widget and set up before the widget is activated,
 * so it wakes with its records or options in place.
 */
#include "audio/mixing/AudioPrefs.h"
#include "audio/triggers/AudioEventTrigger.h"
#include "audio/triggers/UiFeedbackSound.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "support/AudioFixture.h"
#include "support/InterfaceTest.h"

namespace game {
namespace {

using Kind = TriggerEventKind;

/// The group "Splash" and a widget's object, which is inactive at first.
struct TriggerUiTest : engine::InterfaceTest {
    // The members are initialised before this body runs, so the manager and the widget exist here.
    // The group gets its voices while the manager still sleeps.
    TriggerUiTest() {
        auto group = SoundObjects::CreateGroup(manager->GetTransform(), "Splash", {});
        // Plays may overlap, and each needs a voice of its own to be counted. Twenty are ample for
        // the largest count expected below, which is 6.
        for (int i = 0; i < 20; ++i) SoundObjects::CreateVoice(*group, "Splash", {.clip = AudioFixture::Steady(1, 800)});
        manager->GetGameObject().SetActive(true);
        Run();
        widget.SetActive(false);
    }
    /// Runs the frames of the input, and returns how many splashes began.
    template <class Input> static int SplashesOf(Input&& input) {
        auto& audio = engine::AudioSystem::Current();
        // Recording has to start before the input, because the input runs frames itself and its
        // first sounds would otherwise be missed.
        audio.StartRecording();
        input();
        engine::World::Current().RunFrames(4, FrameSeconds);
        auto heard = Recording(audio.StopRecording()).left;
        // Each splash adds 800 samples of level 1, and overlapping splashes add up: a sum of 2400
        // means 3 splashes. Adding 0.5 before the cast rounds to the nearest whole number.
        return int(std::accumulate(heard.begin(), heard.end(), 0.0) / 800 + 0.5);
    }

    Ref<AudioManager> manager = AudioFixture::SleepingManager();
    engine::GameObject& widget = AddImage("Widget", {100, 100});
    const TriggerEventRecord splash{.actions = {{.groupName = "Splash"}}};
};

TEST_F(TriggerUiTest, EachEventOfTheInterfaceIsHeard) {
    auto& other = AddImage("Other", {100, 100}, {300, 0});
    // The slider can be dragged, so the last drag below starts on something that takes it and can
    // end as a drop on the used widget.
    other.AddComponent<engine::Slider>();
    auto useAndLeave = [&](engine::GameObject& used) {
        MoveTo(used);
        Press();
        // Leaving with the button held starts a drag. The release then ends that drag over the
        // other widget, so the used one gets its pointer up but no click.
        MoveTo(other);
        Release();
        // This is the second enter, down and up for the used widget, and its only click.
        Click(used);
        Scroll(1);
        events.Select(&used);
        for (auto key : {engine::KeyCode::UpArrow, engine::KeyCode::Return, engine::KeyCode::Escape}) Type(key);
        events.Select(nullptr);
        MoveTo(other);
        // The drag now runs the other way: the press belongs to the other widget, and the used one
        // gets only a third enter and the drop.
        Press();
        MoveTo(used);
        Release();
    };
    // The pointer comes in three times and goes out twice, as the input ends over the widget. The
    // 6 updates of the selection are two for each of the three keys typed.
    const std::pair<Kind, int> splashes[] = {
        {Kind::UiPointerEnter, 3}, {Kind::UiPointerExit, 2}, {Kind::UiPointerDown, 2}, {Kind::UiPointerUp, 2},
        {Kind::UiPointerClick, 1}, {Kind::UiBeginDrag, 1},   {Kind::UiDrag, 1},        {Kind::UiEndDrag, 1},
        {Kind::UiDrop, 1},         {Kind::UiScroll, 1},      {Kind::UiSelect, 1},      {Kind::UiDeselect, 1},
        {Kind::UiMove, 1},         {Kind::UiSubmit, 1},      {Kind::UiCancel, 1},      {Kind::UiUpdateSelected, 6},
    };
    // Each kind gets a fresh widget with a record for that kind alone, so whatever is heard comes
    // from the one event.
    for (auto [kind, count] : splashes) {
        SCOPED_TRACE(int(kind));
        auto& used = AddImage("Used", {100, 100}, {-300, 0});
        used.SetActive(false);
        used.AddComponent<AudioEventTrigger>()->eventRecords.Set(kind, splash);
        used.SetActive(true);
        EXPECT_EQ(SplashesOf([&] { useAndLeave(used); }), count);
        // The next widget takes the same place, so this one must be gone before the pointer
        // returns there.
        engine::Object::DestroyImmediate(&used);
    }
}

TEST_F(TriggerUiTest, WidgetsSetOffTheirEvents) {
    auto trigger = widget.AddComponent<AudioEventTrigger>();
    widget.AddComponent<engine::Button>();
    trigger->eventRecords.Set(Kind::ButtonClicked, splash);
    widget.SetActive(true);
    EXPECT_EQ(SplashesOf([&] { Click(widget); }), 1);

    auto& switchObject = AddImage("Switch", {100, 100}, {300, 0});
    switchObject.SetActive(false);
    switchObject.AddComponent<engine::Toggle>();
    switchObject.AddComponent<AudioEventTrigger>()->eventRecords.Set(Kind::ToggleChanged, splash);
    switchObject.SetActive(true);
    EXPECT_EQ(SplashesOf([&] { Click(switchObject); }), 1);
}

TEST_F(TriggerUiTest, ASliderShowsAndSavesAVolume) {
    auto slider = widget.AddComponent<engine::Slider>();
    auto trigger = widget.AddComponent<AudioEventTrigger>();
    // The volume of 0.1 differs from every value the slider is given, which shows whether the
    // action saved its own volume or that of the event.
    TriggerAction save{.category = ActionCategory::SettingsOp, .savedSettingsCommand = SettingsCommand::SaveMasterVolume, .volume = 0.1f};
    trigger->eventRecords.Set(Kind::SliderChanged, {.actions = {save}});
    AudioPrefs::SaveMasterVolume(0.3f);
    widget.SetActive(true);
    // Waking sets the slider from the saved volume, so it shows 0.3 without having been moved.
    EXPECT_EQ(slider->Value(), 0.3f);
    slider->SetValue(0.8f);
    EXPECT_EQ(AudioPrefs::GetSavedMasterVolume(), 0.8f);

    trigger->eventRecords.Get(Kind::SliderChanged).actions.front().ignoreEventValue = true;
    slider->SetValue(0.7f);
    EXPECT_EQ(AudioPrefs::GetSavedMasterVolume(), 0.1f);
    AudioPrefs::SaveMasterVolume(0.3f);
    // On an inactive widget the slider's change must not reach the settings, so 0.3 stays saved
    // and not 0.6 or 0.1.
    widget.SetActive(false);
    slider->SetValue(0.6f);
    EXPECT_EQ(AudioPrefs::GetSavedMasterVolume(), 0.3f);
}

TEST_F(TriggerUiTest, AWidgetSoundsAndChangesItsSize) {
    auto& sibling = Add("Sibling", {10, 10}, {0, 400});
    // A scale other than 1 shows that the feedback multiplies the widget's own scale: hovering
    // gives 2 * 1.1 = 2.2 and pressing 2 * 0.9 = 1.8, not 2.2 * 0.9.
    widget.GetTransform().SetLocalScale(engine::Vector3::one * 2);
    auto feedback = widget.AddComponent<UiFeedbackSound>();
    feedback->scaleOnHover = feedback->pressScalesSiblings = true;
    feedback->pressSound = feedback->clickSound = feedback->hoverSound = "Splash";
    widget.SetActive(true);
    Run();
    auto scaleOf = [](const engine::GameObject& object) { return object.GetTransform().LocalScale().x; };

    EXPECT_EQ(SplashesOf([&] { MoveTo(widget); }), 1);
    EXPECT_FLOAT_EQ(scaleOf(widget), 2.2f);
    EXPECT_EQ(scaleOf(sibling), 1);
    EXPECT_EQ(SplashesOf([&] { Press(); }), 1);
    EXPECT_FLOAT_EQ(scaleOf(widget), 1.8f);
    EXPECT_FLOAT_EQ(scaleOf(sibling), 0.9f);
    EXPECT_EQ(SplashesOf([&] { Release(); }), 1);
    // The pointer is still over the widget, yet a release goes back to the original scale and not
    // to the hover scale of 2.2.
    EXPECT_EQ(scaleOf(widget), 2);
    EXPECT_EQ(scaleOf(sibling), 1);

    Press();
    // Disabling in the middle of a press must undo the scale of the widget and its siblings, as
    // the feedback ignores press changes while disabled.
    feedback->SetEnabled(false);
    EXPECT_EQ(scaleOf(widget), 2);
    EXPECT_EQ(scaleOf(sibling), 1);
    feedback->OnPressChanged(true);
    EXPECT_EQ(scaleOf(widget), 2);
    feedback->SetEnabled(true);
    feedback->scaleOnPress = false;
    feedback->OnPressChanged(true);
    EXPECT_EQ(scaleOf(widget), 2);
}

}
}
