#pragma once

#include <optional>

#include "api/piggy_banks/forward.h"
#include "base/event.h"

namespace qs::piggybank {

// A contribution that the top bar has yet to animate.
struct PiggyBankProgress {
  api::piggy_banks::ContributionType ContributionType{};
  bool ShouldContributionOverflow = false;  // the bank was full before, and still is
};

// Keeps the last contribution to each bank until the top bar shows it.
class IPiggyBankContributionProgressModel {
 public:
  virtual ~IPiggyBankContributionProgressModel() = default;

  Event<api::piggy_banks::ContributionType> ProgressAdded;

  virtual bool IsAnyPendingProgress(api::piggy_banks::ContributionType type) const = 0;
  // Removes the pending contribution and returns it.
  virtual std::optional<PiggyBankProgress> ProcessPendingProgress(api::piggy_banks::ContributionType type) = 0;
};

}  // namespace qs::piggybank
