/*
 * Opens the claim popup while the model holds a top-tier win, and stays passive in a game without
 * such a jackpot.
 */
#include "client/features/jackpots/impl/top_tier_jackpot_win_handler.h"

#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::jackpots {

TopTierJackpotWinHandler::TopTierJackpotWinHandler() {
  const auto game = Inject<slots::IGameModel>().GetGame(Inject<slots::ICurrentGameSession>().GameId());
  _hasJackpot = game && _jackpot.GetTopTierJackpotDecorator(game);
  // The immediate call also covers a win that arrived before this handler existed.
  if (_hasJackpot) _jackpot.LastJackpotWinData().AddListenerAndCallIt({this, &TopTierJackpotWinHandler::OnWin});
}

bool TopTierJackpotWinHandler::TryExecuteAction() {
  // The win is only read here, so later calls open the popup again until the property is emptied.
  if (!_hasJackpot || !_jackpot.LastJackpotWinData().Value()) return false;
  _viewManager.OpenView(views::ViewDefinitions::ClaimTopTierJackpotPopup);
  return true;
}

void TopTierJackpotWinHandler::OnWin(std::shared_ptr<const JackpotWin> win) {
  if (win) ActOrStopAutoSpin();
}

}  // namespace qs::jackpots
