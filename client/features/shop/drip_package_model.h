#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "base/event.h"
#include "base/promise.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::shop {

// A purchase that pays out day by day.
class IQsDripPackage {
 public:
  virtual ~IQsDripPackage() = default;

  // Whether a daily reward can be collected.
  virtual bool IsReadyToCollect() const = 0;
  virtual std::optional<TimeSpan> TimeToNextReward() const = 0;  // negative once it is due
  virtual TimeSpan RemainingTime() const = 0;                    // negative once the package has ended
  virtual std::int64_t InitialCoinAmount() const = 0;
  virtual std::int64_t DailyCoinAmount() const = 0;
};

class IDripPackageModel {
 public:
  virtual ~IDripPackageModel() = default;

  Event<> DripPackageChanged;

  // Returns null if the player owns no package.
  virtual std::shared_ptr<IQsDripPackage> CurrentDripPackage() const = 0;
  // Whether the player never had a package.
  virtual bool IsHot() const = 0;
  virtual void SetDripPackageAsActive() = 0;

  virtual std::shared_ptr<IPromise<>> Refresh() = 0;
  // Fetches the package again if the last fetch has failed.
  virtual Task<> CatchUp() { return Task<>::FromResult(); }
  // Fails if there is nothing to collect.
  virtual std::shared_ptr<IPromise<>> CollectRecurringReward() = 0;
  virtual void Startup() = 0;
};

}  // namespace qs::shop
