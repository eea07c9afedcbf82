/*
 * Times a frame in which one of 225 labels gets a new text, against the mere layout of such a text
 * by the font system. The stage runs two frames in its constructor, so the first layout of all the
 * labels stays out of the measurement.
 */
#include "Ratio.h"
#include "engine/ui/InterfaceSystem.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/text/TextGraphic.h"
#include "support/TempFolder.h"

using namespace engine;

namespace {

constexpr int Columns = 15;
constexpr int Rows = 15;

/// A canvas with 2,000 glyphs in 225 labels.
struct Stage {
    Stage() {
        canvasObject->AddComponent<RectTransform>();
        canvasObject->AddComponent<Canvas>();
        for (int i = 0; i < Columns * Rows; ++i) {
            auto object = New<GameObject>("Label", &canvasObject->GetTransform());
            // Centred around zero: columns from -735 to 735, rows from -7 * 40 = -280 to 280.
            object->AddComponent<RectTransform>()->SetAnchoredPosition(
                {float(i % Columns - Columns / 2) * 105, float(i / Columns - Rows / 2) * 40});
            labels.push_back(object->AddComponent<TextGraphic>());
            labels.back()->SetText("Fish " + std::to_string(1000 + i));
        }
        world.RunFrames(2, FrameSeconds);
    }

    static constexpr float FrameSeconds = 1 / 60.0f;
    game::TempFolder folder;
    World world{Application::Below(folder.path)};
    // Comes after the world in the order of members, as objects are created in an existing world.
    Ref<GameObject> canvasObject = New<GameObject>("Canvas");
    std::vector<Ref<TextGraphic>> labels;
};

/// A frame in which one label shows another number, but for the drawing.
void ChangedLabel(benchmark::State& state) {
    Stage stage;
    // Both sides draw from this one counter, so each call gives a text other than the last. The
    // modulo keeps the numbers between 1000 and 9999, thus at four digits and equal length.
    auto nextText = [number = 0]() mutable { return "Fish " + std::to_string(1000 + ++number % 9000); };
    auto& label = *stage.labels[7];
    auto& fonts = InterfaceSystem::Current().GetFonts();
    // Font size times pixels per unit, to shape at the label's own scale.
    TextFormat format{.size = label.GetLook().fontSize * label.PixelsPerUnit()};
    game::MeasureBeside(
        state, "shaping it",
        [&] {
            label.SetText(nextText());
            stage.world.RunFrame(Stage::FrameSeconds);
        },
        [&] { benchmark::DoNotOptimize(fonts.Layout(nextText(), format)); });
}
BENCHMARK(ChangedLabel)->Unit(benchmark::kMicrosecond);

}
