/*
 * Stores a window and a full-screen mode in preferences and reads them back for displays of other
 * sizes. Write records the display along with the modes, and the readers use it to decide how far
 * the stored sizes still apply.
 */
#include "engine/graphics/StoredScreenMode.h"
#include "support/TempFolder.h"
#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr Resolution Laptop{1920, 1080}, Television{3840, 2160};
constexpr ScreenMode Usual{1280, 720};

TEST(StoredScreenMode, FitsTheDisplayOfThisRun) {
    const game::TempFolder folder;
    PlayerPrefs prefs(folder.path / "prefs");
    StoredScreenMode stored(prefs);
    EXPECT_EQ(stored.Window(Usual, Laptop), Usual);
    EXPECT_FALSE(stored.FullScreen(Laptop));

    const ScreenMode window{2560, 1440};
    const auto whole = [](const Resolution& display) { return ScreenMode{display.width, display.height, true}; };
    stored.Write(window, whole(Television), Television);
    EXPECT_EQ(stored.Window(Usual, Television), window);
    // Each side is limited to the display: 2560 becomes 1920 and 1440 becomes 1080.
    EXPECT_EQ(stored.Window(Usual, Laptop), (ScreenMode{1920, 1080}));
    EXPECT_EQ(stored.FullScreen(Television), whole(Television));
    EXPECT_EQ(stored.FullScreen(Laptop), whole(Laptop));
    // A mode that filled its display fills the next one too, even a larger one.
    stored.Write(Usual, whole(Laptop), Laptop);
    EXPECT_EQ(stored.FullScreen(Television), whole(Television));

    const ScreenMode coarse{1600, 900, true};
    stored.Write(Usual, coarse, Television);
    EXPECT_EQ(stored.FullScreen(Television), coarse) << "the player has chosen it on this display";
    // A windowed mode as the second argument leaves no full-screen mode stored.
    stored.Write(Usual, Usual, Television);
    EXPECT_FALSE(stored.FullScreen(Television));

    // Earlier versions didn't store the display.
    stored.Write(Usual, whole(Television), Television);
    for (auto key : {"Display.Width", "Display.Height"}) prefs.DeleteKey(key);
    EXPECT_EQ(stored.FullScreen(Television), whole(Television));
    EXPECT_EQ(stored.FullScreen(Laptop), whole(Laptop));
}

}
