/*
 * Tests where a tap on a tile leads. The real command and the real tile model run together, while
 * TapResults takes the place of every destination and writes down which one was reached. Tap
 * stores an offer, taps it and returns the calls of that tap alone. The tests then look at the
 * reports of the item and at whether the offer is still on its tile.
 */
#include "client/features/crm/crm_tile_clicked_command.h"
#include "api/payments/records.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/crm/details/request_app_tracking_permission_command.h"
#include "client/features/crm/game_ui_crm_command.h"
#include "client/features/crm/payment_complete/payment_complete_location_model.h"
#include "client/features/crm/routing/test/crm_routing_test.h"
#include "client/features/crm/show_crm_command.h"
#include "client/features/marketing/show_ads_with_rewards_command.h"
#include "client/features/shop/webstore/app_charge_web_checkout_command.h"
#include "client/features/store/process_payment_command.h"
#include "client/features/store/testing/idle_store_model.h"
#include "client/gui/views/interaction_manager.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;

// Kept apart from TapResults because an Execute without arguments exists there too. One override
// would serve both interfaces, and the requests could not be told apart.
struct TestTracking final : Object, IRequestAppTrackingPermissionCommand {
  void Execute() override { ++Requests; }
  int Requests = 0;
};

// Where a tap can lead.
struct TapResults final : Object,
                          ICrmProcessEndLocationCommand,
                          IGameUiCrmCommand,
                          IPaymentCompleteLocationModel,
                          IShowCrmCommand,
                          IWaitForCrmCommand,
                          account::ILoginToSocialAccountsCommand,
                          marketing::IShowAdsWithRewardsCommand,
                          shop::IAppChargeWebCheckoutCommand,
                          store::IProcessPaymentCommand,
                          store::IdleStoreModel,
                          views::IInteractionManager {
  using Interfaces =
      TypeList<ICrmProcessEndLocationCommand, IGameUiCrmCommand, IPaymentCompleteLocationModel, IShowCrmCommand,
               IWaitForCrmCommand, ILoginToSocialAccountsCommand, IShowAdsWithRewardsCommand,
               IAppChargeWebCheckoutCommand, IProcessPaymentCommand, IStoreModel, IInteractionManager>;
  using Target = std::shared_ptr<api::crm::ICrmTarget>;

  void Execute() override {}
  // The id and the location are joined without a space: "a" and "crm_tile" give "go from
  // acrm_tile". A null target is recorded as "go nowhere".
  void Execute(Target target, std::string offerId, std::string location) override {
    Calls.push_back((target ? "go from " : "go nowhere from ") + offerId + location);
  }
  const Target& EndLocation() const override { return _endLocation; }
  // Kept so that a purchase can check below that the location was set before it began.
  void SetEndLocation(Target location) override { _endLocation = std::move(location); }
  void StartPurchase() override {}
  // Stores the callback instead of running it, so that the test decides when the popup appears, or
  // that it never does.
  void Execute(std::shared_ptr<ICrmItem>, std::shared_ptr<Texture> texture, Action onShow) override {
    Calls.push_back(texture ? "popup" : "popup without its picture");
    OnShow = std::move(onShow);
  }
  // Records only how many targets are to be awarded, which is what tells the choices of a multiple
  // target apart.
  void Execute(CrmClickResult click) override {
    Calls.push_back("wait for " + std::to_string(click.TargetsToAward.size()));
  }
  std::shared_ptr<IPromise<std::shared_ptr<const account::SignInResponse>>> Execute(account::AccountType) override {
    Calls.push_back("sign in");
    return nullptr;
  }
  std::shared_ptr<IPromise<marketing::WatchAdResponse>> Execute(const std::string& placement) override {
    Calls.push_back("ad " + placement);
    return nullptr;
  }
  void Execute(const CrmStoreProduct& product) override { Calls.push_back("web store " + product.Product->ProductId); }
  // Says "buy" only if the history is cleared and an end location is already set, so a wrong order
  // of steps in the command shows up as a different text.
  void Execute(std::shared_ptr<store::IStoreTransactionProcessor>, bool clearsHistory, bool) override {
    Calls.push_back(clearsHistory && _endLocation ? "buy" : "buy wrongly");
  }
  bool IsResumptionRequired() const override { return HasUnfinishedPurchase; }
  // Counts up and down, so 0 means that each start was matched by one end, and a second end would
  // make it negative.
  void BeginLoadingProcess(bool) override { ++LoadingProcesses; }
  void EndLoadingProcess() override { --LoadingProcesses; }
  void BeginInputBlocking() override {}
  void EndInputBlocking() override {}

  std::vector<std::string> Calls;
  Action OnShow;
  int LoadingProcesses = 0;
  bool HasUnfinishedPurchase = false;

 private:
  Target _endLocation;
};

class CrmTileClickedCommandTest : public CrmRoutingTest {
 protected:
  CrmTileClickedCommandTest() {
    app::BindSlot(*container, "CrmTileClickedCommand");
    // Override is needed because the installer has already bound some of these interfaces, such as
    // IShowCrmCommand, to the real commands.
    container->Instance(_results).AsAllInterfaces().Override();
    container->Instance(_tracking).As<IRequestAppTrackingPermissionCommand>();
    // Comes last, when the fakes and overrides are in place.
    Start();
  }

  // Stores an offer with the target on the tile, and taps it.
  std::vector<std::string> Tap(const std::string& target, int pictures = 1) {
    _item = Crm("a", R"("type": "image_tile", "tile_id_target": "offers")", target, pictures);
    // Each tap uses the same offer id, and a tile refuses an id that it already holds. Without
    // this, an offer left over from the previous tap would be tapped again.
    service->Withdraw(_item);
    service->Deliver(_item);
    // If the offer was not stored, at() throws here, so a bad setup cannot pass for a tap without
    // effect.
    container->Resolve<ICrmTileClickedCommand>()->Execute(Get<ICrmTileModel>().StoredCrms().at("offers").at(0));
    // Empties the list as well, so that the next tap starts from nothing.
    return std::exchange(_results->Calls, {});
  }
  bool IsOnTile() { return Get<ICrmTileModel>().ContainsAnyCrmForTile("offers"); }

  const std::shared_ptr<TapResults> _results = Make<TapResults>();
  const std::shared_ptr<TestTracking> _tracking = Make<TestTracking>();
  Item _item;
};

TEST_F(CrmTileClickedCommandTest, OpensThePopupOfAnOfferWithASecondPicture) {
  EXPECT_THAT(Tap(R"("coins")", 2), ElementsAre("popup"));
  // Storing the offer reports "shown" and the tap adds "clicked". The loading screen then stays up
  // until the callback runs.
  EXPECT_EQ(_item->Reports, "shown clicked");
  EXPECT_TRUE(IsOnTile());
  EXPECT_EQ(_results->LoadingProcesses, 1);
  _results->OnShow();
  EXPECT_EQ(_results->LoadingProcesses, 0);

  Tap(R"("coins")", 2);
  // Dropping the callback without running it must end the loading too. The result 0 also shows
  // that the first callback, which had already run, did not end it a second time when it was
  // replaced.
  _results->OnShow = nullptr;  // the popup failed to load
  EXPECT_EQ(_results->LoadingProcesses, 0);
}

TEST_F(CrmTileClickedCommandTest, FollowsTheTargetOfOneWithout) {
  // The end location is a field of the target, next to its type. With a single picture there is no
  // popup, so the tap awards the target at once and the offer leaves its tile.
  EXPECT_THAT(Tap(R"("coins", "end_location": {"type": "game", "game_id": 5})"), ElementsAre("wait for 1"));
  EXPECT_EQ(_item->Reports, "shown clicked");
  EXPECT_NE(Get<ICrmEndLocationModel>().EndLocation(), nullptr);
  EXPECT_FALSE(IsOnTile());
  // Left open at the end, so that each line below can add its own value. "all" awards both targets
  // and so does an unknown value, while "user_choice" awards one.
  const std::string both = R"("multiple", "targets": [{"type": "coins"}, {"type": "gems"}], "target_to_award": )";
  EXPECT_THAT(Tap(both + R"("all")"), ElementsAre("wait for 2"));
  EXPECT_THAT(Tap(both + R"("of a later version")"), ElementsAre("wait for 2"));
  EXPECT_THAT(Tap(both + R"("user_choice")"), ElementsAre("wait for 1"));
  EXPECT_FALSE(IsOnTile());

  EXPECT_THAT(Tap(R"("display_ad", "placement_name": "spot")"), ElementsAre("ad spot"));
  EXPECT_THAT(Tap(R"("facebook_connect")"), ElementsAre("sign in"));
  EXPECT_THAT(Tap(R"("game_ui", "ui_element": "piggy_bank")"), ElementsAre("go from acrm_tile"));
  // This request goes to _tracking and not to the list, hence the empty result and the separate
  // count. The offer stays on its tile.
  EXPECT_THAT(Tap(R"("idfa_permission")"), testing::IsEmpty());
  EXPECT_EQ(_tracking->Requests, 1);
  EXPECT_TRUE(IsOnTile());
}

TEST_F(CrmTileClickedCommandTest, BuysAProduct) {
  // The closing brace of the target is added by Crm, so more fields can be appended to this text.
  const std::string product = R"("product", "catalogs": [{"type": "crm", "products": [{"product_id": "p"}]}])";
  EXPECT_THAT(Tap(product), ElementsAre("buy"));
  EXPECT_THAT(Tap(product + R"(, "additional_information": [{"name": "checkout", "value": "appcharge"}])"),
              ElementsAre("web store p"));
  // A catalog without products leaves nothing to buy, and the command goes on with a null target.
  EXPECT_THAT(Tap(R"("product", "catalogs": [{"type": "crm", "products": []}])"), ElementsAre("go nowhere from a"));

  // An unfinished purchase comes first: the tap buys nothing and clears the mark of an earlier
  // attempt to resume.
  _results->HasUnfinishedPurchase = true;
  _results->SetResumptionAttempted(true);
  EXPECT_THAT(Tap(product), testing::IsEmpty());
  EXPECT_FALSE(_results->ResumptionAttempted());
}

}  // namespace
}  // namespace qs::crm
