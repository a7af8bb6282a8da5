/*
 * Declares the presenter that ties a direct offer of the deals menu to its button, and the data it
 * keeps about that offer. Initialize connects the menu, the clock and the view; after that the
 * private handlers set and clear the current offer. Derived presenters can change what a click
 * does and reuse OpenCurrentOffer for the opening itself.
 */
#pragma once

#include <memory>
#include <optional>

#include "client/features/lobby/offers/ui/crm_direct_offer_button_view.h"
#include "client/features/lobby/offers/ui/single_offer.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
// Forward declarations are enough for these types, because the class holds only references to
// them.
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::golden_cases {
class IGoldenCasesModel;
}
namespace qs::offers {
class IDialADealModel;
class IOpenDealsMenuItemCommand;
class IRollingOfferModel;
}  // namespace qs::offers
namespace qs::zarnel {
class IZarnelWheelBonusModel;
class IZarnelWheelModel;
}  // namespace qs::zarnel

namespace qs::lobby {

struct CrmDirectOfferData {
  std::shared_ptr<crm::ICrmItem> CrmItem;  // never null
  std::optional<DateTime> CustomEndTime;   // replaces the CRM's own expiry
};

// Shows a button with a countdown while the only offer in the deals menu leads straight to a feature.
class CrmDirectOfferButtonPresenter : public views::BasePresenter<CrmDirectOfferButtonView> {
 public:
  // An override has to call this version, which makes the subscriptions and shows the first offer.
  void Initialize() override;

 protected:
  // Initialize subscribes through a pointer to this virtual method, so a click reaches the
  // override of a derived class.
  virtual void OnOfferButtonClicked() { OpenCurrentOffer(); }
  void OpenCurrentOffer();

  // Empty while there is no current offer, so derived classes must check it before use.
  std::optional<CrmDirectOfferData> CurrentCrmDirectOfferData;

 private:
  void Refresh();
  bool CanShow(const crm::ICrmItem& item);
  bool CanShowWheel(const crm::ICrmItem& item);
  void OnTimeChanged(float seconds);
  void CloseCurrentOffer();

  offers::IBannerCrmsCollectorModel& _bannerCrmsCollectorModel = Inject<offers::IBannerCrmsCollectorModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  zarnel::IZarnelWheelModel& _zarnelWheelModel = Inject<zarnel::IZarnelWheelModel>();
  zarnel::IZarnelWheelBonusModel& _zarnelWheelBonusModel = Inject<zarnel::IZarnelWheelBonusModel>();
  offers::IRollingOfferModel& _rollingOfferModel = Inject<offers::IRollingOfferModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IServerTimeProvider& _serverTimeProvider = Inject<app::IServerTimeProvider>();
  golden_cases::IGoldenCasesModel& _goldenCasesModel = Inject<golden_cases::IGoldenCasesModel>();
  offers::IDialADealModel& _dialADealModel = Inject<offers::IDialADealModel>();
  offers::IOpenDealsMenuItemCommand& _openDealsMenuItemCommand = Inject<offers::IOpenDealsMenuItemCommand>();
  OfferNotification _notification;
};

}  // namespace qs::lobby
