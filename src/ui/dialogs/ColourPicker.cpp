#include "ui/dialogs/ColourPicker.h"
#include "core/IActionScheduler.h"
#include "core/texts/LocalizedText.h"
#include "engine/assets/Texture2D.h"

namespace game {

using namespace engine;

static constexpr int TrackColours = 32;

/// Puts a strip of colours in the place of the slider's bar.
static Ref<Texture2D> AddColours(Slider& slider) {
    auto texture = New<Texture2D>(TrackColours, 1, TextureFormat::RGBA32);
    texture->wrapMode = TextureWrapMode::Clamp;
    auto& bar = *slider.fill;
    slider.fill = nullptr;
    bar.GetGameObject().GetComponent<Image>()->SetEnabled(false);
    bar.Stretch(0, -2, 0, -2);
    auto strip = bar.GetGameObject().AddComponent<RawImage>();
    strip->radius = Style::TrackHeight / 2 + 2;
    strip->raycastTarget = false;
    strip->SetTexture(texture);
    return texture;
}

Ref<ColourPickerView> ColourPickerView::AddTo(const Box& box) {
    auto column = box.Column();
    auto view = column.Add<ColourPickerView>();
    view->picker = column.Add<ColorPicker>();
    auto preview = column.Part("Preview", {.height = 72});
    view->picker->preview = preview.Surface(Color::white, Style::ControlRadius);
    Ref<Slider>* sliders[] = {&view->picker->hueSlider, &view->picker->saturationSlider, &view->picker->brightnessSlider};
    for (std::size_t i = 0; i < std::size(sliders); ++i) {
        auto row = column.Row();
        view->rows[i] = &row.Object();
        view->captions[i] = row.Label(TextLook::Caption, {}, {.width = 130});
        *sliders[i] = row.Slider();
        view->tracks[i] = AddColours(**sliders[i]);
    }
    view->picker->hueSlider->onValueChanged.Add(game::Bind<&ColourPickerView::OnHueMoved>(view.Get()));
    return view;
}

void ColourPickerView::Bind(Color32 startColour, ColourRules rules) {
    rules_ = std::move(rules);
    constexpr std::string_view Captions[] = {"Colour.Hue", "Colour.Saturation", "Colour.Brightness"};
    for (std::size_t i = 0; i < rows.size(); ++i) {
        captions[i]->Show(LocalizedText::Create(Captions[i], Context()));
        rows[i]->SetActive(rules_.lock != ColourLock::All && std::size_t(rules_.lock) != i + 1);
    }
    picker->SetCurrentColor(startColour);
    if (!isBound_) picker->onColorChanged.Add(game::Bind<&ColourPickerView::OnColourChanged>(this));
    isBound_ = true;
    PaintTracks();
}

void ColourPickerView::PaintTracks() {
    const std::array chosen{picker->hueSlider->Value(), picker->saturationSlider->Value(), picker->brightnessSlider->Value()};
    for (std::size_t track = 0; track < tracks.size(); ++track) {
        std::vector<Color32> colours;
        for (int i = 0; i < TrackColours; ++i) {
            auto [hue, saturation, brightness] = chosen;
            if (track == 0) saturation = brightness = 1;   // all hues, also beside a grey
            (track == 0 ? hue : track == 1 ? saturation : brightness) = float(i) / (TrackColours - 1);
            colours.push_back(Color32(Color::HSVToRGB(hue, saturation, brightness)));
        }
        tracks[track]->SetPixels32(colours);
    }
}

Color32 ColourPickerView::Allowed(Color32 colour) const {
    return !rules_.isAllowed || rules_.isAllowed(colour) || !rules_.normalize ? colour : rules_.normalize(colour);
}

Color32 ColourPickerView::GetColour() const { return Allowed(Color32(picker->CurrentColor())); }

// White light, and all that is grey or black, would keep its colour whatever hue is chosen.
void ColourPickerView::OnHueMoved(float) {
    constexpr float Faint = 0.05f;
    auto show = [&](Slider& slider, ColourLock lock) {
        if (rules_.lock != lock && slider.Value() < Faint) slider.SetValue(1);
    };
    show(*picker->saturationSlider, ColourLock::Saturation);
    show(*picker->brightnessSlider, ColourLock::Brightness);
}

void ColourPickerView::OnColourChanged(const Color& colour) {
    PaintTracks();
    // a rule that gives a refused colour is asked once, not for ever
    if (isCorrecting_ || Allowed(Color32(colour)) == Color32(colour)) return;
    Context().Resolve<IActionScheduler>().Post([view = WeakRef<ColourPickerView>(this)] {
        auto self = view.Lock();
        if (!Alive(self)) return;
        self->isCorrecting_ = true;
        self->picker->SetCurrentColor(self->GetColour());
        self->isCorrecting_ = false;
    });
}

void ColourPickerScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<ColourPickerScreen>();
    auto panel = DialogPanel(object, {.width = 480});
    auto head = panel.Row();
    screen->titleLabel = head.Label(TextLook::Heading, {}, {.grow = 1});
    screen->closeButton = head.IconAction(Icon::Close);
    screen->closeButton->onClick.Add(Bind<&ColourPickerScreen::OnClose>(screen.Get()));
    screen->pickerView = ColourPickerView::AddTo(panel);
    screen->confirmButton = panel.Row({.packing = 1}).Action({}, ButtonLook::Main);
    screen->confirmButton->onClick.Add(Bind<&ColourPickerScreen::OnConfirmed>(screen.Get()));
}

void ColourPickerScreen::Refresh() {
    titleLabel->Show(Request().GetTitle());
    closeButton->GetGameObject().SetActive(Request().options.isClosable);
    pickerView->Bind(Request().startColour, Request().rules);
    confirmButton->label->Show(LocalizedText::Create("Button.Ok", Context()));
}

void ColourPickerScreen::OnConfirmed() {
    if (IsClosing()) return;
    Ref request = &Request();
    auto colour = pickerView->GetColour();
    Close();
    if (request->chosen) request->chosen(colour);
}

}
