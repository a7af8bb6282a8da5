#pragma once

#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// A purchase that pays out day by day. The player has one at a time.
class DripPackages final : public Feature {
 public:
  explicit DripPackages(Backend& backend);

  // Pays what comes at once. The first daily reward can be collected right away.
  void Start(const Json& package);
  void Step(float) override;

 private:
  Json ToJson() const;
  void GrantDailyReward();

  Json _package;  // null without one
  DateTime _expiry, _nextReward;
};

}  // namespace qs::sandbox
