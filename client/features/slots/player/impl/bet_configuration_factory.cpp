/*
 * Builds the ladder from a load response, narrows it to the user's level and picks the starting
 * bet. The restrictions also go to the service, which can move the window when the level changes.
 * The window has to be set before SetStartBet, which clamps into it.
 */
#include "client/features/slots/player/bet_configuration_factory.h"

#include <algorithm>

#include "api/games_play/records.h"
#include "client/features/slots/bet_restrictions_service.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/bet_restriction_provider.h"
#include "client/features/slots/player/game_balance_provider.h"
#include "client/features/slots/user_level_storage.h"

namespace qs::slots {

std::shared_ptr<ISlotBetConfiguration> BetConfigurationFactory::Get(api::games_play::ILoadGameResponse& response) {
  const auto bets = std::make_shared<BetConfiguration>(response.BetLevels);
  const auto restrictions = std::make_shared<const BetRestrictionProvider>(response.BetRestrictions);
  _betRestrictionsService.SetBetRestrictions(restrictions);

  const int level = _userLevelStorage.UserLevel().Value();
  bets->SetMinMaxBets(restrictions->GetMinBet(level), restrictions->GetMaxBet(level));

  if (DesiredBet) {
    bets->SetStartBet(*DesiredBet);
  } else {
    // An absent suggestion compares as not greater than 0, so it starts at the lowest allowed bet
    // too.
    bets->SetStartBet(response.AutoBetValue > 0 ? GetAutoBet(response, *bets) : bets->MinBet());
  }
  return bets;
}

std::int64_t BetConfigurationFactory::GetAutoBet(api::games_play::ILoadGameResponse& response,
                                                 const IBetConfiguration&) const {
  // A suggestion of 500 with a balance of 120 gives 120, which SetStartBet then rounds down to a
  // rung and raises to the minimum if needed.
  return std::min(response.AutoBetValue.value_or(0), _gameBalance.Balance().Value());
}

}  // namespace qs::slots
