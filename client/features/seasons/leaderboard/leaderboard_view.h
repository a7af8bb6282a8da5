/*
 * Declares the tab as a passive view: it holds references to its template's objects, reports a tap
 * on the info button through an event, and is told through two update methods what to show. It
 * reads no model itself.
 */
#pragma once

#include "client/features/seasons/leaderboard/leaderboard_prizes_view.h"
#include "client/features/seasons/leaderboard/leaderboard_user_list_view.h"
#include "client/features/seasons/seasons_sub_view.h"

namespace qs::seasons {

// The tab of the seasons screen with the running tournament: its prizes and its players.
class LeaderboardView final : public SeasonsSubView {
 public:
  // Raised by InfoButton; the subscriber decides what to open.
  Event<> InfoButtonClicked;

  Ref<LeaderboardPrizesView> Prizes{"_leaderboardPrizesView"};
  Ref<GameObject> Tier5NotReachedPanel{"_tier5NotReachedPanel"};
  Ref<GameObject> EnabledPanel{"_leaderboardEnabledPanel"};
  Ref<GameObject> DisabledPanel{"_leaderboardDisabledPanel"};
  // Held by value and not through a Ref, so its fields are looked up in this view's own template.
  LeaderboardUserListView Players;
  Ref<Button> InfoButton{"_infoButton"};
  Ref<Button> BackButton{"_backButton"};

  void Initialize() override;

  void OnLeaderboardStateUpdated(bool isActive, bool isTier5Reached);
  void OnLeaderboardUpdated(const LeaderboardUsers& topUsers, const LeaderboardRewards& rewards,
                            const LeaderboardUser& you, UserLeaderboardPosition position,
                            const LeaderboardUsers& closestTierUsers);
};

}  // namespace qs::seasons
