#include "content/BuiltInOptions.h"
#include "support/TextContext.h"
#include <gtest/gtest.h>

using namespace game;

TEST(BuiltInOptions, KeepOnlyValuesThatTheyAccept) {
    using enum SettingStatus;
    TextContext context;
    auto options = New<BuiltInOptions>(context);
    EXPECT_FALSE(options->FindToggleOption(ToggleSetting::SmoothEdges));
    EXPECT_EQ(options->FindToggleOption(ToggleSetting::Bloom)->Set(false), Refused);
    EXPECT_EQ(options->FindToggleOption(ToggleSetting::MoreFish)->Set(true), Accepted);
    EXPECT_TRUE(options->FindToggleOption(ToggleSetting::MoreFish)->Current());

    auto music = options->FindLevelOption(WorldLevelOption::MusicVolume);
    EXPECT_EQ(music->Set(400), Accepted);
    for (auto level : {49.9f, 401.0f, std::nanf("")}) EXPECT_EQ(music->Set(level), Refused);
    EXPECT_EQ(music->Current(), 400);

    auto mode = options->FindChoiceOption(WorldChoiceOption::MusicMode);
    EXPECT_EQ(mode->Current()->Label()->GetString(), "In the front view only");
    EXPECT_EQ(mode->Set(mode->FindChoice(WorldChoice::MusicNever)), Accepted);
    EXPECT_EQ(mode->Set(options->FindChoiceOption(WorldChoiceOption::Shading)->Current()), Refused);
    EXPECT_EQ(mode->Current(), mode->GetChoices().at(2));
}
