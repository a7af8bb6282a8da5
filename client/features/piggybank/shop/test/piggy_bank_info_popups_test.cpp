/*
 * Opens the two popups that explain the shop, starting from the shop's own buttons, and checks
 * that closing them leads back to it. Both tests set up the fixture's card before opening the
 * shop, as its contents decide what the popups show. They wait for the view to open before they
 * look it up by its definition.
 */
#include "client/features/piggybank/shop/test/piggy_shop_fixture.h"
#include "client/features/piggybank/shop/ui/piggy_bank_bonus_odds_popup.h"
#include "client/features/piggybank/shop/ui/piggy_bank_info_popup.h"
#include "client/features/rewards/testing/make_rewards.h"

namespace qs::piggybank {
namespace {

using testing::ElementsAre;
using views::TutorialViewDefinitions;

TEST_F(PiggyShopTest, ExplainsItself) {
  const struct {
    bool HasCard;
    // Each case closes the popup in another way, so both the button and the back key are covered.
    std::function<void(PiggyBankInfoPopupView&)> Close;
  } cases[] = {{true, [this](auto& popup) { _stage.Tap(popup.OkButton); }},
               {false, [this](auto&) { _stage.PressBack(); }}};
  for (const auto& each : cases) {
    _card->AreAvailable = each.HasCard;
    auto& shop = Open();
    EXPECT_EQ(shop.StampsPanel->MainPanel->IsActive(), each.HasCard);
    _stage.Tap(shop.InfoButton);
    _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*TutorialViewDefinitions::PiggyBank); });
    auto& popup = dynamic_cast<PiggyBankInfoPopupView&>(*_stage.Layers().GetView(*TutorialViewDefinitions::PiggyBank));
    _stage.Step();
    // Exactly one of the two groups of objects may show, depending on whether the player has a
    // card of stamps.
    EXPECT_EQ(popup.ObjectsWithStamps[0]->IsActive(), each.HasCard);
    EXPECT_EQ(popup.ObjectsWithoutStamps[0]->IsActive(), !each.HasCard);
    each.Close(popup);
    EXPECT_FALSE(IsOpen(*TutorialViewDefinitions::PiggyBank));
    EXPECT_TRUE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
  }
}

TEST_F(PiggyShopTest, ListsTheOddsOfEachOrbOfTheCardOnce) {
  const auto orb = [](int id) -> std::shared_ptr<rewards::IReward> {
    auto pack = std::make_shared<api::shared::RewardPack>();
    pack->RewardPackId = id;
    return rewards::MakeReward<api::shared::RewardPackReward>(rewards::RewardType::RewardPack, pack);
  };
  // Orb 4 comes twice and the coins have no odds, so the client is asked for 4 and 2 only, in the
  // order in which they first appear.
  _card->Reward = {orb(4), orb(4), rewards::samples::Coins(), orb(2)};
  _client->Odds = {std::make_shared<rewards::RewardPackRewardDropRates>()};
  // The press travels from the rewards view through the stamps view, which raises an event of its
  // own.
  _stage.Tap(Open().StampsPanel->RewardsView->Orbs->OddsInfoButton);
  _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::PiggyBankBonusOddsInfoPopup); });
  EXPECT_THAT(_client->AskedOdds, ElementsAre(4, 2));
  const auto& popup = dynamic_cast<PiggyBankBonusRewardPackDropRatesView&>(
      *_stage.Layers().GetView(*ViewDefinitions::PiggyBankBonusOddsInfoPopup));
  const auto items = popup.Owner().GetAllInChildren<PiggyBankBonusRewardPackDropRatesItemView>();
  // Two packs were asked about, but the client answers with a single set of odds, so one item is
  // listed.
  ASSERT_EQ(items.size(), 1u);
  EXPECT_TRUE(items[0]->Highlight->IsActive());
  popup.InfoPanel->SetActive(false);  // as in a template
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(*ViewDefinitions::PiggyBankShopPopup));
}

}  // namespace
}  // namespace qs::piggybank
