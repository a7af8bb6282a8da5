/*
 * Drives the top bar on a stage of fakes and checks what the player would see: usable buttons,
 * balances, badges, the sale countdown, notifications, the frenzy widget and the panel below the
 * bar. A test changes a fake, lets frames or seconds pass with Step or Wait, and reads the view's
 * fields. Taps and presenters write to one shared log, which Calls() returns and empties, so an
 * expectation on it covers just what happened since the last look. Whatever the bar must find when
 * it opens has to be set before ShowBar.
 */
#include <gmock/gmock.h>

#include "client/features/account/profile_view_tab_type.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/objective.h"
#include "client/features/rewards/reward.h"
#include "client/features/topbar/test/top_bar_stage.h"
#include "client/features/topbar/top_bar_panel_view.h"
#include "client/gui/views/payload.h"
#include "engine/graphics/texture.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/scoped_stand_in.h"

namespace qs::topbar {
namespace {

using app::UILayer;
using app::UIState;
using seasons::SeasonsViewState;
using testing::ElementsAre;
using wallet::CurrencyType;
template <class T>
using Value = collections::MutableBindableProperty<T>;

// Takes the place of the profile screen's presenter and checks the tab that the screen is opened
// with.
struct ProfilePresenter final : views::BasePresenter<views::IRootView>,
                                views::IPayloadReceiver<account::ProfileViewTabType> {
  void SetPayload(account::ProfileViewTabType tab) override { EXPECT_EQ(tab, account::ProfileViewTabType::Profile); }
};

struct Clock final : widgets::BaseDisplayTimer {
  void SetTime(TimeSpan time) override { Seconds = time.TotalSeconds(); }
  // Starts at -1, so that a reading of 0 proves that the bar has set the time.
  double Seconds = -1;
};
// The cast throws std::bad_cast for a timer that is not a Clock, so this needs _clocks to be in
// force.
double SecondsOn(const widgets::BaseDisplayTimer& timer) { return dynamic_cast<const Clock&>(timer).Seconds; }

struct FrenzyPresenter final : views::BasePresenter<zarnel::FrenzyTopbarWidget> {
  void Initialize() override { Calls.push_back("frenzy begins"); }
  void Dispose() override { Calls.push_back("frenzy ends"); }
  // Refers to the log of the stage, so these entries keep their order among those of the buttons.
  // Calls() empties the vector in place, which leaves the reference valid.
  std::vector<std::string>& Calls = Inject<Core>().Calls;
};

class TopBarFeatures : public testing::Test {
 protected:
  // Declared before _stage, hence constructed before it and destroyed after it: the replacement
  // covers the whole life of the stage.
  const ScopedStandIn<widgets::BaseDisplayTimer, Clock> _clocks;

  void Enter(UILayer layer, UIState location, bool isBarEnabled = true) {
    // Makes a new object on each call, so entering the same layer and location again still sets a
    // different pointer. The ticket test relies on this when it enters FrenzyIntro twice.
    _stage.States().Properties.Set(std::make_shared<app::StateProperties>(
        app::StateProperties{.IsTopbarEnabled = isBarEnabled, .Location = location, .Layer = layer}));
  }
  std::vector<std::string> Calls() { return std::exchange(_stage.Around->Calls, {}); }
  // Finds the widget upwards from the currency text that is in use now. Another widget takes its
  // place on a switch, so ask again instead of keeping the reference.
  static TopBarZarnelPointsWidget& WidgetOf(TopBarView& bar) {
    return *bar.WidgetController->ZarnelCurrency().Owner().GetInParents<TopBarZarnelPointsWidget>();
  }
  static bool ShowsFrenzy(TopBarView& bar) { return *WidgetOf(bar).WidgetType == TopBarWidgetType::Frenzy; }
  static bool ShowsBadge(TopBarView& bar) { return bar.UncollectedRewardWidget->Badge->Owner().IsActive(); }

  TopBarStage _stage;
};

TEST_F(TopBarFeatures, LeadToTheirScreens) {
  // Looked up by name, which needs no declaration of the view here. The binding must exist before
  // the button opens the screen.
  _stage.Presenters().Bind(*ComponentType::Find("ProfileView"),
                           [](Container& container) { return container.Create<ProfilePresenter>(); });
  TopBarView& bar = _stage.ShowBar();
  _stage.Tap(bar.BuyButtonDefault);
  _stage.Tap(bar.MissionsButton);
  EXPECT_THAT(Calls(), ElementsAre("shop", "Missions from None", "missions shown"));

  _stage.Hub->IsOn = true;
  _stage.States().UpdateState(UIState::ZarnelStrikes, true);
  _stage.Tap(bar.RewardsButton);
  EXPECT_THAT(Calls(), ElementsAre("mission_zarnel_top_bar in lobby", "Rewards from ZarnelStrikes", "rewards shown"));

  _stage.Around->IsPortrait = true;
  // In portrait the actions do not run at once. Confirm holds just the latest, which is that of
  // the profile button, so "profile shown" is the one entry that follows.
  _stage.Tap(bar.MissionsButton);
  _stage.Tap(bar.ProfileButton);
  EXPECT_THAT(Calls(), ElementsAre("mission_top_bar in lobby", "ask and close", "ask"));
  _stage.CloseBar();
  _stage.Step();
  // The answer comes after the bar has closed and a frame has passed, so the action must work
  // without the bar. It is moved out of Confirm before it runs.
  std::exchange(_stage.Around->Confirm, {})();
  EXPECT_THAT(Calls(), ElementsAre("profile shown"));
  _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*views::ViewDefinitions::ProfileView); });
}

TEST_F(TopBarFeatures, DecideWhichButtonsCanBeUsed) {
  FakeSeasons& seasons = *_stage.Season;
  seasons.Tab.Set(SeasonsViewState::Missions);
  TopBarView& bar = _stage.ShowBar();
  // Gives one mark for each button, in the order shop, shop, profile, missions, rewards. While the
  // missions tab is open the fourth is off, hence "+++-+".
  const auto usable = [&] {
    std::string marks;
    for (const auto& each : {bar.ShopButtons[0], bar.ShopButtons[2], Handle<Button>(bar.ProfileButton),
                             Handle<Button>(bar.MissionsButton), Handle<Button>(bar.RewardsButton)}) {
      marks += each->IsInteractable() ? '+' : '-';
    }
    return marks;
  };
  const auto points = [&] { return bar.RewardsButtonArrowAnimator->GetBool("IsOpen"); };
  EXPECT_EQ(usable(), "+++-+");
  seasons.Tab.Set(SeasonsViewState::Rewards);
  EXPECT_EQ(usable(), "++++-");

  Enter(UILayer::Screen, UIState::Rewards);
  EXPECT_FALSE(points()) << "only when the bar is switched on or off";
  Enter(UILayer::Screen, UIState::Rewards, false);
  EXPECT_EQ(usable(), "-----");
  EXPECT_FALSE(bar.EnabledStateAnimatorController->GetBool("IsTopBarEnabled"));
  EXPECT_TRUE(points());
  // This switches the bar on again, but on the popup layer, where the arrow must keep its
  // direction. The next line switches it off on a screen other than Rewards, and the arrow turns
  // back.
  Enter(UILayer::Popup, UIState::Popup);
  EXPECT_TRUE(points());
  Enter(UILayer::Screen, UIState::Missions, false);
  EXPECT_FALSE(points());
}

TEST_F(TopBarFeatures, ShowTheSeasonsPointsAndLetGoOfTheSeasonThatTheyFollowed) {
  FakeSeasons& seasons = *_stage.Season;
  const auto first = std::make_shared<seasons::SeasonInfo>();
  seasons.Current.Set(first);
  TopBarView& bar = _stage.ShowBar();
  // Has no effect until Overrides is set, so the 300 from the wallet stays.
  first->OverrideZarnelBalance.Set(200);
  EXPECT_EQ(_stage.Points(bar), "300");

  seasons.Overrides.Set(true);
  _stage.Wait(0.5f);
  // The text is on its way from 300 down to 200. The next target, 400, arrives during this count,
  // and the text must still end there.
  EXPECT_THAT(bar.QuellstarBalanceText->CurrentBalance(), testing::AllOf(testing::Gt(200), testing::Lt(300)));
  first->OverrideZarnelBalance.Set(400);
  _stage.Wait(1.5f);
  EXPECT_EQ(_stage.Points(bar), "400");
  seasons.Overrides.Set(false);
  // Read without a wait: the return to the wallet's balance is not counted out.
  EXPECT_EQ(_stage.Points(bar), "300");

  // A second Initialize subscribes to the season that is current by then.
  const auto second = std::make_shared<seasons::SeasonInfo>();
  seasons.Current.Set(second);
  _stage.Presenters().GetPresenter(bar)->Initialize();
  EXPECT_EQ(first->OverrideZarnelBalance.OnChange.Count(), 0u);
  EXPECT_EQ(second->OverrideZarnelBalance.OnChange.Count(), 1u);

  // The current season changes once more before the bar closes. Closing must therefore release the
  // season that the bar followed, not the one that is current by then.
  seasons.Current.Set(first);
  _stage.CloseBar();
  EXPECT_EQ(second->OverrideZarnelBalance.OnChange.Count(), 0u);
}

TEST_F(TopBarFeatures, ShowBadges) {
  FakeSeasons& seasons = *_stage.Season;
  _stage.Rewards->Uncollected.Set(2);
  _stage.Rewards->ShownTier.Set(std::make_shared<rewards::RewardTier>());
  TopBarView& bar = _stage.ShowBar();
  EXPECT_TRUE(ShowsBadge(bar));
  _stage.Rewards->Uncollected.Set(0);
  EXPECT_FALSE(ShowsBadge(bar));
  // The reward that is his at once comes first, while the badge is off, to show that it does not
  // turn it on. The other one then does.
  for (const bool isHisAtOnce : {true, false}) {
    seasons.RewardReceived(std::make_shared<rewards::Reward>(1, rewards::RewardType::Coins, isHisAtOnce));
    EXPECT_EQ(ShowsBadge(bar), !isHisAtOnce);
  }

  EXPECT_FALSE(bar.ProfileBadge->Owner().IsActive());
  const auto badge = seasons.Badge = Sprite::Of(Texture::White());
  seasons.BadgesUpdated();
  // The fake offers no sprite any more when the tier goes away, so the bar must have kept the one
  // it got at BadgesUpdated.
  seasons.Badge = nullptr;
  _stage.Rewards->ShownTier.Set(nullptr);
  EXPECT_TRUE(bar.ProfileBadge->Owner().IsActive());
  EXPECT_EQ(bar.ProfileBadge->GetSprite(), badge);

  _stage.Rewards->SetItems({api::Read<api::shared::AllocatedItem>(R"({"item_type": "zarnel_multiplier"})")});
  EXPECT_TRUE(bar.FXAnimator->GetBool("IsBoosterEnabled"));
}

TEST_F(TopBarFeatures, ChooseTheBuyButtonAndCountTheSaleDown) {
  shop::FakeShopOffers& offers = *_stage.Offers;
  TopBarView& bar = _stage.ShowBar();
  // Lists what is active in a fixed order and ends with the seconds on the clock, as in "sale
  // timer 60".
  const auto shown = [&] {
    return std::string(bar.BuyButtonDefault->IsActive() ? "default " : "") +
           (bar.BuyButtonGold->IsActive() ? "gold " : "") + (bar.BuyButtonSale->IsActive() ? "sale " : "") +
           (bar.BuyButtonDripRewardMarker->IsActive() ? "marker " : "") +
           (bar.SaleTimerContainer->IsActive() ? "timer " : "") + Format("{0}", SecondsOn(*bar.SaleTimeDisplay));
  };
  EXPECT_EQ(shown(), "default 0");
  offers.Sale = std::make_shared<shop::FakeOffer>();
  offers.SalesUpdated();
  // The package alone would bring up the gold button and its marker, as the end of this test
  // shows. While there is a sale, the sale button wins.
  offers.Package = std::make_shared<shop::FakeOffer>();
  offers.DripPackageChanged();
  EXPECT_EQ(shown(), "sale 0");

  offers.Sale->SecondsLeft = 60;
  // An update of the player's items is enough to make the bar look at the sale again and start the
  // timer.
  _stage.Rewards->OnItemsUpdated();
  EXPECT_EQ(shown(), "sale timer 60");
  // The time is read anew in each frame and does not go below 0. Once it has run out the countdown
  // is over: a later 30 still shows 0.
  for (const auto& [left, expected] : {std::pair(59, "sale timer 59"), {-1, "sale timer 0"}, {30, "sale timer 0"}}) {
    offers.Sale->SecondsLeft = left;
    _stage.Step();
    EXPECT_EQ(shown(), expected);
  }

  offers.Sale = nullptr;
  offers.SalesUpdated();
  EXPECT_EQ(shown(), "gold marker 0");
}

TEST_F(TopBarFeatures, TellOfProgressWhenTheSpinHasEnded) {
  using Targets = std::vector<missions::ObjectiveTarget>;
  FakeGame& game = *_stage.Game;
  TopBarView& bar = _stage.ShowBar();
  // Makes the trigger raise an event that the listener below can count.
  AnimatorScript::Add(AnimatorStimulus::Trigger("FireNotification"), "Fired");
  int effects = 0;
  bar.FxControllerAnimator->AddListener("Fired", [&] { ++effects; });

  const auto objective = [](const Targets& targets) {
    auto made = std::make_shared<missions::Objective>();
    for (const auto& each : targets) made->Targets.push_back(std::make_shared<missions::ObjectiveTarget>(each));
    return made;
  };
  const auto move = [&](const Targets& from, const Targets& to) {
    game.ObjectivesUpdated({{objective(from), objective(to)}});
  };
  // Returns the number of notifications since the last count and starts again from 0. They are
  // given two frames to appear after the spin.
  const auto spin = [&] {
    game.SpinEnded({});
    _stage.Step(2);
    return std::exchange(effects, 0);
  };
  const auto of = [](std::int64_t value, std::optional<std::int64_t> target) {
    return missions::ObjectiveTarget{.Value = value, .TargetValue = target};
  };

  // Going from 0 to 1 of 10 is progress. The value without a target does not count, and the list
  // may have become shorter. The empty update that follows must not cancel the notification.
  move({of(0, {}), of(0, 10), of(0, 10)}, {of(9, {}), of(1, 10)});
  game.ObjectivesUpdated({});
  EXPECT_EQ(spin(), 1);
  // The notification is used up by the first spin.
  EXPECT_EQ(spin(), 0);
  move({of(0, 10)}, {of(1, 10)});
  // Replaces the result of the update before it, although that one had progress. Here 9 of 1000 is
  // too little, a target of 0 must do no harm, and the last objective target is gone.
  move({of(0, {}), of(0, 1000), of(0, 0), of(0, 10)}, {of(9, {}), of(9, 1000), of(0, 0)});
  EXPECT_EQ(spin(), 0);

  game.PlayStarted();
  // A value that falls from 5 to 1 is reported too. During a play the news waits for PlayEnded,
  // with no SpinEnded needed.
  move({of(5, 10)}, {of(1, 10)});
  EXPECT_FALSE(bar.CurrencyDisplayAnimator->GetBool("ShouldToggle"));
  game.PlayEnded();
  _stage.Step(2);
  EXPECT_EQ(effects, 1);
  EXPECT_TRUE(bar.CurrencyDisplayAnimator->GetBool("ShouldToggle"));
}

TEST_F(TopBarFeatures, GiveEveryFrenzyAWidgetThatLives) {
  auto& frenzy = *_stage.Frenzy;
  _stage.Presenters().Bind<zarnel::FrenzyTopbarWidget, FrenzyPresenter>();
  _stage.Around->IsRedesigned = true;
  frenzy.IsActive.Set(true);
  TopBarView& bar = _stage.ShowBar();
  EXPECT_THAT(Calls(), ElementsAre("frenzy begins"));
  EXPECT_EQ(_stage.Points(bar), "300");
  EXPECT_EQ(SecondsOn(*WidgetOf(bar).Timer), 90);

  frenzy.IsActive.Set(false);
  frenzy.HasEnded.Set(true);
  EXPECT_TRUE(ShowsBadge(bar));
  // The widget outlives its frenzy by about 5 seconds: it is still there after 4.9 and gone after
  // 5.1.
  _stage.Wait(4.9f);
  EXPECT_TRUE(ShowsFrenzy(bar));
  _stage.Wait(0.2f);
  EXPECT_FALSE(ShowsFrenzy(bar));
  EXPECT_EQ(bar.WidgetController->WidgetContainer->ChildCount(), 0);
  EXPECT_EQ(_stage.Points(bar), "300");
  _stage.Tap(bar.WidgetController->RewardsButton());
  EXPECT_THAT(Calls(), ElementsAre("frenzy ends", "Rewards from None", "rewards shown"));

  // Starts a count from 300 to 1300, so that the next frenzy begins while the number is moving.
  // The new widget must take over the number that is shown, not jump to either end.
  _stage.Wallets().IncrementDisplayBalance(CurrencyType::Zarnel, 1000);
  _stage.Wait(0.5f);
  EXPECT_TRUE(bar.WidgetController->FXAnimator().GetBool("IsUpdatingZarnel"));
  const std::string midway = _stage.Points(bar);
  frenzy.IsActive.Set(true);
  EXPECT_EQ(_stage.Points(bar), midway);
  _stage.Step();
  _stage.Tap(bar.WidgetController->RewardsButton());
  EXPECT_THAT(Calls(), ElementsAre("frenzy begins", "Rewards from None", "rewards shown"));
  // HasEnded has been true since the first frenzy, so the widget's removal cannot depend on that
  // value changing again.
  frenzy.IsActive.Set(false);
  _stage.Wait(5.1f);
  EXPECT_FALSE(ShowsFrenzy(bar)) << "also if the player has not been told of the first one's end";

  frenzy.HasEnded.Set(false);
  frenzy.IsActive.Set(true);
  // Leaves a removal pending when the bar closes. After 6 more seconds the log may hold just one
  // end for this frenzy.
  frenzy.HasEnded.Set(true);
  _stage.CloseBar();
  _stage.Wait(6);
  EXPECT_THAT(Calls(), ElementsAre("frenzy ends", "frenzy begins", "frenzy ends"));
}

TEST_F(TopBarFeatures, LiftTheFrenzyWidgetWhileItsTicketIsOffered) {
  auto& frenzy = *_stage.Frenzy;
  _stage.Around->IsRedesigned = true;
  TopBarView& bar = _stage.ShowBar();
  ZarnelPointsWidgetController& widgets = *bar.WidgetController;
  Enter(UILayer::Popup, UIState::FrenzyIntro);
  EXPECT_FALSE(ShowsFrenzy(bar));

  frenzy.HasTicket = true;
  // Entered again because HasTicket is a plain field of the fake, which tells nobody that it has
  // changed.
  Enter(UILayer::Popup, UIState::FrenzyIntro);
  EXPECT_TRUE(ShowsFrenzy(bar) && widgets.WidgetCanvas->OverridesSorting());
  EXPECT_FALSE(widgets.RewardsButton().IsInteractable());
  EXPECT_EQ(SecondsOn(*WidgetOf(bar).Timer), 90);
  // The end of an earlier frenzy must not take away the widget that presents the next one.
  frenzy.HasEnded.Set(true);  // the one before
  _stage.Wait(5.1f);
  EXPECT_TRUE(ShowsFrenzy(bar));

  Enter(UILayer::Root, UIState::Lobby);
  EXPECT_FALSE(ShowsFrenzy(bar) || widgets.WidgetCanvas->OverridesSorting());
  EXPECT_TRUE(widgets.RewardsButton().IsInteractable());
  // No widget belongs to the value 2, and the switch must refuse it.
  EXPECT_THROW(widgets.SwitchWidget(static_cast<TopBarWidgetType>(2)), ArgumentOutOfRangeException);
}

class GameScreen final : public views::RootView {
 public:
  Ref<TopBarPanelView> Panel{"_panel"};
};

TEST_F(TopBarFeatures, MoveAGamesScreenByWhatTheBarLeavesFree) {
  FakeGame& game = *_stage.Game;
  _stage.Screen().Resize(2160, 3840);  // two pixels per unit; the bar is 100 units high
  game.Area = {0, 500, 2160, 3000};
  TopBarPanelView& panel = *_stage.Show<GameScreen>(views::ViewDefinitions::Lobby).Panel;
  // The area begins 500 pixels from the top, which is 250 units. Less the 100 of the bar, this
  // leaves 150, and the filler gets the same height.
  EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, -150);
  EXPECT_FLOAT_EQ(panel.SpaceFillerTransform->Size().Y, 150);

  panel.Configure({0, 200, 2160, 3000});
  // The new area would give 200 / 2 - 100 = 0, yet the panel is expected to keep its offset.
  EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, -150);
  _stage.Screen().Resize(1920, 1080);
  // The filler is optional: from here on the panel has to manage without it. At one pixel per
  // unit, 120 - 100 gives 20.
  panel.SpaceFillerTransform = nullptr;
  panel.Configure({0, 120, 1920, 900});
  EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, -20);

  _stage.Screen().Resize(1080, 1920);
  panel.Configure({0, 250, 1080, 1500});
  EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, -150);
  _stage.Screen().Reshape(1080, 2304);  // the player drags the window to another shape
  _stage.Step();
  // The height grew by 2304 / 1920 = 1.2, so 250 becomes 300, and less the bar this is 200. No new
  // call of Configure is needed.
  EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, -200);
  _stage.Screen().Reshape(1080, 1920);
  // He opens the inbox, for which the screen turns, and closes it.
  for (const auto& [orientation, offset] :
       {std::pair{ScreenOrientation::LandscapeLeft, 0.0f}, {ScreenOrientation::Portrait, -150.0f}}) {
    _stage.Screen().RequestOrientation(orientation);
    _stage.Step();
    EXPECT_FLOAT_EQ(panel.MainPanelTransform->OffsetMax().Y, offset);
  }
}

}  // namespace
}  // namespace qs::topbar
