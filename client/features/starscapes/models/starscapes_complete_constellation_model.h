#pragma once

#include <memory>
#include <set>

#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/constellation.h"

namespace qs::starscapes {

// The rewards of completed constellations.
class StarscapesCompleteConstellationModel final : public Model {
 public:
  void Reset() override { _counted.clear(); }

  // What the counters still lack for the constellation. Empty from the second call on, because a late response to the
  // last purchase and the popup that celebrates the constellation can both count it.
  RewardList TakeRewards(const std::shared_ptr<Constellation>& constellation) {
    return _counted.insert(constellation).second ? constellation->Rewards() : RewardList();
  }

  // For the top bar's orbs.
  Event<> CompleteConstellationRewardsClaimed;

 private:
  std::set<std::shared_ptr<Constellation>> _counted;
};

}  // namespace qs::starscapes
