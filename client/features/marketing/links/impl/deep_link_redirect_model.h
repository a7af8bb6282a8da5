#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/init/forward.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/marketing/deep_link_redirect_model.h"

namespace qs::app {
class IRestartManager;
class IUIStateModel;
}  // namespace qs::app
namespace qs::crm {
class IMobilePayloadService;
}
namespace qs::daily_spin {
class IDailySupremeSpinModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::monitoring {
class INewRelicEvents;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::payments {
class IPaymentReceiptModel;
}
namespace qs::seasons {
class ISeasonModel;
}
namespace qs::store {
class IStoreModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::marketing {

class IDeepLinkRedirectHandler;

// Keeps the target of the last link until the player can be led there. A link that arrives after the loading restarts
// the client, which then follows it as if it had opened the client. So a restart keeps the target.
class DeepLinkRedirectModel final : public Model, public IDeepLinkRedirectModel {
 public:
  void Initialize() override;
  void Reset() override { _isGameRedirectionAllowed = true; }  // the loading forbids it to a new player

  bool CanRedirect() const override;
  bool CanRedirectToGame() const override;
  void TriggerRedirect() override;
  void CancelRedirect(const std::string& cancelReason, bool reportCancellation) override;
  void CancelMissionsRedirect() override;
  void SetIsGameRedirectionAllowed(bool isAllowed) override { _isGameRedirectionAllowed = isAllowed; }
  void TryReportDeepLinkUnavailableError() override;

 private:
  void TakeLink();
  void OnLinkReceived();
  void OnInitData(const std::shared_ptr<api::init::IInitData>&);
  void SendPayloads();
  void LogLink() const;
  void ChooseHandler();
  bool IsSomethingMoreUrgent() const;
  void Report(const std::string& title, const std::string& description) const;

  Container& _container = Inject<Container>();
  crm::IMobilePayloadService& _mobilePayloads = Inject<crm::IMobilePayloadService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  IDeepLinkProvider& _links = Inject<IDeepLinkProvider>();
  daily_spin::IDailySupremeSpinModel& _dailyWheel = Inject<daily_spin::IDailySupremeSpinModel>();
  seasons::ISeasonModel& _seasons = Inject<seasons::ISeasonModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  monitoring::INewRelicEvents& _monitoring = Inject<monitoring::INewRelicEvents>();
  store::IStoreModel& _store = Inject<store::IStoreModel>();
  payments::IPaymentReceiptModel& _receipts = Inject<payments::IPaymentReceiptModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

  std::vector<std::shared_ptr<IDeepLinkRedirectHandler>> _handlers;
  std::shared_ptr<IDeepLinkRedirectHandler> _handler;  // of the pending link, or null
  bool _isGameRedirectionAllowed = true;
  // Links can arrive before the first init data, which brings the player's token. Without it the backend could not
  // tell whose payload it is.
  std::vector<IDeepLinkProvider::Parameters> _payloads;
  bool _isPlayerKnown = false;
};

}  // namespace qs::marketing
