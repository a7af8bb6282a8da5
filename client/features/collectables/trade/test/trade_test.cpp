/*
 * Tests of the trade screen in a whole client with a scripted backend. The fixture starts the
 * client with one season, and Open() brings up the trade screen for its album. Some tests then set
 * the view directly through SynchroniseView(), while others tap a pack and let the scripted
 * response travel through the client. Time moves when the stage waits, so cooldowns and late
 * responses need no real delay.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "client/core/app/server_time_provider.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/timing/time.h"
#include "client/features/collectables/domain/collectables_manager.h"
#include "client/features/collectables/testing/collectables_stage.h"
#include "client/features/collectables/trade/ui/collectables_trade_view.h"
#include "client/features/collectables/view_manager_collectables_home_extensions.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::collectables {
namespace {

using testing::ElementsAre;
using views::ViewDefinitions;
using enum CollectablesTradeItemViewState;

// The trade screen has room for two packs.
class TradeTest : public testing::Test {
 protected:
  static constexpr const char* kTrade = "POST /api/collectables/trade";

  // The balance of 600 covers the prices 500 and 100 but not 1000. The list also has a price of 0,
  // and one for tier 9, which the album does not define. The prices are out of order on purpose
  // for the first test, which expects 100 and then 500.
  inline static const ScriptedAnswer kSeason{.Body = R"({
        "season": {"id": 5, "name": "Summer_A", "end_ts": "2100-01-01T00:00:00Z", "albums": [{"id": 1,
            "box_tiers": [{"id": 1, "asset_id": 0}, {"id": 2, "asset_id": 1}],
            "trading": {"trade_prices": [{"price": 1000, "box_tier_id": 1}, {"price": 500, "box_tier_id": 2},
                {"price": 0, "box_tier_id": 1}, {"price": 20, "box_tier_id": 9}, {"price": 100, "box_tier_id": 1}]}}]},
        "user_albums_status": [{"album_id": 1, "trading_status": {"duplicate_balance": 600}}]})"};

  TradeTest() { _stage.StartWithCards(); }

  std::shared_ptr<Album> CurrentAlbum() { return _stage.Model().Data().Albums().front(); }
  // Waits for the view before taking it from the layer. The cast to a reference throws if another
  // view is on top.
  CollectablesTradeView& Open() {
    ViewManagerCollectablesHomeExtensions::ShowCollectablesTradeView(_stage.Get<views::IQuellstarViewManager>(),
                                                                     CurrentAlbum());
    _stage.WaitForView(*ViewDefinitions::CollectablesTradeView);
    return dynamic_cast<CollectablesTradeView&>(*_stage.Get<views::IViewManager>().GetLayer("Popups").CurrentView());
  }
  // Uses the server's clock, as the button measures its cooldown by that clock and not by the
  // device's.
  DateTime In(double seconds) {
    return _stage.Get<app::IServerTimeProvider>().Time().Now() + TimeSpan::FromSeconds(seconds);
  }
  bool IsOpen(const std::shared_ptr<const views::ViewDefinition>& view) { return _stage.IsOpen(*view); }

  // Finds the state whose objects are shown, judging each group by its first object. Default also
  // stands for no group being active.
  static CollectablesTradeItemViewState StateOf(const CollectablesTradeItemView& item) {
    for (const auto& each : item.ItemViewStateObjects) {
      if (each->Objects[0]->IsActive()) return each->State;
    }
    return Default;
  }

  CollectablesStage _stage{kSeason};
};

TEST_F(TradeTest, OffersWhatThePlayerCanPay) {
  auto& view = Open();
  const auto& items = view.TradeItemViews;
  EXPECT_EQ(view.TradePointsText->GetText(), "600");
  EXPECT_EQ(items[0]->TradeAmountTexts[0]->GetText(), "100");
  EXPECT_EQ(items[1]->TradeAmountTexts[0]->GetText(), "500");
  // Tags the first two groups, so that StateOf() can tell Enabled from Disabled. Default then
  // shows as neither.
  for (const auto& item : items) {
    item->ItemViewStateObjects[0].State = Enabled;
    item->ItemViewStateObjects[1].State = Disabled;
  }

  // State and button are separate results. In the first case the cheap pack is in the Default
  // state but can be pressed, and during a cooldown the dear pack is Enabled but cannot. With 100
  // points the pack for 100 can be bought, so an equal balance is enough.
  const struct {
    const char* What;
    int Points;
    double Cooldown;
    bool CanChoose;
    CollectablesTradeItemViewState Cheap, Dear;
    bool CanPressCheap, CanPressDear;
  } cases[] = {
      {"the best one", 600, 0, false, Default, Enabled, true, true},
      {"all that he can pay", 600, 0, true, Enabled, Enabled, true, true},
      {"he has just traded", 600, 9, true, Default, Enabled, false, false},
      {"exactly the price", 100, 0, true, Enabled, Default, true, false},
      {"too few points", 50, 0, true, Disabled, Default, false, false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    // A cooldown of 0 gives the present moment as the next trade time, which already counts as
    // over.
    view.SynchroniseView(each.Points, In(each.Cooldown), each.CanChoose);
    EXPECT_EQ(StateOf(*items[0]), each.Cheap);
    EXPECT_EQ(StateOf(*items[1]), each.Dear);
    EXPECT_EQ(items[0]->TradeButton->TradeButton->Interactable, each.CanPressCheap);
    EXPECT_EQ(items[1]->TradeButton->TradeButton->Interactable, each.CanPressDear);
  }
}

TEST_F(TradeTest, CountsDownToTheNextTrade) {
  auto& view = Open();
  const auto& button = *view.TradeItemViews[0]->TradeButton;
  view.SynchroniseView(600, In(2.5), true);
  EXPECT_FALSE(button.AmountTextContainer->IsActive());
  // Parts of a second are cut off: 2.5 seconds show as 2, and a second later 1.5 show as 1.
  EXPECT_EQ(button.CooldownText->GetText(), "00:00:02");
  _stage.Wait(1);
  EXPECT_EQ(button.CooldownText->GetText(), "00:00:01");
  // Three seconds have now passed, more than the 2.5 of the cooldown, so the prices must be back
  // without another call to SynchroniseView().
  _stage.Wait(2);
  for (const auto& item : view.TradeItemViews) {
    EXPECT_TRUE(item->TradeButton->AmountTextContainer->IsActive());
    EXPECT_FALSE(item->TradeButton->CooldownTextContainer->IsActive());
    EXPECT_TRUE(item->TradeButton->TradeButton->Interactable);
  }
}

TEST_F(TradeTest, FillsTheBarUpToTheFirstPriceThatIsTooHigh) {
  auto& bar = _stage.Open<CollectablesSegmentedProgressView>();
  // The bar is 200 wide and centred on 0, so it begins at -100. Items at 0, 50 and 100 end
  // segments of 100, 50 and 50.
  bar.Bar->SetSizeDelta({200, 10});
  bar.Bar->SetAnchoredPosition({0, 0});
  std::vector<const RectTransform*> items;
  for (const float x : {0.0f, 50.0f, 100.0f}) {
    auto& item = _stage.Canvas().AddChild("Item");
    item.Rect().SetAnchoredPosition({x, 0});
    items.push_back(&item.Rect());
  }
  bar.AnchorMaxRange = Vector2{0.5f, 1};
  bar.SetupView(items);
  bar.SetProgress({1, 0.5f, 1});
  // The first segment gives 100 and half of the second gives 25. The full third one does not
  // count, so the share is 125 / 200 = 0.625, on a range from 0.5 to 1.
  EXPECT_FLOAT_EQ(bar.Fill->AnchorMax().X, 0.5f + 0.5f * 0.625f);
  // Progress above 1 counts as 1, so the surplus of one segment does not spill into the next.
  bar.SetProgress({6, 1.25f, 1});
  EXPECT_FLOAT_EQ(bar.Fill->AnchorMax().X, 1);
  // Without items the total width is 0, and the fill must stay at its empty position.
  bar.SetupView({});
  bar.SetProgress({});
  EXPECT_FLOAT_EQ(bar.Fill->AnchorMax().X, 0.5f);
}

TEST_F(TradeTest, TradesPointsForABox) {
  auto& view = Open();
  _stage.Backend().Answer(kTrade, {.Body = R"({"album_id": 1, "rewarded":
      [{"linked_id": "2", "item": {"type": "collectables_box"}}],
      "trading_status": {"duplicate_balance": 100, "time_until_next_trade": 30}})"});
  // The second pack costs 500, which takes the balance from 600 to the 100 in the response.
  _stage.Tap(view.TradeItemViews[1]->TradeButton->TradeButton);
  EXPECT_TRUE(view.OverlaySpinnerPanel->IsActive());
  view.OnTrade({100, nullptr});  // a second finger
  _stage.WaitForView(*ViewDefinitions::CollectablesTradingPackReveal);
  // The second call came while the first request was pending, and must not send another.
  ASSERT_EQ(_stage.Backend().Sent(kTrade).size(), 1u);
  EXPECT_EQ(_stage.Backend().Sent(kTrade)[0].Body, R"({"trade_price":500})");
  // The season's response had no unopened boxes, so this one comes from the trade.
  EXPECT_EQ(CurrentAlbum()->UnopenedBoxes().at(0)->Count(), 1);
  EXPECT_EQ(_stage.Logged("trade_view_closed").size(), 1u);
}

TEST_F(TradeTest, EndsWithTheScreenOrWithAnError) {
  // The late responses take 3 seconds, and the test waits 5, so they arrive after the screen has
  // been left. The error is expected just for the plain refusal while the screen is open. That
  // case comes last because it leaves the screen open, while each round begins by opening it.
  const struct {
    const char* What;
    ScriptedAnswer Response;
    bool LeavesEarly;
    bool IsErrorShown;
  } cases[] = {
      {"answered too late",
       {.Body = R"({"album_id": 1, "trading_status": {"duplicate_balance": 500}})", .Seconds = 3},
       true,
       false},
      {"refused too late", {.Status = 400, .Seconds = 3}, true, false},
      {"refused, as the season is over",
       {.Status = 400, .Headers = {{"OV_ERROR_CODE", "702"}, {"OV_ERROR_MESSAGE", "no season"}}},
       false,
       false},
      {"refused", {.Status = 400}, false, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    auto& view = Open();
    _stage.Backend().Answer(kTrade, each.Response);
    _stage.Tap(view.TradeItemViews[0]->TradeButton->TradeButton);
    if (each.LeavesEarly) _stage.PressBack();
    _stage.Wait(5);
    EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesTradingPackReveal));
    EXPECT_EQ(_stage.Shows("ERROR_GENERIC"), each.IsErrorShown);
    // The screen stays open exactly when the error is shown. In the other cases the player has
    // left it, or the end of the season closes it.
    EXPECT_EQ(IsOpen(ViewDefinitions::CollectablesTradeView), each.IsErrorShown);
  }
}

TEST_F(TradeTest, ExplainsTrading) {
  auto& view = Open();
  auto& states = _stage.Get<app::IUIStateModel>();
  // The second round shows that closing the popup makes the info button usable again.
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(states.GetActiveStatus(app::UIState::CollectablesTrade));
    EXPECT_FALSE(view.InfoPanel->IsActive());
    _stage.Tap(view.InfoButton);
    view.InfoButton->Click();  // a second finger, while the popup loads
    _stage.WaitForView(*ViewDefinitions::CollectablesTradeTutorialPopup);
    EXPECT_TRUE(states.GetActiveStatus(app::UIState::Tutorial));
    _stage.PressBack();
    _stage.Wait(1);
    EXPECT_FALSE(IsOpen(ViewDefinitions::CollectablesTradeTutorialPopup));
    // One press of back is enough to end the tutorial state, so the double click has not opened a
    // second popup.
    EXPECT_FALSE(states.GetActiveStatus(app::UIState::Tutorial));
  }
}

}  // namespace
}  // namespace qs::collectables
