/*
 * Connects the ticker view to the open game: it looks up the game's jackpot once, copies the
 * running value to the view on each engine update, and hides the view while the rules are shown.
 */
#include "client/features/slots/services/ui/bolt_on_jackpot_ticker_presenter.h"

#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/jackpots/top_tier_jackpot_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/unified_player.h"

namespace qs::slots {

void BoltOnJackpotTickerPresenter::Initialize() {
  BasePresenter::Initialize();
  _player.GameRulesToggled += {this, &BoltOnJackpotTickerPresenter::OnGameRulesToggled};
  _ticker = _topTierJackpot.GetTopTierJackpotDecorator(_games.GetGame(_session.GameId()));
  _engine.OnUpdate += {this, &BoltOnJackpotTickerPresenter::OnUpdate};
  // Must follow the assignment of _ticker, which HasBoltOnJackpot reads.
  View().SetVisibleState(HasBoltOnJackpot());
}

void BoltOnJackpotTickerPresenter::OnGameRulesToggled(bool areRulesShown) {
  View().SetVisibleState(!areRulesShown && HasBoltOnJackpot());
}

void BoltOnJackpotTickerPresenter::OnUpdate(float) {
  if (_ticker) View().SetTickerValue(_ticker->TickerValue());
}

}  // namespace qs::slots
