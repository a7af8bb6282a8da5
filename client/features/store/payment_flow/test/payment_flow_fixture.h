/*
 * Sets up the payment flow for tests: a view stage with the flow's command slots, and fakes for
 * the features around it. A test opens the seller, runs its payment command with a purchase that
 * it ends itself, and then checks which popup is current, what the neighbours were asked and
 * whether something is still blocked. The container holds the same fake objects as the fixture, so
 * a value set on a fake is what the flow reads. The samples at the end build the store results
 * with which a purchase succeeds.
 */
#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "base/promise_utils.h"
#include "client/core/analytics/analytics_model.h"
#include "client/core/analytics/interaction_analytics_model.h"
#include "client/core/app/testing/fake_catalog_reload_manager.h"
#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/device/application_context.h"
#include "client/core/device/testing/fake_application_context.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/crm/payment_complete/open_up_sale_command.h"
#include "client/features/golden_cases/resume_golden_cases_command.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/liveops/testing/fake_live_ops_model.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/shop/shop_perks_model.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/store_transaction_processor.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/features/wallet/testing/fake_wallet_model.h"
#include "client/features/wallet/testing/fake_wallets_model.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/testing/slow_exit.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::store {

using views::SlowExit;
using views::ViewDefinitions;

// A screen that sells something. Like the shop, it returns from its layer's history, and owns its payment command.
class SellerView final : public views::BaseClosableView {};
class SellerPresenter final : public views::BaseClosablePresenter<SellerView> {
 public:
  // Routes the close button through CloseView, so that tapping it in a test leaves the seller as a
  // player would.
  void Initialize() override { View().CloseClicked += {this, &SellerPresenter::CloseView}; }

  // Public, so that a test can start a purchase from the presenter of an open seller. The
  // reference is valid only as long as the command lives.
  IProcessPaymentCommand& Process = Inject<IProcessPaymentCommand>();
};

struct FakeCoins final : Object, wallet::FakeWalletModel<wallet::ICoinWalletModel> {};

// The features to which a purchase leads. Records what was asked of them.
struct PaymentNeighbours final : Object,
                                 IdleStoreModel,
                                 analytics::IAnalyticsModel,
                                 analytics::IInteractionAnalyticsModel,
                                 assets::ITextureDownloadModel,
                                 crm::IOpenUpSaleCommand,
                                 device::FakeApplicationContext,
                                 golden_cases::IResumeGoldenCasesCommand,
                                 liveops::FakeLiveOpsModel,
                                 liveops::IOpenLiveOpsCommand,
                                 missions::FakeMissionsModel,
                                 rewards::FakeAllocatedItemsModel,
                                 shop::IdleOpenShopCommands,
                                 shop::IShopPerksModel,
                                 zarnel::IZarnelWheelBonusModel {
  using Interfaces =
      TypeList<IStoreModel, IAnalyticsModel, IInteractionAnalyticsModel, ITextureDownloadModel, IOpenUpSaleCommand,
               IApplicationContext, IResumeGoldenCasesCommand, ILiveOpsModel, IOpenLiveOpsCommand, IMissionsModel,
               IAllocatedItemsModel, IOpenShopCommands, IShopPerksModel, IZarnelWheelBonusModel>;
  using Result = std::shared_ptr<const TransactionResult>;

  // Goes up in StartRecording and down in StopRecording. Zero therefore means that starts and
  // stops are balanced, and a stop too many shows as a negative number.
  int Recordings = 0;  // that still run

  // Requests in the order in which they came. Some tests compare the whole list, so logging one
  // more call here can break them. StopRecording leaves no entry, it only lowers the count.
  std::vector<std::string> Calls;
  // The same purchase is handed out for each resumption, so its count of starts adds up within a
  // test. The test ends it by raising its events.
  std::shared_ptr<HeldPurchase> Resumption = Make<HeldPurchase>();
  // Makes ValidateEvent answer Expired instead of Ok, whatever the event's name. A test can flip
  // it while a popup is open, to let the event end in between.
  bool AreEventsOver = false;
  shop::ShopPerk Perk;
  // Null until a test sets it, so by default even the lookup for "item-1" finds no bonus.
  std::shared_ptr<api::bonuses::IItemConsumeBonus> WheelBonus;

  std::shared_ptr<IStoreTransactionProcessor> GetResumptionProcessor() override { return Resumption; }
  void LogPaymentResumptionStarted() override { Calls.push_back("resumption started"); }
  void StartRecording(const std::string& name, std::source_location) override {
    Calls.push_back("record " + name);
    ++Recordings;
  }
  void StopRecording() override { --Recordings; }

  std::shared_ptr<IPromise<std::shared_ptr<Texture>>> GetTexture(const std::string&) override { return nullptr; }
  // Logs the address, by which a test sees whose picture was requested, and returns a new fake
  // texture each time.
  std::shared_ptr<assets::ICachedTexture> GetCachedTexture(const std::string& url) override {
    Calls.push_back("picture " + url);
    return Make<assets::FakeCachedTexture>();
  }
  std::shared_ptr<assets::ICachedTexture> GetFreshCachedTexture(const std::string&) override { return nullptr; }
  bool IsCachedTextureInUse(const std::string&) const override { return false; }

  // The three overloads of Execute belong to different commands and differ only in their
  // parameters: a result alone is the upsale, none is golden cases, and a name with a result is an
  // event.
  void Execute(Result) override { Calls.push_back("upsale"); }

  // The task is already finished when it is returned, so the caller has nothing to wait for. The
  // same holds for Refresh and GetMissions.
  Task<bool> Execute() override {
    Calls.push_back("resume golden cases");
    return Task<bool>::FromResult(true);
  }

  Task<> Refresh() override {
    Calls.push_back("refresh events");
    return Task<>::FromResult();
  }
  liveops::EventValidationType ValidateEvent(const std::string&) const override {
    return AreEventsOver ? liveops::EventValidationType::Expired : liveops::EventValidationType::Ok;
  }
  void Execute(const std::string& eventInternalName, Result) override { Calls.push_back("event " + eventInternalName); }

  Task<> GetMissions() override {
    Calls.push_back("get missions");
    return Task<>::FromResult();
  }

  void OpenAfterDripPackagePurchase() override { Calls.push_back("shop after drip package"); }

  const shop::ShopPerk& ShopPerk() const override { return Perk; }
  bool ShouldShowShopPerkTransition() const override { return false; }
  void SetShopPerkTransitionSeen() override {}

  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonus(const std::string&) const override { return nullptr; }
  // The id must stay equal to the one that samples::Item gives its award, or a bonus set by a test
  // is not found.
  std::shared_ptr<api::bonuses::IItemConsumeBonus> GetBonusByAllocatedItem(const std::string& id) const override {
    return id == "item-1" ? WheelBonus : nullptr;
  }
};

// The payment flow on the real layers. The popups of other features are plain views, which the test closes.
class PaymentFlowFixture : public testing::Test {
 protected:
  using Result = std::shared_ptr<const TransactionResult>;

  // Registers the fakes as instances, so that the flow and the test share them. The neighbours
  // stand in for all the interfaces in their list with one object.
  PaymentFlowFixture() {
    Container& container = stage.Container();
    container.Instance(neighbours).AsAllInterfaces();
    container.Instance(reloads).As<app::ICatalogReloadManager>();
    container.Instance(coins).As<wallet::ICoinWalletModel>();
    container.Instance(stamps).As<piggybank::IPiggyBankStampsModel>();
    container.Instance(wallets).As<wallet::IWalletsModel>();
    app::BindSlot(container, "PaymentCompleteLocationModel");
    app::BindSlot(container, "ProcessPaymentCommand");
    app::BindSlot(container, "PaymentCompletionCommand");
    stage.Presenters().Bind<SellerView, SellerPresenter>();
    // The key must equal the asset path in the seller's definition below. Adding another template
    // under it replaces the seller's look for later openings.
    stage.Bundles().Add("Seller", GrowTemplate<SellerView>());
    // The loop takes pointers to the catalogue's entries, hence the double dereference. These
    // views have no presenter bound here and no close button, so a test closes them through the
    // view manager.
    for (const auto* each :
         {&ViewDefinitions::BundlePaymentCompletePopup, &ViewDefinitions::PromotionBundlePaymentCompletePopup,
          &ViewDefinitions::PiggyBankPurchaseCompletePopup, &ViewDefinitions::UpsaleResumptionPopup,
          &ViewDefinitions::ZarnelWheelPaymentResumptionPopup, &ViewDefinitions::SeasonView}) {
      stage.Bundles().Add((*each)->LandscapeAssetPath, GrowTemplate<views::ManagedView>());
    }
  }

  views::IViewLayer& Popups() { return stage.Layers().GetLayer(views::ViewLayerNames::Popups); }
  // The id of the current popup, or an empty string if the layer has none. Comparing with "" thus
  // checks that nothing is shown.
  std::string Shown() {
    const views::IManagedView* view = Popups().CurrentView();
    return view ? view->ViewDef()->ViewId : "";
  }
  bool IsOpen(const views::CataloguedView& view) { return stage.Views().IsViewOpen(*view); }

  // Returns the presenter of the view just opened, so the seller must have become the current
  // popup by the time OpenView returns.
  SellerPresenter& OpenSeller() {
    stage.OpenView(seller);
    return GetSeller();
  }
  // The popup must be the current one.
  SellerPresenter& GetSeller() {
    // The cast to a reference throws if another kind of view is current. An empty layer has no
    // view to dereference, so check first if in doubt.
    auto& view = dynamic_cast<SellerView&>(*Popups().CurrentView());
    return dynamic_cast<SellerPresenter&>(*stage.Presenters().GetPresenter(view));
  }

  // Handles the oldest report only. The callback is moved out and the report erased before the
  // call, because the callback may itself change the list of reports. The assertion leaves just
  // this method, and the calling test runs on.
  void DismissError() {
    ASSERT_FALSE(stage.Errors().Reports.empty());
    const auto callback = std::move(stage.Errors().Reports.front().Callback);
    stage.Errors().Reports.erase(stage.Errors().Reports.begin());
    callback();
  }

  // Everything that a purchase must have given back.
  void ExpectNothingBlocked() {
    // Checks the three things that a purchase holds while it runs: the block on catalogue reloads,
    // the block on restarts, and the recording. The last two are counts, so a release too many
    // fails as well.
    EXPECT_FALSE(reloads->IsBlocked);
    EXPECT_EQ(stage.Restarts().Blocks, 0);
    EXPECT_EQ(neighbours->Recordings, 0);
  }

  // Declared first and so destroyed last, after the fixture has let go of its own references to
  // the fakes.
  views::ViewStage stage;
  const std::shared_ptr<PaymentNeighbours> neighbours = Make<PaymentNeighbours>();
  const std::shared_ptr<app::FakeCatalogReloadManager> reloads = Make<app::FakeCatalogReloadManager>();
  const std::shared_ptr<FakeCoins> coins = Make<FakeCoins>();
  const std::shared_ptr<piggybank::FakePiggyBankStamps> stamps = Make<piggybank::FakePiggyBankStamps>();
  const std::shared_ptr<wallet::FakeWalletsModel> wallets = Make<wallet::FakeWalletsModel>();
  // Shares the layer with the payment popups, which therefore take its place. AddToHistory is what
  // lets the seller come back when they are gone.
  const std::shared_ptr<const views::ViewDefinition> seller =
      std::make_shared<const views::ViewDefinition>(views::ViewDefinition{.ViewId = "Seller",
                                                                          .LayerId = views::ViewLayerNames::Popups,
                                                                          .LandscapeAssetPath = "Seller",
                                                                          .PortraitAssetPath = "Seller",
                                                                          .AddToHistory = true});
};

// Results as the store gives them.
namespace samples {

using api::shared::AwardType;

// The type is set apart from the data, and nothing checks that they agree. A test can thus build
// an award whose type promises other data than it carries.
template <class T>
std::shared_ptr<api::shared::IAward> Award(AwardType type, T data) {
  auto award = std::make_shared<api::shared::TypedAward<T>>(std::make_shared<T>(std::move(data)));
  award->Type = type;
  return award;
}

inline std::shared_ptr<api::shared::IAward> Coins(std::int64_t amount) {
  return Award(AwardType::Coins, api::shared::LongValue{.Amount = amount});
}

// Each item has the same id, the one that the neighbours know. The name is optional.
inline std::shared_ptr<api::shared::IAward> Item(api::shared::AllocatedItemType type, std::string name = "") {
  api::shared::AllocatedItem item;
  item.AllocatedItemId = "item-1";
  item.ItemType = type;
  item.InternalName = std::move(name);
  return Award(AwardType::AllocatedItem, std::move(item));
}

// The event's name is fixed. A test that wants the event to be found must put one called "volcano"
// into the neighbours' events.
inline std::shared_ptr<api::shared::IAward> EventItems(int quantity) {
  return Award(AwardType::LiveopsCollectible,
               api::shared::LiveOpsCollectible{.EventInternalName = "volcano", .Quantity = quantity});
}

// Takes the result by value, so that a test can write just the fields it needs in braces, and
// shares it as const, as the events of a purchase expect.
inline std::shared_ptr<const TransactionResult> Bought(TransactionResult result) {
  return std::make_shared<const TransactionResult>(std::move(result));
}

}  // namespace samples
}  // namespace qs::store
