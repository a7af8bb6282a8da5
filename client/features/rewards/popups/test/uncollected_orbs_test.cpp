/*
 * Drives the uncollected orbs popup through its buttons, with a fake backend and fake neighbouring
 * features, and checks what is sent, shown and counted. Open publishes the settings, opens the
 * popup and only then answers its list request, so the test of a failed start opens the view
 * itself. Requests to collect gather in _api->Sent, calls to other features in _neighbours->Calls.
 * A collection or a trade stays pending until the test answers it, which allows a test to close
 * the popup in between.
 */
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"
#include "client/features/wallet/stored_wallet_balance_model.h"

namespace qs::rewards {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using views::ViewDefinitions;

class UncollectedOrbsTest : public PopupsFixture {
 protected:
  static std::shared_ptr<IReward> Orb(std::string_view kind) {
    return samples::Pack(std::string(kind), {samples::Coins(100)});
  }
  // The ids that the tests expect are positions in this list, counted from 1: Bronze is 1 and 5,
  // Supernova 2 and 6, JackpotTower 3 and Gold 4. A change of the order changes the expected ids.
  static std::vector<std::shared_ptr<IUncollectedReward>> SixOrbs() {
    using Id = RewardPackId;
    return Entries({Orb(Id::Bronze), Orb(Id::Supernova), Orb(Id::JackpotTower), Orb(Id::Gold), Orb(Id::Bronze),
                    Orb(Id::Supernova)});
  }

  // The settings go out before the list is answered, because the presenter reads the maximum when
  // it builds the view model. The default of 0 means no limit.
  void Open(std::vector<std::shared_ptr<IUncollectedReward>> orbs, int maximum = 0) {
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(api::Read<api::init::InitData>(
        R"({"settings": {"rewards": {"max_reward_packs_per_collect": )" + std::to_string(maximum) + "}}}"));
    _view = &_stage.OpenView<UncollectedOrbsView>(ViewDefinitions::UncollectedOrbsView);
    _api->AnswerList(std::move(orbs));
  }
  // The presenter reads the offers whenever it builds a view model, so an offer made while the
  // popup is open shows at its next refresh and not at once.
  void OfferPurple(std::int64_t cost, bool hasEnough) {
    wallet::OrbDiamondTradeActionData offer;
    offer.Cost = cost;
    offer.ActionId = 7;
    offer.OrbName = "Epic Orb";
    offer.HasEnoughDiamonds = hasEnough;
    _neighbours->OrbOffers[std::string(RewardPackId::Purple)] = offer;
  }
  // Throws instead of returning null, so that a missing tile ends the test with a message.
  UncollectedRewardsRewardTile& TileOf(std::string_view kind) {
    for (const auto& each : _view->Tiles) {
      if (*each->RewardPackId == kind) return *each;
    }
    throw Exception("There is no such tile");
  }
  bool IsShown(const Handle<Button>& button) { return button->Owner().IsActive(); }
  bool IsLoading() { return _view->LoadingSpinner->IsActive(); }

  UncollectedOrbsView* _view = nullptr;
};

// The orbs are ordered by falling rarity, and those of one kind keep their order in the list: 2,
// 6, 4, 1, 5, 3. A maximum of 4 cuts this to 2, 6, 4, 1. A maximum equal to the six orbs, 0 and -1
// cut nothing and show no number.
TEST_F(UncollectedOrbsTest, OpensTheRarestOrbsFirstUpToTheMaximum) {
  struct Case {
    int Maximum;
    std::vector<std::int64_t> Collected;
    const char* MaxText;
  };
  for (const auto& [maximum, collected, maxText] :
       {Case{4, {2, 6, 4, 1}, " (4)"}, Case{6, {2, 6, 4, 1, 5, 3}, ""}, Case{0, {2, 6, 4, 1, 5, 3}, ""},
        Case{-1, {2, 6, 4, 1, 5, 3}, ""}}) {
    SCOPED_TRACE(maximum);
    Open(SixOrbs(), maximum);
    EXPECT_EQ(_stage.TextOf(_view->OpenMaxText), maxText);
    // Exactly one of the two captions is visible.
    EXPECT_NE(_view->OpenAllText->IsActive(), _view->OpenMaxContainer->IsActive());
    _view->CollectAllButton->Click();
    EXPECT_EQ(_api->Sent.back(), collected);
    _api->AnswerCollect(1);
    EXPECT_EQ(_neighbours->Calls.back(), "reveal many");
    EXPECT_EQ(_neighbours->Revealed->GetAllRewardsFromRewardPacks().size(), collected.size());
  }
}

TEST_F(UncollectedOrbsTest, OpensOneOrbOfTheSelectedKind) {
  Open(SixOrbs());
  EXPECT_EQ(_stage.TextOf(_view->CountText), "2") << "the rarest kind is selected";
  EXPECT_TRUE(TileOf(RewardPackId::Supernova).SelectedGlow->IsActive());
  // There is neither a silver orb nor an offer for one, so its tile cannot be chosen.
  EXPECT_FALSE(TileOf(RewardPackId::Silver).TileButton->Interactable);

  TileOf(RewardPackId::Gold).TileButton->Click();
  EXPECT_EQ(_stage.TextOf(_view->CountText), "1");
  _view->CollectButton->Click();
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(4)));
  EXPECT_TRUE(IsLoading());
  EXPECT_FALSE(_view->MainCanvasGroup->Interactable);
  _api->AnswerCollect(1);
  EXPECT_EQ(_neighbours->Calls.back(), "reveal");

  // The input works again after the answer, but the live list holds no gold orb any more. Collect
  // gets an empty list and returns before it sends anything.
  _view->CollectButton->Click();
  EXPECT_EQ(_api->Sent.size(), 1u) << "the orb is open already";
  EXPECT_EQ(_neighbours->Calls.back(), "reveal");
}

TEST_F(UncollectedOrbsTest, LeavesOutAnOrbWithoutContent) {
  // The pack has a null value. It takes id 1, so the gold orb after it has id 2, and only that one
  // may be sent.
  const auto broken = samples::MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, nullptr);
  Open(Entries({broken, Orb(RewardPackId::Gold)}));
  EXPECT_FALSE(IsLoading());
  _view->CollectAllButton->Click();
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(2)));
}

TEST_F(UncollectedOrbsTest, ShowsThatThereAreNoOrbs) {
  // The offer must exist before the popup opens, so that the first view model contains it. Its
  // button still stays hidden until the purple tile is selected.
  OfferPurple(50, true);
  Open({});
  EXPECT_FALSE(IsShown(_view->CollectAllButton));
  EXPECT_FALSE(_view->CountPanel->IsActive());
  EXPECT_TRUE(_view->RewardsNotAvailablePanels[0]->IsActive());
  EXPECT_FALSE(_view->TradeButtonContainer->IsActive());

  TileOf(RewardPackId::Purple).TileButton->Click();
  EXPECT_EQ(_stage.TextOf(_view->CountText), "0");
  EXPECT_EQ(_stage.TextOf(_view->OrbName), "Epic Orb");
  EXPECT_FALSE(IsShown(_view->CollectButton));
  EXPECT_TRUE(IsShown(_view->OddsInfoButton));
  EXPECT_TRUE(_view->TradeButtonContainer->IsActive());
}

// The request is not bound to the popup: its answer still adds the 600 coins after the close, but
// starts no reveal. Closing during a collection also fetches the list again, and the empty answer
// takes the orb counter from 6 to 0.
TEST_F(UncollectedOrbsTest, KeepsTheCountersExactWhenItClosesDuringACollection) {
  Open(SixOrbs());
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 6);
  _view->CollectAllButton->Click();
  _stage.PressBack();
  _stage.Step(3);
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedOrbsView));
  _api->AnswerCollect(600);
  EXPECT_EQ(CoinCounter(), 600);
  EXPECT_EQ(_neighbours->Revealed, nullptr);
  _api->AnswerList({});
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 0);
}

TEST_F(UncollectedOrbsTest, LetsThePlayerTryAgainAfterAFailedCollection) {
  Open(SixOrbs());
  _view->CollectAllButton->Click();
  // The failure is reported once and takes the spinner away. The orbs are still in the list, so
  // the second press sends a second request.
  RefuseCollect();
  EXPECT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_FALSE(IsLoading());
  _view->CollectAllButton->Click();
  EXPECT_EQ(_api->Sent.size(), 2u);
}

TEST_F(UncollectedOrbsTest, CanBeUsedFurtherIfTheOpenedOrbsHeldNothing) {
  _neighbours->HasContent = false;
  // Two of the six orbs go into the first request, so there are four left for the press at the
  // end.
  Open(SixOrbs(), 2);
  _view->CollectAllButton->Click();
  _api->AnswerCollect(600);
  EXPECT_FALSE(IsLoading());
  // Collect has reset the stored balances because there was nothing to reveal. The 50 coins that
  // arrive afterwards therefore must not appear as a gain.
  Get<wallet::IWalletsModel>().IncrementDisplayBalance(wallet::CurrencyType::Coins, 50);
  const auto gained = Get<wallet::IStoredWalletBalanceModel>().GetStoredAndCurrentBalanceValuesDifferences(
      wallet::StoredWalletBalanceViewType::UncollectedRewards);
  EXPECT_EQ(gained.Coins, 0) << "the player has not left";
  _view->CollectAllButton->Click();
  EXPECT_EQ(_api->Sent.size(), 2u);
}

TEST_F(UncollectedOrbsTest, ClosesAfterAFailedStart) {
  // Not opened with Open, since that would answer the request which has to fail here.
  auto& view = _stage.OpenView<UncollectedOrbsView>(ViewDefinitions::UncollectedOrbsView);
  EXPECT_TRUE(view.LoadingSpinner->IsActive());
  EXPECT_TRUE(_stage.States().GetActiveStatus(app::UIState::UncollectedRewards));
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_UNCOLLECTED_ORBS_GET_REWARDS_FAILED");

  // The callback of the error report closes the popup, and disposing of it clears the UI state and
  // stops the recording.
  _stage.Errors().Reports[0].Callback();
  _stage.Step(3);
  EXPECT_FALSE(IsOpen(ViewDefinitions::UncollectedOrbsView));
  EXPECT_FALSE(_stage.States().GetActiveStatus(app::UIState::UncollectedRewards));
  EXPECT_THAT(_neighbours->Calls, ElementsAre("record QS_UncollectedOrbs", "stop recording"));
  EXPECT_EQ(_api->Lists.size(), 1u) << "nothing was collected, so there is nothing to fetch";
}

TEST_F(UncollectedOrbsTest, SellsAnOrbOnce) {
  OfferPurple(50, true);
  Open({});
  TileOf(RewardPackId::Purple).TileButton->Click();
  _view->TradeButtons->UnlockButton->Click();
  EXPECT_EQ(_neighbours->Calls.back(), "ask 50 with footer");
  // A refusal ends the attempt before the trade, and the button can be pressed again.
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Cancelled);
  EXPECT_THAT(_neighbours->Calls, Not(Contains("trade 7")));

  _view->TradeButtons->UnlockButton->Click();
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  EXPECT_EQ(_neighbours->Calls.back(), "trade 7");
  EXPECT_TRUE(IsLoading());
  // The trade alone does not end the loading. The presenter then fetches the list, and the bought
  // orb shows once that is answered.
  _neighbours->Traded->Dispatch();
  _api->AnswerList(Entries({Orb(RewardPackId::Purple)}));
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(_stage.TextOf(_view->CountText), "1");
  EXPECT_TRUE(IsShown(_view->CollectButton));
}

// The popup closes between the confirmation and the end of the trade. The fetch that follows the
// trade still runs, and the counter goes to 1 without a view.
TEST_F(UncollectedOrbsTest, FetchesABoughtOrbEvenIfThePopupHasClosed) {
  OfferPurple(50, true);
  Open({});
  TileOf(RewardPackId::Purple).TileButton->Click();
  _view->TradeButtons->UnlockButton->Click();
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  _stage.PressBack();
  _stage.Step(3);
  _neighbours->Traded->Dispatch();
  _api->AnswerList(Entries({Orb(RewardPackId::Purple)}));
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 1);
}

TEST_F(UncollectedOrbsTest, LeadsToTheShopWithTooFewDiamonds) {
  OfferPurple(50, false);
  Open({});
  TileOf(RewardPackId::Purple).TileButton->Click();
  _view->TradeButtons->NotEnoughButton->Click();
  _view->TradeButtons->Tooltip->TooltipButton->Click();
  // The popup has not stopped recording, so it is still open behind the shop.
  EXPECT_THAT(_neighbours->Calls,
              ElementsAre("record QS_UncollectedOrbs", "get more reward_pack_purple", "shop Diamonds"));

  // The new offer has no effect by itself. The change of the diamond balance makes the popup read
  // the offers again, and the unlock button appears.
  OfferPurple(50, true);
  Get<wallet::IWalletsModel>().IncrementDisplayBalance(wallet::CurrencyType::Diamonds, 50);
  EXPECT_TRUE(_view->TradeButtons->UnlockButton->Owner().IsActive());
}

}  // namespace
}  // namespace qs::rewards
