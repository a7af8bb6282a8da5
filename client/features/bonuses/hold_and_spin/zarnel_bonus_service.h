#pragma once

#include <cstdint>
#include <memory>

#include "api/bonuses/forward.h"
#include "base/collections/bindable_property.h"
#include "base/task.h"

namespace qs::bonuses {

struct ZarnelBonusCollectionResult;

// The backend's side of the hold-and-spin bonus.
class IZarnelBonusService {
 public:
  virtual ~IZarnelBonusService() = default;

  // Null if the backend offers none.
  virtual collections::IBindableProperty<std::shared_ptr<api::bonuses::IZarnelBonus>>& Bonus() = 0;

  // Does not wait for the response, which arrives as a new Bonus.
  virtual void RefreshBonuses() = 0;
  virtual Task<std::shared_ptr<const ZarnelBonusCollectionResult>> Collect() = 0;

  // The diamonds that end a wait of which this much is left. Zero if it can't be skipped.
  virtual std::int64_t GetUnlockBonusDiamondValue(int secondsLeft) const = 0;
  // How many seconds will be left when the price changes next.
  virtual int GetTimeOfNextStep(double secondsLeft) const = 0;
  // Spends the diamonds.
  virtual Task<> SkipBonusCoolDownTime() = 0;
};

}  // namespace qs::bonuses
