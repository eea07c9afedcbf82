#pragma once
#include "core/ContextBehaviour.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/InputField.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/VirtualList.h"
#include "support/InterfaceTest.h"
#include "text/language/LanguageSettings.h"
#include <gmock/gmock.h>
#include <set>

namespace engine {

/// A fixture that looks at a prefab as players with a small window do: the canvas has 1600 by 900 units. They read the game's texts in
/// every language, and then all texts in one that needs a third more room than English.
///
///     BuildWaterScreen(AddScreen());
///     EXPECT_THAT(FindFaults(), IsEmpty());
struct PrefabTest : InterfaceTest {
    PrefabTest() : InterfaceTest(1280, 720) {}

    GameObject& AddScreen() { return *New<GameObject>("Screen", &canvas->GetTransform()); }

    /// Runs frames until all is laid out. Returns a line for each part that was forgotten, says nothing, is cut off, sticks out or lies on another.
    std::vector<std::string> FindFaults() {
        faults_.clear();
        Run(3);
        if (auto languages = FindLanguages()) {
            for (auto language = game::Language(game::Languages.size() - 1); language > game::DefaultLanguage; --language) {
                languages->SetLanguage(language);
                Look(game::Languages[language].code);
            }
            languages->SetLanguage(game::DefaultLanguage);
        }
        for (auto& text : VisibleTexts()) text->SetText(Lengthened(*text));
        Look("longer");
        return faults_;
    }

    /// What the player reads, without signs and typed texts.
    std::set<std::string> ShownTexts() const {
        std::set<std::string> shown;
        for (auto& text : VisibleTexts()) shown.insert(text->GetText());
        return shown;
    }

    /// In pixels of the screen.
    static Rect AreaOf(const Component& part) {
        auto corners = part.GetGameObject().GetComponent<RectTransform>()->GetWorldCorners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    static bool Holds(const Rect& outer, const Rect& inner) {
        return inner.x >= outer.x - Tolerance && inner.y >= outer.y - Tolerance && inner.XMax() <= outer.XMax() + Tolerance &&
               inner.YMax() <= outer.YMax() + Tolerance;
    }
    static bool Overlap(const Rect& a, const Rect& b) {
        return std::min(a.XMax(), b.XMax()) - std::max(a.x, b.x) > Tolerance &&
               std::min(a.YMax(), b.YMax()) - std::max(a.y, b.y) > Tolerance;
    }

private:
    static constexpr float Tolerance = 1;

    /// Returns null for prefabs without the game's services.
    game::ILanguageSettings* FindLanguages() const {
        for (auto& part : canvasObject->GetComponentsInChildren<game::ContextBehaviour>())
            if (auto context = part->FindContext())
                if (auto languages = context->Find<game::ILanguageSettings>()) return &*languages;
        return nullptr;
    }
    void Look(const char* texts) {
        texts_ = texts;
        Run(3);
        FindForgottenParts();
        FindCutTexts();
        FindOverlaps();
    }

    std::vector<Ref<TextGraphic>> VisibleTexts() const {
        auto texts = canvasObject->GetComponentsInChildren<TextGraphic>();
        std::erase_if(texts,
                      [](auto& text) { return !text->IsActiveAndEnabled() || text->GetLook().font == Font::Icons || IsTyped(*text); });
        return texts;
    }
    /// What the player types may be longer than its field.
    static bool IsTyped(const TextGraphic& text) {
        auto field = text.GetGameObject().template GetComponentInParent<InputField>();
        return field && field->textComponent.Get() == &text;
    }
    static std::string Lengthened(const TextGraphic& graphic) {
        auto& text = graphic.GetText();
        auto isWord = std::ranges::any_of(text, [](char letter) { return std::isalpha(static_cast<unsigned char>(letter)); });
        return isWord ? text + text.substr(0, (text.size() + 2) / 3) : text;
    }

    /// The object's name, or the text that it shows.
    static std::string NameOf(const Component& part) {
        auto text = part.GetGameObject().GetComponent<TextGraphic>();
        return text && !text->GetText().empty() ? "“" + text->GetText() + "”" : part.GetGameObject().name;
    }
    void Report(const Component& part, const std::string& fault) {
        std::string path;
        for (auto outer = part.GetTransform().Parent(); outer != &canvas->GetTransform(); outer = outer->Parent())
            path = outer->GetGameObject().name + "/" + path;
        faults_.push_back(path + NameOf(part) + ' ' + fault + " (" + texts_ + ')');
    }

    void FindForgottenParts() {
        for (auto& text : VisibleTexts())
            if (text->GetText().empty()) Report(*text, "says nothing");
        auto check = [&](auto& widget, const char* part, bool isThere) {
            isThere ? void() : Report(*widget, std::string("has no ") + part);
        };
        for (auto& widget : canvasObject->GetComponentsInChildren<Selectable>())
            check(widget, "target graphic", Alive(widget->TargetGraphic()));
        for (auto& slider : canvasObject->GetComponentsInChildren<Slider>()) check(slider, "handle", Alive(slider->handle));
        for (auto& choice : canvasObject->GetComponentsInChildren<Dropdown>()) check(choice, "caption", Alive(choice->captionText));
        for (auto& list : canvasObject->GetComponentsInChildren<VirtualList>()) check(list, "rows", list->createRow && list->bindRow);
    }

    void FindCutTexts() {
        for (auto& text : VisibleTexts()) {
            auto size = text->GetRectTransform().GetRect().Size();
            auto& look = text->GetLook();
            auto needed = text->PreferredSize(look.horizontalOverflow == HorizontalOverflow::Wrap ? size.x : 0);
            if (needed.x > size.x + Tolerance || needed.y > size.y + Tolerance) Report(*text, "is cut off");
        }
    }

    /// What the scrolling lists around the part leave of its area.
    static Rect VisibleAreaOf(const Component& part) {
        auto area = AreaOf(part);
        for (auto outer = part.GetTransform().Parent(); outer; outer = outer->Parent()) {
            if (!outer->GetGameObject().GetComponent<RectMask>()) continue;
            auto mask = AreaOf(*outer);
            auto x = std::max(area.x, mask.x), y = std::max(area.y, mask.y);
            area = {x, y, std::min(area.XMax(), mask.XMax()) - x, std::min(area.YMax(), mask.YMax()) - y};
        }
        return area;
    }

    /// Each text and widget lies within the rows, columns and surfaces around it, unless they scroll, and on no other one.
    void FindOverlaps() {
        std::vector<const Component*> parts;
        for (auto& text : VisibleTexts()) parts.push_back(text.Get());
        for (auto& widget : canvasObject->GetComponentsInChildren<Selectable>()) parts.push_back(widget.Get());
        for (auto part : parts) {
            for (auto outer = part->GetTransform().Parent(); outer && !outer->GetGameObject().GetComponent<RectMask>();
                 outer = outer->Parent()) {
                auto& object = outer->GetGameObject();
                auto isFrame = object.GetComponent<Stack>() || object.GetComponent<Image>() || object.GetComponent<Canvas>();
                if (!isFrame || Holds(AreaOf(*outer), AreaOf(*part))) continue;
                Report(*part, "sticks out of " + object.name);
                break;
            }
            for (auto other : parts) {
                auto isRelated =
                    part->GetTransform().IsChildOf(other->GetTransform()) || other->GetTransform().IsChildOf(part->GetTransform());
                if (!isRelated && Overlap(VisibleAreaOf(*part), VisibleAreaOf(*other))) Report(*part, "lies on " + NameOf(*other));
            }
        }
    }

    const char* texts_ = "";   ///< which are shown
    std::vector<std::string> faults_;
};

}
