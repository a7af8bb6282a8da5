#pragma once

#include "client/features/wallet/trade/trade_actions_service.h"

namespace qs::charms {

// Summons: shards for fragments.
class CharmsTradeActionsService final : public wallet::TradeActionsService {
 public:
  CharmsTradeActionsService() : TradeActionsService({"charms"}, "Charms: GetTradeActions call Failed - ") {}
};

// Surplus fragments for uses of their charm.
class CharmsUsagesTradeActionsService final : public wallet::TradeActionsService {
 public:
  CharmsUsagesTradeActionsService()
      : TradeActionsService({"charms_usage"}, "Charms: GetTradeActions for uses call Failed - ") {}
};

}  // namespace qs::charms
