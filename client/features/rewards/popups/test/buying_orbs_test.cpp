/*
 * Tests buying an orb with diamonds from the orbs popup, through its confirmation, with the real
 * trade model and a held trade API. The constructor sets up a player with 80 diamonds and no orbs,
 * offers one purple orb for 50 and selects its tile. A purchase then takes two answers from the
 * test: AnswerTrade brings the new balance, and AnswerList brings the rewards with the new orb.
 * Tests vary what happens between or instead of these answers.
 */
#include <algorithm>

#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/feature_flags.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"
#include "client/features/wallet/trade/testing/held_trade_api.h"
#include "engine/scene/scene.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// The popup of orbs with the real diamond trade.
class BuyingOrbsTest : public PopupsFixture {
 protected:
  // Trade::Real makes the fixture leave out its fake trade interfaces, and the
  // DiamondTradeInstaller slot is bound here in their place.
  BuyingOrbsTest() : PopupsFixture(Trade::Real) {
    _stage.Container().Instance(_trades).AsAllInterfaces();
    _stage.Container()
        .Instance(Make<analytics::RecordingAnalytics>())
        .As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    app::BindSlot(_stage.Container(), "DiamondTradeInstaller");
    _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
    SetDiamonds(80);
    // The displayed balance is kept apart from the published one, so it has to be brought level
    // before the popup opens.
    Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Diamonds);

    const auto loading = Get<wallet::IDiamondTradeModel>().Startup();
    const std::string kind(RewardPackId::Purple);
    _trades->AnswerList(_trades->Action(7, "urv_reward_pack", 50, _trades->Orb(1, kind, "Epic Orb")));
    _view = &_stage.OpenView<UncollectedOrbsView>(ViewDefinitions::UncollectedOrbsView);
    _api->AnswerList({});
    for (const auto& each : _view->Tiles) {
      // Selects the tile of the orb on offer, so that the unlock button used by the tests concerns
      // this orb.
      if (*each->RewardPackId == kind) each->TileButton->Click();
    }
  }

  std::string PlayerWith(std::int64_t diamonds) const {
    // Used both alone, as a published player, and nested as the user in the answer to a trade.
    return R"({"currencies": [{"type": "diamonds", "value": )" + std::to_string(diamonds) + "}]}";
  }
  void SetDiamonds(std::int64_t balance) {
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(PlayerWith(balance)));
  }
  std::int64_t DiamondCounter() { return Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Diamonds); }
  // The part is in the confirmation popup.
  Button& ConfirmButton() { return *_stage.Find("_confirmButton").Get<Button>(); }

  const std::shared_ptr<wallet::HeldTradeApi> _trades = Make<wallet::HeldTradeApi>();
  UncollectedOrbsView* _view = nullptr;
};

TEST_F(BuyingOrbsTest, SpendsDiamondsOnceHoweverFastThePlayerTaps) {
  const auto bubbles = [this] {
    return std::ranges::count_if(_view->Tiles, [](const auto& each) { return each->RedBubble->IsActive(); });
  };
  EXPECT_EQ(bubbles(), 0) << "the player has no orb";
  auto& buy = *_view->TradeButtons->UnlockButton;
  // Each button is clicked twice without a step in between, yet action 7 may be sold only once.
  buy.Click();
  buy.Click();
  _stage.Wait(1);
  auto& confirm = ConfirmButton();
  confirm.Click();
  confirm.Click();
  EXPECT_THAT(_trades->Sold, ElementsAre(7));
  // The popup stays locked while the trade is unanswered.
  EXPECT_FALSE(_view->MainCanvasGroup->Interactable);
  _stage.Wait(1);

  // 80 - 50 leaves 30 diamonds. The orb itself appears only with the rewards list that is fetched
  // after the trade.
  _trades->AnswerTrade(R"({"user": )" + PlayerWith(30) + "}");
  _api->AnswerList(Entries({samples::Pack(std::string(RewardPackId::Purple))}));
  EXPECT_THAT(_trades->Sold, ElementsAre(7));
  EXPECT_EQ(DiamondCounter(), 30);
  EXPECT_EQ(_stage.TextOf(_view->CountText), "1");
  EXPECT_EQ(bubbles(), 1);
  EXPECT_TRUE(_view->TradeButtons->NotEnoughButton->Owner().IsActive()) << "30 diamonds are too few for another";
}

TEST_F(BuyingOrbsTest, SellsNothingAfterASoftRestart) {
  _view->TradeButtons->UnlockButton->Click();
  _stage.Wait(1);
  // The button is looked up before the restart, so the click reaches the old popup's button as a
  // late tap would.
  auto& confirm = ConfirmButton();
  _stage.Restarts().Restart();
  confirm.Click();
  _stage.Wait(1);
  EXPECT_THAT(_trades->Sold, IsEmpty());
}

TEST_F(BuyingOrbsTest, ShowsAnOrbThatCouldNotBeFetchedAtOnce) {
  _view->TradeButtons->UnlockButton->Click();
  _stage.Wait(1);
  ConfirmButton().Click();
  _trades->AnswerTrade(R"({"user": )" + PlayerWith(30) + "}");
  // The trade has succeeded and only the fetch after it fails. The spent diamonds must show all
  // the same, without an error, and the popup must be usable again.
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(DiamondCounter(), 30);
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
  EXPECT_TRUE(_view->MainCanvasGroup->Interactable);

  // A later fetch makes up for the failed one: its answer brings the orb into the popup that is
  // still open.
  Get<IUncollectedRewardsModel>().GetUncollectedRewards();
  _api->AnswerList(Entries({samples::Pack(std::string(RewardPackId::Purple))}));
  EXPECT_EQ(_stage.TextOf(_view->CountText), "1");
  EXPECT_TRUE(_view->CollectButton->Owner().IsActive());
}

TEST_F(BuyingOrbsTest, ShowsTheNewBalanceEvenIfThePopupHasClosed) {
  _view->TradeButtons->UnlockButton->Click();
  _stage.Wait(1);
  ConfirmButton().Click();
  _stage.Wait(1);
  _stage.Views().CloseCurrentViewOnLayer("Popups");
  _stage.Wait(1);
  // Both answers arrive after the close, so the balance and the orb count are checked in the
  // wallet models and not in a view.
  _trades->AnswerTrade(R"({"user": )" + PlayerWith(30) + "}");
  _api->AnswerList(Entries({samples::Pack(std::string(RewardPackId::Purple))}));
  EXPECT_EQ(DiamondCounter(), 30);
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 1);
}

}  // namespace
}  // namespace qs::rewards
