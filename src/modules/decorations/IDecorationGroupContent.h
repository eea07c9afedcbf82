#pragma once
#include "modules/decorations/DecorationGroupData.h"

namespace game {

/// Creates the data of groups. The content registers one, beside its IModuleContent<DecorationModule>.
class IDecorationGroupContent : public virtual Shared {
public:
    /// Creates the data of a new group.
    virtual Ref<DecorationGroupData> CreateData(DecorationGroup& group) = 0;
    /// Creates the data of a loaded group, which has its saved identity.
    virtual Ref<DecorationGroupData> RestoreData(DecorationGroup& group) = 0;
};

}
