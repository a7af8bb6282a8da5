/*
 * Watches for the end of the season and keeps track of whether the popup about it is still to be
 * shown. Each update of the store runs Synchronise, which works out the time left and sets an
 * alarm; when that goes off, EndSeason raises OnSeasonEnd. The season's name and the popup's state
 * are kept in the persistent store, so the popup can still come if the season ended while the
 * program was closed.
 */
#include "client/features/collectables/impl/collectables_season_end_model.h"

#include "base/log/log.h"
#include "client/core/account/user_service.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/time_manager.h"
#include "client/core/utils/lifecycle/lifecycle.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/collectables_manager.h"

namespace qs::collectables {
namespace {

constexpr const char* kStoredSeasonKey = "CollectablesStoredSeasonName";
constexpr const char* kStoredAccountKey = "CollectablesStoredSeasonAccount";
constexpr const char* kPopupKeyPrefix = "CollectablesCanShowSeasonEndPopUp_";

// The player must not begin anything that the backend would refuse a moment later.
const TimeSpan kEarlierEnd = TimeSpan::FromSeconds(10);

}  // namespace

void CollectablesSeasonEndModel::Initialize() {
  _user.UserChanged += {this, &CollectablesSeasonEndModel::OnUserChanged};
  _store.Updated += {this, &CollectablesSeasonEndModel::Synchronise};
  _assets.OnCollectablesAssetsLoaded += {this, &CollectablesSeasonEndModel::RefreshCanShowPopup};
  if (_persistentStore.GetValueWithKey(kStoredSeasonKey, _storedSeason)) {
    std::int64_t isDue = 0;
    // An absent entry counts as due, a stored 0 as seen. PopupKey is made from _storedSeason, so
    // the name must have been read before.
    _isPopupDue = !_persistentStore.GetValueWithKey(PopupKey(), isDue) || isDue != 0;
    RefreshCanShowPopup();
  }
  Synchronise();
}

// Also called for the first account after the program's start. That may be another one than before.
void CollectablesSeasonEndModel::OnUserChanged() {
  std::string former;
  _persistentStore.GetValueWithKey(kStoredAccountKey, former);
  if (former == _user.GameAccountId()) return;
  _persistentStore.AddOrUpdateKeyAndValue(kStoredAccountKey, _user.GameAccountId());
  // No account was on record, so nothing says that the stored season is another player's, and it
  // stays.
  if (former.empty()) return;
  _persistentStore.RemoveKey(kStoredSeasonKey);
  _storedSeason.clear();
  _isPopupDue = false;
  RefreshCanShowPopup();
}

std::string CollectablesSeasonEndModel::PopupKey() const { return kPopupKeyPrefix + _storedSeason; }

void CollectablesSeasonEndModel::Synchronise() {
  // With 25 seconds to go the alarm is set for 15; with 10 or fewer the season counts as over at
  // once.
  const TimeSpan left = _store.Season().Lifecycle().UntilEnd() - kEarlierEnd;
  _seasonEnded = left <= TimeSpan();
  const Action end{this, &CollectablesSeasonEndModel::EndSeason};
  // Otherwise each update would leave one more alarm behind, set for an outdated time.
  if (_timeManager.HasAlarm(end)) _timeManager.RemoveAlarm(end);
  if (_seasonEnded) return;
  RememberSeason();
  _timeManager.AddAlarm(left, end);
}

void CollectablesSeasonEndModel::EndSeason() {
  _seasonEnded = true;
  OnSeasonEnd();
}

void CollectablesSeasonEndModel::RememberSeason() {
  const std::string season = _store.Season().Name();
  if (season.empty()) return;
  if (season == _storedSeason) return SetIsPopupDue(true);
  _storedSeason = season;
  _persistentStore.AddOrUpdateKeyAndValue(kStoredSeasonKey, season);
}

void CollectablesSeasonEndModel::SetSeasonEndPopUpSeen() {
  if (!_storedSeason.empty()) SetIsPopupDue(false);
}

void CollectablesSeasonEndModel::SetIsPopupDue(bool isDue) {
  // exchange returns the old value, so an unchanged state causes neither a refresh nor a write.
  if (std::exchange(_isPopupDue, isDue) == isDue) return;
  RefreshCanShowPopup();
  _persistentStore.AddOrUpdateKeyAndValue(PopupKey(), isDue ? 1 : 0);
}

void CollectablesSeasonEndModel::RefreshCanShowPopup() {
  // The popup needs the assets of the stored season, so this is run again when assets have loaded.
  _canShowPopup.Set(_isPopupDue && _assets.IsAssetsDownloaded(_storedSeason));
}

// The backend can end a season earlier than it had said.
void CollectablesSeasonEndModel::CheckSeasonEnd() {
  // Synchronise sets the flag without raising the event, so the old value is needed to raise it
  // only when the season has just ended.
  const bool hadEnded = _seasonEnded;
  Synchronise();
  if (_seasonEnded && !hadEnded) OnSeasonEnd();
  if (!_seasonEnded || !_isPopupDue || _assets.IsAssetsDownloaded(_storedSeason)) return;
  Log::Info(this, "Loading previous collectables season: {0} assets to display season end popup.", _storedSeason);
  _assets.DownloadAssets(_storedSeason).Ignore();  // logs its failures itself
}

}  // namespace qs::collectables
