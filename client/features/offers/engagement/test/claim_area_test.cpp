/*
 * Tests the area of the lobby that offers free coins, with the view on a stage and its requests
 * held until the test answers them. OpenLobby puts the view up and reports the lobby as the UI
 * state; the tests then tap, change the balance, move time or raise the events of the out-of-coins
 * model, and look at the animator and the recorded calls. The engagement flow is off except in the
 * last test, so elsewhere the free coins follow the switches of _help.
 */
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/offers/engagement/test/engagement_fixture.h"
#include "client/features/offers/engagement/ui/bonus_ready_area_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class Lobby final : public views::RootView {
 public:
  Ref<BonusReadyAreaView> Area{"_area"};
};

// The smallest bet of all games is 1,000.
struct Catalogue final : Object, slots::IGamesStorage {
  const std::vector<std::shared_ptr<api::games::IGameData>>& Games() const override { return None; }
  collections::IBindableProperty<int>& RedirectGameId() override { return Redirect; }
  std::int64_t CurrentMinBet() const override { return 1000; }
  std::int64_t CurrentMaxBet() const override { return 5000; }
  std::shared_ptr<api::games::IGameData> GetGameDataByGameId(int) const override { return nullptr; }
  std::shared_ptr<api::games::IGameData> GetGameDataByGameTileId(int) const override { return nullptr; }
  std::shared_ptr<const api::games::SubcategoryData> GetSubcategoryData(int) const override { return nullptr; }
  void StoreGames(std::shared_ptr<const api::games::GamesResponse>) override {}
  void SetRedirectGameId(int) override {}

  std::vector<std::shared_ptr<api::games::IGameData>> None;
  collections::MutableBindableProperty<int> Redirect;
};

class ClaimArea : public EngagementFixture {
 protected:
  ClaimArea() {
    _stage.Container().Bind<Catalogue>().As<slots::IGamesStorage>();
    _stage.Presenters().Bind<Lobby, views::BasePresenter<Lobby>>();
    _flags->Enabled.clear();
    _help->IsReady = true;
    // Below the smallest bet of 1,000, so the player starts unable to bet.
    SetCoins(500);
  }

  BonusReadyAreaView& OpenLobby() {
    const auto& lobby = ViewDefinitions::Lobby;
    _stage.Bundles().Add(lobby->LandscapeAssetPath, GrowTemplate<Lobby>());
    _lobby = &_stage.OpenView<Lobby>(lobby);
    EnterLobby();
    return *_lobby->Area;
  }
  bool ShowsFreeCoins() { return _lobby->Area->FreeCoinsAnimator->GetBool("FreeCoinsActive"); }
  Button& Claim() { return *_lobby->Area->FreeCoins->ClaimButton; }

  Handle<Lobby> _lobby;
};

TEST_F(ClaimArea, AlternatesTheFreeCoinsWithTheBonus) {
  OpenLobby();
  EXPECT_TRUE(ShowsFreeCoins());
  // The free coins leave between 7.5 and 8.5 seconds, are back at 13 and gone again at 17.
  _stage.Wait(7.5f);
  EXPECT_TRUE(ShowsFreeCoins());
  _stage.Wait(1);
  EXPECT_FALSE(ShowsFreeCoins());

  ReceiveBonuses(R"([{"type": "zarnel_bonus", "ready_to_collect": true}])");
  // An update during the bonus's turn must not bring the free coins forward.
  _help->OnOutOfCoinsBonusUpdated();
  EXPECT_FALSE(ShowsFreeCoins());
  _stage.Wait(4.5f);
  EXPECT_TRUE(ShowsFreeCoins());
  _stage.Wait(4);
  EXPECT_FALSE(ShowsFreeCoins());

  _help->IsReady = false;
  _help->OnOutOfCoinsBonusUpdated();
  // Longer than the 4.5 seconds that sufficed above for the free coins to return.
  _stage.Wait(10);
  EXPECT_FALSE(ShowsFreeCoins());
}

TEST_F(ClaimArea, PaysOnceAndLetsTheCoinsFly) {
  auto& area = OpenLobby();
  _stage.Tap(Claim());
  // Comes while the first request is still held, so it must not send another.
  Claim().Click();
  EXPECT_THAT(_help->Calls, ElementsAre("collect"));
  // The balance and the readiness change before the answer, as when other updates overtake it; the
  // area must stay until the coins can fly from its button.
  SetCoins(2000);
  _help->IsReady = false;
  _help->OnOutOfCoinsBonusUpdated();
  EXPECT_TRUE(ShowsFreeCoins()) << "the coins have not flown yet";
  _help->Answer();
  EXPECT_THAT(_around->Calls, ElementsAre("coins fly"));
  EXPECT_EQ(_around->FlownFrom, area.FreeCoinsButton->Position());
  EXPECT_FALSE(ShowsFreeCoins());
  EXPECT_THAT(_help->Calls, ElementsAre("collect"));
}

TEST_F(ClaimArea, SaysThatOtherRewardsComeFirst) {
  // Leaves the bonus ready but its collection disabled, so the free coins show while a tap just
  // explains why they cannot be taken.
  _help->DoOthersWait = true;
  auto& area = OpenLobby();
  EXPECT_TRUE(ShowsFreeCoins());
  _stage.Tap(Claim());
  EXPECT_THAT(_help->Calls, IsEmpty());
  EXPECT_TRUE(area.FreeCoins->UncollectedRewardsTooltip->TooltipAnimator->GetBool("IsShown"));

  _rewards->Updated();
  EXPECT_THAT(_help->Calls, ElementsAre("refresh"));
  _help->DoOthersWait = false;
  _help->OnOutOfCoinsBonusUpdated();
  _stage.Tap(Claim());
  EXPECT_THAT(_help->Calls, ElementsAre("refresh", "collect"));
  _help->Answer();
}

TEST_F(ClaimArea, AsksAgainWhenThePlayerCanBet) {
  OpenLobby();
  SetCoins(999);
  EXPECT_THAT(_help->Calls, IsEmpty());
  // The step from 999 to 1,000 lets the player bet; going on to 2,000 is no new step.
  SetCoins(1000);
  EXPECT_THAT(_help->Calls, ElementsAre("free coins"));
  EXPECT_FALSE(Claim().Interactable);
  _help->Answer();
  EXPECT_TRUE(Claim().Interactable);
  SetCoins(2000);
  EXPECT_EQ(_help->Calls.size(), 1u);
  _help->IsReady = false;
  // Crosses 1,000 again, but with no bonus ready there is nothing to ask about.
  SetCoins(500);
  SetCoins(2000);
  EXPECT_EQ(_help->Calls.size(), 1u);
}

TEST_F(ClaimArea, RestartsTheClientAfterAFailure) {
  OpenLobby();
  _stage.Tap(Claim());
  _help->Fail();
  SetCoins(2000);
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_BONUS_INVALID");
  // The restart hangs on the report's callback, which the test calls in the player's place.
  _stage.Errors().Reports[0].Callback();
  EXPECT_EQ(_stage.Restarts().Restarts, 1);
}

TEST_F(ClaimArea, EndsWithTheLobby) {
  OpenLobby();
  _stage.Tap(Claim());
  _stage.Views().CloseView(*_lobby);
  _stage.WaitUntil([this] { return !_lobby; });
  // The answer comes when the view is gone; it must end without flying coins and without an error.
  _help->Answer();
  SetCoins(5000);
  _help->OnOutOfCoinsBonusUpdated();
  _stage.Wait(10);
  EXPECT_THAT(_around->Calls, IsEmpty());
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_F(ClaimArea, LeavesItsPlaceToTheFreeSpin) {
  // A free spin token displaces the free coins even though their bonus is ready.
  _help->Token = std::make_shared<api::shared::AllocatedItem>();
  OpenLobby();
  EXPECT_FALSE(ShowsFreeCoins());
  _help->Token = nullptr;
  _help->OnFreeSpinTokenUpdated();
  EXPECT_TRUE(ShowsFreeCoins());
}

TEST_F(ClaimArea, HasNoFreeCoinsWithoutTheirFeature) {
  _help->HasFreeCoins = false;
  OpenLobby();
  SetCoins(5000);
  _rewards->Updated();
  _help->OnOutOfCoinsBonusUpdated();
  EXPECT_FALSE(ShowsFreeCoins());
  EXPECT_THAT(_help->Calls, IsEmpty());
}

TEST_F(ClaimArea, FollowsTheEngagementFlow) {
  _flags->Enabled = {"engagement_flow"};
  _help->IsOn = false;
  OpenLobby();
  EXPECT_EQ(_rewards->Fetches, 1);
  // The bonus of _help is ready, but with the flow on it is the list of bonuses that counts.
  EXPECT_FALSE(ShowsFreeCoins());
  _tiers->Uncollected.Set(1);
  ReceiveBonuses(R"([{"type": "out_of_coins_bonus", "ready_to_collect": true, "amount": 9000}])");
  EXPECT_TRUE(ShowsFreeCoins());

  Model().SetIsOutOfCoinsBonusCollectable();
  _stage.Tap(Claim());
  EXPECT_THAT(_help->Calls, ElementsAre("collect"));
  SetCoins(9500);
  EXPECT_THAT(_help->Calls, ElementsAre("collect")) << "he has just collected them";
  _help->Answer();
  EXPECT_FALSE(ShowsFreeCoins());
  EXPECT_TRUE(Claim().Interactable);

  SetCoins(500);
  AddReward(RewardSourceType::ZarnelMilestone);
  // Milestone coins wait now, so the area shows but the tap collects no second bonus.
  _tiers->Uncollected.Set(2);
  EXPECT_TRUE(ShowsFreeCoins());
  _stage.Tap(Claim());
  EXPECT_THAT(_help->Calls, ElementsAre("collect"));
}

}  // namespace
}  // namespace qs::offers
