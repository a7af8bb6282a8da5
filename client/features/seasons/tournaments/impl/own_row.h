/*
 * Declares the one place where the player's own rows are made, so that the leaderboard and the
 * prize popup fill in name, picture and id alike.
 */
#pragma once

#include <cstdint>

#include "base/container.h"
#include "client/features/seasons/tournaments/leaderboard.h"

namespace qs::account {
class ICurrentUserInfoModel;
class ISocialIconModel;
}  // namespace qs::account
namespace qs::localisation {
class ILocalizationManager;
}

namespace qs::seasons {

// Makes the player's own rows.
class OwnRow {
 public:
  LeaderboardUser At(int place, std::int64_t points) const;

 private:
  // Passed for both size arguments of GetUserIconUrl.
  static constexpr int kIconSize = 100;

  account::ICurrentUserInfoModel& _account = Inject<account::ICurrentUserInfoModel>();
  localisation::ILocalizationManager& _texts = Inject<localisation::ILocalizationManager>();
  account::ISocialIconModel& _icons = Inject<account::ISocialIconModel>();
};

}  // namespace qs::seasons
