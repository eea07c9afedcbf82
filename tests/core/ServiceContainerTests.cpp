#include "core/ServiceContainer.h"
#include <gtest/gtest.h>

using namespace game;

namespace {

struct IHeater : virtual Shared {
    virtual int Degrees() const = 0;
};
struct IAlarm : virtual Shared {
    virtual bool Rings() const = 0;
};
struct Thermostat : IHeater, IAlarm {
    explicit Thermostat(int degrees, std::vector<int>* destroyed = nullptr) : degrees(degrees), destroyed(destroyed) {}
    ~Thermostat() override {
        if (destroyed) destroyed->push_back(degrees);
    }
    int Degrees() const override { return degrees; }
    bool Rings() const override { return degrees > 30; }
    int degrees;
    std::vector<int>* destroyed;
};

TEST(ServiceContainer, FindsAServiceUnderEachOfItsInterfaces) {
    ServiceContainer services;
    EXPECT_EQ(services.Find<IHeater>(), nullptr);
    EXPECT_THROW(services.Resolve<IHeater>(), NullReferenceError);
    services.Register<IHeater, IAlarm>(New<Thermostat>(25));
    EXPECT_EQ(services.Resolve<IHeater>().Degrees(), 25);
    EXPECT_FALSE(services.Resolve<IAlarm>().Rings());
    services.Register<IHeater>(New<Thermostat>(31));
    EXPECT_EQ(services.Resolve<IHeater>().Degrees(), 31);
    EXPECT_FALSE(services.Resolve<IAlarm>().Rings());
}

TEST(ServiceContainer, ReleasesServicesInReverseOrder) {
    std::vector<int> destroyed;
    {
        ServiceContainer services;
        services.Register<IHeater>(New<Thermostat>(1, &destroyed));
        services.Register<IAlarm>(New<Thermostat>(2, &destroyed));
    }
    EXPECT_EQ(destroyed, (std::vector{2, 1}));
}

/// Looks up IHeater in its destructor.
struct ProbingHeater : IHeater {
    ProbingHeater(ServiceContainer& services, std::vector<IHeater*>& found) : services(services), found(found) {}
    ~ProbingHeater() override { found.push_back(services.Find<IHeater>()); }
    int Degrees() const override { return 0; }
    ServiceContainer& services;
    std::vector<IHeater*>& found;
};

TEST(ServiceContainer, DoesNotReturnAServiceUnderDestruction) {
    std::vector<IHeater*> found;
    IHeater* next = nullptr;
    {
        ServiceContainer services;
        services.Register<IHeater>(New<ProbingHeater>(services, found));
        services.Register<IHeater>(New<ProbingHeater>(services, found));
        next = services.Find<IHeater>();
    }
    EXPECT_EQ(found, (std::vector<IHeater*>{next, nullptr}));
}

}
