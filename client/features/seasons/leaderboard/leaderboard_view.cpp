/*
 * Passes the state of the running tournament on to the parts of the tab. Initialize wires the
 * buttons to events. After that the two update methods may come in any number: one only switches
 * panels, the other refills the prizes and the player list from the same rewards.
 */
#include "client/features/seasons/leaderboard/leaderboard_view.h"

#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "engine/ui/layout.h"

namespace qs::seasons {

void LeaderboardView::Initialize() {
  SeasonsSubView::Initialize();
  Prizes->Init();
  InfoButton->Clicked += {this, [this] { InfoButtonClicked(); }};
  BackButton->Clicked += {this, [this] { BackButtonClicked(); }};
}

void LeaderboardView::OnLeaderboardStateUpdated(bool isActive, bool isTier5Reached) {
  EnabledPanel->SetActive(isActive);
  DisabledPanel->SetActive(!isActive);
  Tier5NotReachedPanel->SetActive(!isTier5Reached);
}

void LeaderboardView::OnLeaderboardUpdated(const LeaderboardUsers& topUsers, const LeaderboardRewards& rewards,
                                           const LeaderboardUser& you, UserLeaderboardPosition position,
                                           const LeaderboardUsers& closestTierUsers) {
  ForceUpdateCanvases();  // the list scrolls by the height of its viewport
  Prizes->PopulateTopUsers(topUsers, rewards, you);
  // For these two positions the list shows the players around the player's tier; for the others,
  // such as a player without tier five, it shows the top.
  const bool isFarFromTheTop = position == UserLeaderboardPosition::InTier5AndNotTop100 ||
                               position == UserLeaderboardPosition::InTier5NotEligibleForAReward;
  Players.PopulateLeaderboard(isFarFromTheTop ? closestTierUsers : topUsers, position, you,
                              LeaderboardExtensions::CalculateLastRewardedPlace(rewards));
}

}  // namespace qs::seasons
