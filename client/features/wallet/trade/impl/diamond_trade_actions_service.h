/*
 * Narrows the general trade service to two display types and wraps a single action id in a list of
 * one.
 */
#pragma once

#include "client/features/wallet/trade/trade_actions_service.h"

namespace qs::wallet {

class DiamondTradeActionsService final : public TradeActionsService {
 public:
  DiamondTradeActionsService() : TradeActionsService({"premium_mission", "urv_reward_pack"}) {}

  Task<> Trade(int actionId) { co_await TradeActionsService::Trade({actionId}); }
};

}  // namespace qs::wallet
