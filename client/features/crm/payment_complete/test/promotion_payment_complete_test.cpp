/*
 * Plays purchases through the promotion popup: awards written as JSON become a transaction result,
 * the popup opens with it, and the tests read its texts, tap the collect button, land the flying
 * rewards and step the stage. What follows the landing depends on the result: coins alone close
 * the popup once the counter is right, an offer opens if there is one, and packs are otherwise
 * listed, collected and revealed. The tests share the fixture's record of calls to neighbouring
 * features and its flag for blocked catalogs, which has to be cleared before the popup counts as
 * done.
 */
#include "client/features/crm/payment_complete/test/payment_complete_fixture.h"
#include "client/features/crm/payment_complete/ui/promotion_bundle_payment_complete_view.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// The amount is the raised total, not the part that was added: 16500 with a usual 10000 means 6500
// more. The increases go into the array as they are, so several must already be joined by commas.
std::string RaisedCoins(int amount, int usual, const std::string& increases) {
  return R"({"type": "coins", "award_data": {"amount": )" + std::to_string(amount) +
         R"(}, "amount_increase": {"non_increased_amount": )" + std::to_string(usual) + R"(, "increases": [)" +
         increases + "]}}";
}
constexpr const char* kPerk = R"({"source": "allocated_item", "percentage": 15})";
constexpr const char* kSale = R"({"source": "sale", "percentage": 50})";
constexpr const char* kOther = R"({"source": "birthday", "percentage": 5})";

std::string PacksOf(const std::string& asset, int amount = 1) {
  return R"({"type": "reward_pack", "award_data": {"asset_id": ")" + asset + R"(", "amount": )" +
         std::to_string(amount) + "}}";
}

class PromotionPaymentCompleteTest : public PaymentCompleteFixture {
 protected:
  using View = PromotionBundlePaymentCompleteView;

  // Hides the fixture's template of the same name, hence the qualified call.
  View& Open(std::shared_ptr<const store::TransactionResult> result) {
    return PaymentCompleteFixture::Open<View>(ViewDefinitions::PromotionBundlePaymentCompletePopup, std::move(result));
  }
  // Waits for the introduction.
  void TapCollect(View& view) {
    _stage.WaitUntil([&] { return _stage.CanTap(view.CollectButton); }, 20);
    _stage.Tap(view.CollectButton);
  }
  bool IsOpen() { return PaymentCompleteFixture::IsOpen(ViewDefinitions::PromotionBundlePaymentCompletePopup); }
  // A popup that closes but leaves the catalogs blocked is not done.
  bool IsDone() { return !IsOpen() && !_neighbours->AreCatalogsBlocked; }
};

TEST_F(PromotionPaymentCompleteTest, TellsWhyThereAreMoreCoins) {
  struct Case {
    const char* What;
    std::vector<std::string> Awards;
    std::string Total, Usual;
    bool HasPerk = false, HasSale = false;
  };
  const std::string both = std::string(kPerk) + ", " + kSale;
  // Each element names its type because the loop cannot deduce a list from bare braces.
  for (const Case& each : {
           // The percentages add up and do not compound: 15 and 50 make 65, and 10,000 plus 65% is
           // 16,500.
           Case{"a perk and a sale", {RaisedCoins(16500, 10000, both)}, "16,500", "10,000", true, true},
           Case{"a sale", {RaisedCoins(15000, 10000, kSale)}, "15,000", "10,000", false, true},
           Case{"coins without an increase count too",
                {kCoins, RaisedCoins(1150, 1000, kPerk)},
                "5,150",
                "5,000",
                true,
                false},
           Case{"an unknown reason", {RaisedCoins(1050, 1000, kOther)}, "1,050", "1,000"},
       }) {
    SCOPED_TRACE(each.What);
    View& view = Open(Bought(each.Awards));
    // In the third case the plain coins go into both sums: 4,000 + 1,150 = 5,150 and 4,000 + 1,000
    // = 5,000. An unknown reason still shows both sums, but no badge.
    EXPECT_EQ(_stage.TextOf(view.IncreasedCoinsAmount), each.Total);
    EXPECT_EQ(_stage.TextOf(view.NonIncreasedCoinsAmount), each.Usual);
    EXPECT_EQ(view.ShopPerkBadge->IsActive(), each.HasPerk);
    EXPECT_EQ(view.SaleBadge->IsActive(), each.HasSale);
    if (each.HasPerk) {
      EXPECT_EQ(_stage.TextOf(view.ShopPerkBadge->PercentIncreaseText), "+15%");
      EXPECT_EQ(_stage.TextOf(view.ShopPerkBadge->Description), "Gold tier");
    }
    if (each.HasSale) EXPECT_EQ(_stage.TextOf(view.SaleBadge->PercentIncreaseText), "+50%");
    // The container is wider only when both badges show. With one or none it stays at 750.
    EXPECT_EQ(view.RewardsContainer->Size().X, each.HasPerk && each.HasSale ? 1100 : 750);
  }
}

TEST_F(PromotionPaymentCompleteTest, ShowsAsManyKindsOfPacksAsThereIsRoomFor) {
  // A single kind of pack leaves the second slot switched off.
  const View& one = Open(Bought({kPack}));
  EXPECT_FALSE(one.RewardPacks[1]->Owner().IsActive());

  // Packs of the same asset are added up, so bronze gives 1 + 2 = 3 and gold 1. The unknown asset
  // must not take one of the two slots.
  View& view = Open(Bought({PacksOf("reward_pack_bronze"), PacksOf("reward_pack_gold"),
                            PacksOf("reward_pack_bronze", 2), PacksOf("reward_pack_from_the_future")}));
  ASSERT_EQ(view.RewardPacks.size(), 2u);
  std::vector<std::string> quantities;
  for (const auto& each : view.RewardPacks) quantities.push_back(_stage.TextOf(each->Quantity));
  EXPECT_THAT(quantities, testing::UnorderedElementsAre("x1", "x3"));
  TapCollect(view);
}

TEST_F(PromotionPaymentCompleteTest, ClosesWhenTheCoinsHaveCounted) {
  // Puts the displayed balance behind the real one, so that the counter has something to count:
  // from 1,000 up to 5,000.
  Get<wallet::IWalletsModel>().IncrementDisplayBalance(wallet::CurrencyType::Coins, 1000);
  View& view = Open(Bought({RaisedCoins(4000, 3000, kPerk)}, "coins"));
  EXPECT_EQ(_stage.TextOf(view.CoinsIncrementComponent), "1,000");
  EXPECT_FALSE(_stage.CanTap(view.CollectButton));
  TapCollect(view);
  // The button must stay blocked while the coins fly, because a second collect closes the popup at
  // once.
  EXPECT_FALSE(_stage.CanTap(view.CollectButton));
  ASSERT_EQ(_flying.size(), 1u);
  LandAll();
  EXPECT_TRUE(view.IsCoinsUpdatePlaying());
  EXPECT_TRUE(IsOpen());
  // The landing only starts the count. The popup is still open after 0.8 and gone by 1.1, so it is
  // the end of the count that closes it.
  _stage.Wait(0.8f);
  EXPECT_TRUE(IsOpen());
  _stage.Wait(0.3f);
  EXPECT_TRUE(IsDone());
  EXPECT_EQ(CoinCounter(), 5000);
  EXPECT_THAT(_neighbours->Calls, IsEmpty());
}

TEST_F(PromotionPaymentCompleteTest, ClosesIfTheCounterWasRightAlready) {
  // With the counter already right there is no count, and so no end of a count to wait for. The
  // popup has to close by itself after the landing.
  Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Coins);
  TapCollect(Open(Bought({RaisedCoins(4000, 3000, kPerk)}, "coins")));
  LandAll();
  _stage.Step(3);
  EXPECT_TRUE(IsDone());
}

TEST_F(PromotionPaymentCompleteTest, LeadsOnToTheOfferOrThePacks) {
  // The result has both an offer and a pack. The offer wins, so no packs are requested and the
  // catalogs stay blocked behind it.
  const auto withOffer = Bought({RaisedCoins(4000, 3000, kPerk), kPack});
  withOffer->UpsaleOffer = Offer();
  TapCollect(Open(withOffer));
  LandAll();
  _stage.WaitUntil([&] { return PaymentCompleteFixture::IsOpen(ViewDefinitions::UpsaleSlotView); });
  EXPECT_THAT(_api->Lists, IsEmpty());
  EXPECT_TRUE(_neighbours->AreCatalogsBlocked);

  _neighbours->Calls.clear();
  View& view = Open(Bought({RaisedCoins(4000, 3000, kPerk), kPack, kCards}));
  // Raised after the popup has opened, so that the check below proves that the reveal clears it.
  _neighbours->AreCatalogsBlocked = true;
  TapCollect(view);
  LandAll();
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  _api->AnswerList({BoughtPack()});
  _api->AnswerCollect(5100);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("reveal"));
  EXPECT_FALSE(_neighbours->AreCatalogsBlocked);

  // The reveal had nothing to show, so nothing replaced the popup.
  _stage.Tap(view.CollectButton);
  _stage.Step(3);
  EXPECT_TRUE(IsDone());
}

TEST_F(PromotionPaymentCompleteTest, ClosesAfterAFailureAndWhenReplaced) {
  // The popup closes and then passes the exception on, so the error still reaches the stage.
  _stage.ExpectError("no connection");
  TapCollect(Open(Bought({RaisedCoins(4000, 3000, kPerk), kPack})));
  LandAll();
  _api->Lists.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  _stage.Step(3);
  EXPECT_TRUE(IsDone());

  // Raised again, so that being replaced has to clear it and not the failure above. The counter
  // must also end at 5,000 although these coins never flew.
  _neighbours->AreCatalogsBlocked = true;
  Open(Bought({RaisedCoins(4000, 3000, kPerk)}));
  _stage.OpenView(ViewDefinitions::PaymentProcessing);
  EXPECT_TRUE(IsDone());
  EXPECT_EQ(CoinCounter(), 5000);
}

}  // namespace
}  // namespace qs::crm
