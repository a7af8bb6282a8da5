/*
 * Declares a slot handler that turns a published top-tier win into a claim popup. It decides once,
 * at construction, whether the open game has such a jackpot.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/slots/base_handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::jackpots {

class TopTierJackpotWinHandler final : public slots::BaseHandler {
 public:
  TopTierJackpotWinHandler();

  bool TryExecuteAction() override;

 private:
  // Also called with null, which it ignores.
  void OnWin(std::shared_ptr<const JackpotWin> win);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ITopTierJackpotModel& _jackpot = Inject<ITopTierJackpotModel>();
  bool _hasJackpot = false;  // whether the open game has a top-tier jackpot
};

}  // namespace qs::jackpots
