/*
 * Serves a wheel's prizes and multipliers from plain fields and offers builders that fill them
 * with regular data. The getters hand out the fields as they are, so a test can change the state
 * between two calls and decide for itself when listeners hear of it.
 */
#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <utility>

#include "api/bonuses/records.h"
#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"

namespace qs::daily_spin {

// The test sets the wheels, and raises the events itself except for that of SetMultipliers. At first both are empty.
class FakeDailySupremeSpinWheelRewardsModel : public IDailySupremeSpinWheelRewardsModel {
 public:
  DateTime NextSpin;
  bool IsCoolingDown = false;
  Prizes Segments;
  // The namespace is spelled out because the method Multipliers would otherwise hide the type of
  // the same name.
  daily_spin::Multipliers SupremeSegments;

  // 18 segments of 100, 200 and so on. The first is the jackpot.
  static Prizes FullWheel() {
    Prizes prizes;
    for (int i = 1; i <= 18; ++i) {
      auto prize = std::make_shared<api::bonuses::SpinWheelBonusPrize>();
      prize->Amount = i * 100;
      prize->SegmentType = i == 1 ? "daily_wheel_jackpot" : "daily_wheel_common";
      prizes.push_back(std::move(prize));
    }
    return prizes;
  }
  // Their ids are 1, 2 and so on.
  static daily_spin::Multipliers SupremeWheel(std::initializer_list<int> values) {
    daily_spin::Multipliers multipliers;
    for (const int value : values) {
      auto multiplier = std::make_shared<api::bonuses::PremiumWheelMultiplier>();
      // The size is read before the new entry is added, so the values {5, 10} get the ids 1 and 2
      // at the indexes 0 and 1.
      multiplier->Id = static_cast<int>(multipliers.size()) + 1;
      multiplier->Multiplier = value;
      // Equal shares: four values get 0.25 each. An empty list skips the loop, so nothing is
      // divided by zero.
      multiplier->Probability = 1.0 / static_cast<double>(values.size());
      multipliers.push_back(std::move(multiplier));
    }
    return multipliers;
  }

  DateTime NextSpinAvailableTime() const override { return NextSpin; }
  bool IsInCooldownPeriod() const override { return IsCoolingDown; }
  bool IsWellConfigured() const override { return !Segments.empty(); }
  int BonusId() const override { return 1; }
  const Prizes& WheelBonusPrizes() const override { return Segments; }
  const daily_spin::Multipliers& Multipliers() const override { return SupremeSegments; }
  void SetMultipliers(daily_spin::Multipliers multipliers) override {
    // Stored before the event, so that a listener that reads Multipliers sees the new list.
    SupremeSegments = std::move(multipliers);
    SupremeSpinUpdated();
  }
  int GetIndexOfMultiplier(int id) const override {
    // Takes an id, not a position: on a wheel from SupremeWheel, id 3 gives index 2. An unknown id
    // gives -1. The entries must not be null.
    const auto found = std::ranges::find(SupremeSegments, id, [](const auto& each) { return each->Id; });
    return found == SupremeSegments.end() ? -1 : static_cast<int>(found - SupremeSegments.begin());
  }
};

}  // namespace qs::daily_spin
