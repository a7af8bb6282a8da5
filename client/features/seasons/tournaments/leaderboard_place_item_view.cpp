/*
 * Fills one row of a leaderboard with a player's points, place, name and picture. ShowPlace picks
 * the container for the place, and ConfigureView then overrides part of that choice if the row is
 * the player's own and wins nothing.
 */
#include "client/features/seasons/tournaments/leaderboard_place_item_view.h"

#include "client/core/assets/texture_download_model.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"

template class qs::KnownComponent<qs::seasons::LeaderboardPlaceItemView>;

namespace qs::seasons {

void LeaderboardPlaceItemView::ConfigureView(const LeaderboardUser& user, bool isYou, UserLeaderboardPosition position,
                                             int maxUser) {
  AmountLabel->SetText(
      utils::CurrencyFormatUtil::Format(user.Points, effects::CollectionItemType::Zarnel, false, true));
  ShowPlace(user.Place);
  const bool winsNothing = isYou && position == UserLeaderboardPosition::InTier5NotEligibleForAReward;
  // The marks are set in both directions on each call, so a row that is configured again keeps
  // none from the player it showed before.
  CurrentPlayerHighlight->SetActive(isYou && !winsNothing);
  NotEligibleContainer->SetActive(winsNothing);
  UserRankLabel->Owner().SetActive(!winsNothing);
  if (winsNothing) {
    IneligiblePositionText->SetText(std::to_string(maxUser) + "+");
    // ShowPlace has just switched this container on for a place such as 1200, so this has to come
    // after it.
    DefaultPlaceContainer->SetActive(false);
  }
  const auto& translations = *utils::ApplicationFacade::Instance().LocalizationManager;
  UserNameLabel->SetText(isYou ? translations.Translate(LeaderboardUser::LocalisedYouKey) : user.Name);
  ShowPicture(user.PictureUrl);
}

void LeaderboardPlaceItemView::ShowPlace(int place) {
  UserRankLabel->SetText(std::to_string(place));
  const int topPlaces = static_cast<int>(TopPlaceContainers.size());
  // The container at index 0 belongs to place 1. With two containers, place 2 lights up index 1,
  // while places 0 and 3 get the default container.
  for (int i = 0; i < topPlaces; ++i) TopPlaceContainers[i]->SetActive(place == i + 1);
  DefaultPlaceContainer->SetActive(place < 1 || place > topPlaces);
}

void LeaderboardPlaceItemView::ShowPicture(const std::string& url) {
  if (url.empty()) return SocialImage->SetCachedTexture(nullptr);
  SocialImage->SetCachedTexture(utils::ApplicationFacade::Instance().TextureDownloadModel->GetFreshCachedTexture(url));
}

}  // namespace qs::seasons
