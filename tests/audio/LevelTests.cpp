#include "audio/mixing/MuteAndSolo.h"
#include "support/AudioFixture.h"

namespace game {
namespace {

using LevelTest = AudioFixture;

TEST_F(LevelTest, TheLevelIsTheProductOfVoiceGroupBusMasterAndRequest) {
    auto group = AddGroup("Hum", {.busIndex = AddBus("Loops", 0.9f), .volume = 0.7f});
    SoundObjects::CreateVoice(*group, "Hum", {.clip = Steady(), .volume = 0.8f, .loop = true});
    manager->settings.masterVolume = 0.6f;
    Wake();
    StartVoice("Hum", 0, 0.5f);
    EXPECT_NEAR(Heard(), 0.8 * 0.7 * 0.9 * 0.6 * 0.5, 1e-6);

    manager->Levels().SetGroupVolume("hum", 0.3f);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.9 * 0.6 * 0.5, 1e-6);
    manager->Buses().SetBusVolumeByName("Loops", 0.4f);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.4 * 0.6 * 0.5, 1e-6);
    manager->Levels().SetMasterVolume(1);
    EXPECT_NEAR(Heard(), 0.8 * 0.3 * 0.4 * 0.5, 1e-6);
    EXPECT_EQ(Errors() + Warnings(), 0);
}

}
}
