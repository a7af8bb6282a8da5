#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/collections/bindable_property.h"
#include "base/time.h"

namespace qs::seasons {

// What the client knows of one season.
struct SeasonInfo {
  SeasonInfo() = default;
  SeasonInfo(std::shared_ptr<api::shared::ISeason> data, DateTime now);
  // The season before the current one, with what the player achieved in it.
  SeasonInfo(const api::shared::IPreviousSeasonInfo& summary, DateTime now);

  std::shared_ptr<api::shared::ISeason> SeasonData;
  std::string Name;
  std::string AssetName;  // the folder of the season's asset bundle
  DateTime EndOfSeasonTime;
  bool IsExpiredOnInit = false;
  bool IsSpinLocked = false;  // spins are locked during the season change
  TimeSpan SpinLockedTimeLeft;
  bool IsPopUpSeen = false;                              // whether the player saw the new-season screen
  std::shared_ptr<const SeasonInfo> PreviousSeasonInfo;  // may be null

  // Only of a previous season.
  int ZarnelCollected = 0;
  std::int64_t BiggestWin = 0;
  int ZarnelRewardsCount = 0;
  int ObjectivesCompleted = 0;
  // Null or empty if there are none.
  std::shared_ptr<const std::vector<std::shared_ptr<api::shared::IReward>>> AutocollectedRewards;
  std::vector<std::shared_ptr<api::shared::IBadge>> Badges;

  // The points that are shown while ISeasonModel::ShouldOverrideBalance is true.
  collections::MutableBindableProperty<std::int64_t> OverrideZarnelBalance;

  // In seconds. After a random time between the two, the season-end popup lets the player enter the new season.
  static constexpr int SeasonReloadWindow = 60;
  static constexpr int MinimumSeasonReloadWindow = 10;
};

}  // namespace qs::seasons
