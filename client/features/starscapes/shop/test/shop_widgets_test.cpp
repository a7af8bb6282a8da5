/*
 * Puts single widgets of the star map on the lobby's root view and checks what they show when a
 * model changes. The tests change wallets, the stored balances, the completion model or a fake
 * bonus model, then let the stage's time pass and read texts and active states. The real
 * presenters run in between, so the tests cover the path from model to view.
 */
#include <gmock/gmock.h>

#include "client/features/bonuses/testing/fake_zarnel_bonus_model.h"
#include "client/features/starscapes/models/starscapes_complete_constellation_model.h"
#include "client/features/starscapes/shop/starscapes_top_bar_widget_view.h"
#include "client/features/starscapes/shop/ui/mini_game_presenter.h"
#include "client/features/starscapes/shop/ui/starscapes_uncollected_orbs_top_bar.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"

namespace qs::starscapes {
namespace {

using wallet::StoredWalletBalanceViewType;

// Shows parts of the star map's screens in the lobby.
class ShopWidgetsTest : public testing::Test {
 protected:
  ShopWidgetsTest() {
    _stage.InitData["user"] = Json::Parse(R"({"currencies": [{"type": "gems", "value": 1000}]})");
    _stage.Container().Instance(_bonus).As<bonuses::IZarnelBonusModel>().OnlyInto<MiniGamePresenter>();
    _stage.StartToLobby();
    _stage.Wait(2);  // until the lobby has settled the balances
  }

  // The view is prepared before it joins the root view, so that settings such as StoredViewType
  // are in place when it starts to work.
  template <class View>
  View& Show(const std::function<void(View&)>& prepare = [](View&) {}) {
    auto& view = _stage.Open<View>();
    prepare(view);
    _stage.All<views::RootView>().front()->AddSubView(view);
    return view;
  }

  struct Bonus final : Object, bonuses::FakeZarnelBonusModel {};

  StarscapesStage _stage;
  const std::shared_ptr<Bonus> _bonus = Make<Bonus>();
};

TEST_F(ShopWidgetsTest, TopBarCountsFromTheBalancesThatThePlayerLastSaw) {
  auto& stored = _stage.Get<wallet::IStoredWalletBalanceModel>();
  auto& gems = _stage.Get<wallet::IGemWalletModel>();
  // The snapshot of 1,000 is stored before Gained is added. A gain of 200 makes the bar count from
  // 1,000 to 1,200, while a loss of 300 leaves it at 1,000. KeepsSnapshot tells whether the stored
  // value is still 1,000 afterwards.
  const struct {
    StoredWalletBalanceViewType Screen;
    int Gained;
    const char *First, *Last;
    bool KeepsSnapshot;
  } cases[] = {
      {StoredWalletBalanceViewType::Starscapes, 200, "1,000", "1,200", false},
      {StoredWalletBalanceViewType::Starscapes, -300, "1,000", "1,000", false},
      {StoredWalletBalanceViewType::None, 5, "1,000", "1,005", true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Last);
    gems.SynchronizeDisplayBalance();
    stored.StoreBalanceValues(each.Screen);
    gems.IncrementDisplayBalance(each.Gained);
    auto& bar = Show<StarscapesTopBarWidgetView>([&](auto& view) { view.StoredViewType = each.Screen; });
    EXPECT_EQ(_stage.TextOf(bar.Gems), each.First);
    _stage.Wait(2);
    EXPECT_EQ(_stage.TextOf(bar.Gems), each.Last);
    EXPECT_EQ(stored.GetStoredBalanceValues(each.Screen).Gems == 1000, each.KeepsSnapshot);
    // Takes back the gain, which the server's balance never had, and the bar has to follow to
    // 1,000.
    gems.SynchronizeDisplayBalance();
    _stage.Wait(2);
    EXPECT_EQ(_stage.TextOf(bar.Gems), "1,000");
    // Removes the bar before the next case changes the same wallet.
    DestroyNow(bar.Owner());
  }
}

TEST_F(ShopWidgetsTest, TopBarSwitchesAllItsButtons) {
  auto& bar = Show<StarscapesTopBarWidgetView>();
  for (const bool isOn : {false, true}) {
    bar.SetButtonsInteractableStatus(isOn);
    for (const char* each : {"_buyCoinsButton", "_buyGemsButton", "_infoButton", "UncollectedOrbsTopBarView/_button"}) {
      EXPECT_EQ(_stage.Find({bar, each}).Get<Button>()->IsInteractable(), isOn) << each;
    }
  }
}

TEST_F(ShopWidgetsTest, OrbsJumpWhenACompletedConstellationHasBroughtOne) {
  auto& orbs = Show<StarscapesUncollectedOrbsTopBarView>();
  _stage.Get<wallet::IUncollectedOrbWalletModel>().IncrementDisplayBalance(2);
  auto& widget = _stage.Find({orbs, "_uncollectedRewardWidget"});
  auto& badge = _stage.Find({widget, "_animator"});
  // Hidden first, so that the check below proves that the claimed rewards bring the widget back.
  widget.SetActive(false);
  _stage.Get<StarscapesCompleteConstellationModel>().CompleteConstellationRewardsClaimed();
  EXPECT_TRUE(widget.IsActive());
  EXPECT_FALSE(badge.IsActive());
  // The badge appears one step after its widget.
  _stage.Step();
  EXPECT_TRUE(badge.IsActive());
  // The end of the badge's animation hides the whole widget again.
  _stage.RaiseEvent(badge, "AnimationFinished");
  EXPECT_FALSE(widget.IsActive());
}

TEST_F(ShopWidgetsTest, MiniGamePanelLeadsToABonusThatIsReady) {
  auto& panel = Show<MiniGameView>();
  const auto isShown = [&](const char* part) { return _stage.Find({panel, part}).IsActive(); };
  // With no bonus ready, the panel shows the timer.
  EXPECT_TRUE(isShown("_timerPanel") && !isShown("_buttonPanel"));
  // The presenter listens to this same fake, so the panel switches at once, without a step of the
  // stage.
  _bonus->IncrementStackCount(2);
  EXPECT_TRUE(isShown("_buttonPanel") && !isShown("_timerPanel"));
  EXPECT_EQ(_stage.TextOf({panel, "quantityOfPlaysDisplay"}), "2");
  _stage.Tap({panel, "_playButton"});
  _stage.WaitForView(*views::ViewDefinitions::HoldAndSpinBonusView);
}

}  // namespace
}  // namespace qs::starscapes
