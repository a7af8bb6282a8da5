#pragma once

#include <memory>
#include <string>

#include "client/features/lobby/offers/ui/deal_button_view.h"
#include "client/features/lobby/offers/ui/single_offer.h"
#include "client/gui/views/base_presenter.h"

namespace qs::offers {
class IOpenDealsMenuItemCommand;
}
namespace qs::utils {
class IRoutineRunner;
}

namespace qs::lobby {

class DealButtonAssetsModel;

// Shows a button with a countdown while the only offer in the deals menu is one with a popup.
class DealButtonPresenter : public views::BasePresenter<DealButtonView> {
 public:
  void Initialize() override;
  void Dispose() override { StopWork(); }

 protected:
  // The name of the button's template in the campaign's bundle.
  virtual std::string SetAssetId(const std::string& crmId) const { return crmId + "_inlobby"; }

 private:
  void Refresh();
  void CreateButton(const crm::ICrmItem& item);
  Task<> LoadRemoteButton(std::string bundleId, CancellationToken token);
  void StartCountdown(TimeSpan timeLeft);
  void OnTick();
  void HideOffer();
  void StopWork();
  void OnClicked();

  offers::IBannerCrmsCollectorModel& _bannerCrmsCollectorModel = Inject<offers::IBannerCrmsCollectorModel>();
  utils::IRoutineRunner& _routineRunner = Inject<utils::IRoutineRunner>();
  DealButtonAssetsModel& _dealButtonAssetsModel = Inject<DealButtonAssetsModel>();
  offers::IOpenDealsMenuItemCommand& _openDealsMenuItemCommand = Inject<offers::IOpenDealsMenuItemCommand>();
  OfferNotification _notification;

  std::shared_ptr<crm::ICrmItem> _currentCrmItem;
  std::shared_ptr<utils::ITimer> _currentTimer;
  TokenSourceUtils::Source _loadBundleCancellation;
};

}  // namespace qs::lobby
