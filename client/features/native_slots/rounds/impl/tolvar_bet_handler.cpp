/*
 * Translates between the client's total bets and the engine's bet indices. A bet that the client
 * sets goes out as an index and leaves the client's ladder as it is. The ladder gets its current
 * bet from the engine's StakeChanged event, which also brings the jackpots in line.
 */
#include "client/features/native_slots/rounds/impl/tolvar_bet_handler.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_events.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/rounds/impl/tolvar_jackpots_updater.h"
#include "client/features/slots/player/bet_configuration.h"

namespace qs::native_slots {

TolvarBetHandler::TolvarBetHandler(std::shared_ptr<TolvarJackpotsUpdater> jackpots, ITolvarEvents& events,
                                   std::shared_ptr<ITolvarMethods> methods,
                                   std::shared_ptr<slots::ISlotBetConfiguration> bets)
    : _jackpots(std::move(jackpots)), _methods(std::move(methods)), _bets(std::move(bets)) {
  events.StakeChanged += {this, &TolvarBetHandler::OnStakeChanged};
}

void TolvarBetHandler::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  _bets->SetMinMaxBets(minBet, maxBet);
  _methods->UpdateMaxBetLevel(_bets->FindClosestBetIndex(maxBet));
  _methods->UpdateMinBetLevel(_bets->FindClosestBetIndex(minBet));
  // Comes last, so that the current bet is fitted to the ladder after the new limits have been
  // applied.
  SetBet(_bets->FindClosestBet(_bets->TotalBet()));
}

void TolvarBetHandler::SetBet(std::int64_t totalBet) { _methods->SetBetIndex(_bets->FindClosestBetIndex(totalBet)); }

void TolvarBetHandler::OnStakeChanged(const StakeChangedPayload* stake) {
  // Read before the report, because afterwards TotalBet gives the new bet and RefreshJackpots
  // would compare that bet with itself.
  const std::int64_t previousBet = _bets->TotalBet();
  _bets->ReportCurrentTotalBet(Required(stake).Value);
  _jackpots->RefreshJackpots(previousBet, _bets->TotalBet());
}

}  // namespace qs::native_slots
