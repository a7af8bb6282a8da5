/*
 * Plays the home view through taps and held answers, and checks what the player sees after each
 * step. A tap on a card starts a purchase or a claim; the test then settles the purchase, the list
 * of waiting rewards and the collection in the order in which the view asks for them. Steps of the
 * stage let the animations run before the table is read. Many tests loop over cases in one
 * fixture, so the reports are cleared and a new offer is published for each case.
 */
#include <functional>

#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/offers/rolling_offer/test/rolling_offer_fixture.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/testing/slow_exit.h"
#include "engine/assets/grown.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class RollingOfferHomeTest : public RollingOfferFixture {
 protected:
  using Objectives = std::vector<std::shared_ptr<missions::Objective>>;

  RollingOfferHomeTest() {
    // Puts "deal1" to "deal6" into the catalog, so a paid card at a higher position has no
    // product.
    Sell(6);
    // Notes each flight of coins or other rewards. The value also changes to null, which is no
    // flight and is left out.
    Get<effects::ICollectionAnimationModel>().FlyThroughPayload().OnChange += [this](const auto& flight) {
      if (flight) _flights.push_back(flight);
    };
  }

  // The cards as the table shows them: "2 open" can be claimed.
  static Strings Table(const RollingOfferHomeView& view) {
    Strings shown;
    for (const auto& each : view.CardItems) {
      const bool isClaimed = each->Shown()->State == RollingOfferCardState::Claimed;
      // An unclaimed card is told apart by its button, not by its state: the lock can be tapped
      // only while the card is locked.
      const char* state = isClaimed ? " claimed" : each->LockedButton->Interactable ? " locked" : " open";
      shown.push_back(each->Shown()->Id + state);
    }
    return shown;
  }
  RollingOfferCardItem& OpenItem(const RollingOfferHomeView& view) {
    for (const auto& each : view.CardItems) {
      // Takes the first unlocked card, from left to right, and throws if there is none, so a wrong
      // table fails here and not at a later tap.
      if (each->Shown()->State == RollingOfferCardState::UnLocked) return *each;
    }
    throw Exception("No card can be claimed");
  }

  static std::exception_ptr Offline() { return std::make_exception_ptr(Exception("offline")); }
  // The product is always "deal1", so this suits only an offer whose paid card is at position 1.
  void Bought() {
    _store->Purchase->OnSuccess(
        std::make_shared<const store::TransactionResult>(store::TransactionResult{.ProductId = "deal1"}));
  }
  // What waits for the player, in the answer to the latest request.
  void AnswerWaiting(std::vector<std::shared_ptr<rewards::IReward>> items = {}) {
    std::vector<std::shared_ptr<rewards::IUncollectedReward>> waiting;
    for (const auto& each : items) {
      const auto reward = std::make_shared<api::shared::UncollectedReward>();
      // The waiting reward has an id of its own, apart from that of its item: item 2 becomes 52.
      reward->UncollectedRewardId = 50 + each->Id;
      reward->Source = rewards::RewardSourceType::PaymentsTransaction;
      reward->Item = each;
      waiting.push_back(reward);
    }
    _api->AnswerList(std::move(waiting));
  }
  // Claims the free card at this position.
  void Claim(RollingOfferHomeView& view, int position) {
    // The order is fixed: the tap asks for the list, the answer to the list starts the collection,
    // and the steps give the cards time to move. The number in AnswerCollect is the balance after
    // it, not what is added.
    _stage.Tap(OpenItem(view).PurchaseButton);
    AnswerWaiting({rewards::samples::Coins(position * 100, position)});
    _api->AnswerCollect(position * 100);
    _stage.Step(5);
  }

  std::vector<effects::ICollectionAnimationModel::Payload> _flights;
};

TEST_F(RollingOfferHomeTest, PutsTheNextThreeCardsOnTheTable) {
  // The table starts at the first unclaimed card, but no later than the third from the end, so
  // that three cards stay on it. Of five with four done it starts at 3 and not at 5. The first
  // unclaimed card is open even if its status is NotStarted.
  const Status done = Status::Completed, open = Status::InProgress;
  const struct {
    Objectives Cards;
    Strings Table;
  } cases[] = {
      {{Free(1, done), Free(2, open), Free(3)}, {"1 claimed", "2 open", "3 locked"}},
      {{Free(1, done), Free(2, done), Free(3), Free(4), Free(5)}, {"3 open", "4 locked", "5 locked"}},
      {{Free(1), Free(2), Free(3), Free(4), Free(5)}, {"1 open", "2 locked", "3 locked"}},
      {{Free(1, done), Free(2, done), Free(3, done), Free(4, done), Free(5)}, {"3 claimed", "4 claimed", "5 open"}},
  };
  for (const auto& each : cases) {
    Run(each.Cards);
    auto& view = OpenHome();
    EXPECT_EQ(Table(view), each.Table);
    // The table has to be right at once and must not deal again when the animations have run.
    _stage.Step(5);
    EXPECT_EQ(Table(view), each.Table);
  }
}

// However a purchase or a claim ends, no loading panel stays, and the player can try again or leave. If the offer ends
// meanwhile, he is told afterwards.
TEST_F(RollingOfferHomeTest, EndsEachPurchaseAndClaim) {
  // Next: the card is claimed and the second one opens. TryAgain: the card can be tapped again.
  // Restart: the money is spent but the rewards are not here, so buying again is blocked and the
  // popup restarts the game.
  enum class Then { Next, TryAgain, Restart };
  const std::vector<std::shared_ptr<rewards::IReward>> coins = {rewards::samples::Coins(100, 1)};
  const struct {
    const char* Name;
    std::shared_ptr<missions::Objective> Card;
    std::function<void()> End;
    Strings Errors;
    Then What;
  } cases[] = {
      {"bought",
       Paid(1),
       [&] {
         // A purchase asks for the list twice: first to collect what it brought, then to refresh.
         // Nothing waits in either answer here.
         Bought();
         AnswerWaiting();
         AnswerWaiting();
       },
       {},
       Then::Next},
      {"bought, but not refreshed",
       Paid(1),
       [&] {
         // Only the second request fails. The rewards are already settled by then, so the player
         // goes on and gets no popup.
         Bought();
         AnswerWaiting();
         _api->Lists.back().TrySetException(Offline());
       },
       {},
       Then::Next},
      {"bought, but not collected",
       Paid(1),
       [&] {
         // The first request fails after the payment, so nobody knows whether the rewards have
         // come.
         Bought();
         _api->Lists.back().TrySetException(Offline());
       },
       {"ERROR_ROLLING_OFFER_COLLECT_FAILED_ERROR"},
       Then::Restart},
      {"cancelled", Paid(1), [&] { _store->Purchase->OnCancel(); }, {}, Then::TryAgain},
      {"failed as cancelled",
       Paid(1),
       [&] { _store->Purchase->OnFail(errors::PaymentError::PaymentUserCanceled()); },
       {},
       Then::TryAgain},
      {"failed",
       Paid(1),
       [&] { _store->Purchase->OnFail(errors::PaymentError::PaymentFailed()); },
       {"ERROR_PAYMENT_FAILED"},
       Then::TryAgain},
      {"claimed",
       Free(1),
       [&] {
         // A free card has no purchase: the tap leads straight to the list, and what waits there
         // is collected.
         AnswerWaiting(coins);
         _api->AnswerCollect(100);
       },
       {},
       Then::Next},
      {"claimed before", Free(1), [&] { AnswerWaiting(); }, {}, Then::Next},
      {"not refreshed",
       Free(1),
       [&] { _api->Lists.back().TrySetException(Offline()); },
       {"ERROR_ROLLING_OFFER_GET_UNCOLLECTED_REWARDS_FAILED_ERROR"},
       Then::TryAgain},
      {"not collected",
       Free(1),
       [&] {
         AnswerWaiting(coins);
         _api->Collects.back().TrySetException(Offline());
       },
       {"ERROR_COLLECT_REWARD_FAILED"},
       Then::TryAgain},
  };
  for (const auto& each : cases) {
    for (const bool expires : {false, true}) {
      SCOPED_TRACE(std::string(each.Name) + (expires ? ", expired meanwhile" : ""));
      _stage.Errors().Reports.clear();
      Run({each.Card, Free(2), Free(3)});
      auto& view = OpenHome();
      _stage.Tap(view.CardItems[0]->PurchaseButton);
      EXPECT_TRUE(IsLoading());
      // The offer runs out while the answer is pending. The popup has to wait for the end, or it
      // would cover a purchase that is still under way.
      if (expires) Expire();
      _stage.Step(2);
      EXPECT_FALSE(view.ExpiredPopup->IsActive());

      each.End();
      EXPECT_FALSE(IsLoading());
      EXPECT_EQ(Reported(), each.Errors);
      // The restart hangs on the popup of the first report. The rest of the loop does not apply,
      // as this view is not meant to be used again.
      if (each.What == Then::Restart) {
        EXPECT_EQ(_stage.Errors().Reports[0].Callback, _stage.Restarts().RestartAction());
        EXPECT_FALSE(view.CardItems[0]->PurchaseButton->Interactable) << "it is paid for";
        continue;
      }
      EXPECT_EQ(view.ExpiredPopup->IsActive(), expires);
      const bool isNext = each.What == Then::Next;
      EXPECT_EQ(view.CardItems[0]->PurchaseButton->Interactable, !isNext);
      _stage.Step(5);
      // With three cards in all the table does not move on, so index 1 is card 2 before and after
      // the claim.
      if (!expires) EXPECT_EQ(Table(view)[1], isNext ? "2 open" : "2 locked");
      if (expires) {
        // The button of the popup is the way out of an expired offer. The view closes over several
        // steps, hence the wait.
        _stage.Tap(view.ExpiredPopupButton);
        _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::RollingOfferHomeView); });
      }
    }
  }
}

TEST_F(RollingOfferHomeTest, SellsNothingThatTheStoreDoesNotSell) {
  // The fixture sells six products, so "deal9" is missing from the catalog.
  const int lost = 9;  // the catalog has changed since the offer was opened
  const struct {
    bool IsShopClosed;
    int Card;
    const char* Text;
    const char* Error;
  } cases[] = {{true, 1, "Not available", "ERROR_PAYMENT_SHOP_DISABLED"},
               {true, lost, "Not available", "ERROR_PAYMENT_SHOP_DISABLED"},
               {false, lost, "", "ERROR_PAYMENT_LOAD_CATALOG"}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _stage.Errors().Reports.clear();
    // A closed shop comes before a missing product: the second case has both and reports the shop.
    _store->IsDisabled = each.IsShopClosed;
    Run({Paid(each.Card), Free(2), Free(3)});
    auto& view = OpenHome();
    EXPECT_EQ(_stage.TextOf(view.CardItems[0]->PurchaseText), each.Text);
    _stage.Tap(view.CardItems[0]->PurchaseButton);
    EXPECT_THAT(Reported(), ElementsAre(each.Error));
    EXPECT_FALSE(IsLoading());
    // The button stays usable, as the tap is what tells the player the reason.
    EXPECT_TRUE(_stage.CanTap(view.CardItems[0]->PurchaseButton));
  }
}

TEST_F(RollingOfferHomeTest, DealsUntilNoCardIsLeft) {
  Run({Free(1), Free(2), Free(3), Free(4), Free(5)});
  auto& view = OpenHome();
  // Five cards, so the window moves by one with each of the first two claims. From the third on it
  // stays at 3, 4 and 5, and the claimed cards remain in view.
  Claim(view, 1);
  EXPECT_THAT(Table(view), ElementsAre("2 open", "3 locked", "4 locked"));
  Claim(view, 2);
  EXPECT_THAT(Table(view), ElementsAre("3 open", "4 locked", "5 locked"));
  Claim(view, 3);
  EXPECT_THAT(Table(view), ElementsAre("3 claimed", "4 open", "5 locked"));
  Claim(view, 4);
  EXPECT_FALSE(view.AllOffersClaimedPanel->IsActive());
  Claim(view, 5);
  EXPECT_TRUE(view.AllOffersClaimedPanel->IsActive());
  EXPECT_FALSE(view.CardsPanel->IsActive());
  // One flight for each claim, with none lost or doubled.
  EXPECT_EQ(_flights.size(), 5u);
}

TEST_F(RollingOfferHomeTest, CountsTheBonusOfAFreeCardOnce) {
  // The same bonus is on the card and in the list of waiting rewards. If both were given, the
  // owner would note it twice.
  const auto bonus = rewards::samples::Value(rewards::RewardType::ExtraZarnelBonus, 1, 1);
  const auto card = Free(1);
  card->Rewards = {bonus};
  Run({card, Free(2), Free(3)});
  _stage.Tap(OpenHome().CardItems[0]->PurchaseButton);
  AnswerWaiting({bonus});
  _api->AnswerCollect(0);
  _stage.Step(5);
  EXPECT_THAT(dynamic_cast<rewards::RewardOwners&>(Get<rewards::ICardCollection>()).Given, ElementsAre("bonuses 1"));
}

TEST_F(RollingOfferHomeTest, RevealsOrbsBeforeItGoesOn) {
  const auto orb = rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins(5)});
  // With content the view has to wait for the reveal to end; without it, no focus event will come
  // and waiting would hang.
  for (const bool hasContent : {true, false}) {
    SCOPED_TRACE(hasContent);
    _neighbours->HasContent = hasContent;
    Run({Paid(1), Free(2), Free(3)});
    auto& view = OpenHome();
    _stage.Tap(view.CardItems[0]->PurchaseButton);
    Bought();
    // The purchase brings an orb, it is collected, and the last, empty answer ends the refresh.
    // The loading panel is gone before the reveal.
    AnswerWaiting({orb});
    _api->AnswerCollect(0);
    AnswerWaiting();
    EXPECT_FALSE(IsLoading());
    EXPECT_NE(_neighbours->Revealed, nullptr);
    if (hasContent) {
      _stage.Step(5);
      // The card is not yet shown as claimed, although its reward is collected.
      EXPECT_THAT(Table(view), ElementsAre("1 open", "2 locked", "3 locked"));
      _stage.Tap(view.CloseButton);
      _stage.Step(5);
      EXPECT_TRUE(IsOpen(ViewDefinitions::RollingOfferHomeView)) << "the reveal is about to open";
      // The double opens no reveal, so the test itself plays the return of the focus that lets the
      // view go on.
      view.OnEnterFocus();
    }
    _stage.Step(5);
    EXPECT_THAT(Table(view), ElementsAre("1 claimed", "2 open", "3 locked"));
  }
}

TEST_F(RollingOfferHomeTest, PaysAPlayerWhoHasLeft) {
  // A template whose exit lasts until the test calls Finish. It has to be in the bundles before
  // the view is opened.
  const auto original = GrowTemplate<RollingOfferHomeView>();
  original->Add<views::SlowExit>();
  _stage.Bundles().Add(ViewDefinitions::RollingOfferHomeView->LandscapeAssetPath, original);
  for (const int coins : {100, 200}) {
    // The first run ends with 100 coins after the view has gone, the second with 200 while its
    // exit is still running.
    const bool isStillLeaving = coins == 200;
    SCOPED_TRACE(isStillLeaving);
    Run({Paid(1), Free(2), Free(3)});
    auto& view = OpenHome();
    _stage.Tap(view.CardItems[0]->PurchaseButton);
    _stage.Views().CloseView(view);
    _stage.Step();
    // Takes the callback out before calling it, so none is left over for the next run.
    if (!isStillLeaving) std::exchange(views::SlowExit::Finish, nullptr)();
    EXPECT_EQ(IsOpen(ViewDefinitions::RollingOfferHomeView), isStillLeaving);
    Bought();
    AnswerWaiting({rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins(5)})});
    _api->AnswerCollect(coins);
    AnswerWaiting();
    EXPECT_FALSE(IsLoading());
    if (isStillLeaving) std::exchange(views::SlowExit::Finish, nullptr)();
    _stage.Step(5);
    // The orb holds 5 coins, but the display has to show the balance from the answer: 100, then
    // 200. Added up, the second would be 300.
    EXPECT_EQ(Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins), coins);
  }
}

TEST_F(RollingOfferHomeTest, ReplaysAsOftenAsTheMissionAllows) {
  const Objectives claimed = {Free(1, Status::Completed), Free(2, Status::Completed), Free(3, Status::Completed)};
  const auto open = [&](std::optional<int> current) -> RollingOfferHomeView& {
    // A new promise for each opening, as the former one may be settled. All three cards are
    // claimed, so the view has either to replay or to end.
    _missions->Replay = Make<Promise<>>();
    const auto mission = MakeOffer(claimed);
    const api::missions::MissionReplayability replay{.Enabled = true, .Limit = 2, .Current = current};
    mission->Replayability = std::make_shared<api::missions::MissionReplayability>(replay);
    UpdateMissions({mission});
    auto& view = OpenHome();
    EXPECT_FALSE(view.CardsPanel->IsActive());
    return view;
  };
  // Two of two replays are used up in the first case. Without a count in the second, the view does
  // not replay either.
  for (const std::optional<int> current : {std::optional<int>(2), std::optional<int>()}) {
    const auto& view = open(current);
    EXPECT_TRUE(view.AllOffersClaimedPanel->IsActive());
    EXPECT_FALSE(view.ReplayPanel->IsActive());
  }

  // One of two is used, so the replay starts on opening, without a tap.
  EXPECT_TRUE(open(1).ReplayPanel->IsActive());
  EXPECT_EQ(_missions->Replayed, "offer 70");
  // The fresh cards are published before the replay is reported as done, so the view finds them
  // when it goes on. It then waits for the list of rewards and for the store to reload.
  Run({Free(1), Free(2), Free(3)});
  _missions->Replay->Dispatch();
  _stage.Step(5);
  _api->AnswerList({});
  _store->Reload->Dispatch();
  // The view is looked up anew on each try, so the wait does not depend on the one that was opened
  // first.
  _stage.WaitUntil([&] { return CurrentHome().CardsPanel->IsActive(); });
  EXPECT_THAT(Table(CurrentHome()), ElementsAre("1 open", "2 locked", "3 locked"));

  open(1);
  _missions->Replay->ReportFail(Offline());
  // The reports were not cleared in this test, so this also shows that the replay before it raised
  // no popup.
  EXPECT_THAT(Reported(), ElementsAre("ERROR_GENERIC"));
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::RollingOfferHomeView); });
}

TEST_F(RollingOfferHomeTest, GroupsTheRewardsOfACard) {
  using rewards::samples::Coins;
  using rewards::samples::Gems;
  using rewards::samples::Pack;
  const auto pack = [](const char* kind) { return Pack(kind, {Coins()}); };
  // Rewards of one kind share a slot, and a card has room for three. Two gold packs count once,
  // while gold and silver are two kinds: with coins and gems that makes four, so nothing is shown
  // and an error is reported.
  const struct {
    std::vector<std::shared_ptr<rewards::IReward>> Rewards;
    std::size_t Shown;  // 0 if there are too many kinds
  } cases[] = {
      {{Coins(1), Coins(2)}, 1},
      {{Coins(), Gems(), pack("reward_pack_gold"), pack("reward_pack_gold")}, 3},
      {{Coins(), rewards::samples::Currency("diamonds"), rewards::samples::Currency("normal_shards")}, 3},
      {{Coins(), Gems(), pack("reward_pack_gold"), pack("reward_pack_silver")}, 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    _stage.Errors().Reports.clear();
    const auto card = Free(1);
    card->Rewards = each.Rewards;
    Run({card, Free(2), Free(3)});
    const auto& item = *OpenHome().CardItems[0];
    std::size_t shown = 0;
    for (const auto& slot : item.RewardSlots) shown += slot->Owner().IsActive();
    EXPECT_EQ(shown, each.Shown);
    // One kind fits into the upper slot alone. The lower part is active for three kinds and also
    // when none is shown.
    EXPECT_EQ(item.BottomRewards->IsActive(), each.Shown != 1);
    EXPECT_FALSE(item.InfoButton->Owner().IsActive()) << "only a paid card needs to tell its odds";
    // The two matchers have different types, so one is named as a Matcher for the conditional to
    // have a common type.
    EXPECT_THAT(Reported(), each.Shown ? testing::Matcher<Strings>(IsEmpty())
                                       : ElementsAre("ERROR_ROLLING_OFFER_SUPPORTED_MAXIMUM_REWARD_LIMIT_CROSSED"));
  }
}

TEST_F(RollingOfferHomeTest, TellsTheOddsOfAPaidCard) {
  // Takes the place of the odds screen and hands the pack ids it is given to the test.
  struct Odds final : views::IPresenter, views::IPayloadReceiver<std::vector<int>> {
    explicit Odds(std::vector<int>& asked) : _asked(asked) {}
    void SetPayload(std::vector<int> packIds) override { _asked = std::move(packIds); }
    std::vector<int>& _asked;
  };
  std::vector<int> asked;
  // Bound before the tap, so that opening the view makes this presenter.
  _stage.Presenters().Bind(*ComponentType::Find("OrbOddsInformationView"),
                           [&](Container&) { return Make<Odds>(asked); });
  // Here "deal1" brings two packs with the id 3 instead of coins. The odds are asked for by pack,
  // so the id comes once and not twice.
  SellProducts(R"({"product_id": "deal1", "awards": [{"type": "reward_pack", "award_data":
      {"reward_pack_id": 3, "asset_id": "reward_pack_gold", "amount": 2}}]})");
  Run({Paid(1), Free(2), Free(3)});
  _stage.Tap(OpenHome().CardItems[0]->InfoButton);
  EXPECT_THAT(asked, ElementsAre(3));
}

}  // namespace
}  // namespace qs::offers
