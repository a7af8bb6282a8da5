#pragma once

#include <map>

#include "base/container.h"
#include "base/task.h"
#include "client/features/charms/models/charms_upgrade_result.h"

namespace qs::charms {

class CharmsModel;
class CharmsUsagesTradeModel;
class ShardsTradeModel;

// Summons and upgrades charms, then trades the surplus fragments of charms at their maximum level for uses. If the
// backend sells none, the fragments stay. Both throw if another request fails. The backend may have done its part all
// the same, so show that the data must be loaded again.
class CharmsUpgradeFlowController final : public Object {
 public:
  // Spends shards. While the backend has not answered, another summon with the same id joins the first one: the player
  // may have left a slow screen and started over.
  Task<CharmsUpgradeResult> Trade(int tradeActionId);
  // The summary only lists charms for which this has changed something.
  Task<CharmsUpgradeResult> Upgrade();

 private:
  Task<CharmsUpgradeResult> TradeForUsages(Task<CharmsUpgradeResult> upgrade);

  ShardsTradeModel& _shards = Inject<ShardsTradeModel>();
  CharmsUsagesTradeModel& _usages = Inject<CharmsUsagesTradeModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
  std::map<int, Task<CharmsUpgradeResult>> _running;  // the latest summon of each offer
};

}  // namespace qs::charms
