#pragma once

#include <vector>

#include "client/features/charms/trade/trade_action_data.h"

namespace qs::charms {

class ShardsTradeModel;

// The summons of this type as their buttons show them: one for each amount. Only the dearest that the player can pay
// counts as one that can be performed, so that its button alone gets a badge.
std::vector<DisplayTradeActionData> GetSummonOffers(const std::vector<TradeActionData>& offers, CharmsShardType type,
                                                    const ShardsTradeModel& shards);

}  // namespace qs::charms
