#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/features/bonuses/bonus_store_reader.h"

namespace qs::bonuses {

// The bonus store and the requests that change it. When a task completes, the response's bonuses are in the store and
// its player is published. A failed request changes nothing.
class IBonusService : public IBonusStoreReader {
 public:
  using CollectTask = Task<std::shared_ptr<api::bonuses::IBonusesCollectResponse>>;

  // Fails with an ArgumentException if the store has no such bonus.
  template <class T>
  CollectTask CollectBonus(const std::string& subType, CancellationToken cancellation = {}) {
    return CollectStored(GetBonusWithType<T>(subType), std::move(cancellation));
  }
  virtual CollectTask CollectBonuses(std::vector<std::string> bonusTypes, CancellationToken cancellation = {}) = 0;

  virtual Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> RefreshBonuses(
      CancellationToken cancellation = {}) = 0;
  // The backend charges one of the bonus's SkipCooldownCosts.
  virtual Task<std::shared_ptr<api::bonuses::ISkipCooldownResponse>> SkipCooldown(
      std::string bonusType, CancellationToken cancellation = {}) = 0;

  // False after a collect or skip without a usable response, until the next refresh: the backend may have acted.
  // Refresh then before anything that can cost diamonds, or the player may pay twice.
  virtual bool IsUpToDate() const = 0;

 protected:
  virtual CollectTask CollectStored(std::shared_ptr<api::bonuses::IBonus> bonus, CancellationToken cancellation) = 0;
};

}  // namespace qs::bonuses
