/*
 * Provides jackpots and a slot counter whose answers are plain public fields. A test keeps the
 * object, hands it to the code under test and changes a field whenever it likes. Such a change
 * raises no event, so the test must then raise ProgressChanged or call the update itself.
 */
#pragma once

#include "client/features/jackpots/jackpot_game.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/slots/meta/slot_meta_counter.h"

namespace qs::lobby {

// A tier whose values the test changes.
struct TestTier final : jackpots::IJackpotTier {
  // The value seeds both Ticker and Current; a later change to one leaves the other as it was.
  TestTier(std::string name, std::int64_t value, int position)
      : TierName(std::move(name)), Ticker(value), Current(value), Place(position) {}

  std::string TierName;
  std::int64_t Ticker;
  std::int64_t Current;
  int Place;
  std::optional<jackpots::NotificationThreshold> Threshold;

  std::string Name() const override { return TierName; }
  // The name doubles as the type, so a tier called "Major" also gets the logo of that type.
  const std::string& Type() const override { return TierName; }
  std::int64_t TickerValue() const override { return Ticker; }
  std::int64_t CurrentValue() const override { return Current; }
  std::int64_t PreviousValue() const override { return 0; }
  int Position() const override { return Place; }
  std::int64_t QualifyingBet() const override { return 0; }
  bool IsInitialised() const override { return true; }
  std::int64_t Multiplier() const override { return 1; }
  const std::vector<jackpots::JackpotRequirementAdapter>& Requirements() const override { return _requirements; }
  const std::optional<jackpots::NotificationThreshold>& CurrentNotificationThreshold() const override {
    return Threshold;
  }

 private:
  // Stays empty; it exists because Requirements returns a reference.
  std::vector<jackpots::JackpotRequirementAdapter> _requirements;
};

struct TestJackpots final : jackpots::IJackpotGame {
  std::vector<std::shared_ptr<TestTier>> Tiers;

  TestTier& Add(std::string name, std::int64_t value, int position = 0) {
    // Tiers live behind shared pointers, so the returned reference stays valid when the vector
    // grows.
    return *Tiers.emplace_back(std::make_shared<TestTier>(std::move(name), value, position));
  }

  int ApiVersion() const override { return 2; }
  bool HasTiers() const override { return true; }
  int GameId() const override { return 0; }
  std::vector<std::string> Types() const override { return {}; }
  std::vector<int> TemplateIds() const override { return {}; }
  jackpots::JackpotTierList GetTiers(std::optional<std::int64_t>) const override {
    // Gives the tiers in the order they were added, whatever their values, so any sorting seen in
    // a test is done by the code under test.
    return {Tiers.begin(), Tiers.end()};
  }
  jackpots::JackpotTierList GetQualifiedTiers(std::int64_t) const override { return {}; }
};

struct TestCounter final : slots::ISlotMetaCounter {
  std::string Feature = "pet";
  bool Loading = false;
  bool Available = true;
  int Points = 0;
  // With the decay of 60 seconds below, the default of 15 gives a time bar of 15 / 60 = 0.25.
  TimeSpan Left = TimeSpan::FromSeconds(15);

  const std::string& FeatureName() const override { return Feature; }
  bool IsLoading() const override { return Loading; }
  bool IsAvailable() const override { return Available; }
  int PointsCount() const override { return Points; }
  int MinPoints() const override { return 0; }
  int MaxPoints() const override { return 2; }
  TimeSpan TimeLeft() const override { return Left; }
  TimeSpan DecayDuration() const override { return TimeSpan::FromSeconds(60); }
};

}  // namespace qs::lobby
