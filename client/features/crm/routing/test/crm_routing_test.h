/*
 * Gives the CRM tests a container with the real models and commands, surrounded by fakes. A test
 * calls Start, builds items from pieces of JSON and hands them to the fake service. It then reads
 * the Reports of each item and the Calls of the neighbours to see what happened. The public
 * switches of the fakes can be flipped at any time, as they are read on each call.
 */
#pragma once

#include <gmock/gmock.h>

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "api/crm/records.h"
#include "api/runtime/reader.h"
#include "base/promise_utils.h"
#include "client/core/account/testing/fake_user_service.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/crm_click_result.h"
#include "client/features/crm/crm_item.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_payload.h"
#include "client/features/crm/crm_target_validity_checker_provider.h"
#include "client/features/crm/crm_tile_model.h"
#include "client/features/crm/testing/fake_crm_service.h"
#include "client/features/crm/variable_crm_model.h"
#include "client/features/inbox/crm_outside_inbox_model.h"
#include "client/features/slots/catalogue/testing/empty_game_model.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/recording_view_manager.h"
#include "engine/graphics/picture.h"

namespace qs::crm {

// Keeps what was reported to the backend: "shown", "clicked" and "closed", with "+" for the secondary action.
class ReportedCrm final : public ICrmItem {
 public:
  // The delivery method must be a complete JSON object, since it is pasted in as it stands. The
  // offer id is pasted between quotes and must need no escaping. With 0 pictures the assets stay
  // empty.
  ReportedCrm(const std::string& offerId, const std::string& deliveryMethod, int pictures)
      : _crm(api::Read<api::crm::Crm>(R"({"offer_id": ")" + offerId + R"(", "delivery_method": )" + deliveryMethod +
                                      "}")) {
    // A real PNG, so that the code that reads textures can decode it.
    const Picture picture{1, 1, {9, 9, 9, 255}};
    _assets->assign(pictures, picture.EncodePng());
  }

  std::shared_ptr<api::crm::ICrm> Crm() const override { return _crm; }
  std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const override { return _crm->DeliveryMethod; }
  std::shared_ptr<const CrmAssets> Assets() const override { return _assets; }
  TimeSpan TimeLeft() const override { return kNeverExpires; }
  // Derived from the log, so it stays true after the item is closed.
  bool IsShown() const override { return Reports.find("shown") != std::string::npos; }
  std::shared_ptr<IPromise<>> Shown(CrmAction action) override { return Report("shown", action); }
  std::shared_ptr<IPromise<>> Clicked(CrmClickData, CrmAction action) override { return Report("clicked", action); }
  std::shared_ptr<IPromise<>> Closed(CrmAction action) override { return Report("closed", action); }

  // Replaces the picture with bytes that are no PNG. The index must be below the number of
  // pictures, or at() throws.
  void Damage(int picture) { _assets->at(picture) = {1, 2, 3}; }

  std::string Reports;

 private:
  // Example: Shown and then Closed, both with the secondary action, leave "shown+ closed+". The
  // promise is already fulfilled, so nobody has to wait for a backend.
  std::shared_ptr<IPromise<>> Report(const char* what, CrmAction action) {
    Reports += std::string(Reports.empty() ? "" : " ") + what + (action == CrmAction::Secondary ? "+" : "");
    return FulfilledPromise();
  }

  const std::shared_ptr<api::crm::ICrm> _crm;
  // The pointer is const but the assets are not, which lets Damage change them after construction
  // while Assets() hands out a read-only view.
  const std::shared_ptr<CrmAssets> _assets = std::make_shared<CrmAssets>();
};

// The features around the CRMs. Calls is what they do, in order.
struct CrmNeighbours final : Object,
                             analytics::IInteractionAnalyticsModel,
                             inbox::ICrmOutsideInboxModel,
                             ICrmTargetValidCheckerProvider,
                             IVariableCrmModel,
                             slots::EmptyGameModel {
  using Interfaces = TypeList<IInteractionAnalyticsModel, ICrmOutsideInboxModel, ICrmTargetValidCheckerProvider,
                              IVariableCrmModel, IGameModel>;

  // Recordings share the list with the variable popups, so a test either compares the whole list
  // or counts one entry.
  void StartRecording(const std::string& name, std::source_location) override { Calls.push_back(name); }
  void StopRecording() override {}
  bool TryShowCrmInLobby() override { return HasInboxItem; }
  // Any item with the offer id "inbox" belongs to the inbox.
  bool IsCrmInboxItem(const std::string& offerId) const override { return offerId == "inbox"; }
  bool TryCrmCloseOutsideInbox() override { return false; }
  // Both checks answer with the same switch, whatever the target is.
  bool IsValid(const std::shared_ptr<api::crm::ICrmTarget>&) const override { return AreFeaturesOn; }
  bool IsValidForBanner(const std::shared_ptr<api::crm::ICrmTarget>&) const override { return AreFeaturesOn; }
  // Runs the callback at once, as if the popup had opened without delay, and does not keep the
  // payload.
  void ShowCrm(std::shared_ptr<ICrmPayload>, Action onShow) override {
    Calls.push_back("variable");
    onShow();
  }
  std::shared_ptr<api::init::ICrmTileConfiguration> GetCrmTileConfiguration(std::string_view tileId) const override {
    // "offers" is the only tile and holds two CRMs. Any other id gives null, and so does "offers"
    // while the tiles are unknown.
    if (tileId != "offers" || !AreTilesKnown) return nullptr;
    return api::Read<api::init::CrmTileConfiguration>(R"({"max_crms": 2})");
  }

  std::vector<std::string> Calls;
  bool HasInboxItem = false;
  bool AreFeaturesOn = true;
  bool AreTilesKnown = true;
};

// The models and commands of the CRMs with fakes around them.
class CrmRoutingTest : public network::InitDataFixture {
 protected:
  using Item = std::shared_ptr<ReportedCrm>;

  CrmRoutingTest() {
    // Only this step of the routing table is bound. A test of another step binds it in its own
    // constructor.
    app::BindSlot(*container, "CrmInstaller");
    container->Bind<views::FakeOrientationManager>().As<views::IQuellstarOrientationManager>();
    // Binds each object under every interface in its list of Interfaces, which spares
    // CrmNeighbours a long As.
    const auto bind = [&](const auto&... each) { (container->Instance(each).AsAllInterfaces(), ...); };
    bind(service, neighbours);
    container->Instance(user).As<account::IUserService>();
    container->Instance(views).As<views::IQuellstarViewManager>();
    container->Instance(errors).As<errors::IErrorReporter>();
    container->Instance(uiState).As<app::IUIStateModel>();
    container->Instance(analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
  }

  // As the client does before it loads.
  void Initialise() { Composition::Initialize(*container); }
  void PublishCrmSettings(int queueLimit) {
    Publish({.Settings =
                 api::Read<api::init::Settings>(R"({"crm": {"max_crm_queue": )" + std::to_string(queueLimit) + "}}")});
  }
  // Keeps the client's order: the models are initialised first and get their settings afterwards.
  // The service is still disabled when this returns.
  void Start() {
    Initialise();
    PublishCrmSettings(10);
  }

  // Both texts go in without their outer braces, and the target starts with the value of its type.
  // Example: the target "coins", with its quotes, becomes {"type": "coins"} inside the delivery
  // method. More fields can follow the type after a comma.
  static Item Crm(const std::string& offerId, const std::string& deliveryMethod, const std::string& target,
                  int pictures = 1) {
    return std::make_shared<ReportedCrm>(offerId, "{" + deliveryMethod + R"(, "target": {"type": )" + target + "}}",
                                         pictures);
  }
  static Item Popup(const std::string& offerId, const std::string& target = R"("coins")") {
    return Crm(offerId, R"("type": "image_popup", "url": "picture")", target);
  }
  // One picture makes a plain tile, a second one adds the picture of its popup, and 0 makes a tile
  // that cannot be drawn.
  static Item Tile(const std::string& offerId, int pictures = 1, const std::string& tileId = "offers") {
    return Crm(offerId, R"("type": "image_tile", "tile_id_target": ")" + tileId + '"', R"("coins")", pictures);
  }

  // For the models, whose reference a test can hold throughout. Transient commands are resolved as
  // pointers instead.
  template <class T>
  T& Get() {
    return container->Get<T>();
  }

  // The fakes are created before the body of the constructor runs, so they exist when it binds
  // them.
  const std::shared_ptr<FakeCrmService> service = Make<FakeCrmService>();
  const std::shared_ptr<CrmNeighbours> neighbours = Make<CrmNeighbours>();
  const std::shared_ptr<account::FakeUserService> user = Make<account::FakeUserService>();
  const std::shared_ptr<views::RecordingViewManager> views = Make<views::RecordingViewManager>();
  const std::shared_ptr<errors::RecordingErrorReporter> errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<app::FakeUIStateModel> uiState = Make<app::FakeUIStateModel>();
  const std::shared_ptr<analytics::RecordingAnalytics> analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::crm
