#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/bonuses/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::offers {

// The help for a player whose coins don't pay a spin any more. The backend chooses between a free spin, which a wheel
// gives out, and free coins. Either way the player collects it in the lobby.
class IOutOfCoinsModel {
 public:
  virtual ~IOutOfCoinsModel() = default;

  Event<> OnFreeSpinTokenUpdated;
  Event<> OnOutOfCoinsBonusUpdated;

  virtual std::vector<std::shared_ptr<api::bonuses::IOutOfCoinsAttempt>> WheelAttempts() const = 0;
  virtual std::vector<std::shared_ptr<api::shared::IReward>> Rewards() const = 0;
  virtual std::shared_ptr<const api::shared::IAllocatedItem> FreeSpinToken() const = 0;  // null if he has none
  virtual std::shared_ptr<api::shared::IReward> OutOfCoinsReward() const = 0;  // what the wheel gave last, or null
  virtual bool IsOutOfCoinsBonusReady() const = 0;
  virtual bool IsOutOfCoinsBonusCollectionEnabled() const = 0;  // false while other rewards wait
  virtual bool IsFeatureEnabled() const = 0;
  virtual bool IsOutOfCoinsV3Enabled() const = 0;  // free coins in place of free spins
  virtual bool IsLobby() const = 0;
  virtual bool CanApplyFreeSpin() const = 0;
  virtual bool CanShowFreeSpin() const = 0;
  virtual bool CanRequestFreeCoins() const = 0;

  // Fetches the free spin that the wheel gave. Does nothing after another prize.
  virtual void CreateFreeSpinToken() = 0;
  virtual Task<> RequestFreeSpin(CancellationToken cancellationToken = {}) = 0;
  virtual Task<> RequestFreeCoins(CancellationToken cancellationToken = {}) = 0;
  virtual Task<std::int64_t> CollectFreeCoinsBonus(CancellationToken cancellationToken = {}) = 0;
  virtual Task<std::shared_ptr<api::shared::IReward>> CollectFreeSpinBonus(
      CancellationToken cancellationToken = {}) = 0;
  virtual void RefreshOutOfCoinsBonus(CancellationToken cancellationToken = {}) = 0;
};

}  // namespace qs::offers
