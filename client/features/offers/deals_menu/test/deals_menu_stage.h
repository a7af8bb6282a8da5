/*
 * Sets up a test stage for the deals menu: the constructor fills a container with fakes and
 * recorders and moves the UI state to the lobby, while initialising the composition is left to a
 * separate call. A test adjusts the public fakes, starts the models, delivers CRM offers through
 * the fake service and then takes the list of what was opened. The popup fake and the command
 * fakes write readable lines into one shared list, so the order across different kinds of openings
 * can be compared in one step. One failure switch decides whether the commands report an opened
 * screen.
 */
#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/model.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/player_info_storage.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_service_start.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/crm/testing/fake_crm_service.h"
#include "client/features/golden_cases/open_golden_cases_command.h"
#include "client/features/lobby/offers/testing/fake_offer_features.h"
#include "client/features/offers/deals_menu/impl/banner_crms_collector_model.h"
#include "client/features/offers/open_dial_a_deal_command.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/zarnel/open_zarnel_wheel_command.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::offers {

// Notes which offers and features were opened, in order. A feature can fail to open.
struct OpenedFeatures final : Object,
                              crm::ICrmModel,
                              IOpenRollingOfferCommand,
                              IOpenDialADealCommand,
                              zarnel::IOpenZarnelWheelCommand {
  using Interfaces = TypeList<ICrmModel, IOpenRollingOfferCommand, IOpenDialADealCommand, IOpenZarnelWheelCommand>;

  // Plain state: code that calls SetIsEnabled changes the same flag that a test can preset or
  // read.
  bool IsEnabled() const override { return ArePopupsAllowed; }
  void SetIsEnabled(bool isEnabled) override { ArePopupsAllowed = isEnabled; }
  collections::IBindableProperty<std::shared_ptr<crm::ICrmItem>>& Crm() override { return _crm; }
  bool HasValidCrm() const override { return false; }
  void ClearCrm() override {}
  // The item is read at once and must not be null. For the offer id "a" the list gains "popup of
  // a".
  void ShowBannerCrm(std::shared_ptr<crm::ICrmItem> item) override { Calls.push_back("popup of " + item->OfferId()); }
  void SetTileCrm(std::shared_ptr<crm::ICrmItem>) override {}

  // The three Execute overloads differ in their parameters, so each command interface reaches its
  // own. With the source "menu" this one records "rolling offer, menu".
  void Execute(std::string source) override {
    Calls.push_back("rolling offer, " + source);
    // The call is recorded before this check, so a failed opening still appears in the list and
    // only ScreenOpened is left out. The qualified name picks the member of this interface.
    if (!HasFailed) IOpenRollingOfferCommand::ScreenOpened();
  }
  // Returns a finished task, so a caller that awaits it has no later work to wait for.
  Task<> Execute(std::string source, std::shared_ptr<crm::ICrmItem> item) override {
    Calls.push_back("dial of " + item->OfferId() + ", " + source);
    if (!HasFailed) IOpenDialADealCommand::ScreenOpened();
    return Task<>::FromResult();
  }
  // For "gold", "menu" and true the line reads "wheel gold, menu, again"; with false it ends after
  // the source.
  void Execute(std::string bonusSubType, std::string source, bool isRetriggered) override {
    Calls.push_back("wheel " + bonusSubType + ", " + source + (isRetriggered ? ", again" : ""));
    if (!HasFailed) IOpenZarnelWheelCommand::ScreenOpened();
  }

  // Shared with OpenedCases, which appends to it through its reference; TakeOpened empties it.
  std::vector<std::string> Calls;
  bool ArePopupsAllowed = true;
  bool HasFailed = false;

 private:
  collections::MutableBindableProperty<std::shared_ptr<crm::ICrmItem>> _crm;
};

// Stands apart from OpenedFeatures because its Execute takes the same single string as the rolling
// offer command but returns a task, and one class cannot hold two functions that differ only in
// their return type. It does not own the object it refers to, which must be alive whenever Execute
// runs.
struct OpenedCases final : Object, golden_cases::IOpenGoldenCasesCommand {
  explicit OpenedCases(OpenedFeatures& features) : Features(features) {}
  Task<> Execute(std::string location) override {
    Features.Calls.push_back("cases, " + location);
    if (!Features.HasFailed) ScreenOpened();
    return Task<>::FromResult();
  }
  OpenedFeatures& Features;
};

// Gives fixed or settable answers for four surrounding interfaces. The recording calls do nothing,
// and the account getters return references to one string member, so those references are valid
// only as long as this object.
struct DealsNeighbours final : Object,
                               crm::ICrmServiceStart,
                               crm::ICrmTargetValidCheckerProvider,
                               analytics::IInteractionAnalyticsModel,
                               account::IPlayerInfoStorage {
  using Interfaces =
      TypeList<ICrmServiceStart, ICrmTargetValidCheckerProvider, IInteractionAnalyticsModel, IPlayerInfoStorage>;

  // Runs the subscription inside the call, as if the configuration had already arrived, so a test
  // has no extra step to trigger.
  void WhenConfigured(Action subscribe) override { subscribe(); }
  bool IsValid(const std::shared_ptr<api::crm::ICrmTarget>&) const override { return true; }
  // Only the banner check follows AreTargetsValid. IsValid stays true, so a test can reject a
  // target as a banner alone.
  bool IsValidForBanner(const std::shared_ptr<api::crm::ICrmTarget>&) const override { return AreTargetsValid; }
  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override {}
  const std::string& GameAccountId() const override { return _none; }
  const std::string& PlatformAccountId() const override { return _none; }
  const std::string& ApiToken() const override { return _none; }
  const std::string& EmailAddress() const override { return _none; }
  bindings::IBindableProperty<std::string>& VipCategory() const override { return Vip; }

  bool AreTargetsValid = true;
  bindings::BindableProperty<std::string> Vip;

 private:
  const std::string _none;
};

// A delivery method for an offer that has a popup.
inline std::string WithPopup(const std::string& type = "in_lobby_image_special_offer_banner") {
  // The type goes into the JSON text without escaping, so it must not contain quotes or
  // backslashes. The type "a" gives {"type": "a", "target": {"type": "coins"}}.
  return R"({"type": ")" + type + R"(", "target": {"type": "coins"}})";
}

// The deals menu with fakes around it. The CRMs that the test delivers are banners of the lobby.
class DealsMenuStage : public views::ViewStage {
 public:
  // The fakes exist already at this point, because members are initialised before the constructor
  // body runs. That lets the container take them as ready instances, the same objects that a test
  // adjusts.
  DealsMenuStage() : ViewStage({"UIStateModel"}) {
    // Expands to one registration for each argument, from left to right.
    const auto bind = [&](const auto&... each) { (Container().Instance(each).AsAllInterfaces(), ...); };
    bind(Service, Neighbours, Opened, RollingOffer, Wheels);
    // Built on the same OpenedFeatures, so golden cases land in the same list and obey the same
    // failure switch.
    Container().Instance(Make<OpenedCases>(*Opened)).As<golden_cases::IOpenGoldenCasesCommand>();
    Container().Instance(Flags).As<app::IFeatureFlagsModel>();
    Container().Instance(User).As<account::IUserService>();
    Container().Instance(Analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    Container().Bind<app::FakeServerTimeProvider>().As<app::IServerTimeProvider>();
    Container().Bind<crm::CrmAnalyticsModel>();
    Container().Bind<views::CommandFactory>();
    for (const char* each : {"DataRouterService", "PersistentStoreModel", "AlarmScheduler", "DealsMenuInstaller"}) {
      app::BindSlot(Container(), each);
    }
    Service->Initialise(1, 0, {});
    UiState().ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  }

  // What the client does at its start. The test may change the surroundings before.
  void StartModels() { Composition::Initialize(Container()); }
  void ResetModels() {
    Composition::Reset(Container());
    // Makes the same move to the lobby as the constructor. The models are not initialised again
    // here; that takes another call of StartModels.
    UiState().ChangeState(app::UIState::Preloader, app::UIState::Lobby);
  }

  // The defaults give an offer with a popup, three hours left and priority 1. The returned item is
  // the delivered one, so a test can go on changing it.
  std::shared_ptr<crm::FakeCrmItem> Deliver(const std::string& offerId, TimeSpan left = TimeSpan::FromHours(3),
                                            int priority = 1, const std::string& method = WithPopup()) {
    // The third argument is a JSON fragment without outer braces: priority 2 gives "location":
    // "general", "priority": 2.
    const auto item = std::make_shared<crm::FakeCrmItem>(
        offerId, method, R"("location": "general", "priority": )" + std::to_string(priority));
    // Set before the delivery, so that code reacting to it already sees the intended remaining
    // time.
    item->Left = left;
    Service->Deliver(item);
    return item;
  }
  // Keeps the default time and priority of Deliver and replaces only the delivery method.
  std::shared_ptr<crm::FakeCrmItem> DeliverDirect(const std::string& offerId, const std::string& target) {
    return Deliver(offerId, TimeSpan::FromHours(3), 1, lobby::DirectBanner(target));
  }

  BannerCrmsCollectorModel& Offers() { return Container().Get<BannerCrmsCollectorModel>(); }
  app::IUIStateModel& UiState() { return Container().Get<app::IUIStateModel>(); }
  // Hands over the list and leaves an empty one, so a second call returns just the openings since
  // the first.
  std::vector<std::string> TakeOpened() { return std::exchange(Opened->Calls, {}); }

  const std::shared_ptr<crm::FakeCrmService> Service = Make<crm::FakeCrmService>();
  const std::shared_ptr<DealsNeighbours> Neighbours = Make<DealsNeighbours>();
  const std::shared_ptr<OpenedFeatures> Opened = Make<OpenedFeatures>();
  const std::shared_ptr<lobby::FakeRollingOffer> RollingOffer = Make<lobby::FakeRollingOffer>();
  const std::shared_ptr<lobby::FakeWheels> Wheels = Make<lobby::FakeWheels>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> Flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<account::FakeUserService> User = Make<account::FakeUserService>();
  const std::shared_ptr<analytics::RecordingAnalytics> Analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::offers
