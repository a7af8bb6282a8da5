/*
 * Binds test doubles for the missions, payments, store, rewards backend and clock into one
 * container with the real installers, so that a test drives the offer from the outside. A test
 * fills the catalog with Sell, publishes a mission with Run, then opens the home view or reads the
 * model. Purchases, replays and backend requests stay pending until the test settles them, which
 * lets it look at the state in between. Offers take their end from the same fake clock that Expire
 * moves, and errors are read back from the stage.
 */
#pragma once

#include <gmock/gmock.h>

#include <cmath>
#include <string>
#include <vector>

#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/app/testing/fake_server_time_provider.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/missions/testing/sample_missions.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_home_view_payload.h"
#include "client/features/offers/rolling_offer/impl/rolling_offer_model.h"
#include "client/features/offers/rolling_offer/ui/rolling_offer_home_view.h"
#include "client/features/rewards/reveal/show_reward_pack_reveal_command.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/store/testing/held_store.h"
#include "client/features/store/testing/scripted_payments.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::offers {

// The missions as the test sets them. A replay is only noted down, and its promise stays open
// until the test settles it.
struct OfferMissions final : Object, missions::FakeMissionsModel {
  // With a Failure set the task fails with it; otherwise it is already complete, so nobody has to
  // wait for the missions.
  Task<> GetMissions() override { return Failure ? Task<>::FromFailure(Failure) : Task<>::FromResult(); }
  std::shared_ptr<IPromise<>> ReplayMission(const std::string& instanceId, int templateId) override {
    // Instance id and template id in one string: the mission made by MakeOffer gives "offer 70".
    Replayed = instanceId + " " + std::to_string(templateId);
    return Replay;
  }

  std::exception_ptr Failure;
  std::string Replayed;
  // All replays share this promise, and a settled one stays settled, so a test that replays twice
  // puts a new one here before each.
  std::shared_ptr<Promise<>> Replay = Make<Promise<>>();
};

// Purchases and reloads are held open by the base. The flag is read on each call, so a test can
// close the shop between two openings of the view.
struct OfferStore final : Object, store::HeldStore {
  bool IsPurchasesDisabled() const override { return IsDisabled; }
  bool IsDisabled = false;
};

// The features around the offer.
struct OfferNeighbours final : Object,
                               analytics::IInteractionAnalyticsModel,
                               assets::ITextureDownloadModel,
                               rewards::IShowRewardPackRevealCommand {
  using Interfaces = TypeList<IInteractionAnalyticsModel, ITextureDownloadModel, IShowRewardPackRevealCommand>;

  void StartRecording(const std::string&, std::source_location) override {}
  void StopRecording() override {}

  // Each texture request gets the same promise, which stays pending unless a test settles Logo.
  std::shared_ptr<IPromise<std::shared_ptr<Texture>>> GetTexture(const std::string&) override { return Logo; }
  std::shared_ptr<assets::ICachedTexture> GetCachedTexture(const std::string&) override { return nullptr; }
  std::shared_ptr<assets::ICachedTexture> GetFreshCachedTexture(const std::string&) override { return nullptr; }
  bool IsCachedTextureInUse(const std::string&) const override { return false; }

  // Keeps the payload instead of opening a reveal. The result tells the caller whether a reveal is
  // coming: on true the home view waits for its focus to return, on false it goes on at once.
  bool Execute(std::shared_ptr<const rewards::RewardPacksPayload> payload, rewards::RewardPackRevealOptions) override {
    Revealed = std::move(payload);
    return HasContent;
  }

  std::shared_ptr<Promise<std::shared_ptr<Texture>>> Logo = Make<Promise<std::shared_ptr<Texture>>>();
  std::shared_ptr<const rewards::RewardPacksPayload> Revealed;
  bool HasContent = true;
};

// The offer's real models and screens, with the real wallets and rewards. The test plays the missions, the backend and
// the store.
class RollingOfferFixture : public testing::Test {
 protected:
  using Strings = std::vector<std::string>;
  using Status = missions::MissionObjectiveStatusType;

  RollingOfferFixture() {
    // The facade is shared by the whole process, so each test puts its own texts there before a
    // view can ask for them.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts(
        {{"VIEW:ROLLING_OFFER_FREE", "Free"}, {"PAYMENT_SHOP_NOT_AVAILABLE_BUTTON", "Not available"}});
    Container& container = _stage.Container();
    container.Instance(_router).As<network::IDataRouterService>();
    container.Instance(_api).As<api::uncollected_rewards::IRewardsApi>();
    // Not kept in a member: a test that wants it asks the container for one of its interfaces and
    // casts back.
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Instance(_missions).As<missions::IMissionsModel>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_clock).As<app::IServerTimeProvider>();
    container.Instance(_payments).As<payments::IPaymentsService>();
    container.Instance(_store).As<store::IStoreModel>();
    container.Instance(_neighbours).AsAllInterfaces();
    container.Instance(_analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // The real installers are found by name. They are bound beside the doubles above, and
    // Initialize follows when both are in the container.
    for (const char* each : {"TimeManager", "WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "RollingOfferInstaller"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    _flags->Enabled.insert("feature_rolling_offer");
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  RollingOfferModel& Offer() { return Get<RollingOfferModel>(); }

  // A card's objective has its position as its id, and the card pays 100 coins for each position: the third 300.
  static std::shared_ptr<missions::Objective> Free(int position, Status status = Status::NotStarted) {
    // The position is also passed on as the second argument of Coins, the reward's id, so that a
    // waiting reward can be made to match its card.
    auto objective =
        missions::MakeObjective(std::to_string(position), 0, {rewards::samples::Coins(position * 100, position)});
    objective->Status = status;
    return objective;
  }
  // Its rewards come with the product "deal" and the position.
  static std::shared_ptr<missions::Objective> Paid(int position, Status status = Status::NotStarted) {
    auto objective = missions::MakeObjective(std::to_string(position));
    objective->Status = status;
    objective->Type = missions::MissionObjectiveType::PaymentCount;
    const auto products = std::make_shared<api::shared::EnumerableRequirement>();
    products->Type = api::shared::RequirementType::ProductIds;
    // Position 3 names "deal3", which is in the catalog only after Sell(3) or more. The objective
    // itself has no rewards.
    products->Value = {"deal" + std::to_string(position)};
    objective->Conditions = {products};
    return objective;
  }

  // An offer that ends in an hour.
  std::shared_ptr<missions::Mission> MakeOffer(std::vector<std::shared_ptr<missions::Objective>> cards) {
    const auto mission = missions::MakeMission("offer", std::move(cards), missions::MissionDisplayType::RollingOffer);
    mission->Id = 7;
    mission->TemplateId = 70;
    // Counted from the fake clock at the time of the call, so an offer made after Expire is again
    // an hour from its end.
    mission->EndTime = _clock->Clock.Now() + TimeSpan::FromHours(1);
    return mission;
  }
  void UpdateMissions(missions::MissionList missions) {
    // The list has to be in place before the two events, as listeners read it when they are told.
    // Preprocess comes before Postprocess.
    _missions->All = std::move(missions);
    _missions->MissionsUpdatedPreprocess();
    _missions->MissionsUpdatedPostprocess();
  }
  // Replaces all missions by this one offer. The mission is returned so that a test can change it
  // and publish it again.
  std::shared_ptr<missions::Mission> Run(std::vector<std::shared_ptr<missions::Objective>> cards) {
    const auto mission = MakeOffer(std::move(cards));
    UpdateMissions({mission});
    return mission;
  }
  // Fills the store with the products of the first positions.
  void Sell(int count) {
    Strings products;
    for (int i = 1; i <= count; ++i) {
      // Doubled braces come out as single ones, and {0}00 puts two zeros after the position: 3
      // gives "deal3" with 300 coins, the same amount that Free(3) pays.
      products.push_back(Format(R"({{"product_id": "deal{0}", "product_type": "bundle",)"
                                R"("awards": [{{"type": "coins", "award_data": {{"amount": {0}00}}}}]}})",
                                i));
    }
    SellProducts(Join(products, ","));
  }
  // Takes the products as JSON objects separated by commas, without the brackets around them, for
  // products that Sell cannot describe.
  void SellProducts(const std::string& products) {
    _payments->Store().UpdateStore(api::Read<api::payments::CatalogData>(
                                       R"({"catalogs": [{"type": "rolling_offer", "products": [)" + products + "]}]}"),
                                   {});
  }

  RollingOfferHomeView& OpenHome() {
    return _stage.OpenView<RollingOfferHomeView>(views::ViewDefinitions::RollingOfferHomeView,
                                                 {.Payload = views::Payload(RollingOfferHomeViewPayload{"lobby"})});
  }
  // Looks up the view that is on top of the home view's layer now, which need not be the one that
  // OpenHome returned. Some view must be open there, and the cast throws if it is of another type.
  RollingOfferHomeView& CurrentHome() {
    auto& layer = Get<views::IViewManager>().GetLayer(views::ViewDefinitions::RollingOfferHomeView->LayerId);
    return dynamic_cast<RollingOfferHomeView&>(*layer.CurrentView());
  }
  bool IsOpen(const views::CataloguedView& view) { return _stage.Views().IsViewOpen(*view); }
  bool IsLoading() { return _stage.States().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
  // Those with a popup. The others only reach the monitoring.
  Strings Reported() {
    Strings reported;
    for (const auto& each : _stage.Errors().Reports) {
      if (each.Severity == errors::ErrorSeverity::Major) reported.push_back(each.Reported.Description);
    }
    return reported;
  }
  // Two hours are enough to pass the one hour that MakeOffer grants. The clock is never set back,
  // so later offers start from the new time.
  void Expire() { _clock->Clock.Resync(_clock->Clock.Now() + TimeSpan::FromHours(2)); }

  // Declared first and so destroyed last, after the fixture has let go of its own references to
  // the doubles.
  views::ViewStage _stage;
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  const std::shared_ptr<rewards::HeldRewardsApi> _api = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<OfferMissions> _missions = Make<OfferMissions>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<app::FakeServerTimeProvider> _clock = Make<app::FakeServerTimeProvider>();
  const std::shared_ptr<store::ScriptedPayments> _payments = Make<store::ScriptedPayments>();
  const std::shared_ptr<OfferStore> _store = Make<OfferStore>();
  const std::shared_ptr<OfferNeighbours> _neighbours = Make<OfferNeighbours>();
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = Make<analytics::RecordingAnalytics>();
};

}  // namespace qs::offers
