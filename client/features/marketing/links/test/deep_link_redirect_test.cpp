/*
 * Tests the redirect model together with the real provider and data router, with fakes for
 * everything else it needs. The fixture binds them, and a test then changes a fake, sends a link
 * through Open or Receive and looks at what the model allows, restarts, sends or reports. Open
 * loads the account first, as for a running client; Receive alone plays a link that may come
 * earlier.
 */
#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/monitoring/testing/recording_funnel_service.h"
#include "client/core/network/data_router.h"
#include "client/features/crm/mobile_payload_service.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/marketing/links/impl/deep_link_provider.h"
#include "client/features/marketing/links/impl/deep_link_redirect_handler.h"
#include "client/features/marketing/links/impl/deep_link_redirect_model.h"
#include "client/features/marketing/tracking/testing/fake_attribution_service.h"
#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/testing/log_lines.h"

namespace qs::marketing {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;

// A target that matches one exact value and opens when the test says so. It counts its visits, and
// its reason stays "closed today" even while it is open, so a report can be checked without
// closing it.
class FakeTarget : public Object, public IDeepLinkRedirectHandler {
 public:
  explicit FakeTarget(std::string value, DeepLinkTarget target = DeepLinkTarget::Other)
      : _value(std::move(value)), _target(target) {}

  std::string Name() const override { return "FakeTarget"; }
  DeepLinkTarget Target() const override { return _target; }
  std::string RedirectionUnavailabilityReason() const override { return "closed today"; }
  void SetRedirectionSubtype(std::string subtype) override { Subtype = std::move(subtype); }
  bool IsCorrectHandler(const std::string& value) override { return value == _value; }
  bool CanRedirect() override { return IsOpen; }
  void Redirect() override { ++Visits; }

  std::string Subtype;
  bool IsOpen = true;
  int Visits = 0;

 private:
  const std::string _value;
  const DeepLinkTarget _target;
};

// Everything that can hold a link back. At first nothing does.
struct Neighbours final : Object,
                          crm::IMobilePayloadService,
                          daily_spin::FakeDailySupremeSpinModel,
                          payments::IPaymentReceiptModel,
                          store::IdleStoreModel {
  using Interfaces = TypeList<IMobilePayloadService, IDailySupremeSpinModel, IPaymentReceiptModel, IStoreModel>;

  std::vector<IDeepLinkProvider::Parameters> Sent;
  bool IsPurchaseUnfinished = false;
  bool HasReceipt = false;

  Task<> SendMobilePayload(OrderedMap<std::string, std::string> payload, CancellationToken) override {
    Sent.push_back(std::move(payload));
    // Each send fails, which shows that the model carries on: a failed payload must not stop a
    // redirect.
    return Task<>::FromFailure(std::make_exception_ptr(Exception("offline")));
  }
  bool IsResumptionRequired() const override { return IsPurchaseUnfinished; }
  bool ShouldShowPaymentReceipt() const override { return HasReceipt; }
  bool IsPaymentReceiptCallPending() const override { return false; }
  // The model should have no use for this list; the throw makes a call show up in the test.
  const Payments& UnseenPayments() const override { throw InvalidOperationException("nobody asks"); }
  void FetchUnseenPayments() override {}
  Task<> UpdatePaymentAsSeen(std::string) override { return Task<>::FromResult(); }
  void DownloadBundle() override {}
  Task<> LoadFeatureBundle(ProgressSink, CancellationToken) override { return Task<>::FromResult(); }
};

struct Views final : views::RecordingViewManager {
  const views::ViewDefinition* Current = nullptr;
  // Compares addresses, so Current has to point at the very definition the model asks about, not
  // at a copy.
  bool IsViewOpen(const views::ViewDefinition& definition) const override { return &definition == Current; }
};

struct Seasons final : Object, seasons::FakeSeasonModel {};

class DeepLinkRedirectTest : public testing::Test {
 protected:
  // The order matters: the router, the notifier and the attribution service are bound before the
  // provider is created, which injects them, and the four targets before Initialize of the model,
  // which collects the handlers once.
  DeepLinkRedirectTest() {
    _container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    _container.Instance(_uiState).As<app::IUIStateModel>();
    _container.Instance(_restarts).As<app::IRestartManager, app::IRestartNotifier>();
    _container.Instance(_errors).As<errors::IErrorReporter>();
    _container.Bind<FakeAttributionService>().As<IAttributionService>();
    _container.Instance(_monitoring).As<monitoring::INewRelicEvents>();
    _container.Instance(_neighbours).AsAllInterfaces();
    _container.Instance(_seasons).As<seasons::ISeasonModel>();
    _container.Instance(_views).As<views::IQuellstarViewManager>();
    const auto links = _container.Create<DeepLinkProvider>();
    links->Initialize();
    _container.Instance(links).As<IDeepLinkProvider>();
    for (const auto& each : {_shop, _game, _missions, _wheel}) {
      _container.Instance(each).As<IDeepLinkRedirectHandler>();
    }
    _model = _container.Create<DeepLinkRedirectModel>();
    _model->Initialize();
  }

  // Publishes init data, which ends a restart for the provider and tells the model that the player
  // is known.
  void LoadAccount() {
    _container.Get<network::IDataRouterService>().Publish<api::init::IInitData>(
        std::make_shared<const api::init::InitData>());
  }
  void Receive(const std::string& value, IDeepLinkProvider::Parameters link = {}) {
    link["deep_link_value"] = value;
    _container.Get<IDeepLinkProvider>().AddDeepLink(link);
  }
  // Receives it when the client has loaded, also after a restart.
  void Open(const std::string& value, IDeepLinkProvider::Parameters link = {}) {
    // First, because during a restart the provider puts links aside until init data comes.
    LoadAccount();
    Receive(value, std::move(link));
  }
  std::vector<std::string> TakeReports() {
    std::vector<std::string> texts;
    // Empties the reporter, so a second call returns what came since the first. Each report also
    // has to be silent.
    for (const auto& each : std::exchange(_errors->Reports, {})) {
      EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
      texts.push_back(each.Reported.Title + ": " + each.Reported.Description);
    }
    return texts;
  }

  Container _container;
  const std::shared_ptr<app::FakeUIStateModel> _uiState = Make<app::FakeUIStateModel>();
  const std::shared_ptr<app::FakeRestartManager> _restarts = Make<app::FakeRestartManager>();
  const std::shared_ptr<errors::RecordingErrorReporter> _errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<monitoring::RecordingFunnelService> _monitoring = Make<monitoring::RecordingFunnelService>();
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>();
  const std::shared_ptr<Seasons> _seasons = Make<Seasons>();
  const std::shared_ptr<Views> _views = Make<Views>();
  const std::shared_ptr<FakeTarget> _shop = Make<FakeTarget>("shop");
  const std::shared_ptr<FakeTarget> _game = Make<FakeTarget>("game_7", DeepLinkTarget::Game);
  const std::shared_ptr<FakeTarget> _missions = Make<FakeTarget>("missions", DeepLinkTarget::Missions);
  const std::shared_ptr<FakeTarget> _wheel = Make<FakeTarget>("daily_wheel", DeepLinkTarget::DailyWheel);
  // Declared last and so released first, while the container and the fakes that the model refers
  // to still exist.
  std::shared_ptr<DeepLinkRedirectModel> _model;
};

TEST_F(DeepLinkRedirectTest, RestartsTheClientAndKeepsTheTarget) {
  // The client is past the loading and the shop is open, so the link restarts it at once.
  Open("shop", {{"subtype", "gems"}, {"campaign", "winter"}});
  EXPECT_EQ(_restarts->Restarts, 1);
  EXPECT_EQ(_monitoring->Events.at(0).Name, "Deeplink Restart process");
  EXPECT_EQ(_shop->Subtype, "gems");
  // The payload lacks deep_link_value, which the model consumes before it copies the rest.
  EXPECT_THAT(_neighbours->Sent,
              ElementsAre(IDeepLinkProvider::Parameters{{"subtype", "gems"}, {"campaign", "winter"}}));

  _model->Reset();
  EXPECT_TRUE(_model->CanRedirect());
  _model->TriggerRedirect();
  _model->TriggerRedirect();
  EXPECT_EQ(_shop->Visits, 1);
  EXPECT_FALSE(_model->CanRedirect());
}

TEST_F(DeepLinkRedirectTest, LogsNoSecretOfALink) {
  const LogLines log;
  // One secret has a key of its own, the other hides in the query of an address. The campaign
  // shows that plain values stay readable.
  Open("shop", {{"login_token", "TOP-SECRET"},
                {"click_http_referrer", "https://mail.test/?session=TOP-SECRET"},
                {"campaign", "winter"}});
  EXPECT_THAT(log(), testing::Contains(testing::HasSubstr("key: campaign  value: winter")));
  EXPECT_THAT(log(), testing::Each(testing::Not(testing::HasSubstr("TOP-SECRET"))));
}

TEST_F(DeepLinkRedirectTest, LetsTheClientFinishLoading) {
  // A popup covers the loading screen, so the location is not the preloader.
  _uiState->UpdateState(app::UIState::Preloader, true);
  // Receive and not Open: with init data the payload would be sent at once.
  Receive("shop", {{"campaign", "winter"}});
  EXPECT_EQ(_restarts->Restarts, 0);
  EXPECT_TRUE(_model->CanRedirect());

  EXPECT_THAT(_neighbours->Sent, testing::IsEmpty()) << "the backend does not know the player yet";
  LoadAccount();
  // The second load finds the queue empty, so the payload is sent once.
  LoadAccount();
  EXPECT_THAT(_neighbours->Sent, ElementsAre(IDeepLinkProvider::Parameters{{"campaign", "winter"}}));
}

TEST_F(DeepLinkRedirectTest, FollowsALinkThatArrivedWhileTheClientWasComposed) {
  const auto links = _container.Create<DeepLinkProvider>();
  // Stored before the model exists, so DeepLinkReceived reaches nobody and Initialize has to find
  // the link by itself.
  links->AddDeepLink({{"deep_link_value", "shop"}});
  _container.Instance(links).As<IDeepLinkProvider>().Override();
  const auto model = _container.Create<DeepLinkRedirectModel>();
  model->Initialize();
  EXPECT_TRUE(model->CanRedirect());
  EXPECT_EQ(_restarts->Restarts, 0);
}

TEST_F(DeepLinkRedirectTest, ForgetsTheTargetWhenALinkWithoutOneArrives) {
  // An open shop would restart the client for each link to it.
  _shop->IsOpen = false;
  // The target goes shop, none, shop, none: an empty value and an unknown one both clear it,
  // though all four links still send a payload.
  for (const char* value : {"shop", "", "shop", "nowhere"}) Open(value);
  _shop->IsOpen = true;
  EXPECT_FALSE(_model->CanRedirect());
  EXPECT_EQ(_restarts->Restarts, 0);
  EXPECT_EQ(_neighbours->Sent.size(), 4u);
  _model->TryReportDeepLinkUnavailableError();
  EXPECT_THAT(TakeReports(), testing::IsEmpty());
}

TEST_F(DeepLinkRedirectTest, WaitsForWhatIsMoreUrgent) {
  _seasons->Current.Set(std::make_shared<seasons::SeasonInfo>());
  // An unseen popup would hold back the link in the other cases too.
  _seasons->Current.Value()->IsPopUpSeen = true;
  struct Case {
    const char* Name;
    std::function<void(bool isThere)> Switch;
  };
  std::vector<Case> cases{
      {"closed target", [&](bool is) { _shop->IsOpen = !is; }},
      {"ready wheel", [&](bool is) { _neighbours->IsReady = is; }},
      {"new season", [&](bool is) { _seasons->Current.Value()->IsPopUpSeen = !is; }},
      {"unfinished purchase", [&](bool is) { _neighbours->IsPurchaseUnfinished = is; }},
      {"receipt", [&](bool is) { _neighbours->HasReceipt = is; }},
  };
  for (const auto* each : {&ViewDefinitions::HoldAndSpinBonusView, &ViewDefinitions::HoldAndSpinBonusTiersView,
                           &ViewDefinitions::PaymentProcessing, &ViewDefinitions::BundlePaymentCompletePopup,
                           &ViewDefinitions::PaymentCompletePopup}) {
    // Copies the pointer, since the lambda runs after the loop. &**each is the address of the
    // object that the model passes to IsViewOpen as **each.
    cases.push_back({"view", [this, each](bool is) { _views->Current = is ? &**each : nullptr; }});
  }
  for (const Case& each : cases) {
    SCOPED_TRACE(each.Name);
    // The obstacle is there when the link arrives, so there is no restart. Once it is gone, the
    // same link, still pending, can be followed.
    each.Switch(true);
    Open("shop");
    EXPECT_FALSE(_model->CanRedirect());
    EXPECT_EQ(_restarts->Restarts, 0);
    each.Switch(false);
    EXPECT_TRUE(_model->CanRedirect());
  }

  // A ready wheel would hold back a link to the shop, but not the one that leads to the wheel.
  _neighbours->IsReady = true;
  Open("daily_wheel");
  EXPECT_TRUE(_model->CanRedirect()) << "the wheel itself";
}

TEST_F(DeepLinkRedirectTest, TellsGamesAndMissionsFromOtherTargets) {
  for (const char* value : {"shop", "game_7", "missions"}) {
    Open(value);
    // Compared as strings, because two char pointers would compare addresses. The answer is true
    // for game_7 alone.
    EXPECT_EQ(_model->CanRedirectToGame(), value == std::string("game_7"));
    _model->SetIsGameRedirectionAllowed(false);
    EXPECT_FALSE(_model->CanRedirectToGame());
    EXPECT_TRUE(_model->CanRedirect());
    _model->Reset();  // the next player may know the lobby
    // Clears the target if it is the missions; shop and game_7 stay pending.
    _model->CancelMissionsRedirect();
    EXPECT_EQ(_model->CanRedirect(), value != std::string("missions"));
  }
}

TEST_F(DeepLinkRedirectTest, ReportsWhatBecameOfALink) {
  Open("shop");
  // Reports the reason without asking whether the target is open, and leaves the link pending.
  _model->TryReportDeepLinkUnavailableError();
  EXPECT_TRUE(_model->CanRedirect());
  _model->CancelRedirect("a new game", true);
  EXPECT_FALSE(_model->CanRedirect());
  // Nothing is pending now, so this report has the null name, and the call after it reports
  // nothing.
  _model->CancelRedirect("a new game", true);
  _model->CancelRedirect("a new game", false);
  const std::string handler = "Orvane.QS.DeepLink.Redirect.Handlers.FakeTarget";
  EXPECT_THAT(
      TakeReports(),
      ElementsAre(
          "Deep Link Unavailable: " + handler + " deeplink unavailable with reason: closed today",
          "Deep Link Canceled: " + handler + " deeplink redirection canceled with reason: a new game",
          "Deep Link Canceled: Null Redirection Handler deeplink redirection canceled with reason: a new game"));
}

}  // namespace
}  // namespace qs::marketing
