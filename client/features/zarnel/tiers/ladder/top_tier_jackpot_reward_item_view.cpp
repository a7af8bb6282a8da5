/*
 * Drives the ladder's jackpot item: a ticker that follows the jackpot, and rows for the first
 * users of a leaderboard. Configure stores the jackpot and passes the leaderboard on; OnUpdate
 * then polls the ticker value. The last leaderboard is kept, so that UpdateItem can set the
 * animator's flags again without new data. Button clicks leave as events.
 */
#include "client/features/zarnel/tiers/ladder/top_tier_jackpot_reward_item_view.h"

#include <algorithm>
#include <utility>

#include "client/core/utils/currency_format_util.h"
#include "client/features/jackpots/jackpot_tier.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/zarnel/tiers/zarnel_tiers_analytics_model.h"

template class qs::KnownComponent<qs::zarnel::TopTierJackpotRewardItemView>;

namespace qs::zarnel {
namespace {

constexpr int kMaxUsersInJackpotItem = 1000;

}  // namespace

void TopTierJackpotRewardItemView::OnCreated() {
  LeaderboardButton->Clicked +=
      {this, [this] { LeaderboardClicked(LeaderboardNavigationSources::LeaderboardJackpotItem); }};
  if (InfoButton) InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
}

void TopTierJackpotRewardItemView::Configure(std::shared_ptr<jackpots::IJackpotTier> jackpot,
                                             const LeaderboardWidgetData& leaderboard) {
  _jackpot = std::move(jackpot);
  UpdateLeaderboardWidget(leaderboard);
}

void TopTierJackpotRewardItemView::OnUpdate(float) {
  if (_jackpot) TickerText->SetText(utils::CurrencyFormatUtil::Format(_jackpot->TickerValue(), false));
}

void TopTierJackpotRewardItemView::UpdateLeaderboardWidget(const LeaderboardWidgetData& leaderboard) {
  _leaderboard = leaderboard;
  const auto& users = leaderboard.Users;
  const auto* const own = seasons::LeaderboardExtensions::FindOwn(users, leaderboard.CurrentUser);
  for (std::size_t i = 0; i < PlaceItems.size(); ++i) {
    // Rows without a user are hidden and skipped: with 3 users and 5 rows, indices 3 and 4 would
    // read past the end of the list.
    PlaceItems[i]->Owner().SetActive(i < users.size());
    if (i >= users.size()) continue;
    // Compares addresses, so own must point into this same list and not into the copy in
    // _leaderboard. If it is null, no row is marked as the player's.
    PlaceItems[i]->ConfigureView(users[i], &users[i] == own, seasons::UserLeaderboardPosition::InTier5AndInTop100,
                                 kMaxUsersInJackpotItem);
  }
  ShowLeaderboardState();
}

void TopTierJackpotRewardItemView::UpdateItem(bool isUnlocked) {
  SetIsUnlocked(isUnlocked);
  ShowLeaderboardState();
  Animator->SetBool("IsEligible", isUnlocked);
}

void TopTierJackpotRewardItemView::ShowLeaderboardState() {
  // UpdateItem may come before the first leaderboard; the animator then keeps its flags.
  if (!_leaderboard) return;
  LeaderboardAnimator->SetBool("IsActive", _leaderboard->IsAnyTournamentRunning && !_leaderboard->Users.empty());
  LeaderboardAnimator->SetBool("IsGracePeriod", _leaderboard->IsGracePeriod);
}

}  // namespace qs::zarnel
