/*
 * Finds out which coins a player who is running short could still get, and derives the popup and
 * the state of the lobby button from that. The bonus, the milestones, the orbs and the strikes are
 * checked in turn, with the free coins as the last resort. Updates of the bonuses or of the
 * milestone count raise Changed, so that listeners can ask for the state again. Orbs and strikes
 * count only while the second version's flag is on.
 */
#include "client/features/offers/engagement/impl/coin_sources.h"

#include <algorithm>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/bonus_type.h"
#include "client/features/offers/free_spin_service.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/zarnel_strikes_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::offers {

using rewards::RewardSourceType;
using rewards::RewardType;

namespace {

// Adds the orbs and the coins of the strikes to the sources.
constexpr const char* kSecondVersionFlag = "engagement_flow_v2";

}  // namespace

CoinSources::CoinSources() {
  _bonuses.BonusDataUpdated += {this, [this] { Changed(); }};
  _tiers.UncollectedRewardsCount().OnChange += {this, &CoinSources::OnUncollectedMilestones};
}

void CoinSources::OnUncollectedMilestones(int) {
  // Set before Changed, because a listener that asks for the button state during the event would
  // otherwise still get Hidden.
  _areTiersKnown = true;
  Changed();
}

void CoinSources::OpenPopup(bool canLowerBet) {
  using views::ViewDefinitions;
  // The order is the priority: the first source found opens its popup and ends the call.
  if (HasBonusReady()) return _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithBonusReady);
  if (HasMilestoneCoins()) return _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithMilestoneRewards);
  if (HasOrbs()) return _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithOrbs);
  if (HasStrikeCoins()) return _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithZarnelStrikes);
  if (canLowerBet) return _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithLowerBet);
  _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWithFreeCoins);
}

EngagementExtenstionBonusButtonStates CoinSources::GetLobbyButtonState(std::int64_t balance) const {
  using enum EngagementExtenstionBonusButtonStates;
  // Without a free-coins bonus the amount is 0, so any balance from 0 up hides the button.
  if (!_areTiersKnown || balance >= AmountOfFreeCoins()) return Hidden;
  // Another source disables the button even when the free coins are ready.
  if (HasBonusReady() || HasMilestoneCoins() || HasOrbs() || HasStrikeCoins()) return Disabled;
  return AreFreeCoinsReady() ? Enabled : Hidden;
}

Task<> CoinSources::CheckFreeCoins(std::int64_t balance) {
  if (!AreFreeCoinsReady() || AmountOfFreeCoins() >= balance) co_return;
  co_await _freeSpins.RequestFreeCoins();
  // Not awaited, so this task can finish before the refresh does.
  Spawn(_bonuses.RefreshBonuses());
}

bool CoinSources::HasBonusReady() const {
  const auto bonus = _bonuses.GetBonusWithType<api::bonuses::IZarnelBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
  return bonus && bonus->ReadyToCollect;
}

bool CoinSources::HasMilestoneCoins() const {
  // The count alone is not enough, since the uncollected rewards may hold no coins.
  return _tiers.UncollectedRewardsCount().Value() != 0 && HasCoinsFrom(RewardSourceType::ZarnelMilestone);
}

bool CoinSources::HasOrbs() const {
  return _flags.IsFeatureEnabled(kSecondVersionFlag) && _orbs.DisplayBalance().Value() > 0;
}

bool CoinSources::HasStrikeCoins() const {
  return _flags.IsFeatureEnabled(kSecondVersionFlag) && _strikes.IsAvailable() &&
         HasCoinsFrom(RewardSourceType::ZarnelStrikeObjective);
}

bool CoinSources::HasCoinsFrom(RewardSourceType source) const {
  return std::ranges::any_of(_rewards.UncollectedRewards(), [source](const auto& each) {
    // An entry can be in the list and already be marked as collected, and then it does not count.
    return !each->Collected && each->Source == source && rewards::TypeOf(each->Item) == RewardType::Coins;
  });
}

std::shared_ptr<api::bonuses::IOutOfCoinsBonus> CoinSources::FreeCoins() const {
  return _bonuses.GetBonusWithType<api::bonuses::IOutOfCoinsBonus>(bonuses::BonusSubTypes::DefaultBonusSubType);
}

bool CoinSources::AreFreeCoinsReady() const {
  const auto bonus = FreeCoins();
  return bonus && bonus->ReadyToCollect;
}

std::int64_t CoinSources::AmountOfFreeCoins() const {
  const auto bonus = FreeCoins();
  if (!bonus) return 0;
  // An amount other than 0 wins over the configuration: 200 stays 200, while 0 with a first
  // configured coin prize of 500 gives 500. If the amount is 0 and no coins are configured, the
  // result is 0.
  if (bonus->Amount != 0 || !bonus->VarConfiguration) return bonus->Amount;
  const auto& prizes = bonus->VarConfiguration->Rewards;
  const auto coins = std::ranges::find(prizes, RewardType::Coins, rewards::TypeOf);
  return coins == prizes.end() ? 0 : rewards::RewardExtensions::GetAmount(*coins);
}

}  // namespace qs::offers
