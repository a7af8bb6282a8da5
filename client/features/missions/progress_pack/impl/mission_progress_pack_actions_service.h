#pragma once

#include "client/core/app/constants.h"
#include "client/features/wallet/trade/trade_actions_service.h"

namespace qs::missions {

// Trades the tokens of the pack's objectives for rewards.
class MissionProgressPackActionsService final : public wallet::TradeActionsService {
 public:
  MissionProgressPackActionsService()
      : TradeActionsService({std::string(app::constants::TradingDisplayTypes::MissionProgressPack)}) {}
};

}  // namespace qs::missions
