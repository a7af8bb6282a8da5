/*
 * Holds what is known about the end of a season: the season last seen, whether it has ended, and
 * whether the popup about it is due. Views read the outcome from one bindable flag. Reset clears
 * none of these fields itself and just has the flag worked out again, so a popup that is due is
 * not forgotten by a soft restart.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_season_end_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IPersistentStoreModel;
class ITimeManager;
}  // namespace qs::app

namespace qs::collectables {

class CollectablesManager;
class ICollectablesSeasonalAssetsDownloadManager;

class CollectablesSeasonEndModel final : public Model, public ICollectablesSeasonEndModel {
 public:
  void Initialize() override;
  void Reset() override { RefreshCanShowPopup(); }  // a soft restart unloads the pictures

  bool SeasonEnded() const override { return _seasonEnded; }
  collections::IBindableProperty<bool>& IsAssetsAvailableAndCanShowSeasonEndPopUp() override { return _canShowPopup; }
  void SetSeasonEndPopUpSeen() override;
  void CheckSeasonEnd() override;

 private:
  void OnUserChanged();
  void Synchronise();
  void EndSeason();
  void RememberSeason();
  void SetIsPopupDue(bool isDue);
  void RefreshCanShowPopup();
  std::string PopupKey() const;

  account::IUserService& _user = Inject<account::IUserService>();
  app::IPersistentStoreModel& _persistentStore = Inject<app::IPersistentStoreModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  ICollectablesSeasonalAssetsDownloadManager& _assets = Inject<ICollectablesSeasonalAssetsDownloadManager>();
  CollectablesManager& _store = Inject<CollectablesManager>();

  // Handed out by reference, so a listener stays bound to this one object. Change its value, do
  // not swap the object.
  collections::MutableBindableProperty<bool> _canShowPopup;
  std::string _storedSeason;  // the last one that was seen before its end, also by an earlier run of the program
  // Kept apart from _canShowPopup, because a popup can be due at a time when it cannot be shown.
  bool _isPopupDue = false;
  bool _seasonEnded = false;
};

}  // namespace qs::collectables
