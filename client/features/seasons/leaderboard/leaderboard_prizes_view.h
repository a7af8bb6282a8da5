#pragma once

#include "client/features/seasons/tournaments/leaderboard.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::seasons {

// Null if the place wins nothing.
const LeaderboardReward* FindReward(const LeaderboardRewards& rewards, int place);

class LeaderboardRewardBaseView : public Component {
 public:
  Ref<Text> CoinReward{"_coinReward"};
  RefList<GameObject> CurrentUserMarkers{"_currentUserMarkers"};
  RefList<GameObject> NotCurrentUserMarkers{"_notCurrentUserMarkers"};

 protected:
  void ShowCoins(const LeaderboardReward* reward, bool isYou);
};

// The prize of one of the best players.
class LeaderboardTopRewardView final : public LeaderboardRewardBaseView {
 public:
  Ref<widgets::DownloadableImage> SocialImage{"_socialImage"};

  void SetData(const LeaderboardUser& user, const LeaderboardReward* reward, bool isYou);
};

// The prize for several places.
class LeaderboardRewardView final : public LeaderboardRewardBaseView {
 public:
  Ref<Text> TierName{"_tierName"};

  void SetData(const LeaderboardReward& reward, bool isYou);
};

// The prizes of a tournament: a page with the best players, and one with the prizes of all others.
class LeaderboardPrizesView final : public Component {
 public:
  Ref<GameObject> Top3Panel{"_top3Panel"};
  Ref<GameObject> Top10000Panel{"_top10000Panel"};
  Ref<Button> Top3Button{"_top3Button"};
  Ref<Button> Top10000Button{"_top10000Button"};
  RefList<LeaderboardTopRewardView> Top3Rewards{"_top3Rewards"};
  RefList<LeaderboardRewardView> Top10000Rewards{"_top10000Rewards"};
  // They mark the button that leads to the player's own prize.
  RefList<GameObject> Top3ButtonCurrentUserMarkers{"_top3ButtonCurrentUserMarkers"};
  RefList<GameObject> Top3ButtonNotCurrentUserMarkers{"_top3ButtonNotCurrentUserMarkers"};
  RefList<GameObject> Top10000ButtonCurrentUserMarkers{"_top10000ButtonCurrentUserMarkers"};
  RefList<GameObject> Top10000ButtonNotCurrentUserMarkers{"_top10000ButtonNotCurrentUserMarkers"};

  void Init();
  void PopulateTopUsers(const LeaderboardUsers& topUsers, const LeaderboardRewards& rewards,
                        const LeaderboardUser& you);
  void ShowTop3();
  void ShowTop10000();
};

}  // namespace qs::seasons
