#pragma once

#include <string>

#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/ordered_map.h"
#include "base/time.h"
#include "client/core/wiring/model.h"
#include "client/features/offers/deals_menu_notification_model.h"

namespace qs::account {
class IUserService;
}
namespace qs::app {
class IFeatureFlagsModel;
class IPersistentStoreModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors

namespace qs::offers {

class BannerCrmsCollectorModel;

// The store has the list of offers under "DealsMenu::BannerOfferIds", and a record for each under "DealsMenu::" and its
// id.
class DealsMenuNotificationModel final : public Model, public IDealsMenuNotificationModel {
 public:
  void Initialize() override;
  void Reset() override { _hasUnseenOffer.Set(false); }

  DealsMenuNotificationState GetDealsMenuNotificationState(const std::string& offerId) const override;
  void SetDealsMenuNotificationStateToOpened(const std::string& offerId) override;

  // Whether the menu lists an offer that the player has not opened yet.
  collections::IBindableProperty<bool>& WidgetNotificationEnabled() { return _hasUnseenOffer; }
  // Whether there are several offers, all of them recorded here.
  bool IsNotificationUpdated() const;

 private:
  struct Record {
    DealsMenuNotificationState State = DealsMenuNotificationState::UnSeen;
    DateTime EntryTime;
  };

  void OnUserChanged();
  void OnFlagsAvailable(bool areAvailable);
  void OnOffersUpdated();
  void UpdateBadge();

  void Load();
  void Load(const std::string& offerId);
  void Save(const std::string& offerId, const Record& record);
  void SaveList();
  void Forget(const std::string& offerId);
  void ForgetAll();
  void Report(const errors::CataloguedError& error, const std::string& what);

  BannerCrmsCollectorModel& _offers = Inject<BannerCrmsCollectorModel>();
  account::IUserService& _user = Inject<account::IUserService>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();

  OrderedMap<std::string, Record> _records;  // by offer id
  collections::MutableBindableProperty<bool> _hasUnseenOffer;
};

}  // namespace qs::offers
