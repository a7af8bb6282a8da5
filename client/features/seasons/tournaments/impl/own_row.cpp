/*
 * Builds the player's row by asking the account, text and icon services anew at each call, so
 * nothing is carried over from an earlier row.
 */
#include "client/features/seasons/tournaments/impl/own_row.h"

#include "client/core/account/current_user_info_model.h"
#include "client/core/localisation/localization_manager.h"
#include "client/features/account/social_icon_model.h"

namespace qs::seasons {

LeaderboardUser OwnRow::At(int place, std::int64_t points) const {
  return {.Name = _texts.Translate(LeaderboardUser::LocalisedYouKey),
          .Place = place,
          .Points = points,
          .PictureUrl = _icons.GetUserIconUrl(kIconSize, kIconSize),
          .Id = _account.GameAccountId()};
}

}  // namespace qs::seasons
