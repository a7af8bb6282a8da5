/*
 * Turns the backend's season record into client state, with the seconds left converted to a point
 * in time. A record that carries a previous season gets a nested SeasonInfo from the second
 * constructor, which delegates to the first for the common fields and then adds what the player
 * achieved.
 */
#include "client/features/seasons/season_info.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "api/shared/records.h"

namespace qs::seasons {

// SeasonData is declared first, so it is set before the other initializers read through it, and it
// may not be null. With TimeLeft 0, an unlocked season counts as expired, a locked one doesn't.
SeasonInfo::SeasonInfo(std::shared_ptr<api::shared::ISeason> data, DateTime now)
    : SeasonData(std::move(data)),
      Name(SeasonData->Name),
      AssetName(SeasonData->AssetName),
      EndOfSeasonTime(now + TimeSpan::FromSeconds(SeasonData->TimeLeft)),
      IsExpiredOnInit(SeasonData->TimeLeft < 1 && !SeasonData->Locked),
      IsSpinLocked(SeasonData->Locked),
      SpinLockedTimeLeft(TimeSpan::FromSeconds(SeasonData->SpinLockedTime)),
      IsPopUpSeen(SeasonData->SeasonInfoPopupSeen) {
  if (const auto& previous = SeasonData->PreviousSeasonInfo) {
    PreviousSeasonInfo = std::make_shared<SeasonInfo>(*previous, now);
  }
}

// A summary without a season gets an empty record, as the delegated constructor dereferences it.
SeasonInfo::SeasonInfo(const api::shared::IPreviousSeasonInfo& summary, DateTime now)
    : SeasonInfo(summary.Season ? summary.Season : std::make_shared<api::shared::Season>(), now) {
  ZarnelCollected = summary.ZarnelCollected;
  BiggestWin = summary.BiggestWin;
  ZarnelRewardsCount = summary.ZarnelRewardsCount;
  ObjectivesCompleted = summary.ObjectivesCompleted;
  // The list stays null if nothing was collected, but is empty if there was nothing but energy.
  // Readers must handle both.
  if (!summary.AutocollectedRewards.empty()) {
    std::vector<std::shared_ptr<api::shared::IReward>> rewards;
    std::ranges::copy_if(summary.AutocollectedRewards, std::back_inserter(rewards),
                         [](const auto& each) { return each->Type != api::shared::RewardType::Energy; });
    AutocollectedRewards = std::make_shared<const decltype(rewards)>(std::move(rewards));
  }
  Badges.assign(summary.Badges.begin(), summary.Badges.end());
  OverrideZarnelBalance.Set(ZarnelCollected);
}

}  // namespace qs::seasons
