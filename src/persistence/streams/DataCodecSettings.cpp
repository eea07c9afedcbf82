/*
 * Looks up the codec settings in the service container, falling back to one shared immutable
 * default instance.
 */
#include "persistence/streams/DataCodecSettings.h"
#include "core/ServiceContainer.h"

namespace game {

const DataCodecSettings& DataCodecSettings::Of(const ServiceContainer& context) {
    static const DataCodecSettings defaults;
    auto registered = context.Find<DataCodecSettings>();
    return registered ? *registered : defaults;
}

}
