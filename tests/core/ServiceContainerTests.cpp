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
    explicit Thermostat(int degrees, std::vector<int>* gone = nullptr) : degrees(degrees), gone(gone) {}
    ~Thermostat() override {
        if (gone) gone->push_back(degrees);
    }
    int Degrees() const override { return degrees; }
    bool Rings() const override { return degrees > 30; }
    int degrees;
    std::vector<int>* gone;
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

TEST(ServiceContainer, LetsServicesGoInReverseOrder) {
    std::vector<int> gone;
    {
        ServiceContainer services;
        services.Register<IHeater>(New<Thermostat>(1, &gone));
        services.Register<IAlarm>(New<Thermostat>(2, &gone));
    }
    EXPECT_EQ(gone, (std::vector{2, 1}));
}

/// Looks for the service of its kind when it goes.
struct Curious : IHeater {
    Curious(ServiceContainer& services, std::vector<IHeater*>& found) : services(services), found(found) {}
    ~Curious() override { found.push_back(services.Find<IHeater>()); }
    int Degrees() const override { return 0; }
    ServiceContainer& services;
    std::vector<IHeater*>& found;
};

TEST(ServiceContainer, NobodyFindsAServiceThatIsGoing) {
    std::vector<IHeater*> found;
    IHeater* next = nullptr;
    {
        ServiceContainer services;
        services.Register<IHeater>(New<Curious>(services, found));
        services.Register<IHeater>(New<Curious>(services, found));
        next = services.Find<IHeater>();
    }
    EXPECT_EQ(found, (std::vector<IHeater*>{next, nullptr}));
}

}
