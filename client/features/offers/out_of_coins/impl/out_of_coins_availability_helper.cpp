/*
 * Decides whether a player who is out of coins is offered a bonus, and which popup he sees. A
 * disabled feature, a free spin that can be shown or a reward still to be collected rules the
 * bonus out. After that the server's balance is compared with a minimum bet, and the variant
 * decides which one.
 */
#include "client/features/offers/out_of_coins/impl/out_of_coins_availability_helper.h"

#include <algorithm>

#include "api/shared/records.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/offers/out_of_coins_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/shop/drip_package_model.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

using views::ViewDefinitions;

bool OutOfCoinsAvailabilityHelper::IsOutOfCoinsBonusAvailable(std::shared_ptr<const views::ViewDefinition>& popup) {
  // Set before the checks, so that the caller has a popup to open even when the answer is false.
  popup = ViewDefinitions::OutOfCoinsPopup;
  if (!_outOfCoins.IsFeatureEnabled() || _outOfCoins.CanShowFreeSpin() || UserHasUncollectedRewards()) return false;
  const bool hasFreeCoins = _outOfCoins.IsOutOfCoinsV3Enabled();
  // Take a balance of 50, a current slot that needs at least 100 and a minimum of 20 in the games
  // storage. Without V3 the token is offered, as 50 < 100. With V3 nothing is, as 50 is not below
  // 20.
  if (!(hasFreeCoins ? IsUserBalanceBellowServerMinBet() : IsUserBalanceBelowCurrentSlotMinBet())) return false;
  popup = hasFreeCoins ? ViewDefinitions::OutOfCoinsPopupWithFreeCoins : ViewDefinitions::OutOfCoinsPopupWithToken;
  return true;
}

bool OutOfCoinsAvailabilityHelper::IsUserBalanceBellowServerMinBet() {
  // A balance equal to the minimum bet still pays for a spin, so 100 against 100 gives false.
  return _coins.ServerBalance().Value() < _games.CurrentMinBet();
}

bool OutOfCoinsAvailabilityHelper::IsUserBalanceBelowCurrentSlotMinBet() {
  const auto bets = _slotPlayer.BetConfiguration();
  // Without a bet configuration there is nothing to compare with, so the answer is false and no
  // token is offered.
  return bets && _coins.ServerBalance().Value() < bets->MinBet();
}

bool OutOfCoinsAvailabilityHelper::UserHasUncollectedRewards() {
  if (HasFeatureRewards()) return true;
  using enum api::shared::RewardSourceType;
  // Read once, so that the rewards are all compared with the same moment.
  const DateTime now = _serverTime.Time().Now();
  return std::ranges::any_of(_uncollectedRewards.UncollectedRewards(), [&](const auto& each) {
    // Rewards from these two sources do not count. Another reward counts once its timestamp has
    // passed: one stamped 12:00 counts at 12:01, but not at 12:00 sharp.
    const bool isIgnored = each->Source == SeasonalChallengeObjective || each->Source == ZarnelStrikeObjectiveCount;
    return !isIgnored && each->CollectionTimestamp < now;
  });
}

bool OutOfCoinsAvailabilityHelper::HasFeatureRewards() {
  // Here and below, a null result means that this source has nothing to collect, and the next one
  // is asked.
  const auto events = _liveOps.ActiveEvents();
  if (events && std::ranges::any_of(*events, [](const auto& each) { return each->UncollectedRewards > 0; }))
    return true;
  const auto package = _dripPackages.CurrentDripPackage();
  if (package && package->IsReadyToCollect()) return true;
  const auto bonusGame = _bonuses.GetBonus<api::bonuses::IZarnelBonus>().Value();
  if (bonusGame && bonusGame->ReadyToCollect) return true;
  return _tierRewards.UncollectedRewardsCount().Value() > 0;
}

}  // namespace qs::offers
