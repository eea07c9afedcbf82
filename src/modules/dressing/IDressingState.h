#pragma once
#include "api/IRecordService.h"
#include "records/RecordTexts.h"
#include "records/living/WaterEffectSource.h"
#include "text/keys/DressingKeys.h"

namespace game {

struct DressingData;

/// The result of using a dressing tool, or of its check. The numbers are fixed.
enum class DressingStatus : std::uint8_t { Done, Stopped, Failed, CannotStrew, CannotChange };
inline constexpr ResultText<DressingStatus> DressingStatusTexts[]{{DressingStatus::CannotStrew, DressingKeys::CannotStrew},
                                                                  {DressingStatus::CannotChange, DressingKeys::CannotChange}};

/// The service of a dressing: it keeps the pieces that were strewn.
class IDressingState : public IRecordService, public WaterEffectSource {
public:
    /// The brush that strews pieces under the pointer.
    virtual DressingStatus CheckPlant() const = 0;
    virtual DressingStatus Plant() = 0;
    /// The brush that removes them.
    virtual DressingStatus CheckClear() const = 0;
    virtual DressingStatus Clear() = 0;

    /// Returns whether there is anything for ClearAll to remove.
    virtual bool HasAny() const = 0;
    virtual DressingStatus ClearAll() = 0;

    /// Called before the record switches to another catalogue entry. An exception cancels the switch.
    virtual void OnDataChanged(const DressingData& old, const DressingData& data) = 0;
};

}
