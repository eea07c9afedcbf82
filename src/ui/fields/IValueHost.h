#pragma once
#include "base/Event.h"
#include "base/Ranges.h"
#include "core/texts/IText.h"
#include "records/TriState.h"

namespace game {

/// When a value that the player has chosen is written, paid for and counted.
enum class ValueTiming : std::uint8_t {
    OnRelease,       ///< once, when the slider is released
    WhileDragging,   ///< at each step, for values that cost nothing; counted once
    OnApply,         ///< when the player presses the editor's button
};

/// One number of an object, as a `ValueEditor` sees it. Values are in the object's own unit; texts are in the player's.
class IValueHost : public virtual Shared {
public:
    /// A sentence that appears when the pointer rests on the editor.
    virtual Text GetLabel() const = 0;
    /// What stands beside the slider: the value's name, perhaps with its unit.
    virtual Text FormatValueText(float value) const = 0;
    /// The number for the text field and the ends of the slider.
    virtual Text FormatInputText(float value) const = 0;
    /// Returns the stored value for a number that the player has typed.
    virtual float ConvertInput(float typed) const = 0;

    virtual float GetValue() const = 0;
    virtual FloatRange GetRange() const = 0;
    virtual bool IsWholeNumbers() const = 0;
    virtual bool IsEditable() const = 0;
    virtual ValueTiming GetTiming() const = 0;
    /// Writes the value. `Adjusted`: another one than the given was stored.
    virtual TriState SetValue(float value) = 0;
    /// The player has changed the value: counts that.
    virtual void NotifyEdited() = 0;

    /// For changes of the value, its range, and whether it can be edited.
    virtual void Subscribe(const Handler<>& handler) = 0;
    virtual void Unsubscribe(const Handler<>& handler) = 0;
};

}
