/*
 * Matches each link to the handler of its target and holds that handler until something triggers
 * or cancels the redirect. A link, found at Initialize or announced by the provider, goes through
 * TakeLink, which logs it, picks the handler and queues the payload for the backend. CanRedirect
 * then combines the handler's own answer with the checks for more urgent things. TriggerRedirect
 * checks none of this, so callers have to ask CanRedirect first. The next link replaces the
 * handler, with null if it names no known target.
 */
#include "client/features/marketing/links/impl/deep_link_redirect_model.h"

#include <algorithm>
#include <utility>

#include "base/enum_name.h"
#include "base/format.h"
#include "base/log/log.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/core/network/data_router.h"
#include "client/core/network/secret_mask.h"
#include "client/features/crm/mobile_payload_service.h"
#include "client/features/daily_spin/daily_supreme_spin_model.h"
#include "client/features/marketing/deep_link_provider.h"
#include "client/features/marketing/links/impl/deep_link_redirect_handler.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/seasons/season_model.h"
#include "client/features/store/store_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::marketing {
namespace {

constexpr const char* kSubtypeKey = "subtype";
constexpr const char* kRestartEvent = "Deeplink Restart process";

std::string ValueOf(const IDeepLinkProvider::Parameters& link, const std::string& key) {
  const auto found = link.find(key);
  return found != link.end() ? found->second : "";
}

// The monitoring groups the reports by this name.
std::string NameOf(const IDeepLinkRedirectHandler* handler) {
  return handler ? "Orvane.QS.DeepLink.Redirect.Handlers." + handler->Name() : "Null Redirection Handler";
}

}  // namespace

void DeepLinkRedirectModel::Initialize() {
  // Not before: a target's feature may need this model.
  _handlers = _container.All<IDeepLinkRedirectHandler>();
  _links.DeepLinkReceived += {this, &DeepLinkRedirectModel::OnLinkReceived};
  _dataRouter.Subscribe<api::init::IInitData>({this, &DeepLinkRedirectModel::OnInitData});
  // Calls TakeLink and not OnLinkReceived, so this link causes no restart.
  if (!_links.GetDeepLink().empty()) TakeLink();  // it arrived while the client was being composed
}

// The order matters: the log and the choice need the target, which is then consumed because the
// provider merges links and a later one without a target would inherit it. The payload, copied
// last, goes without it.
void DeepLinkRedirectModel::TakeLink() {
  LogLink();
  ChooseHandler();
  _links.ConsumeKeys({IDeepLinkProvider::kTargetParameter});
  _payloads.push_back(_links.GetDeepLink());
  if (_isPlayerKnown) SendPayloads();
}

void DeepLinkRedirectModel::OnLinkReceived() {
  TakeLink();
  // The location may be a popup over the loading screen, such as the one that asks for consent.
  if (_uiState.GetActiveStatus(app::UIState::Preloader) || !CanRedirect()) return;
  Log::Debug(this, kRestartEvent);
  _monitoring.RecordEvent(kRestartEvent);
  _restarts.Restart();
}

void DeepLinkRedirectModel::OnInitData(const std::shared_ptr<api::init::IInitData>&) {
  _isPlayerKnown = true;
  SendPayloads();
}

void DeepLinkRedirectModel::SendPayloads() {
  // The queue is emptied before sending, so a second init data sends nothing twice. Failures are
  // ignored, and the payload is not queued again.
  for (auto& each : std::exchange(_payloads, {})) _mobilePayloads.SendMobilePayload(std::move(each)).Ignore();
}

void DeepLinkRedirectModel::LogLink() const {
  std::string text = Format("DeepLink:\nlocation: {0}\n", EnumName(_uiState.Location()));
  for (const auto& [key, value] : _links.GetDeepLink()) {
    // Among them can be the address of the page that had the link.
    text +=
        Format("\nkey: {0}  value: {1}", key, network::IsSecret(key) ? network::kMask : network::AddressForLog(value));
  }
  Log::Info(this, text);
}

void DeepLinkRedirectModel::ChooseHandler() {
  const auto& link = _links.GetDeepLink();
  const std::string value = ValueOf(link, IDeepLinkProvider::kTargetParameter);
  // The first handler that accepts the value wins; if none does, the target becomes null.
  const auto found = std::ranges::find_if(_handlers, [&](const auto& each) { return each->IsCorrectHandler(value); });
  _handler = found != _handlers.end() ? *found : nullptr;
  if (_handler) _handler->SetRedirectionSubtype(ValueOf(link, kSubtypeKey));
}

bool DeepLinkRedirectModel::CanRedirect() const {
  // The null check has to stay first, since IsSomethingMoreUrgent uses the handler without one.
  // The handler's own CanRedirect may also record the reason that a later report names.
  return _handler && _handler->CanRedirect() && !IsSomethingMoreUrgent();
}

bool DeepLinkRedirectModel::IsSomethingMoreUrgent() const {
  using views::ViewDefinitions;
  // A ready wheel must not hold back the link that leads to it.
  if (_handler->Target() != DeepLinkTarget::DailyWheel && _dailyWheel.IsSpinReady()) return true;
  // Without a current season there is no popup to wait for.
  const auto season = _seasons.CurrentSeason().Value();
  if (season && !season->IsPopUpSeen) return true;
  for (const auto* each : {&ViewDefinitions::HoldAndSpinBonusView, &ViewDefinitions::HoldAndSpinBonusTiersView,
                           &ViewDefinitions::PaymentProcessing, &ViewDefinitions::BundlePaymentCompletePopup,
                           &ViewDefinitions::PaymentCompletePopup}) {
    if (_views.IsViewOpen(**each)) return true;
  }
  return _store.IsResumptionRequired() || _receipts.ShouldShowPaymentReceipt();
}

bool DeepLinkRedirectModel::CanRedirectToGame() const {
  // The permission is checked here alone: with it withdrawn, CanRedirect can still be true for a
  // game.
  return _isGameRedirectionAllowed && _handler && _handler->Target() == DeepLinkTarget::Game && CanRedirect();
}

void DeepLinkRedirectModel::TriggerRedirect() {
  // Clears the target before the redirect runs, so a second call does nothing. The local pointer
  // keeps the handler alive meanwhile.
  if (const auto handler = std::exchange(_handler, nullptr)) handler->Redirect();
}

void DeepLinkRedirectModel::CancelRedirect(const std::string& cancelReason, bool reportCancellation) {
  // Reports first, because the name comes from the handler; with none pending the report says
  // "Null Redirection Handler".
  if (reportCancellation) {
    Report("Deep Link Canceled",
           Format("{0} deeplink redirection canceled with reason: {1}", NameOf(_handler.get()), cancelReason));
  }
  _handler = nullptr;
}

void DeepLinkRedirectModel::CancelMissionsRedirect() {
  if (_handler && _handler->Target() == DeepLinkTarget::Missions) _handler = nullptr;
}

// Leaves the target pending, so the link can still be followed later.
void DeepLinkRedirectModel::TryReportDeepLinkUnavailableError() {
  if (!_handler) return;
  Report("Deep Link Unavailable", Format("{0} deeplink unavailable with reason: {1}", NameOf(_handler.get()),
                                         _handler->RedirectionUnavailabilityReason()));
}

void DeepLinkRedirectModel::Report(const std::string& title, const std::string& description) const {
  _errors.Report(errors::Error(description, title), title, errors::ErrorSeverity::Silent);
}

}  // namespace qs::marketing
