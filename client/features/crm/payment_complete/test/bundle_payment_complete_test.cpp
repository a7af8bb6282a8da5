/*
 * Drives the bundle popup through taps, landed flights and backend answers, and checks where it
 * leads the player. Each test opens the popup with a made-up purchase, taps the claim button, lets
 * the coins land and then compares the recorded calls of the neighbouring features. Most tests end
 * with HasLeftNothingBehind, since a popup that leaves restarts or catalog reloads blocked would
 * harm the rest of the session. Tests that loop over cases share one fixture, so they reset the
 * recorded calls and the catalog block themselves.
 */
#include "client/features/crm/payment_complete/test/payment_complete_fixture.h"
#include "client/features/crm/payment_complete/ui/bundle_payment_complete_popup_view.h"
#include "client/gui/views/view_transition.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using wallet::CurrencyType;
using Strings = std::vector<std::string>;

// Disappears only when the test lets it.
struct HeldDeparture final : views::AbstractViewTransition {
  void PlayIn(Action onComplete) override { onComplete(); }
  // Keeps the callback instead of calling it, so the popup stays in its departure until the test
  // calls Finish.
  void PlayOut(Action onComplete) override { Finish = std::move(onComplete); }

  Action Finish;
};

class BundlePaymentCompleteTest : public PaymentCompleteFixture {
 protected:
  using View = BundlePaymentCompletePopupView;

  // Sets an end location first, so that a popup with nowhere else to lead records "end location".
  // Without it the command would not navigate and nothing would be recorded.
  View& Open(std::shared_ptr<const store::TransactionResult> result) {
    Get<IPaymentCompleteLocationModel>().SetEndLocation(std::make_shared<api::crm::CrmTarget>());
    return PaymentCompleteFixture::Open<View>(ViewDefinitions::BundlePaymentCompletePopup, std::move(result));
  }
  void AddCollectablesSeason(bool hasAssets) { _owners->SetCardsAvailable(hasAssets); }
  bool IsOpen() { return PaymentCompleteFixture::IsOpen(ViewDefinitions::BundlePaymentCompletePopup); }
  // Names the first condition that fails. The catalogs count as blocked from the start, so this
  // passes only after something has unblocked them.
  testing::AssertionResult HasLeftNothingBehind() {
    if (IsOpen()) return testing::AssertionFailure() << "the popup is open";
    if (_stage.Restarts().Blocks != 0) return testing::AssertionFailure() << "background restarts are blocked";
    if (_neighbours->AreCatalogsBlocked) return testing::AssertionFailure() << "catalog reloads are blocked";
    return testing::AssertionSuccess();
  }
};

TEST_F(BundlePaymentCompleteTest, FliesTheCoinsOnceAndCloses) {
  View& view = Open(Bought({kCoins, kBadge}));
  EXPECT_EQ(_stage.Restarts().Blocks, 1);
  EXPECT_FALSE(view.DiamondsTopbar->TopBarContainer->IsActive());
  // The back button must not close the popup before the rewards are claimed.
  _stage.PressBack();
  _stage.Step(3);
  EXPECT_TRUE(IsOpen());

  // The point is taken once, so the second tap hits the same place whatever the first has done to
  // the button. One flight in the list then shows that a double tap collects once, and that the
  // badge, which has no reward, does not fly.
  const Vector2 button = Reach::ForTap(view.ClaimButton->Owner()).Point;
  _stage.TapAt(button);
  _stage.TapAt(button);
  ASSERT_EQ(_flying.size(), 1u);
  EXPECT_EQ(CoinCounter(), 0);
  EXPECT_TRUE(IsOpen());

  LandAll();
  // The counter shows the backend's balance of 5000, which already includes the 4000 coins bought,
  // and not a sum of the two.
  EXPECT_EQ(CoinCounter(), 5000);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("end location"));
  EXPECT_TRUE(HasLeftNothingBehind());
}

TEST_F(BundlePaymentCompleteTest, LeadsOnToWhatThePurchaseBrought) {
  struct Case {
    const char* What;
    Strings Awards;
    std::string ProductType = "bundle";
    bool HasOffer = false;
    bool HasSeason = true;
    bool HasAssets = true;
    bool IsResumed = false;
    Strings Calls;
  };
  // Calls holds the expected records in order. A currency purchase ignores its offer, its pack and
  // its cards. In the resumed case the awards list shards first, yet the fragments are opened
  // first, so the order does not come from the awards.
  for (const Case& each : {
           Case{.What = "a currency leads nowhere else",
                .Awards = {kCoins, kPack, kCards},
                .ProductType = "currency",
                .HasOffer = true,
                .Calls = {"end location"}},
           Case{.What = "cards", .Awards = {kCoins, kCards}, .Calls = {"collectables"}},
           Case{.What = "cards without a season",
                .Awards = {kCoins, kCards},
                .HasSeason = false,
                .Calls = {"end location"}},
           // Also after the reveal of an orb, the collectables open only if they are available.
           Case{.What = "cards while the season's assets are missing",
                .Awards = {kCoins, kCards},
                .HasAssets = false,
                .Calls = {"end location"}},
           Case{.What = "fragments and shards", .Awards = {kFragments, kShards}, .Calls = {"end location"}},
           Case{.What = "resumed fragments and shards",
                .Awards = {kShards, kFragments},
                .IsResumed = true,
                .Calls = {"end location", "fragments from Crm", "shards from Crm"}},
       }) {
    SCOPED_TRACE(each.What);
    // The neighbours outlive a case, so the calls and the block of the previous one must not show
    // up in this one.
    _neighbours->Calls.clear();
    _neighbours->AreCatalogsBlocked = true;
    if (each.HasSeason) AddCollectablesSeason(each.HasAssets);
    const auto result = Bought(each.Awards, each.ProductType);
    if (each.HasOffer) result->UpsaleOffer = Offer();
    result->IsResumedPurchase = each.IsResumed;
    View& view = Open(result);
    _stage.Tap(view.ClaimButton);
    LandAll();
    EXPECT_EQ(_neighbours->Calls, each.Calls);
    // The collectables would replace the popup.
    if (IsOpen()) _stage.Views().CloseView(view);
    // Gives the popup a few frames to go away before the leftovers are checked.
    _stage.Step(3);
    EXPECT_TRUE(HasLeftNothingBehind());
    // The next case may not set this itself: "cards without a season" runs after "cards", which
    // has made them available.
    _owners->SetCardsAvailable(false);
  }
}

// An offer takes precedence over packs, cards and resumed fragments. The list of uncollected
// rewards is not even requested, and the block on the catalogs passes to the offer instead of
// ending with the popup.
TEST_F(BundlePaymentCompleteTest, OpensTheOfferAndNothingElse) {
  const auto result = Bought({kCoins, kPack, kCards, kFragments});
  result->IsResumedPurchase = true;
  result->OfferId = "offer-7";
  result->UpsaleOffer = Offer();
  _stage.Tap(Open(result).ClaimButton);
  LandAll();
  // The command spawns the opening of the view, so the offer may appear some frames after the
  // coins have landed.
  _stage.WaitUntil([&] { return PaymentCompleteFixture::IsOpen(ViewDefinitions::UpsaleSlotView); });
  _stage.Step(3);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("sold offer-7"));
  EXPECT_THAT(_api->Lists, IsEmpty());
  EXPECT_EQ(_stage.Restarts().Blocks, 0);
  EXPECT_TRUE(_neighbours->AreCatalogsBlocked) << "until the offer closes";
}

// Covers two departures: one towards the popup's own offer, and one forced by another popup while
// the coins still fly. In the second, the landing coins must neither open the offer nor navigate,
// although the purchase has an offer.
TEST_F(BundlePaymentCompleteTest, LeadsNowhereWhileItMakesWayForAnotherPopup) {
  const auto popup = GrowTemplate<View>();
  popup->Add<HeldDeparture>();
  // Replaces the popup's asset by one with the held transition, so both popups opened below depart
  // only when Finish is called.
  _stage.Bundles().Add(ViewDefinitions::BundlePaymentCompletePopup->LandscapeAssetPath, popup);
  const auto result = Bought({kCoins});
  result->UpsaleOffer = Offer();

  View& impatient = Open(result);
  _stage.Tap(impatient.ClaimButton);
  LandAll();
  // The purchase has no offer id, so the command passes an empty one and the record ends after the
  // space.
  EXPECT_THAT(_neighbours->Calls, ElementsAre("sold "));
  impatient.Owner().Get<HeldDeparture>()->Finish();
  _stage.WaitUntil([&] { return PaymentCompleteFixture::IsOpen(ViewDefinitions::UpsaleSlotView); });

  _neighbours->Calls.clear();
  View& replaced = Open(result);
  _stage.Tap(replaced.ClaimButton);
  _stage.Views().OpenView(ViewDefinitions::PaymentProcessing);
  // Copied before the flights land, so that calling it later does not depend on the popup's
  // object.
  const Action finish = replaced.Owner().Get<HeldDeparture>()->Finish;
  LandAll();
  finish();
  _stage.Step(3);
  EXPECT_TRUE(PaymentCompleteFixture::IsOpen(ViewDefinitions::PaymentProcessing));
  EXPECT_THAT(_neighbours->Calls, IsEmpty());
  EXPECT_TRUE(HasLeftNothingBehind());
  // The coins are counted although their popup was already leaving when they landed.
  EXPECT_EQ(CoinCounter(), 5000);
}

// Shards do not fly, so their counter shows 30 only because Fly synchronises their wallet.
// Diamonds do fly, and the popup stays open for a while after they land, so that the new balance
// can be read in its top bar.
TEST_F(BundlePaymentCompleteTest, WaitsForTheDiamondsAndCountsTheShards) {
  View& view = Open(Bought({kDiamonds, kShards}, "currency"));
  EXPECT_TRUE(view.DiamondsTopbar->TopBarContainer->IsActive());
  _stage.Tap(view.ClaimButton);
  LandAll();
  EXPECT_EQ(Counter(CurrencyType::Diamonds), 7);
  EXPECT_EQ(Counter(CurrencyType::NormalShards), 30);
  // The popup must still be open at this point, and must close within the limit of the wait below.
  _stage.Wait(0.9f);
  ASSERT_TRUE(IsOpen());
  EXPECT_EQ(_stage.TextOf(view.DiamondsTopbar->Balance), "7");
  _stage.WaitUntil([&] { return !IsOpen(); }, 2);
  EXPECT_TRUE(HasLeftNothingBehind());
}

// Follows the whole chain: the coins land, the packs are listed, then collected, and only then
// does the reveal open. Cards in the purchase make the reveal lead on to the collectables, so the
// popup does not open them itself.
TEST_F(BundlePaymentCompleteTest, RevealsPacksOnceTheyAreCollected) {
  AddCollectablesSeason(true);
  const auto result = Bought({kCoins, kPack, kCards, kFragments});
  result->IsResumedPurchase = true;
  View& view = Open(result);
  _stage.Tap(view.ClaimButton);
  EXPECT_TRUE(view.ProgressSpinner->IsActive());
  EXPECT_THAT(_api->Lists, IsEmpty()) << "not before the coins have landed";
  LandAll();
  _api->AnswerList({BoughtPack()});
  EXPECT_THAT(_neighbours->Calls, IsEmpty());
  // The pack holds 100 coins, so the backend's new balance is 5000 + 100 = 5100. The counter stays
  // at 5000 while the reveal is running.
  _api->AnswerCollect(5100);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("reveal before collectables"));
  // The block ends as soon as the reveal has been asked for, not when it completes.
  EXPECT_FALSE(_neighbours->AreCatalogsBlocked);
  EXPECT_EQ(CoinCounter(), 5000) << "until the player has seen them";
  // Plays the end of the reveal. The action is taken out first, so it cannot run a second time.
  std::exchange(_neighbours->OnRevealed, nullptr)();
  EXPECT_THAT(_neighbours->Calls, ElementsAre("reveal before collectables", "fragments from Crm"));

  // The reveal had nothing to show, so nothing replaced the popup.
  _stage.Tap(view.ClaimButton);
  _stage.Step(3);
  EXPECT_TRUE(HasLeftNothingBehind());
  // The second tap closed the popup without asking for the packs again.
  EXPECT_EQ(_api->Lists.size(), 1u);
}

TEST_F(BundlePaymentCompleteTest, ClosesIfThereIsNoPackToReveal) {
  // A pack alone starts no flight, so the list is requested right after the tap and no landing is
  // needed.
  _stage.Tap(Open(Bought({kPack})).ClaimButton);
  _api->AnswerList({});
  _stage.Step(3);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("end location"));
  EXPECT_TRUE(HasLeftNothingBehind());
}

// After each failure the popup must close, the blocks must end and the coins that have landed must
// stay counted. Fail runs after the landing, when the request it breaks is already waiting.
TEST_F(BundlePaymentCompleteTest, HasAnExitAfterEachFailure) {
  struct Case {
    const char* What;
    const char* Error;
    std::function<void()> Fail;
    bool HasOffer = false;
  };
  const auto failure = std::make_exception_ptr(Exception("no connection"));
  for (const Case& each : {
           Case{"fetching the packs", "no connection", [&] { _api->Lists.back().TrySetException(failure); }},
           Case{"collecting the packs", "no connection",
                [&] {
                  // The list has to succeed first, since the request to collect is made only for a
                  // pack that was found.
                  _api->AnswerList({BoughtPack()});
                  // The requests of earlier cases stay in the list, so the one of this case is the
                  // last.
                  _api->Collects.back().TrySetException(failure);
                }},
           Case{"opening the offer", "no such product", [] {}, true},
       }) {
    SCOPED_TRACE(each.What);
    _stage.ExpectError(each.Error);
    _neighbours->AreCatalogsBlocked = true;
    const auto result = Bought({kCoins, kPack});
    if (each.HasOffer) {
      result->UpsaleOffer = Offer();
      // The fake product provider throws for this id. That happens inside Execute, before the view
      // is opened, so it is PurchaseCollection that has to unblock the catalogs.
      result->ProductId = "broken";
    }
    _stage.Tap(Open(result).ClaimButton);
    LandAll();
    each.Fail();
    _stage.Step(3);
    EXPECT_TRUE(HasLeftNothingBehind());
    EXPECT_EQ(CoinCounter(), 5000);
  }
}

// Before brings the popup to a certain stage, then a popup or a restart removes it, and After
// delivers what was still pending. The rewards must reach the counters, but a late answer must not
// lead the player anywhere.
TEST_F(BundlePaymentCompleteTest, UnblocksAndCountsHoweverItIsReplaced) {
  struct Case {
    const char* What;
    std::function<void(View&)> Before;
    std::function<void()> After = [] {};
    std::int64_t Coins = 5000;
  };
  // The order matters, because the cases share one player and the counter is not set back: it goes
  // 0, 5000, 5000, 5100. The case that expects 0 works only before any coins have been collected.
  for (const Case& each : {
           Case{"before the player collects", [](View&) {}, [] {}, /*Coins=*/0},  // ICatchUp counts these
           Case{"while the coins fly", [&](View& view) { _stage.Tap(view.ClaimButton); }, [&] { LandAll(); }},
           Case{"while the packs are listed",
                [&](View& view) {
                  _stage.Tap(view.ClaimButton);
                  LandAll();
                },
                [&] { _api->AnswerList({}); }},
           Case{"while the packs are collected",
                [&](View& view) {
                  _stage.Tap(view.ClaimButton);
                  LandAll();
                  _api->AnswerList({BoughtPack()});
                },
                [&] { _api->AnswerCollect(5100); }, 5100},
       }) {
    for (const bool isRestart : {false, true}) {
      SCOPED_TRACE(std::string(each.What) + (isRestart ? ", by a restart" : ", by a popup"));
      _neighbours->Calls.clear();
      _neighbours->AreCatalogsBlocked = true;
      each.Before(Open(Bought({kCoins, kPack})));
      if (isRestart) {
        // Stands for a restart: the layer is emptied without another popup taking the place.
        _stage.Layers().GetLayer("Popups").ClearLayer();
      } else {
        _stage.OpenView(ViewDefinitions::PaymentProcessing);
      }
      // Checked before the pending answers arrive, because the removal itself must end both
      // blocks. If it waited for an answer, a lost connection would keep them.
      EXPECT_TRUE(HasLeftNothingBehind());
      each.After();
      _stage.Step(3);
      EXPECT_EQ(CoinCounter(), each.Coins);
      EXPECT_THAT(_neighbours->Calls, IsEmpty());
    }
  }
}

}  // namespace
}  // namespace qs::crm
