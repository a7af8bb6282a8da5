#pragma once

#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"

namespace qs::bonuses {
class IBonusService;
}

namespace qs::zarnel {

// Every bonus that consumes an item is a wheel.
class ZarnelWheelBonusModel final : public Object, public IZarnelWheelBonusModel {
 public:
  using Bonus = std::shared_ptr<api::bonuses::IItemConsumeBonus>;
  using Rewards = std::vector<std::shared_ptr<rewards::IReward>>;

  Bonus GetBonus(const std::string& subtype) const override;
  Bonus GetBonusByAllocatedItem(const std::string& allocatedItemId) const override;

  bool HasValidZarnelWheelBonus() const;
  bool HasBonusTags() const;
  // The tags of the catalogs that sell the wheel.
  std::vector<std::string> GetTags(const std::string& subtype) const;
  // Whether another wheel follows this one.
  bool HasRetriggeredWheel(const Bonus& bonus) const;

  Task<> RefreshBonuses();
  // Returns what the spin has won.
  Task<Rewards> CollectRewards(std::string subtype);

 private:
  std::vector<Bonus> All() const;

  bonuses::IBonusService& _bonuses = Inject<bonuses::IBonusService>();
};

}  // namespace qs::zarnel
