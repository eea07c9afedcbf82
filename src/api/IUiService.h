#pragma once
#include "base/Ref.h"
#include <cstdint>

namespace game {

class Decoration;
class Fish;
class WallBackground;
enum class StepMode : std::uint8_t;

/// The user interface's controller for the records of one module.
template <class Record> class IRecordController {
public:
    /// Return whether the player can step from the record's variant to a later or an earlier one in this step mode.
    virtual bool HasNextChoice(const Record& record, StepMode mode) const = 0;
    virtual bool HasPreviousChoice(const Record& record, StepMode mode) const = 0;

protected:
    ~IRecordController() = default;
};

/// The user interface as the game's logic sees it.
class IUiService : public virtual Shared {
public:
    virtual IRecordController<Fish>& FishController() = 0;
    virtual IRecordController<Decoration>& DecorationController() = 0;
    virtual IRecordController<WallBackground>& WallBackgroundController() = 0;
};

}
