#include "engine/assets/loading/Resources.h"
#include "rendering/filters/ImageFilters.h"

namespace game {

using engine::Vector3;
using engine::Vector4;

static void SendHatching(FilterStep& step) {
    step.Send("direction", {std::cos(step["angle"]), std::sin(step["angle"]), step["shadowLevel"], step["lineWidth"]});
    step.Send("params", {step["density"] * 10, step["lightLevel"], step["strength"]});
    for (auto colour : {"lightLines", "lightPaper", "shadowLines", "brightPaper"}) step.Send(colour);
    if (step["outlined"] == 0) return;
    step.Send("outlineWidth", 1 / (step["outlineWidth"] * 100));
    step.Send("outlineColour");
}

/// The first row of a rotation, and then the second.
static Vector4 RotationRow(float angle) { return {std::cos(angle), -std::sin(angle), std::sin(angle), std::cos(angle)}; }

/// Each ink's screen is turned by an angle of its own, as in four-colour printing, so that their dots don't make stripes.
static void SendScreens(FilterStep& step) {
    constexpr float Cyan = 15;
    constexpr float Magenta = 75;
    constexpr float Yellow = 0;
    constexpr float Black = 45;
    engine::Matrix4x4 screens;
    int row = 0;
    for (auto degrees : {Cyan, Magenta, Yellow, Black}) {
        auto turned = RotationRow(step["angle"] + degrees * engine::Mathf::Deg2Rad);
        screens.m[row][0] = turned.x;
        screens.m[row][1] = turned.y;
        screens.m[row][2] = turned.z;
        screens.m[row++][3] = turned.w;
    }
    auto centre = step.Vector("centre");
    step.Send("centre", {step.width * centre.x, step.height * centre.y});
    step.Send("params", {step["cellSize"], step["dotSize"], step["softness"]});
    step.material.SetMatrix("screens", screens);
}

static void SendBars(FilterStep& step) {
    constexpr int AboveAndBelow = 0;
    constexpr int LeftAndRight = 1;
    step.Send("barColour");
    auto aspect = step.width / step.height;
    auto target = step["aspect"];
    step.copiesSource = aspect == target || target <= 0;
    if (step.copiesSource) return;
    step.pass = aspect < target ? AboveAndBelow : LeftAndRight;
    auto visible = aspect < target ? aspect / target : target / aspect;
    auto bar = (1 - visible) / 2;
    step.Send("edges", {bar, 1 - bar});
}

static void SendCells(FilterStep& step) {
    step.Send("cellSize");
    step.Send("gap");
    step.pass = (step["isRound"] != 0 ? 1 : 0) + (step["isMosaic"] != 0 ? 2 : 0);
}

static void SendPattern(FilterStep& step) {
    if (!engine::Alive(step.settings.GetTexture("pattern")))
        step.settings.SetTexture("pattern", engine::Resources::Load<engine::Texture>(ImageFilters::PatternResource));
    step.Send("pattern");
    step.Send("params", Vector4(Vector3(step.Vector("weights")), step["strength"]));
    step.pass = (step["isColoured"] != 0 ? 4 : 0) + (step["isCoarse"] != 0 ? 2 : 0);
}

static void SendClearCentre(FilterStep& step) {
    step.Send("centre");
    step.Send("params",
              {step["clearRadius"] * Percent, step["softness"] * 2 * Percent, step["contrast"] * Percent, step["brightness"] * Percent});
    step.Send("coefficients");
}

static void SendGlow(FilterStep& step) {
    auto centre = step.Vector("centre");
    step.Send("params", {centre.x, centre.y, step["clearRadius"] * Percent, step["softness"] * 2 * Percent});
    step.Send("colour");
}

static void SendSoftEdges(FilterStep& step) {
    step.Send("strength");
    step.Send("clearRadius", step["clearRadius"] * Percent);
    step.Send("softness", step["softness"] * 2 * Percent);
}

static void SendRibs(FilterStep& step) {
    step.copiesSource = engine::Mathf::Approximately(step["shift"], 0);
    step.Send("params", {step["shift"], step["count"]});
}

/// The number of cells across, and how many times more that is than upwards. In the other mode, cells have a size in pixels.
static Vector4 Cells(const FilterStep& step) {
    constexpr float SizeMode = 1;
    auto across = step["mode"] == SizeMode ? step.width / step["cells"] : step["cells"];
    return {across, step["isSquare"] != 0 ? step.width / step.height : step["ratio"]};
}

static void SendLights(FilterStep& step) {
    auto cells = Cells(step);
    step.Send("params", {cells.x, cells.y, step["size"], step["brightness"]});
}

/// A third of the samples shows red, a third green, and the rest blue.
static void SendSpectrum(FilterStep& step) {
    auto third = std::floor(step["count"] / 3);
    step.Send("params", {step["count"], third, step["count"] - third, step["reach"]});
}

static void SendEngraving(FilterStep& step) {
    auto distance = step["distance"] / step.height;
    step.Send("waves", {step["waveHeight"], step["waveCount"], distance, distance * step["thinnest"]});
    step.Send("weights");
    step.Send("levels", {step["brightLevel"], step["darkLevel"]});
}

static void SendVignette(FilterStep& step) {
    step.copiesSource = step["darkest"] >= 1;
    step.Send("params", {step["reach"], step["darkest"]});
}

/// These redraw the image in another manner, or bend it.
std::vector<ImageFilterKind> ImageFilters::StyleFilters() {
    const FilterSetting luminanceWeights("weights", 0.299f, 0.587f, 0.114f);
    return {
        {.name = "HatchToneFilter",
         .settings = {{"angle", 0.6f},
                      {"density", 180},
                      {"lightLevel", 0.5f},
                      {"shadowLevel", 0.25f},
                      {"lineWidth", 0.4f},
                      {"lightLines", 0.3f, 0.3f, 0.3f, 1},
                      {"lightPaper", 0.8f, 0.8f, 0.8f, 1},
                      {"shadowLines", 0.1f, 0.1f, 0.1f, 1},
                      {"brightPaper", 1, 1, 1, 1},
                      {"outlined", 0},
                      {"outlineWidth", 5},
                      {"outlineColour", 0, 0, 0, 1},
                      {"strength", 1}},
         .pass = "outlined",
         .write = SendHatching},
        {.name = "HalftoneFilter",
         .settings = {{"cellSize", 12}, {"dotSize", 1.35f}, {"angle", 1.2f}, {"softness", 0.08f}, {"centre", 0.5f, 0.5f}, {"isBlack", 0}},
         .pass = "isBlack",
         .write = SendScreens},
        {.name = "LetterboxFilter", .settings = {{"aspect", 2.3333333f}, {"barColour", 0, 0, 0, 1}}, .write = SendBars},
        {.name = "ChannelScaleFilter", .settings = {{"scales", 1, 1.005f, 1.01f}, {"growsOutwards", 0}}, .pass = "growsOutwards"},
        {.name = "CenterContrastFilter",
         .settings = {{"centre", 0.5f, 0.5f},
                      {"clearRadius", 32},
                      {"softness", 28},
                      {"contrast", 20},
                      {"coefficients", 0.5f, 0.5f, 0.5f},
                      {"brightness", 0}},
         .write = SendClearCentre},
        {.name = "CellPatternFilter", .settings = {{"cellSize", 8}, {"gap", 1.5f}, {"isRound", 0}, {"isMosaic", 1}}, .write = SendCells},
        {.name = "PatternTextureFilter",
         .settings = {{"isColoured", 0}, {"isCoarse", 0}, luminanceWeights, {"strength", 1}, FilterSetting::Texture("pattern")},
         .needs = {"strength"},
         .hasLinearPasses = true,
         .write = SendPattern},
        {.name = "CenterFalloffFilter",
         .settings = {{"mode", 0}, {"colour", 1, 0, 0, 1}, {"centre", 0.5f, 0.5f}, {"clearRadius", 10}, {"softness", 30}},
         .pass = "mode",
         .write = SendGlow},
        {.name = "FalloffStrengthFilter",
         .settings = {{"strength", 1.2f}, {"clearRadius", 40}, {"softness", 35}, {"sparesCentre", 1}},
         .needs = {"strength"},
         .pass = "sparesCentre",
         .write = SendSoftEdges},
        {.name = "ScaleCountFilter", .settings = {{"shift", 32}, {"count", 16}}, .write = SendRibs},
        {.name = "PixelateFilter",
         .settings = {{"cells", 80}, {"isSquare", 1}, {"ratio", 1}, {"mode", 0}},
         .write = [](FilterStep& step) { step.Send("params", Cells(step)); }},
        {.name = "PixelGridFilter",
         .settings = {{"cells", 80}, {"size", 1}, {"brightness", 1.5f}, {"isSquare", 1}, {"ratio", 1}, {"mode", 0}},
         .write = SendLights},
        {.name = "ThirdsSplitFilter",
         .settings = {{"count", 9}, {"reach", 1.4f}, {"growsOutwards", 1}},
         .pass = "growsOutwards",
         .write = SendSpectrum},
        {.name = "CountStrengthFilter",
         .settings = {{"count", 16}, {"strength", 1}, {"isLeaded", 0}},
         .needs = {"strength"},
         .pass = "isLeaded",
         .write =
             [](FilterStep& step) {
                 step.Send("params", {step["count"], step["strength"]});
             }},
        {.name = "LuminanceStrokeFilter",
         .settings = {{"mode", 0},
                      {"waveHeight", 0.025f},
                      {"waveCount", 10},
                      {"distance", 7.5f},
                      {"thinnest", 0.2f},
                      {"brightLevel", 0.7f},
                      {"darkLevel", 0},
                      luminanceWeights},
         .pass = "mode",
         .write = SendEngraving},
        {.name = "FractionLimitFilter", .settings = {{"reach", 25}, {"darkest", 0.2f}}, .write = SendVignette},
    };
}

}
