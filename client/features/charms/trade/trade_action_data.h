#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "client/features/charms/models/charms_shard_type.h"

namespace qs::charms {

// A trade action of the backend as the charms screens show it: shards for a summon.
struct TradeActionData {
  int Id = 0;
  std::string Name;
  std::string DisplayAmount;  // the action's internal name
  CharmsShardType ShardType = CharmsShardType::Normal;
  int Cost = 0;
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards;
};

struct DisplayTradeActionData {
  charms::TradeActionData TradeActionData;
  bool CanBePerformed = false;
};

}  // namespace qs::charms
