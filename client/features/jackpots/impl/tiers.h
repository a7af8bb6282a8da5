/*
 * Declares the two forms of a jackpot tier that share one interface. JackpotTier owns the state
 * and changes it through UpdateTicker, while ScalableTier holds only a pointer to such a tier and
 * a multiplier, and computes its amounts from the tier at each call. A wrapper therefore needs no
 * update of its own, and several wrappers with different multipliers can share one tier.
 */
#pragma once

#include <memory>

#include "client/features/jackpots/jackpot_tier.h"

namespace qs::jackpots {

class JackpotTickerUpdater;
struct JackpotTickerUpdateInstance;

// A template's own tier: it holds the values from the backend and computes the climb between them.
class JackpotTier final : public IJackpotTier {
 public:
  // The fixed data of a tier. The templates fill it with designated initialisers, which must
  // follow the order of these fields, and a field they leave out keeps its default.
  struct Definition {
    std::string Name;
    std::string Type;
    int Position = 0;
    bool Scalable = false;
    std::int64_t QualifyingBet = 0;
    std::int64_t StartingFund = 0;
    std::int64_t MaxJackpotAmount = 0;  // 0 if there is no maximum
    std::vector<JackpotRequirementAdapter> Requirements;
    std::vector<NotificationThreshold> NotificationThresholds;
  };

  JackpotTier(std::shared_ptr<const JackpotTickerUpdater> ticker, Definition definition);

  std::string Name() const override { return _definition.Name; }
  const std::string& Type() const override { return _definition.Type; }
  // Depends on the current time, so two calls can differ without an update between them.
  std::int64_t TickerValue() const override { return GetTickerValue(1); }
  std::int64_t CurrentValue() const override { return _currentValue; }
  std::int64_t PreviousValue() const override { return _previousValue; }
  int Position() const override { return _definition.Position; }
  std::int64_t QualifyingBet() const override { return _definition.QualifyingBet; }
  // Tells a tier that received the value 0 from one that has received nothing.
  bool IsInitialised() const override { return _isInitialised; }
  std::int64_t Multiplier() const override { return 1; }
  const std::vector<JackpotRequirementAdapter>& Requirements() const override { return _definition.Requirements; }
  // Refers to the member itself, so the next update can change what a kept reference shows.
  const std::optional<NotificationThreshold>& CurrentNotificationThreshold() const override { return _threshold; }

  bool Scalable() const { return _definition.Scalable; }
  std::int64_t GetTickerValue(std::int64_t multiplier) const;
  void UpdateTicker(const JackpotTickerUpdateInstance& update);

 private:
  std::int64_t StartingPoint() const;
  void UpdateThreshold();

  const std::shared_ptr<const JackpotTickerUpdater> _ticker;
  // Must stay declared before _isTickable and _startingFund, because members are initialised in
  // this order and both read it.
  const Definition _definition;
  // If false, the ticker shows the current value at once instead of climbing to it.
  const bool _isTickable;
  // Begins with the definition's fund; an update that brings its own replaces it.
  std::int64_t _startingFund;
  bool _isInitialised = false;
  // A 0 also stands for having no earlier value, which makes StartingPoint choose a fresh start.
  std::int64_t _previousValue = 0;
  std::int64_t _currentValue = 0;
  // The climb runs from _intervalStart to _intervalStart + _intervalRange, which is the current
  // value.
  std::int64_t _intervalStart = 0;
  std::int64_t _intervalRange = 0;
  // The highest percentage threshold reached, or empty if there is none.
  std::optional<NotificationThreshold> _threshold;
};

// A tier as it looks at a bet that multiplies it. It follows the tier's later values.
class ScalableTier final : public IJackpotTier {
 public:
  ScalableTier(std::shared_ptr<const JackpotTier> tier, std::int64_t multiplier)
      : _tier(std::move(tier)), _multiplier(multiplier) {}

  // Returns the tier itself unless the multiplier is above 1.
  static std::shared_ptr<IJackpotTier> Scale(std::shared_ptr<JackpotTier> tier, std::int64_t multiplier);

  std::string Name() const override { return _tier->Name(); }
  const std::string& Type() const override { return _tier->Type(); }
  std::int64_t TickerValue() const override { return _tier->GetTickerValue(_multiplier); }
  std::int64_t CurrentValue() const override;
  std::int64_t PreviousValue() const override;
  int Position() const override { return _tier->Position(); }
  std::int64_t QualifyingBet() const override { return _tier->QualifyingBet(); }
  bool IsInitialised() const override { return _tier->IsInitialised(); }
  std::int64_t Multiplier() const override { return _multiplier; }
  const std::vector<JackpotRequirementAdapter>& Requirements() const override { return _tier->Requirements(); }
  // The multiplier plays no part here: the threshold compares the tier's unscaled value with its
  // unscaled maximum.
  const std::optional<NotificationThreshold>& CurrentNotificationThreshold() const override {
    return _tier->CurrentNotificationThreshold();
  }

 private:
  // Shared ownership keeps the tier alive, and with it the references that this class returns.
  const std::shared_ptr<const JackpotTier> _tier;
  const std::int64_t _multiplier;
};

}  // namespace qs::jackpots
