/*
 * Runs the respin subviews on one staged screen, with the fixture standing in for the wheel, the
 * respin model, the backend and the neighbouring features. A test offers a respin, opens the
 * screen and taps, then answers the question and the backend requests by hand. That lets it change
 * prices, close the popup or switch accounts between two steps of a purchase. The checks cover the
 * order of routes and screen events as well as balances and texts.
 */
#include "client/features/bonuses/bonus_service.h"
#include "client/features/daily_spin/respin/daily_respin_confirmation_subview.h"
#include "client/features/daily_spin/respin/daily_respin_subview.h"
#include "client/features/daily_spin/respin/daily_respin_topbar_subview.h"
#include "client/features/daily_spin/respin/testing/respin_fixture.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using wallet::CurrencyType;

// Holds the three subviews together, so one respin update can be checked on each of them.
class RespinScreen final : public views::RootView {
 public:
  Ref<DailyRespinSubview> Offer{"_offer"};
  Ref<DailyRespinConfirmationSubview> Confirmation{"_confirmation"};
  Ref<DailyRespinTopbarSubview> Count{"_count"};
};

class DailyRespinTest : public RespinFixture {
 protected:
  // The root needs some presenter to open, and the base one is enough because the subviews bring
  // their own.
  DailyRespinTest() { _stage.Presenters().Bind<RespinScreen, views::BasePresenter<RespinScreen>>(); }

  RespinScreen& Open() {
    // Borrows an existing view definition and puts the grown template at its asset path.
    const auto& as = views::ViewDefinitions::ProfileView;
    _stage.Bundles().Add(as->LandscapeAssetPath, GrowTemplate<RespinScreen>());
    _screen = &_stage.OpenView<RespinScreen>(as);
    auto& sale = *_screen->Confirmation;
    // Subscribed after the view has opened, so _heard holds nothing that was raised while opening.
    sale.LoadingUpdated += [this](bool isLoading) { _heard.push_back(isLoading ? "loading" : "loaded"); };
    sale.RespinConfirmed += [this] { _heard.push_back("confirmed"); };
    sale.CollectBonusFailed += [this] { _heard.push_back("failed"); };
    return *_screen;
  }
  Button& BuyButton() { return *_screen->Confirmation->TradeButtons->UnlockButton; }

  Handle<RespinScreen> _screen;
  std::vector<std::string> _heard;
};

TEST_F(DailyRespinTest, PointsThePlayerAtTheOfferAndCountsDownToTheFreeSpin) {
  OfferRespin(3, 200);
  // The timer drops fractions: 2.5 seconds read as 2 at once, then as 1 and 0 after a second each.
  _wheel->NextSpin = _clock->Clock.Now() + TimeSpan::FromSeconds(2.5);
  auto& offer = *Open().Offer;
  const auto isShown = [&] { return offer.TooltipAnimator->GetBool("IsShown"); };
  EXPECT_TRUE(offer.Root->IsActive());
  EXPECT_EQ(_stage.TextOf(offer.RespinsLeft), "3");
  EXPECT_EQ(_stage.TextOf(offer.CountdownTimer), "00:00:02") << "from the start";
  // No tap is needed here; the tooltip comes up by itself.
  _stage.WaitUntil(isShown);
  _stage.TapAt({1, 1});
  EXPECT_FALSE(isShown());
  EXPECT_EQ(_stage.TextOf(offer.CountdownTimer), "00:00:01");
  _stage.Wait(1);
  EXPECT_EQ(_stage.TextOf(offer.CountdownTimer), "00:00:00");

  // The finished countdown does not notice the new time until a respin update arrives.
  _wheel->NextSpin = _clock->Clock.Now() + TimeSpan::FromSeconds(100);
  _stage.Wait(2);
  EXPECT_EQ(_stage.TextOf(offer.CountdownTimer), "00:00:00") << "the next update starts the countdown again";
  _respin->IsAvailable = false;
  _respin->RespinUpdate(DailyRespinState::NotAvailable);
  EXPECT_FALSE(offer.Root->IsActive());
  _stage.Wait(1.5f);
  // 98 of the 100 seconds are left at the update. The text changes once a second, so 1.5 seconds
  // later it still shows 97.
  EXPECT_EQ(_stage.TextOf(offer.CountdownTimer), "00:01:37");
}

TEST_F(DailyRespinTest, OffersDiamondsToWhoeverHasTooFew) {
  // 301 is one diamond more than the player has; the price of 300 further down is just affordable.
  OfferRespin(1, 301);
  auto& buttons = *Open().Confirmation->TradeButtons;
  EXPECT_EQ(_stage.TextOf(buttons.NotEnoughCost), "301");
  EXPECT_FALSE(buttons.UnlockButton->Owner().IsActive());
  buttons.NotEnoughButton->Click();
  buttons.Tooltip->GetMoreClicked();
  EXPECT_THAT(_neighbours->Calls, ElementsAre("get more daily_wheel", "shop Diamonds, closing popups"));

  _respin->Cost = 300;
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_EQ(_stage.TextOf(buttons.UnlockCost), "300");
  EXPECT_TRUE(buttons.UnlockButton->Interactable);

  // Where the coins are collected first, this state means that the player collects them.
  _screen->Confirmation->NeedsToWaitForCollection = true;
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_FALSE(buttons.UnlockButton->Interactable);
  // IsCollecting does not cover this state, so a respin can be bought again.
  _respin->RespinUpdate(DailyRespinState::RespinAvailableWaitingForCollection);
  EXPECT_TRUE(buttons.UnlockButton->Interactable);

  _respin->IsAvailable = false;
  // No respin update is sent here: new bonus data alone must make both subviews look at the
  // availability again.
  Get<bonuses::IBonusService>().BonusDataUpdated();
  EXPECT_FALSE(buttons.Owner().IsActiveInHierarchy()) << "the next free spin is due";
  EXPECT_FALSE(_screen->Offer->Root->IsActive());

  _respin->IsAvailable = true;
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_TRUE(buttons.Owner().IsActiveInHierarchy());
  _screen->Confirmation->ChangeSupremeStatus(true);
  EXPECT_FALSE(buttons.Owner().IsActiveInHierarchy());
}

TEST_F(DailyRespinTest, BuysOneRespinHoweverOftenThePlayerTaps) {
  OfferRespin(2, 200);
  Open();
  BuyButton().Click();
  BuyButton().Click();
  // The question is still open, so a third tap must not ask again even though the button reacts.
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);  // makes the button ready again
  BuyButton().Click();
  EXPECT_THAT(_neighbours->Calls, ElementsAre("ask 200"));
  Confirm();
  EXPECT_THAT(_heard, ElementsAre("loading"));
  AnswerCollect();
  // The collect response alone does not unblock the respin; that waits for the status, which
  // brings the supreme wheel.
  EXPECT_THAT(_respin->Calls, IsEmpty());
  AnswerStatus();

  EXPECT_THAT(_backend->Routes, ElementsAre("/bonuses/collect", "/bonuses/status"));
  // The confirmation comes while loading is still on, and only then does loading end.
  EXPECT_THAT(_heard, ElementsAre("loading", "confirmed", "loaded"));
  EXPECT_THAT(_respin->Calls, ElementsAre("RespinUnblocked"));
  EXPECT_EQ(_respin->Left, 1);
  EXPECT_EQ(_respin->Data->Amount(), 700);
  // Five times the 700 coins.
  EXPECT_EQ(_respin->Data->MaxAmount(), 3500);
  EXPECT_EQ(_wheel->SupremeSegments.size(), 2u);
  // 300 diamonds less the price of 200.
  EXPECT_EQ(Counter(CurrencyType::Diamonds), 100);
  EXPECT_EQ(Counter(CurrencyType::Coins), 1000) << "the wheel has not turned yet";
  EXPECT_THAT(_analytics->Events, ElementsAre("DailySpinCollected respin"));
}

TEST_F(DailyRespinTest, SpendsNothingUnlessThePlayerAgrees) {
  OfferRespin(2, 200);
  Open();
  BuyButton().Click();
  EXPECT_FALSE(BuyButton().Interactable);
  _neighbours->Answer->Dispatch(wallet::DiamondTradeStatus::Cancelled);
  EXPECT_TRUE(BuyButton().Interactable);
  EXPECT_THAT(_heard, IsEmpty());

  BuyButton().Click();
  // Kept by the test so that it can still be answered once the screen is gone.
  const auto answer = _neighbours->Answer;
  _stage.Views().CloseView(*_screen);
  _stage.Wait(1);
  // Agreeing after the popup has closed must not start a purchase.
  answer->Dispatch(wallet::DiamondTradeStatus::Accepted);
  EXPECT_THAT(_backend->Routes, IsEmpty());
}

TEST_F(DailyRespinTest, BuysOnlyWhatThePlayerWasAskedAbout) {
  // Each change falls between the question and the player's consent, which then no longer fits the
  // offer. The one that sets NeedsToWaitForCollection comes last, because the loop does not undo
  // that setting.
  const std::function<void()> changes[] = {
      [this] { _respin->Cost = 250; },
      [this] { _respin->IsAvailable = false; },  // the next free spin is due
      [this] {
        _screen->Confirmation->NeedsToWaitForCollection = true;
        _respin->RespinUpdate(DailyRespinState::RespinAvailable);  // the player collects the coins instead
      },
  };
  Open();
  for (const auto& change : changes) {
    // Restores the price and the availability that the previous change may have altered.
    OfferRespin(2, 200);
    _respin->RespinUpdate(DailyRespinState::RespinAvailable);
    BuyButton().Click();
    change();
    Confirm();
    EXPECT_THAT(_backend->Routes, IsEmpty());
    // After a refused purchase the offer stays visible, except where the respin is no longer
    // available.
    EXPECT_EQ(_screen->Confirmation->RespinElements[0]->IsActive(), _respin->IsAvailable);
  }
  EXPECT_THAT(_neighbours->Calls, ElementsAre("ask 200", "ask 200", "ask 200"));

  _screen->Confirmation->NeedsToWaitForCollection = false;
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  // Without an update the button still looks ready, so the tap itself has to check again: it asks
  // nothing and hides the offer.
  _respin->IsAvailable = false;
  BuyButton().Click();
  EXPECT_EQ(_neighbours->Calls.size(), 3u);
  EXPECT_FALSE(_screen->Confirmation->RespinElements[0]->IsActive());
}

TEST_F(DailyRespinTest, UnlocksAPaidRespinEvenIfTheSupremeWheelCannotBeFetched) {
  // The status request fails, lacks the supreme wheel, or brings one with missing or null
  // multipliers.
  const std::function<void()> answers[] = {
      [this] { _backend->Fail(); }, [this] { _backend->Answer("{}"); },
      [this] { _backend->Answer(R"({"premium_wheel": {}})"); },
      [this] { _backend->Answer(R"({"premium_wheel": {"multipliers": [null]}})"); }};
  OfferRespin(2, 200);
  Open();
  for (const auto& answer : answers) {
    // Each round starts with an old supreme wheel in place, to prove that a bad response clears
    // it.
    _wheel->SupremeSegments = _wheel->SupremeWheel({2, 5});
    _respin->Data = nullptr;
    SetBalances(1000, 300);
    _respin->RespinUpdate(DailyRespinState::RespinAvailable);
    BuyButton().Click();
    Confirm();
    AnswerCollect();
    answer();
    ASSERT_TRUE(_respin->Data);
    EXPECT_EQ(_respin->Data->Amount(), 700);
    // Without a supreme wheel there is no multiplied amount to promise.
    EXPECT_EQ(_respin->Data->MaxAmount(), 0);
    EXPECT_THAT(_wheel->SupremeSegments, IsEmpty()) << "the supreme wheel must not be sold for this respin";
  }
  EXPECT_EQ(_heard.back(), "loaded");
}

TEST_F(DailyRespinTest, ReportsAFailedPurchaseAndLetsThePlayerGo) {
  // The first answer is a plain failure. The second one updates the player's balances but has no
  // bonus in it, so it counts as a failure too.
  const std::function<void()> answers[] = {[this] { _backend->Fail(); },
                                           [this] { _backend->Answer(R"({"user": )" + Player(1700, 100) + "}"); }};
  OfferRespin(2, 200);
  Open();
  for (const auto& answer : answers) {
    _heard.clear();
    BuyButton().Click();
    Confirm();
    answer();
    EXPECT_THAT(_heard, ElementsAre("loading", "loaded", "failed"));
    EXPECT_TRUE(BuyButton().Interactable);
    EXPECT_EQ(_stage.Errors().Reports.back().Reported.Description, "ERROR_BONUS_INVALID");
    // Fetches the status between the rounds, since a purchase after a failed one would otherwise
    // ask for it before paying.
    Get<bonuses::IBonusService>().RefreshBonuses().Ignore();
    AnswerStatus();
  }
  EXPECT_EQ(_stage.Errors().Reports.size(), 2u);
  EXPECT_THAT(_respin->Calls, IsEmpty());
  EXPECT_EQ(Counter(CurrencyType::Diamonds), 100) << "the second response has taken them";
  EXPECT_EQ(_analytics->Events.back(), "DailySpinCollectFail respin");
}

TEST_F(DailyRespinTest, AsksForTheStatusBeforeItPaysAgainAfterALostResponse) {
  OfferRespin(2, 200);
  Open();
  const auto buy = [this] {
    BuyButton().Click();
    Confirm();
  };
  buy();
  _backend->Fail();
  // This attempt sends the status request first, because the lost response leaves open whether the
  // respin was paid for.
  buy();
  // The price rises while the status is awaited, so the consent to 200 no longer holds and the
  // attempt fails without paying.
  _respin->Cost = 250;
  AnswerStatus();
  EXPECT_THAT(_backend->Routes, ElementsAre("/bonuses/collect", "/bonuses/status")) << "the price was 200";
  EXPECT_EQ(_heard.back(), "failed");
  // The status is known by now and the question names the current price, so this attempt goes
  // straight to collecting.
  buy();
  EXPECT_EQ(_backend->Routes.back(), "/bonuses/collect");
}

TEST_F(DailyRespinTest, CreditsAPaidRespinEvenIfThePopupHasClosed) {
  OfferRespin(2, 200);
  Open();
  BuyButton().Click();
  Confirm();
  _stage.Views().CloseView(*_screen);
  _stage.Wait(1);
  AnswerCollect();
  AnswerStatus();
  EXPECT_EQ(Counter(CurrencyType::Diamonds), 100);
  // The 700 coins are added to the 1000 at once, as no wheel is left on screen to reveal them.
  EXPECT_EQ(Counter(CurrencyType::Coins), 1700);
  EXPECT_THAT(_respin->Calls, IsEmpty()) << "the next free spin would count as this respin";
}

TEST_F(DailyRespinTest, KeepsAPurchaseOutOfTheNextAccount) {
  OfferRespin(2, 200);
  // The account changes once while the collect request is pending and once while the status
  // request is.
  for (const bool isCollected : {false, true}) {
    SetBalances(1000, 300);
    Open();
    BuyButton().Click();
    Confirm();
    if (isCollected) AnswerCollect();
    _stage.Views().CloseView(*_screen);
    _stage.Wait(1);
    Composition::Reset(_stage.Container());
    SetBalances(50, 5);
    // The new account's data says 60 coins while its counter shows 50. If the old purchase touched
    // the counter when its request ends, the 50 would change.
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(Player(60, 6)));
    _backend->Cancel();
    EXPECT_EQ(Counter(CurrencyType::Coins), 50) << "a slot game may be holding them back";
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
  }
}

TEST_F(DailyRespinTest, CountsTheRespinsThatAreLeft) {
  auto& count = *Open().Count;
  // Nothing has been offered yet, so the counter starts out hidden.
  EXPECT_FALSE(count.RespinElements[1]->IsActive());
  OfferRespin(2, 200);
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_TRUE(count.RespinElements[1]->IsActive());
  EXPECT_EQ(_stage.TextOf(count.RespinsLeft), "2");
  _respin->IsAvailable = false;
  // A respin that is ready to be used keeps the counter visible, even when no further one can be
  // bought.
  _respin->IsReady = true;
  _respin->RespinUpdate(DailyRespinState::RespinReady);
  EXPECT_TRUE(count.RespinElements[1]->IsActive());
}

}  // namespace
}  // namespace qs::daily_spin
