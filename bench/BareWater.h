/*
 * Advances one tank's water by a minute at a time in plain arithmetic, as a yardstick for the full
 * simulation. The constructor copies the starting values from a WaterBody, and PassMinute then
 * changes that copy in a fixed sequence: growth, filters, decay and exchange with the air,
 * bacteria, tannin, devices and doses, breathing, and the balance of pH and carbon dioxide. Later
 * steps read what earlier ones have just changed, so their order is part of the result.
 */
#pragma once
#include "base/Numbers.h"
#include "water/chemistry/WaterChemistry.h"
#include "water/life/CalcificationProcess.h"
#include "water/life/GrowthProcess.h"
#include "water/life/MetabolismProcess.h"
#include "water/treatments/DoseProcess.h"
#include "water/treatments/NewWater.h"

namespace game {

/// The doses of the benchmark's tank, per litre and day.
inline constexpr struct {
    double ammonia = 0.5, nitrate = 0.2, salt = 0.001, calcium = 0.1, magnesium = 0.1, secondCalcium = 0.1, alkalinity = 0.5;
} DailyDoses;

/// The baseline: the same arithmetic written by hand for one tank, without processes, change lists, limits, daily changes or histories.
/// It is valid for salt water with one thermostat and one milligram a day of each filter function, as long as the bacteria have
/// too little food to grow. Algae and stress are omitted.
class BareWater {
public:
    /// The tank's inhabitants and flow are read every minute, so they may change.
    explicit BareWater(const WaterBody& tank) : tank_(tank) {
        // Chemistry is copied once here and afterwards lives in this object alone; the tank's own
        // values aren't read back, except for its flow.
        for (auto& part : NewWater::Parts) now.*part.value = tank.Value(part.kind);
    }

    void PassMinute() {
        // Volume, flow and aeration are refreshed first, since the steps below divide by the
        // litres and scale their speeds by the aeration.
        litres_ = tank_.Litres();
        flow_ = tank_.Value(ParameterKind::Flow);
        // With a flow of 1, a surface of 1 gives 0.5 and a surface of 4 reaches the limit of 1.
        aeration_ = Clamp01(flow_ * std::sqrt(tank_.SurfaceArea()) * 0.5);
        GrowPlantsAndCorals();
        Filter();
        DecayAndExchange();
        auto nitrifying = tank_.Inputs().nitrifyingRoom.ActiveShare(), denitrifying = tank_.Inputs().denitrifyingRoom.ActiveShare();
        // Ammonia comes before nitrite, so nitrite made in this minute can already be turned into
        // nitrate by the next call.
        Nitrify(now.ammonia, now.nitrite, nitrifying);
        Nitrify(now.nitrite, now.nitrate, nitrifying);
        now.nitrate -= std::min(now.nitrate, Upkeep(now.nitrate, denitrifying)) * Rising(now.nitrate, 2, 1.8);
        ReleaseTannin();
        RunDevicesAndDoses();
        Breathe();
        Balance();
        hardness = now.GeneralHardness();
    }

    NewWater now;
    double hardness = 0;

private:
    // A minute as a share of an hour and of a day. An amount per day times Days is the minute's
    // part: 0.5 a day adds about 0.00035.
    static constexpr double Hours = 1 / 60.0, Days = Hours / 24;

    // The part of a demand that can be met: 4 wanted with 1 available gives 0.25. A demand of zero
    // yields 1 without a division, as long as the supply isn't negative.
    static double ShareOf(double wanted, double available) { return wanted > available ? std::max(available, 0.0) / wanted : 1; }
    // Below full, the speed falls as a power: a value of 1 with full at 2 and an exponent of 1.8
    // gives about 0.29.
    static double Rising(double value, double full, double exponent) { return value < full ? std::pow(value / full, exponent) : 1; }
    // Stops at the floor, and leaves a value that is already below it alone instead of raising it.
    static void Lower(double& value, double amount, double floor) {
        if (value > floor) value = std::max(value - amount, floor);
    }
    static void Approach(double& value, double target, double hours, double span) {
        value += WaterChemistry::ApproachDelta(60, value, target, hours, span);
    }
    double CarbonDioxideForPh() const {
        return WaterChemistry::Co2FromPhAndAlkalinity(now.ph, now.carbonateHardness, now.temperature, now.salinity);
    }
    double OxygenUnderAir() const { return WaterChemistry::OxygenSaturation(now.temperature, now.salinity) * 0.75; }

    /// Plant growth and calcification.
    void GrowPlantsAndCorals() {
        auto plants = HourlyGrowth(tank_);
        auto corals = HourlyCalcification(tank_);
        // Turns hourly amounts for the whole tank into a minute's change per litre: 6 an hour in
        // 100 litres is 0.001.
        auto scale = Hours / litres_;
        auto speed = WaterChemistry::Falloff(0.5, 0.02, now.carbonDioxide), nitrateSpeed = WaterChemistry::Falloff(2, 0.1, now.nitrate);
        auto gas = plants.carbonDioxideTaken * scale * speed, gasShare = ShareOf(gas, now.carbonDioxide);
        auto ammonia = plants.ammoniaTaken * scale, ammoniaShare = ShareOf(ammonia, now.ammonia);
        // Ammonia the plants can't get is taken as nitrate instead. With 0.004 wanted and 0.001
        // there, the share is 0.25 and 0.003 moves over to nitrate.
        auto nitrate = (plants.nitrateTaken * scale + ammonia * (1 - ammoniaShare)) * nitrateSpeed;
        now.oxygen += plants.oxygen * scale * speed * gasShare;
        now.carbonDioxide -= gas * gasShare;
        now.ammonia -= ammonia * ammoniaShare;
        // Plants leave the last 0.1 of nitrate, and take nothing if there is less.
        now.nitrate -= std::min(nitrate, std::max(now.nitrate - 0.1, 0.0));
        now.waste += plants.waste * scale;

        // Each share is capped at 1, so plenty of one mineral can't make up for a lack of another.
        // Calcium at 225 with the rest in full supply gives 0.5, and a speed of about 0.33.
        auto product = std::min(1.0, now.magnesium / 1350) * std::min(1.0, now.calcium / 450) * std::min(1.0, now.ph / 8.4) *
                       std::min(1.0, now.carbonateHardness / 215);
        // From here on the scale holds for corals only, so the plants' changes must be done before
        // this.
        scale *= std::pow(product, 1.6);
        now.magnesium -= corals.magnesium * scale;
        now.calcium -= corals.calcium * scale;
        now.carbonateHardness -= corals.carbonate * scale;
        now.salinity -= (corals.magnesium * 0.00291 + corals.calcium * 0.0028) * scale;
    }

    void Filter() {
        Lower(now.waste, Days * WaterChemistry::Falloff(2, 1, now.waste), 1);
        for (auto* value : {&now.ammonia, &now.chlorine, &now.chloramine}) Lower(*value, Days, 0);
        Lower(now.tannin, Days, 0.001);
        Lower(now.nitrate, Days * Rising(now.nitrate, 2, 1.8), 0);
        Lower(now.waste, Days, 1);
        Lower(now.carbonDioxide, Days, 1);
        if (auto most = OxygenUnderAir() * 0.999f; now.oxygen < most) now.oxygen = std::min(now.oxygen + Days, most);
        // The floor here is 0.9 and not 1, so this filter alone goes on once waste has fallen to
        // 1.
        Lower(now.waste, Days * Rising(now.salinity, 33, 1.5) * WaterChemistry::Falloff(2, 0.9, now.waste), 0.9);
    }

    /// Waste decay, and the exchange with the air and the room.
    void DecayAndExchange() {
        auto decayed = now.waste * 0.1 * Days;
        now.waste -= decayed;
        now.ammonia += decayed * 0.5;
        Approach(now.oxygen, OxygenUnderAir(), 1 - 0.5 * aeration_, 0.0002);

        constexpr double UnderAir = 0.535589;
        // The target doesn't fall below UnderAir, even if the pH would balance with less gas.
        auto balanced = CarbonDioxideForPh(), target = std::max(balanced, UnderAir), hours = 12 - 6 * aeration_;
        // Surplus gas more than a tenth off balance leaves six times as fast. With a balance of 10
        // and a value of 12 in still water, 12 hours become 2.
        if (std::abs(now.carbonDioxide / balanced - 1) > 0.1 && now.carbonDioxide > target) hours /= 6;
        Approach(now.carbonDioxide, target, now.carbonDioxide < UnderAir ? 12 : hours, 0.01);
        // The lower limit of 0.1 keeps some heat exchange without flow. More litres for the same
        // surface slow it down.
        Approach(now.temperature, 22, 24, 50 * std::sqrt(std::max(0.1, flow_)) / (litres_ / 10 / tank_.SurfaceArea()));
        Approach(now.ammonia, 0.0001, 48 - 36 * aeration_, 0.001);
        Approach(now.chlorine, 0.0001, 48 - 36 * aeration_, 0.1);
    }

    // Without food the power is 1, and a share of active bacteria under 1 counts as 1, so the
    // upkeep doesn't drop below 1 per day divided by the litres.
    double Upkeep(double food, double activeShare) const { return std::pow(food + 1, 0.15) * std::max(1.0, activeShare) / litres_ * Days; }
    void Nitrify(double& food, double& product, double activeShare) {
        // Each unit eaten costs 0.1 of oxygen, and only oxygen above 2 may be spent: at 2.05 that
        // allows 0.5.
        auto eaten = std::min({food, Upkeep(food, activeShare), (now.oxygen - 2) / 0.1});
        food -= eaten;
        product += eaten;
        now.oxygen -= eaten * 0.1;
    }

    void ReleaseTannin() {
        // The value from before the release is kept, because the pull on the pH below uses it.
        auto tannin = now.tannin, resistance = std::log(now.carbonateHardness + 1);
        auto level = tank_.Inputs().tannin.Level(float(litres_));
        now.tannin += std::max(WaterChemistry::ApproachDelta(60, tannin, level, 96, 0.0001), 0.0);
        if (now.ph > 6) Approach(now.ph, 6, 48, 1e-6 / (resistance * resistance) * tannin * tannin);
    }

    /// Devices and doses.
    void RunDevicesAndDoses() {
        // Moves by 10 degrees a day, about 0.007 a minute, from either side, and stops at 25
        // without overshooting.
        if (now.temperature < 25) now.temperature = std::min(now.temperature + 10 * Days, 25.0);
        else now.temperature = std::max(now.temperature - 10 * Days, 25.0);
        now.carbonDioxide += Days;
        now.oxygen += Days;

        auto& day = DailyDoses;
        now.ammonia += day.ammonia * Days;
        now.nitrate += day.nitrate * Days;
        now.calcium += (day.calcium + day.secondCalcium) * Days;
        now.magnesium += day.magnesium * Days;
        now.carbonateHardness += day.alkalinity * Days;
        auto salinityPerDay = day.nitrate * 0.0003708 + day.salt + (day.calcium + day.secondCalcium) * 0.0028 + day.magnesium * 0.00291 +
                              day.alkalinity * 0.00037671181620893513;
        now.salinity += salinityPerDay * Days;
        // The effect on pH fades out towards 8.2, where the quotient is 1. At a pH of 7 about 0.06
        // of it is left. The limit of 8.2 also holds for a pH that was higher before.
        auto fades = Clamp01(1 - std::log(now.ph + 1) / std::log(9.2));
        now.ph = std::min(now.ph + day.alkalinity * 0.006794881388909676 * Days * fades, 8.2);
    }

    void Breathe() {
        auto fish = HourlyMetabolism(tank_);
        auto scale = Hours / litres_;
        now.oxygen -= fish.oxygenTaken * scale;
        now.carbonDioxide += fish.carbonDioxide * scale;
        now.waste += fish.waste * scale;
        now.ammonia += fish.ammonia * scale;
    }

    void Balance() {
        auto balance = WaterChemistry::BalanceOf(now.carbonDioxide, now.ph, now.carbonateHardness, now.temperature, now.salinity);
        if (!balance.isReached) Approach(now.ph, balance.ph, 24, 0.001);
        // Uses the pH as just moved, so gas and pH approach each other.
        Approach(now.carbonDioxide, CarbonDioxideForPh(), 24 - 18 * aeration_, 0.01);
    }

    // Held by reference, so the tank must outlive this object.
    const WaterBody& tank_;
    double litres_ = 0, flow_ = 0, aeration_ = 0;
};

}
