#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/task.h"
#include "client/core/app/base_feature_model.h"

namespace qs::collectables {

// The wildcards, each of which can be spent on a card that the player chooses.
class IWildcardsModel : public app::IBaseFeatureModel {
 public:
  using Rewards = std::vector<std::shared_ptr<api::shared::IUncollectedReward>>;

  // Of the current album.
  virtual std::vector<std::shared_ptr<api::collectables::IUnopenedWildcard>> Wildcards() const = 0;
  // Spends the wildcard with this box id.
  virtual Task<> UpgradeItemWithWildcard(int itemId, std::int64_t wildcardId, CancellationToken token = {}) = 0;

  // What the last wildcard brought, until a screen has shown it.
  virtual const Rewards& GetUpgradeRewards() const = 0;
  bool HasUpgradeRewards() const { return !GetUpgradeRewards().empty(); }
  virtual void ClearUpgradeRewards() = 0;
};

}  // namespace qs::collectables
