#pragma once
#include "core/texts/ITextService.h"
#include "core/texts/PlainText.h"
#include "engine/ui/text/TextGraphic.h"

namespace game {

/// A text of the game on a canvas. While it is enabled it follows the player's language.
class TextLabel : public engine::TextGraphic {
public:
    /// Replaces the shown text. An empty reference shows nothing.
    void Show(const Text& text);
    const Text& Shown() const { return shown_; }
    /// Reads the text again, for texts that depend on more than the language.
    void Refresh();

    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLanguageChanged(Language language);

    Text shown_;
    WeakRef<ITextService> texts_;   ///< whose language it follows
};

}
