#pragma once

#include "client/features/seasons/tournaments/leaderboard.h"
#include "client/gui/widgets/base_container_item.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/ui/text.h"

namespace qs::seasons {

// A row of a leaderboard.
class LeaderboardPlaceItemView final : public widgets::BaseContainerItem {
 public:
  Ref<Text> AmountLabel{"AmountLabel"};
  Ref<GameObject> CurrentPlayerHighlight{"CurrentPlayerHighlight"};
  Ref<widgets::DownloadableImage> SocialImage{"SocialImage"};
  Ref<Text> IneligiblePositionText{"IneligiblePositionText"};
  Ref<Text> UserNameLabel{"UserNameLabel"};
  Ref<Text> UserRankLabel{"UserRankLabel"};
  RefList<GameObject> TopPlaceContainers{"TopPlaceContainers"};  // one for each of the first places
  Ref<GameObject> DefaultPlaceContainer{"DefaultPlaceContainer"};
  Ref<GameObject> NotEligibleContainer{"NotEligibleContainer"};

  // The position matters only in the player's own row. If it wins nothing, the row shows `maxUser` as "1000+".
  void ConfigureView(const LeaderboardUser& user, bool isYou, UserLeaderboardPosition position, int maxUser);

 private:
  void ShowPlace(int place);
  void ShowPicture(const std::string& url);
};

}  // namespace qs::seasons
