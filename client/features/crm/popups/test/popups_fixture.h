/*
 * Sets up the CRM popups on a view stage with fakes for the features around them, so that a test
 * can see what a popup asks of them and in which order. Neighbours owns the list of calls, and
 * PurchaseEnd and PlayedCrm write into the same list by reference. The constructor of
 * PopupsFixture registers the fakes and the slots in the container of the stage and then
 * initialises it. After that a test makes a CRM with Crm, opens a popup for it with Open and reads
 * the list with TakeCalls.
 */
#pragma once

#include <gmock/gmock.h>

#include <source_location>
#include <string>
#include <vector>

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_model.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/crm/popups/crm_payload.h"
#include "client/features/crm/popups/ui/multi_target_crm_view.h"
#include "client/features/crm/testing/fake_crm_item.h"
#include "client/features/lobby/lobby_model.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/slots/testing/fake_game_session.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_manager.h"
#include "engine/graphics/texture.h"

namespace qs::crm {

// The features around the popups. Records, in order, what each was asked.
struct Neighbours final : Object,
                          analytics::IInteractionAnalyticsModel,
                          ICrmModel,
                          ICrmEndLocationModel,
                          IGameUiCrmCommand,
                          IRequestAppTrackingPermissionCommand,
                          lobby::ILobbyModel,
                          marketing::IShowAdsWithRewardsCommand,
                          rewards::FakeAllocatedItemsModel,
                          rewards::IShowRewardPackRevealCommand,
                          shop::IAppChargeWebCheckoutCommand,
                          slots::FakeGameSession,
                          store::IProcessPaymentCommand,
                          store::IdleStoreModel {
  using Interfaces = TypeList<IInteractionAnalyticsModel, ICrmModel, ICrmEndLocationModel, IGameUiCrmCommand,
                              IRequestAppTrackingPermissionCommand, ILobbyModel, IShowAdsWithRewardsCommand,
                              IAllocatedItemsModel, IShowRewardPackRevealCommand, IAppChargeWebCheckoutCommand,
                              ICurrentGameSession, IProcessPaymentCommand, IStoreModel>;

  // A target is named by its id, so the id 3 reads "3". A null target reads "nowhere", which makes
  // a purchase without a destination visible as "then nowhere".
  static std::string NameOf(const std::shared_ptr<api::crm::ICrmTarget>& target) {
    return target ? std::to_string(target->TargetId) : "nowhere";
  }

  // Holds the name of the running recording. An empty text means that none is running.
  void StartRecording(const std::string& name, std::source_location) override { Recording = name; }
  void StopRecording() override { Recording = ""; }

  bool IsEnabled() const override { return true; }
  void SetIsEnabled(bool) override {}
  collections::IBindableProperty<std::shared_ptr<ICrmItem>>& Crm() override { return CurrentCrm; }
  bool HasValidCrm() const override { return false; }
  void ClearCrm() override { Calls.push_back("clear"); }
  void ShowBannerCrm(std::shared_ptr<ICrmItem>) override {}
  void SetTileCrm(std::shared_ptr<ICrmItem>) override {}

  std::shared_ptr<api::crm::ICrmEndLocation> EndLocation() const override { return ClickedLocation; }
  void SetEndLocation(std::shared_ptr<api::crm::ICrmEndLocation> location) override {
    ClickedLocation = std::move(location);
    // The call does not say which location was set. A test that needs it has to read
    // ClickedLocation.
    Calls.push_back("end location");
  }
  void Execute(std::shared_ptr<api::crm::ICrmTarget> target, std::string offerId, std::string location) override {
    // The location follows the offer id without a space. "go to 3 of offer" therefore also proves
    // that the location was empty.
    Calls.push_back("go to " + NameOf(target) + " of " + offerId + location);
  }

  void Execute() override { Calls.push_back("ask for tracking"); }
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string& placement) override {
    Calls.push_back("ad in " + placement);
    // The promise is neither kept nor completed, so the ad does not end and the popup stays in the
    // state after the click.
    return Make<Promise<marketing::WatchAdResponse>>();
  }
  void Execute(const CrmStoreProduct& product) override { Calls.push_back("check out " + product.Product->ProductId); }
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload>, rewards::RewardPackRevealOptions options) override {
    // Tells apart on which layer the reveal was asked to open. The payload itself is not recorded.
    Calls.push_back(options.OpenOnPopupsUpper ? "reveal above" : "reveal");
    return true;
  }
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override {
    Calls.push_back("fetch items");
    // Already fulfilled, so a caller that waits for the items can go on.
    return FulfilledPromise();
  }

  std::optional<int> LastPlayedGameId() const override { return {}; }
  void SetLastPlayedGameId(std::optional<int>) override {}
  collections::IMutableBindableProperty<std::optional<int>>& RequestedGameId() override { return RequestedGame; }
  collections::IMutableBindableProperty<bool>& IsInMaximisedState() override { return Maximised; }

  bool IsResumptionRequired() const override { return MustResume; }
  Processor GetPurchaseProcessor(std::shared_ptr<const CrmStoreProduct> product, bool logs) override {
    // The flag becomes part of the text, so a test that expects "buy p1 of offer" also checks that
    // logging is on. The text is built before the product is moved away below.
    Calls.push_back((logs ? "buy " : "buy secretly ") + product->Product->ProductId + " of " + product->OfferId);
    Bought = std::move(product);
    return Make<store::HeldPurchase>();
  }
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor>, bool clearsOnSuccess,
               bool clearsOnFailure) override {
    // Only the pair true and false reads "pay". The three other combinations give the longer text
    // and fail a test that expects "pay".
    Calls.push_back(clearsOnSuccess && !clearsOnFailure ? "pay" : "pay, but lead back");
  }

  // One list for the whole fixture, since separate lists could not show the order between the
  // features.
  std::vector<std::string> Calls;
  std::string Recording;
  collections::BindableProperty<std::shared_ptr<ICrmItem>> CurrentCrm;
  std::shared_ptr<api::crm::ICrmEndLocation> ClickedLocation;
  collections::MutableBindableProperty<std::optional<int>> RequestedGame;
  collections::MutableBindableProperty<bool> Maximised;
  bool MustResume = false;
  // The product of the latest purchase, for details that the recorded text leaves out, such as its
  // upsale catalogue.
  std::shared_ptr<const CrmStoreProduct> Bought;
};

// Also records where the purchases are to end.
struct PurchaseEnd final : Object, IPaymentCompleteLocationModel {
  // Keeps a reference to the list, so the owner of the list has to live longer than this object.
  explicit PurchaseEnd(std::vector<std::string>& calls) : Calls(calls) {}

  const std::shared_ptr<api::crm::ICrmTarget>& EndLocation() const override { return Location; }
  void SetEndLocation(std::shared_ptr<api::crm::ICrmTarget> location) override {
    Location = std::move(location);
    // Reads the member, because the parameter is empty after the move above.
    Calls.push_back("then " + Neighbours::NameOf(Location));
  }
  void StartPurchase() override {}

  std::vector<std::string>& Calls;
  std::shared_ptr<api::crm::ICrmTarget> Location;
};

// A CRM whose backend the test plays.
class PlayedCrm final : public Object, public ICrmItem {
 public:
  // The id "offer" is the one that shows up in recorded calls such as "buy p1 of offer". The
  // delivery method is JSON that also contains the target.
  PlayedCrm(std::vector<std::string>& calls, const std::string& deliveryMethod)
      : _calls(calls), _record("offer", deliveryMethod) {}

  std::shared_ptr<api::crm::ICrm> Crm() const override { return _record.Crm(); }
  std::shared_ptr<api::crm::ICrmDeliveryMethod> DeliveryMethod() const override { return _record.DeliveryMethod(); }
  // No assets are needed, since the picture reaches the popup through the payload.
  std::shared_ptr<const CrmAssets> Assets() const override { return nullptr; }
  TimeSpan TimeLeft() const override { return kNeverExpires; }
  bool IsShown() const override { return true; }
  std::shared_ptr<IPromise<>> Shown(CrmAction) override {
    throw Exception("The popup is opened when the CRM is shown");
  }
  std::shared_ptr<IPromise<>> Clicked(CrmClickData data, CrmAction action) override {
    // The popups are expected to act as the secondary action. Another action changes the text and
    // so fails the comparison.
    std::string call = action == CrmAction::Secondary ? "click" : "primary click";
    // Appends the data in its own order, for example " argument_type=target_id argument_change=2".
    for (const auto& [name, value] : data) call += " " + name + "=" + value;
    _calls.push_back(call);
    // Stays pending until the test dispatches it, which lets a test look at a popup whose click is
    // unanswered. Further clicks on the same CRM get the same promise.
    return ClickReport;
  }
  std::shared_ptr<IPromise<>> Closed(CrmAction action) override {
    _calls.push_back(action == CrmAction::Secondary ? "dismiss" : "primary dismiss");
    // Unlike a click, a dismissal is answered at once.
    return FulfilledPromise();
  }

  std::shared_ptr<Promise<>> ClickReport = Make<Promise<>>();

 private:
  std::vector<std::string>& _calls;
  FakeCrmItem _record;
};

class PopupsFixture : public testing::Test {
 protected:
  PopupsFixture() {
    // Belongs to the whole application and not to the container, so it is replaced before a view
    // can ask for a text.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({});
    Container& container = _stage.Container();
    const auto analytics = Make<analytics::RecordingAnalytics>();
    container.Instance(analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_rewards).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_owners).AsAllInterfaces();
    container.Instance(_neighbours).AsAllInterfaces();
    // Given the list of the neighbours, so that "then nowhere" appears at its place between
    // "leave" and "pay".
    container.Instance(Make<PurchaseEnd>(_neighbours->Calls)).As<IPaymentCompleteLocationModel>();
    container.Bind<CrmAnalyticsModel>();
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "CrmPopupsInstaller"}) {
      app::BindSlot(container, each);
    }
    // Follows the registrations above, so that what is initialised here can find them.
    Composition::Initialize(container);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  // Returns the calls so far and leaves an empty list. A second call right after it returns
  // nothing.
  std::vector<std::string> TakeCalls() { return std::exchange(_neighbours->Calls, {}); }

  std::shared_ptr<PlayedCrm> Crm(const std::string& target, const std::string& method = R"("type": "image_popup")") {
    // The method is a list of JSON members without braces. With a blank target the default gives
    // {"type": "image_popup", "target": {"type": "blank", "target_id": 1}}.
    return std::make_shared<PlayedCrm>(_neighbours->Calls, "{" + method + R"(, "target": )" + target + "}");
  }
  std::shared_ptr<views::IPayloadInjector> PayloadOf(const std::shared_ptr<PlayedCrm>& crm) {
    // The size of the picture matters to a test: 40 by 20 gives the aspect ratio 2.
    return views::Payload<std::shared_ptr<ICrmPayload>>(
        _stage.Container().Create<CrmPayload>(crm, Make<qs::Texture>(40, 20)));
  }
  // Also records when the popup begins to leave.
  MultiTargetCrmView& Open(const views::CataloguedView& popup, const std::shared_ptr<PlayedCrm>& crm) {
    auto& view = _stage.OpenView<MultiTargetCrmView>(popup, {.Payload = PayloadOf(crm)});
    // Drops the calls that opening has caused, and those left over from an earlier popup.
    TakeCalls();
    // Attached after the opening, so a popup opened in another way records no "leave".
    view.TransitionOutStarted += [this] { _neighbours->Calls.push_back("leave"); };
    return view;
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }

  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _rewards = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<rewards::RewardOwners> _owners = Make<rewards::RewardOwners>();
  const std::shared_ptr<Neighbours> _neighbours = Make<Neighbours>();
  // Declared last and so destroyed first. The list of calls is still there if the end of an open
  // popup writes to it.
  views::ViewStage _stage;
};

}  // namespace qs::crm
