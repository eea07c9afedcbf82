#pragma once
#include "api/IRecordService.h"

namespace game {

/// The content's counterpart of one decoration's coating.
class IDecorationCoatingService : public IRecordService {
public:
    /// Sets how much of the decoration the texture covers.
    virtual void SetShare(float share) = 0;
};

}
