#include "base/text.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/jackpot_tower/popups/jackpot_tower_orb_odds_info_popup.h"
#include "client/features/jackpot_tower/popups/test/tower_popups_fixture.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_diamonds_shop_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_event_end_conversion_popup.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_info_popup.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// One amount seen in two forms: the coin counter ends at 25000, while the info popup shortens it
// to 25K.
constexpr const char* kCoins = R"({"type": "coins", "value": 25000})";

// What the player gets for keys and for money.
class TowerTradesTest : public TowerPopupsFixture {
 protected:
  // Returns only once the claim button is active, so that a test can tap it at once.
  JackpotTowerEventEndConversionPopupView& OpenConversion() {
    auto& popup =
        _stage.OpenView<JackpotTowerEventEndConversionPopupView>(ViewDefinitions::JackpotTowerEventEndConversionPopup);
    _stage.WaitUntil([&] { return popup.ClaimButton->Owner().IsActive(); });
    return popup;
  }

  // The shop waits for its reload, so the catalog must be in the payment store before Reload is
  // dispatched; the other way round it could find no products. An empty list makes a catalog with
  // an empty product array.
  JackpotTowerDiamondsShopPopup& OpenShop(const Strings& products) {
    auto& shop = _stage.OpenView<JackpotTowerDiamondsShopPopup>(ViewDefinitions::JackpotTowerDiamondsShopPopup);
    EXPECT_EQ(_store->Reloaded.back(), "jackpot_tower");
    _payments->Store().UpdateStore(
        api::Read<api::payments::CatalogData>(R"({"catalogs": [{"type": "jackpot_tower", "products": [)" +
                                              Join(products, ",") + "]}]}"),
        {{"jackpot_tower"}});
    _store->Reload->Dispatch();
    return shop;
  }
  // Both badge flags are set, and an old amount of 0 stands for no old amount to show.
  static std::string Product(std::size_t id) {
    return R"({"best_value": true, "most_popular": true, "old_game_amount": 0, "awards": [
        {"type": "currency", "award_data": {"type": "diamonds", "value": 1500}}], "product_id": ")" +
           std::to_string(id) + R"("})";
  }
};

// Of five keys only three are sold, in one trade. The four children are the template's two keys,
// one separator and the third key.
TEST_F(TowerTradesTest, ConvertsAtMostThreeKeys) {
  LoadTrades(KeyTrade(1, 1, kKeys, kCoins) + "," + KeyTrade(3, 3, kKeys, kCoins));
  GiveKeys(5);
  auto& popup = OpenConversion();
  // Back must leave the popup open, as the rest of the test still uses it.
  _stage.PressBack();
  EXPECT_EQ(popup.SpecialKeyParent->ChildCount(), 4)
      << "the template has two keys, and a separator before each further one";
  popup.CoinsTopBar->UpdateBalance(7);
  _stage.Wait(2);
  _stage.Tap(popup.ClaimButton);
  // A second tap must not sell the keys twice while the answer is pending.
  EXPECT_FALSE(_stage.CanTap(popup.ClaimButton));
  EXPECT_THAT(_trade->Sold, ElementsAre(3));
  _trade->AnswerTrade(R"({"user": {"currencies": [{"type": "coins", "value": 25000}]}})");
  // The answer alone does not close the popup; it stays until the coins have landed.
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerEventEndConversionPopup));
  LandFlights();
  EXPECT_EQ(CoinCounter(), 25000);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerEventEndConversionPopup));
}

TEST_F(TowerTradesTest, CountsAConversionWhosePopupIsClosed) {
  LoadTrades(KeyTrade(1, 1, kKeys, kCoins));
  GiveKeys(1);
  _stage.Tap(OpenConversion().ClaimButton);
  // Closed between the tap and the answer, the popup has nothing to fly from, yet the coins must
  // reach the counter without LandFlights.
  _stage.Views().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
  _stage.Wait(1);
  _trade->AnswerTrade(R"({"user": {"currencies": [{"type": "coins", "value": 25000}]}})");
  EXPECT_EQ(CoinCounter(), 25000);
}

TEST_F(TowerTradesTest, ClosesAfterAFailedConversion) {
  GiveKeys(2);
  _stage.Tap(OpenConversion().ClaimButton);  // nothing takes the keys
  _stage.Errors().Reports.back().Callback();
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:TRADE_ACTION_CONVERSION_ERROR"));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerEventEndConversionPopup));
}

TEST_F(TowerTradesTest, ExplainsWhatKeysBuy) {
  // Four trades give three lines: the one for three keys, passed without a reward, is left out.
  // The orb trade is loaded third but listed first.
  LoadTrades(KeyTrade(1, 2, kKeys, kCoins) + "," + KeyTrade(2, 3, kKeys) + "," + OrbTrade(3) + "," +
             KeyTrade(4, 2, kKeys, R"({"type": "gems", "value": 7})"));
  auto& popup = _stage.OpenView<JackpotTowerInfoPopupView>(ViewDefinitions::JackpotTowerTutorialInfoPopup,
                                                           {.Payload = views::Payload(true)});
  Strings lines;
  for (const auto* each : popup.EntriesContainer->GetAllInChildren<JackpotTowerInfoPopupEntryView>()) {
    lines.push_back(each->IndexText->GetText() + " " + each->DescriptionText->GetText());
  }
  EXPECT_THAT(lines, ElementsAre("4 Jackpot Tower Orb", "2 25K", "2 7"));
  _stage.Tap(popup.CloseButton);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerTutorialInfoPopup));
  EXPECT_THAT(TakeEvents(), ElementsAre("jackpot_tower_tutorial_opened", "jackpot_tower_tutorial_closed"));
}

TEST_F(TowerTradesTest, ListsWhatTheOrbCanHold) {
  auto& panel = _stage.Open<JackpotTowerOrbOddsInfoPopup>();
  const std::size_t before = panel.RewardsContainer->ChildCount();
  // The second call must replace the first. Adding to it would leave three more children than
  // before instead of one.
  panel.InitializeOddsInfo({rewards::samples::Coins(), rewards::samples::Gems()});
  panel.InitializeOddsInfo({rewards::samples::Coins()});
  _stage.Step();
  EXPECT_EQ(panel.RewardsContainer->ChildCount(), before + 1);
  _stage.Tap(panel.CloseButton);
  EXPECT_FALSE(panel.Owner().IsActive());
}

TEST_F(TowerTradesTest, SellsDiamonds) {
  auto& shop = OpenShop({Product(0)});
  auto& card = *shop.ProductItems[0];
  ASSERT_GT(shop.ProductItems.size(), 1u);
  EXPECT_FALSE(shop.ProductItems[1]->Owner().IsActive()) << "the catalog has fewer products than the template";
  EXPECT_EQ(card.DiamondsCountText->GetText(), "1,500");
  EXPECT_FALSE(card.OldAmountText->Owner().IsActive());

  _stage.Tap(card.PurchaseButton);
  EXPECT_EQ(_store->Sold, "0");
  // Cancelling is no error: nothing is reported and the shop stays open, so the same card can be
  // tapped again. The failed payment below is reported, and its callback closes the shop.
  _store->Purchase->OnFail(errors::PaymentError::PaymentUserCanceled());
  EXPECT_THAT(Reported(), IsEmpty());
  _stage.Tap(card.PurchaseButton);
  _store->Purchase->OnFail(errors::PaymentError::PaymentFailed());
  _stage.Errors().Reports.back().Callback();
  EXPECT_THAT(Reported(), ElementsAre("ERROR_PAYMENT_FAILED"));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerDiamondsShopPopup));
}

TEST_F(TowerTradesTest, ClosesAShopWithoutProducts) {
  // Without products the shop never reaches Configure, which is what shows the main panel.
  EXPECT_FALSE(OpenShop({}).MainPanel->IsActive());
  _stage.Errors().Reports.back().Callback();
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:DIAMOND_CATALOG_PRODUCT_NOT_CONFIGURED"));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerDiamondsShopPopup));
}

}  // namespace
}  // namespace qs::jackpot_tower
