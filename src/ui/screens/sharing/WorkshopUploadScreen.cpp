/*
 * Asks for the texts and the permission that go with a shared item, and hands them to the request.
 * Refresh fills in the request's start values; from then on the texts live in the input views and
 * the permission in allowsCopies, until OnSubmit gathers them into one form.
 */
#include "ui/screens/sharing/WorkshopUploadScreen.h"
#include "api/IUiService.h"
#include "steam/workshop/Uploads.h"
#include "ui/switches/FlagSource.h"

namespace game {

using namespace engine;

// Ties the toggle to allowsCopies in both directions: set writes the value, and observe names it
// as the one to watch. The lambdas get the form as an argument, so one constant can serve any
// instance.
static constexpr FlagRow<WorkshopUploadScreen> CopiesSwitch{
    .nameKey = "Workshop.AllowCopies",
    .hintKey = "Workshop.AllowCopiesHint",
    .isOn = [](WorkshopUploadScreen& form) { return form.allowsCopies.Value(); },
    .observe = [](WorkshopUploadScreen& form, const RowObserver& observe) { observe(form.allowsCopies); },
    .set =
        [](WorkshopUploadScreen& form, bool on) {
            form.allowsCopies.Set(on);
            return true;
        },
};

void WorkshopUploadScreen::Build(GameObject& object) {
    auto screen = object.AddComponent<WorkshopUploadScreen>();
    auto panel = DialogPanel(object, {.width = 640});
    screen->head = ScreenHead::AddTo(panel);
    // Goes through the addresses of the members, so that each new view is stored in its own. The
    // order is also that in the panel.
    for (auto field : {&screen->title, &screen->description, &screen->changeNote}) *field = LabeledInputView::AddTo(panel);
    screen->copies = FlagToggleView::AddTo(panel);
    screen->submitButton = panel.Row({.packing = 1}).Action({}, ButtonLook::Main, {}, Icon::Share);
    screen->submitButton->onClick.Add(Bind<&WorkshopUploadScreen::OnSubmit>(screen.Get()));
}

void WorkshopUploadScreen::Refresh() {
    using Limits = WorkshopUploadData;
    auto textOf = [this](std::string_view key) { return LocalizedText::Create(key, Context()); };
    auto bind = [&](LabeledInputView& view, std::string_view label, std::string_view hint, const std::string& text, int limit) {
        // The start text is the player's own and no key to look up, hence PlainText. The limit is
        // captured by value, as the parameter is gone if the field is configured later.
        view.Bind(
            {.label = textOf(label), .text = New<PlainText>(text), .placeholder = textOf(hint), .configure = [limit](InputField& field) {
                 field.characterLimit = limit;
             }});
    };
    auto& start = Request().start;
    head->Show(Request());
    bind(*title, "Workshop.TitleField", "Workshop.TitleHint", start.title, Limits::MaxTitleLength);
    bind(*description, "Workshop.DescriptionField", "Workshop.DescriptionHint", start.description, Limits::MaxDescriptionLength);
    bind(*changeNote, "Workshop.ChangeNoteField", "Workshop.ChangeNoteHint", start.changeNote, Limits::MaxChangeNoteLength);
    // Set before the toggle gets its source, so that it starts with the request's value.
    allowsCopies.Set(start.allowsCopies);
    copies->SetSource(New<FlagSource<WorkshopUploadScreen>>(Context(), CopiesSwitch, this));
    submitButton->label->Show(textOf("Workshop.Share"));
}

void WorkshopUploadScreen::OnSubmit() {
    if (IsClosing()) return;
    // Title and description are required, while the change note may stay empty.
    if (title->GetText().empty() || description->GetText().empty())
        return Context().Resolve<IUiService>().ShowWarning(LocalizedText::Create("Workshop.FormIncomplete", Context()));
    const WorkshopUploadFields form{title->GetText(), description->GetText(), changeNote->GetText(), allowsCopies.Value()};
    // Keeps the request alive through Close, since submit is called afterwards. The form has been
    // copied from the fields by then.
    Ref request = &Request();
    Close();
    request->submit(form);
}

}
