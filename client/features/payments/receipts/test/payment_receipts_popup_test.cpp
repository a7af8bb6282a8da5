/*
 * Tests the receipts popup in two parts. The first opens the whole popup over the real wallets and
 * reward collection and plays the backend: a tap on the claim button marks the receipt as seen,
 * then asks for the uncollected rewards, then collects those linked to the payment one after
 * another, and only then turns the page or closes. The second part fills a single page with
 * payments written as JSON and compares the texts and the active state of its containers.
 */
#include <gmock/gmock.h>

#include "client/features/payments/receipts/test/receipts_fixture.h"

namespace qs::payments {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using wallet::CurrencyType;

class ReceiptsPopupTest : public ReceiptsFixture {
 protected:
  PaymentReceiptsPopupView& Open(const std::string& payments) {
    // The list has to be there before the view opens, because an open popup keeps the pages it
    // started with.
    Receive(payments);
    return _stage.OpenView<PaymentReceiptsPopupView>(views::ViewDefinitions::PaymentReceiptPopup);
  }
  void MarkAndList(std::vector<std::shared_ptr<api::shared::IUncollectedReward>> rewards) {
    // Goes through two steps of the claim: the rewards are requested only once the mark has
    // succeeded, so the order of these answers is fixed.
    _payments->Marks.back().TrySetResult();
    _api->AnswerList(std::move(rewards));
  }
  static std::shared_ptr<api::shared::IUncollectedReward> Bought(std::int64_t id, std::string payment,
                                                                 std::shared_ptr<rewards::IReward> item) {
    // LinkedId holds the transaction's id, by which the rewards of the current receipt are found.
    return std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = id, .LinkedId = std::move(payment), .Item = std::move(item)});
  }
  std::vector<std::string> Logged() {
    std::vector<std::string> events;
    for (const auto& each : _analytics->Events) events.push_back(each.ActionType + " " + each.Location.value_or(""));
    return events;
  }
};

TEST_F(ReceiptsPopupTest, CollectsEachReceiptAndCloses) {
  using rewards::samples::Coins;
  auto& view = Open(R"({"transaction_id": "a"}, {"transaction_id": "b"})");
  const Handle popup = &view;
  EXPECT_EQ(_stage.TextOf(view.PageCounter->Owner()), "1 of 2");
  _stage.PressBack();
  _stage.Step(3);
  EXPECT_TRUE(popup);

  _stage.Tap(view.ClaimButton);
  EXPECT_TRUE(IsLoading());
  EXPECT_FALSE(view.ClaimButton->IsInteractable());
  EXPECT_THAT(_api->Lists, IsEmpty());  // nothing is collected before the backend has marked the receipt
  // Rewards 1 and 3 belong to a and 2 to b. The first request holds only 1, and 3 follows once 1
  // is answered; 2 is not sent, as this page shows a.
  MarkAndList({Bought(1, "a", Coins()), Bought(2, "b", Coins()), Bought(3, "a", rewards::samples::Pack("gold"))});
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1)));
  _api->AnswerCollect(100);
  EXPECT_THAT(_api->Sent, ElementsAre(ElementsAre(1), ElementsAre(3)));
  _api->AnswerCollect(100);
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_neighbours->Reveals, ElementsAre("above the popup"));
  // Both answers carried 100 and the display shows 100, not 200, so the figure is a balance and
  // not an amount to add.
  EXPECT_EQ(Get<wallet::IWalletsModel>().DisplayBalance(CurrencyType::Coins), 100);

  // Set after the second page has been logged as opened, so only its closing is logged in the
  // slot.
  _neighbours->OpenGame = 1;
  _stage.WaitUntil([&] { return view.ClaimButton->IsInteractable(); });
  EXPECT_EQ(_stage.TextOf(view.PageCounter->Owner()), "2 of 2");
  Receive("");  // does not change the pages
  _stage.Tap(view.ClaimButton);
  // An empty list of rewards is no failure: the receipt counts as collected and, being the last,
  // closes the popup without a further request to collect.
  MarkAndList({});
  _stage.WaitUntil([&] { return !popup; });
  EXPECT_THAT(_payments->Marked, ElementsAre("a", "b"));
  EXPECT_THAT(_api->Sent, SizeIs(2));
  EXPECT_THAT(Logged(), ElementsAre("payment_receipt_opened lobby", "payment_receipt_closed lobby",
                                    "payment_receipt_opened lobby", "payment_receipt_closed slot"));
}

// However the collection fails, the player gets an error that restarts the client, and nothing is asked for twice.
TEST_F(ReceiptsPopupTest, OffersARestartAfterAFailure) {
  const auto failure = std::make_exception_ptr(Exception("no connection"));
  // Each case lets the steps before its own succeed and then breaks that one. Collects is the
  // number of collect requests sent by then: breaking the mark or the list leaves none, while the
  // collection has sent its one before it fails.
  const struct {
    const char* What;
    std::function<void()> Fail;
    std::size_t Collects;
  } cases[] = {
      {"the mark", [&] { _payments->Marks.back().TrySetException(failure); }, 0},
      {"the list",
       [&] {
         _payments->Marks.back().TrySetResult();
         _api->Lists.back().TrySetException(failure);
       },
       0},
      {"the collection",
       [&] {
         // The payment's id has to equal the What of this case, which serves as the transaction's
         // id below; otherwise no reward would match and there would be no request to fail.
         MarkAndList({Bought(1, "the collection", rewards::samples::Coins())});
         _api->Collects.back().TrySetException(failure);
       },
       1},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    auto& view = Open(R"({"transaction_id": ")" + std::string(each.What) + R"("})");
    // The point is kept from before the first tap, since the second one goes to a button that is
    // already disabled.
    const Vector2 button = Reach::ForTap(view.ClaimButton->Owner()).Point;
    Errors().Reports.clear();
    _api->Sent.clear();
    _stage.TapAt(button);
    _stage.TapAt(button);
    each.Fail();
    _stage.Step(3);
    const auto report = std::ranges::find(Errors().Reports, "ERROR_POPUP:UPDATE_UNSEEN_PAYMENT_FAILED",
                                          [](const auto& entry) { return entry.Reported.Description; });
    ASSERT_NE(report, Errors().Reports.end());
    EXPECT_EQ(report->Callback, _stage.Restarts().RestartAction());
    EXPECT_FALSE(IsLoading());
    EXPECT_FALSE(view.ClaimButton->IsInteractable());
    EXPECT_THAT(_api->Sent, SizeIs(each.Collects));
  }
  // Six taps have marked three receipts, one for each case.
  EXPECT_THAT(_payments->Marked, SizeIs(3));
}

TEST_F(ReceiptsPopupTest, CollectsNothingOnceItIsClosed) {
  auto& view = Open(R"({"transaction_id": "a"})");
  _stage.Tap(view.ClaimButton);
  _stage.Views().CloseView(view);
  _stage.WaitUntil([&] { return !IsPopupOpen(); });
  // The mark was under way when the popup closed. Its success arrives afterwards and must not go
  // on to the list of rewards, nor leave the loading block behind.
  _payments->Marks.back().TrySetResult();
  EXPECT_FALSE(IsLoading());
  EXPECT_THAT(_api->Lists, IsEmpty());
  EXPECT_THAT(Errors().Reports, IsEmpty());
}

TEST_F(ReceiptsPopupTest, ClosesByItselfWithoutAReceipt) {
  Open("");
  _stage.WaitUntil([&] { return !IsPopupOpen(); });
  EXPECT_THAT(Logged(), ElementsAre("payment_receipt_opened lobby", "payment_receipt_closed lobby"));
}

TEST_F(ReceiptsPopupTest, RefreshesTheBalancesAndTheItemsThatWereBought) {
  auto& wallets = Get<wallet::IWalletsModel>();
  wallets.SynchroniseDisplayBalance(CurrencyType::Coins, false);  // held back for a reward that never arrived
  // The server's 70 coins arrive but are held back from the display until the opening popup
  // synchronises it.
  Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(
      api::Read<api::shared::Player>(R"({"currencies": [{"type": "coins", "value": 70}]})"));
  Open(R"({"transaction_id": "a", "awards": [{"type": "allocated_item", "award_data": {}}]}, {"transaction_id": "b",
           "awards": [{"type": "allocated_item", "award_data": {}}]})");
  EXPECT_EQ(wallets.DisplayBalance(CurrencyType::Coins), 70);
  // Two payments contain allocated items, but one fetch serves both.
  EXPECT_THAT(_neighbours->ItemFetches, SizeIs(1));
}

// One page, filled again for each payment.
class ReceiptPageTest : public testing::Test {
 protected:
  ReceiptPageTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"POPUP:APPCHARGE_RECIEPT_TIMESTAMP", "{0}, {1}"}})});
  }
  ~ReceiptPageTest() override { utils::ApplicationFacade::Clear(); }

  // Has lines for bonuses from "sale" and "perk".
  template <class Page>
  Page& Open() {
    auto& page = _stage.Open<Page>();
    page.MaxAdditionalRewardsAmountInLine = 2;
    const auto items = GrowData<rewards::RewardsIncreaseListItemProvider>();
    items->IncreaseProviders.Clear();
    for (const char* source : {"sale", "perk"}) {
      const auto bonuses = GrowData<rewards::RewardIncreaseListItemProvider>();
      bonuses->IncreaseKeyName = source;
      items->IncreaseProviders.Add() = bonuses;
    }
    page.ReceiptItems = items;
    return page;
  }
  void Show(PaymentReceiptSubview& page, const std::string& members, const std::string& language = "en") {
    page.Configure(*api::Read<api::payments::PaymentTransaction>("{" + members + "}"), language);
    _stage.Step();
  }
  std::vector<std::string> TextsIn(const Ref<GameObject>& container) {
    std::vector<std::string> texts;
    for (const auto* each : container->GetAllInChildren<Text>()) texts.push_back(each->GetText());
    std::erase(texts, "");  // optional texts that nothing fills
    return texts;
  }

  Stage _stage;
};

TEST_F(ReceiptPageTest, WritesThePriceAndTheTimeInThePlayersLanguage) {
  // The expected time depends on the zone: 1787000000 is 20:53:20 UTC, which Paris shows as
  // 22:53:20 in summer. The call to tzset makes the C library take up the changed variable, and
  // the change is undone at the end for the tests that follow.
  setenv("TZ", "Europe/Paris", 1);
  tzset();
  auto& page = Open<PaymentReceiptSubview>();
  const std::string payment = R"("purchased_at": 1787000000, "localised_price": {"amount": 4.90, "currency": "EUR"})";
  // FR in capitals shows that the case of the language code does not matter.
  for (const auto& [language, words] :
       {std::pair("en", "4.90 EUR, 17 Aug 2026 22:53:20 CEST"), std::pair("FR", "4.90 EUR, 17 août 2026 22:53:20 CEST"),
        std::pair("es", "4.90 EUR, 17 ago 2026 22:53:20 CEST")}) {
    Show(page, payment, language);
    EXPECT_EQ(page.HeaderText->Label->GetText(), words);
  }
  unsetenv("TZ");
  tzset();
}

// 15% of 1000 gives the sale its line of 150. The gift has no provider on the page and so gets no
// line, but the total bonus counts it: 15 + 35 = 50%.
constexpr const char* kCoins = R"({"type": "coins", "award_data": {"amount": 1500}, "amount_increase": {
    "non_increased_amount": 1000, "increases": [{"source": "sale", "percentage": 15}, {"source": "gift", "percentage": 35}]}})";
constexpr const char* kGems = R"({"type": "gems", "award_data": {"amount": 7}})";
constexpr const char* kDiamonds = R"({"type": "currency", "award_data": {"type": "diamonds", "value": 30}})";
constexpr const char* kSubscription = R"({"type": "subscription", "award_data": {}})";
constexpr const char* kCards = R"({"type": "collectables_box", "award_data": {"wildcard": true}})";
constexpr const char* kGold = R"({"type": "reward_pack", "award_data": {"asset_id": "reward_pack_gold", "amount": 2}})";

TEST_F(ReceiptPageTest, ShowsWhatWasBought) {
  using Texts = std::vector<std::string>;
  // In the first case the two packs join into 4, ahead of the coins; with two rewards allowed in a
  // line, the diamonds move to the second row, and the subscription adds no text. In the third, no
  // currency is named and the diamonds take the main place. In the fifth, no award is a currency,
  // so the pack fills the list and there is no total.
  const struct {
    std::vector<std::string> Awards;
    const char* Currency;  // empty if the backend sent none
    Texts Items;
    const char* Bonus;  // null if there is none to show
    Texts Total;
    Texts FirstRow;
    Texts SecondRow;
  } cases[] = {
      {{kGems, kCoins, kGold, kSubscription, kGold, kDiamonds}, "gems", {"7"}, nullptr, {"7"}, {"4", "1,500"}, {"30"}},
      {{kCoins}, "coins", {"1,000", "+15%", "150"}, "50%", {"1,500"}, {}, {}},
      {{kDiamonds}, "", {"30"}, nullptr, {"30"}, {}, {}},
      {{kCoins}, "shards", {}, "50%", {}, {}, {}},
      {{kSubscription, kGold, kCards}, "coins", {"2"}, nullptr, {}, {}, {}},
      {{}, "coins", {}, nullptr, {}, {}, {}},
  };
  auto& page = Open<PaymentReceiptSubview>();
  for (const auto& each : cases) {
    const std::string awards = Join(each.Awards, ", ");
    SCOPED_TRACE(awards);
    Show(page, R"("currency": ")" + std::string(each.Currency) + R"(", "awards": [)" + awards + "]");
    EXPECT_EQ(TextsIn(page.ReceiptListContainer), each.Items);
    EXPECT_EQ(TextsIn(page.TotalCurrencyContainer), each.Total);
    EXPECT_EQ(page.TotalCurrencyContainer->IsActive(), !each.Total.empty());
    EXPECT_EQ(TextsIn(page.AdditionalRewardsContainer), each.FirstRow);
    EXPECT_EQ(TextsIn(page.SecondaryAdditionalRewardsContainer), each.SecondRow);
    EXPECT_EQ(page.AdditionalRewardsContainer->IsActive(), !each.FirstRow.empty());
    EXPECT_EQ(page.SecondaryAdditionalRewardsContainer->IsActive(), !each.SecondRow.empty());
    EXPECT_EQ(page.TotalBonusContainer->IsActive(), each.Bonus != nullptr);
    EXPECT_EQ(page.TotalBonusText->GetText(), each.Bonus ? each.Bonus : "0%");
  }
}

TEST_F(ReceiptPageTest, JoinsTheBonusesOfALongListWithOneIconInPortrait) {
  auto& page = Open<PaymentReceiptPortraitSubview>();
  // Three bonuses and the base amount make four lines, which share the icon in the centre; two
  // bonuses make three lines, each with its own plus. Going from 3 to 2 also checks that the page
  // drops what it showed before.
  for (const int bonuses : {3, 2}) {
    const std::vector<std::string> increases(bonuses, R"({"source": "sale", "percentage": 10})");
    Show(page, R"("currency": "coins", "awards": [{"type": "coins", "award_data": {"amount": 1}, "amount_increase":
        {"increases": [)" +
                   Join(increases, ", ") + "]}}]");
    const auto items = page.ReceiptListContainer->GetAllInChildren<rewards::RewardIncreaseListItem>();
    EXPECT_THAT(items, SizeIs(bonuses + 1));
    EXPECT_EQ(page.CenterPlusIcon->IsActive(), bonuses == 3);
    for (const auto* each : items) EXPECT_EQ(each->PlusIconContainer->IsActive(), bonuses == 2);
  }
}

}  // namespace
}  // namespace qs::payments
