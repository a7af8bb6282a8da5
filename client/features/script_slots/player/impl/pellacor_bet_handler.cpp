/*
 * Translates bets between the client, which uses total amounts, and the game, which uses ladder
 * indices. Requests go out through SetBet and SetMinMaxBets; the bet in force comes back through
 * OnStakeChanged.
 */
#include "client/features/script_slots/player/impl/pellacor_bet_handler.h"

#include <utility>

#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/bridge/pellacor_methods.h"
#include "client/features/slots/player/bet_configuration.h"

namespace qs::script_slots {

// The starting bet is read through the member _bets, as the parameter has been moved from by then.
// This relies on _bets being declared before _betLevel.
PellacorBetHandler::PellacorBetHandler(IPellacorEvents& events, std::shared_ptr<IPellacorMethods> methods,
                                       std::shared_ptr<slots::ISlotBetConfiguration> bets)
    : _methods(std::move(methods)), _bets(std::move(bets)), _betLevel(_bets->TotalBet()) {
  events.StakeChanged += {this, &PellacorBetHandler::OnStakeChanged};
}

const std::vector<std::int64_t>& PellacorBetHandler::BetLevels() const { return _bets->AllBets(); }

// Leaves _betLevel alone: BetLevel keeps its old value until the game reports the new stake.
void PellacorBetHandler::SetBet(std::int64_t totalBet) { _methods->SetBet(_bets->FindClosestBetIndex(totalBet)); }

void PellacorBetHandler::SetMinMaxBets(std::int64_t minBet, std::int64_t maxBet) {
  _bets->SetMinMaxBets(minBet, maxBet);
  _methods->UpdateBetLevels(_bets->FindClosestBetIndex(_bets->TotalBet()), _bets->FindClosestBetIndex(minBet),
                            _bets->FindClosestBetIndex(maxBet));
}

// The field and the ladder are updated before the event, so listeners that read either one see the
// new bet.
void PellacorBetHandler::OnStakeChanged(const StakeChangedPayload& stake) {
  _betLevel = stake.TotalBet;
  _bets->ReportCurrentTotalBet(_betLevel);
  BetLevelChanged();
}

}  // namespace qs::script_slots
