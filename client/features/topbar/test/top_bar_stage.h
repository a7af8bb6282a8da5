/*
 * Sets up a screen with the top bar for tests, on top of the general view stage. The constructor
 * binds the fakes and the installers and then publishes the player's first balances. Show adds the
 * bar's own installer and opens a screen, so a test can still change fakes and bind presenters
 * between the two. What the bar asks of other features ends up as text in Core::Calls, which the
 * missions hub shares.
 */
#pragma once

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/enum_name.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/app/ab_test_model.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/missions/testing/fake_missions_hub.h"
#include "client/features/missions/testing/fake_missions_model.h"
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/shop/testing/fake_shop_offers.h"
#include "client/features/shop/testing/idle_open_shop_commands.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/topbar/top_bar_container_view.h"
#include "client/features/topbar/ui/top_bar_view.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/testing/fake_extra_tiers_frenzy_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/open_view_based_on_orientation_command.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::topbar {

// The smallest screen that can hold the bar. ShowBar opens it in the place of the lobby.
class ScreenWithBar final : public views::RootView {
 public:
  Ref<TopBarContainerView> TopBar{"_topBar"};
};

// Fakes some of the bar's dependencies, which the test controls or observes.
class Core final : public Object,
                   public app::IABTestModel,
                   public analytics::IQsAnalyticsModel,
                   public seasons::IOpenSeasonsViewCommand,
                   public shop::IdleOpenShopCommands,
                   public views::IOpenViewBasedOnOrientationCommand {
 public:
  const app::AbTests& ABTests() const override { return _none; }
  // The group asked for is ignored: the flag alone decides, and other experiments are off.
  bool IsExperimentEnabled(std::string_view name, std::string_view) const override {
    return IsRedesigned && name == "top_bar_redesign";
  }

  void LogMissionsFromTopbar() override { Calls.push_back("missions shown"); }
  void LogRewardsFromTopbar() override { Calls.push_back("rewards shown"); }
  void LogProfileFromTopbar() override { Calls.push_back("profile shown"); }

  void Execute(app::UIState tab, bool closePopups, app::UIState from, std::string location) override {
    // The location follows without a separator. Missions opened from None with an empty location
    // and no popups to close reads "Missions from None".
    Calls.push_back(EnumName(tab) + " from " + EnumName(from) + location + (closePopups ? ", closing popups" : ""));
  }

  void OpenDefault() override { Calls.push_back("shop"); }

  // Imitates the question whether to turn the device. In landscape the action runs at once and
  // leaves no entry of its own. In portrait it waits until the test calls Confirm.
  void Execute(Action proceed, bool shouldClose) override {
    if (!IsPortrait) return proceed();
    Calls.push_back(shouldClose ? "ask and close" : "ask");
    // Replaces an action that is still waiting, so after two questions only the second can be
    // answered.
    Confirm = std::move(proceed);
  }

  // Set this before ShowBar and leave it: Points also reads it to decide which text to look at.
  bool IsRedesigned = false;
  bool IsPortrait = false;
  Action Confirm;
  std::vector<std::string> Calls;

 private:
  app::AbTests _none;
};

struct TiersAndItems final : Object, rewards::FakeTierRewardsModel, rewards::FakeAllocatedItemsModel {};

struct Shop final : Object, shop::FakeShopOffers {};

// For members that the bar has no reason to call. A call fails the test with an exception instead
// of returning an invented value, and [[noreturn]] lets those members do without a return
// statement.
[[noreturn]] inline void NobodyAsks() { throw InvalidOperationException("nobody asks"); }

// One object plays the season, its assets and the milestone notifications. Interfaces names what
// AsAllInterfaces binds it as.
struct FakeSeasons final : Object,
                           seasons::FakeSeasonModel,
                           seasons::FakeSeasonAssets,
                           notifications::IMilestoneNotificationModel {
  using Interfaces = TypeList<ISeasonModel, ISeasonAssetsDownloadManager, IMilestoneNotificationModel>;
  using Tier = std::shared_ptr<rewards::RewardTier>;

  std::deque<Tier>& PendingTierUpgrades() override { NobodyAsks(); }
  void Startup() override {}
  void InvokeNotificationPresented(std::shared_ptr<notifications::MilestoneNotification>) override {}
  void ResetLastCompletedMilestone() override {}
};

// One object plays both the slot game and the missions, so a test can raise spins and objective
// updates on the same fake.
struct FakeGame final : Object, slots::FakeUnifiedPlayer, missions::FakeMissionsModel {
  using Interfaces = TypeList<IUnifiedPlayer, IMissionsModel>;

  Rectangle RenderRect() const override { return Area; }
  bool IsPlaying() const override { NobodyAsks(); }
  bool IsAutoPlaying() const override { NobodyAsks(); }

  // In pixels, measured from the top of the screen. A test sets it before it shows the screen.
  Rectangle Area;
};

// Has the real wallets and collection animation. The other features are fakes that have nothing to show at first.
class TopBarStage : public views::ViewStage {
 public:
  // The members below are initialized before this body runs, so the fakes exist when they are
  // bound. Bindings come first, then Composition::Initialize, then the balances.
  TopBarStage() {
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({})});
    // The bar counts as enabled from the start, so a test that does not care about it need not
    // enter a state.
    States().Properties.Set(std::make_shared<app::StateProperties>(app::StateProperties{.IsTopbarEnabled = true}));
    Container().Instance(_router).As<network::IDataRouterService>();
    Container()
        .Instance(Around)
        .As<app::IABTestModel, analytics::IQsAnalyticsModel, seasons::IOpenSeasonsViewCommand, shop::IOpenShopCommands,
            views::IOpenViewBasedOnOrientationCommand>();
    Container().Instance(Rewards).As<rewards::ITierRewardsModel, rewards::IAllocatedItemsModel>();
    Container().Instance(Game).AsAllInterfaces();
    Container().Instance(Season).AsAllInterfaces();
    Container().Instance(Frenzy).AsAllInterfaces();
    Container().Instance(Hub).AsAllInterfaces();
    Container().Instance(Offers).As<shop::IShopSalesModel, shop::IDripPackageModel>();
    wallet::OrbSources::BindTo(Container());
    for (const char* each :
         {"WalletInstaller", "TimeManager", "TopbarModel", "ZarnelBoostsModel", "CollectionAnimationModel"}) {
      // These slots supply the real parts. They are bound before Composition::Initialize, like the
      // fakes.
      app::BindSlot(Container(), each);
    }
    Composition::Initialize(Container());
    // Tests count on these numbers: the 300 zarnel are the points that the bar shows at first.
    Backend(1000, 20, 300);
  }

  // Sets the player's server balances.
  void Backend(std::int64_t coins, std::int64_t gems, std::int64_t zarnel, std::int64_t diamonds = 0) {
    // For "coins" and 1000 this gives {"type": "coins", "value": 1000}. The type is not escaped,
    // so it must be a plain word.
    const auto entry = [](const char* type, std::int64_t value) {
      return std::string(R"({"type": ")") + type + R"(", "value": )" + std::to_string(value) + "}";
    };
    _router->Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(R"({"currencies": [)" + entry("coins", coins) + "," + entry("gems", gems) + "," +
                                       entry("zarnel", zarnel) + "," + entry("diamonds", diamonds) + "]}"));
  }
  wallet::IWalletsModel& Wallets() { return Container().Get<wallet::IWalletsModel>(); }

  template <class Screen>
  Screen& Show(const views::CataloguedView& as, Growth growth = Growth::Full) {
    // Bound here and not in the constructor, and just once, since a test may show several screens.
    if (!Presenters().HasBind(ComponentType::Of<TopBarView>())) app::BindSlot(Container(), "TopBarInstaller");
    // A presenter that the test has bound before is kept. Otherwise the screen gets one that does
    // nothing of its own.
    if (!Presenters().HasBind(ComponentType::Of<Screen>())) Presenters().Bind<Screen, views::BasePresenter<Screen>>();
    Bundles().Add(as->LandscapeAssetPath, GrowTemplate<Screen>(growth));
    auto& screen = OpenView<Screen>(as);
    // Gives the new screen a frame before the test looks at it.
    Step();
    return screen;
  }
  TopBarView& ShowBar(Growth growth = Growth::Full) {
    // Remembered for CloseBar, which therefore needs a ShowBar before it.
    _screen = &Show<ScreenWithBar>(views::ViewDefinitions::Lobby, growth);
    return *_screen->Owner().GetInChildren<TopBarView>();
  }
  // The bar's objects live until the end of the frame.
  void CloseBar() { Views().CloseView(*_screen); }

  std::string Points(TopBarView& bar) const {
    return Around->IsRedesigned ? TextOf(bar.WidgetController->ZarnelCurrency()) : TextOf(bar.QuellstarBalanceText);
  }

  // Must stay above Hub, whose initializer uses the log in it.
  const std::shared_ptr<Core> Around = Make<Core>();
  const std::shared_ptr<missions::FakeMissionsHub> Hub = Make<missions::FakeMissionsHub>(Around->Calls);
  const std::shared_ptr<TiersAndItems> Rewards = Make<TiersAndItems>();
  const std::shared_ptr<Shop> Offers = Make<Shop>();
  const std::shared_ptr<FakeSeasons> Season = Make<FakeSeasons>();
  const std::shared_ptr<FakeGame> Game = Make<FakeGame>();
  const std::shared_ptr<zarnel::FakeExtraTiersFrenzyModel> Frenzy = Make<zarnel::FakeExtraTiersFrenzyModel>();

 private:
  const std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  Handle<ScreenWithBar> _screen;
};

}  // namespace qs::topbar
