/*
 * Holds one link per identity for all data types together, created on first request.
 */
#include "records/catalogue/ModuleLinks.h"

namespace game {

ModuleLinks::ModuleLinks(ServiceContainer& context) : context_(context) {}
ModuleLinks::~ModuleLinks() = default;

Shared& ModuleLinks::GetOrCreate(const TypedValue& identity, const std::type_info& type, FunctionRef<Ref<Shared>()> create) {
    auto& cached = links_.GetOrAdd(identity);
    // If create throws, the slot stays null and the next request tries again.
    if (!cached) cached = create();
    auto& link = *cached;
    // The exact type is compared, on cached links too.
    if (typeid(link) != type) throw CastError("Two catalogues use the identity " + identity.GetText() + ".");
    return link;
}

}
