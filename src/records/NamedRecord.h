#pragma once
#include "api/IModuleContent.h"
#include "api/IRecordService.h"
#include "records/ICollectsIdentified.h"
#include "records/ModuleRecord.h"
#include "records/naming/FieldBinding.h"

namespace game {

/// A record with a name and a content service, which is created on first use.
template <class M>
class NamedRecord : public ModuleRecord<M>, public IIdentified, public IKeyedTable, public IBoundField, public ICollectsIdentified {
public:
    using Service = typename M::Service;

    /// `restored` is the identity of a saved record; a new record gets its identity from the service.
    explicit NamedRecord(const Ref<IGameState>& owner, int choice = 0, const TypedValue& restored = {})
        : ModuleRecord<M>(owner), name_(this->Context(), *this), choice_(choice), restored_(restored) {}

    RecordKind Kind() const override { return M::Kind; }
    /// Creates the identity for this record's service. A module with several kinds of identity overrides it.
    virtual TypedValue NewIdentity() const { return this->Owner()->NewIdentity(M::Identity); }
    FieldBinding& Name() { return name_; }
    const FieldBinding& Name() const { return name_; }
    Service& GetService() const {
        if (!service_) service_ = MakeService();
        return *service_;
    }
    const TypedValue& GetIdentity() const override { return GetService().GetIdentity(); }
    bool Test(ItemKind kind) const override { return GetService().Test(kind); }
    Verdict TestWith(ItemCondition condition, const Shared* argument) const override { return GetService().TestWith(condition, argument); }

protected:
    /// Discards the service, if there is one. The next use calls `create`.
    void SetServiceFactory(std::function<Ref<Service>()> create) {
        service_ = {};
        createService_ = std::move(create);
    }

private:
    Ref<Service> MakeService() const {
        if (createService_) {
            auto service = createService_();
            createService_ = nullptr;
            return service;
        }
        auto& content = this->Context().template Resolve<IModuleContent<M>>();
        auto& self = static_cast<typename M::Record&>(const_cast<NamedRecord&>(*this));
        return restored_.IsValid() ? content.RestoreService(self, restored_) : content.CreateService(self, choice_);
    }

    FieldBinding name_;
    const int choice_;
    const TypedValue restored_;
    mutable Ref<Service> service_;                            ///< null until it is first used
    mutable std::function<Ref<Service>()> createService_{};   ///< replaces the content's
};

}
