#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "base/bindings/bindable_property.h"
#include "base/event.h"
#include "client/features/daily_spin/daily_supreme_spin_wheel_rewards_model.h"

namespace qs::daily_spin {

enum class DailyRespinState {
  NotAvailable,
  RespinAvailable,
  NotAvailableWaitingForCollection,
  RespinAvailableWaitingForCollection,
  RespinReadyWaitingForCollection,  // bought from the collect popup, which has to finish first
  RespinReadyMultiplierEnabled,     // the respin has landed, and the supreme wheel is on offer
  RespinReady,                      // bought: the wheel spins by itself
};

// The result of a respin. The backend decides it when the respin is bought, before the wheel turns.
struct RespinData {
  Prizes RespinPrizes;
  daily_spin::Multipliers Multipliers;
  int SelectedIndex = 0;

  // The coins that were won. 0 if the selected prize is not on the wheel.
  std::int64_t Amount() const;
  // The most that the supreme wheel can make of them. 0 without multipliers.
  std::int64_t MaxAmount() const;
};

// Further spins of the daily wheel for diamonds.
class IDailyRespinModel {
 public:
  virtual ~IDailyRespinModel() = default;

  Event<DailyRespinState> RespinUpdate;  // raised after every evaluation, even if the state is the same

  virtual bindings::IBindableProperty<bool>& IsFeatureEnabled() = 0;
  virtual bool IsRespinAvailable() const = 0;  // whether one can be bought now
  virtual bool IsRespinReady() const = 0;      // whether one was bought and is not resolved yet
  virtual bool HasRespin() const = 0;
  virtual std::int64_t RespinCost() const = 0;
  virtual int RespinLeft() const = 0;
  // Null before the first respin.
  virtual std::shared_ptr<const daily_spin::RespinData> RespinData() const = 0;

  // A respin was bought.
  virtual void RespinUnblocked(std::shared_ptr<api::bonuses::IUnlockCurrency> unlockCurrency,
                               std::shared_ptr<const daily_spin::RespinData> data, bool needsToWaitForCollection) = 0;
  // The respin has landed. The flag tells whether the supreme wheel is on offer.
  virtual void ShowRespinMultipliersIfEnabled(bool isEnabled) = 0;
  virtual void SpinRewardCollected() = 0;
  virtual void ShowRewardCollection() = 0;
  virtual void RewardCollectionClaimed() = 0;
  // Nullopt if the respin's wheel has no such multiplier.
  virtual std::optional<std::int64_t> TryGetMultiplierForId(int multiplierId) = 0;
};

}  // namespace qs::daily_spin
