/*
 * Tests the currency bar at the top of the orbs popup: which currencies it shows, how its counters
 * run up, where its buttons lead and that it serves as the target for collected rewards. Open
 * shows the popup and keeps its bar in _bar; Earn changes the displayed balances, and Shown reads
 * back what the player would see. After the popup has been closed and opened again, _bar must be
 * fetched anew, because it belongs to the closed view.
 */
#include "client/core/app/feature_flags.h"
#include "client/features/rewards/popups/test/popups_fixture.h"
#include "client/features/rewards/popups/ui/uncollected_orbs_view.h"
#include "client/features/wallet/stored_wallet_balance_model.h"
#include "engine/scene/scene.h"

namespace qs::rewards {
namespace {

using testing::Contains;
using testing::ElementsAre;
using wallet::CurrencyType;

class OrbsCurrencyBarTest : public PopupsFixture {
 protected:
  void Open(bool withDiamonds = true) {
    // Set before the view opens; without it the bar leaves out the diamonds.
    if (withDiamonds) _flags->Enabled.insert(std::string(app::FeatureFlags::ShowDiamonds));
    _bar = _stage.OpenView<UncollectedOrbsView>(views::ViewDefinitions::UncollectedOrbsView).CurrencyBar.Get();
    _api->AnswerList({});
  }
  void Earn(CurrencyType currency, std::int64_t amount) {
    Get<wallet::IWalletsModel>().IncrementDisplayBalance(currency, amount);
  }
  // "Coins 1,000", for each visible currency.
  std::vector<std::string> Shown() {
    std::vector<std::string> shown;
    for (const auto& each : _bar->Currencies) {
      // Hidden currencies are skipped, so comparing the result checks visibility and order as well
      // as amounts.
      if (!each->CurrencyView->IsActive()) continue;
      shown.push_back(EnumName(*each->CurrencyType) + " " + std::to_string(each->CurrencyBalance->CurrentBalance()));
    }
    return shown;
  }
  void Tap(CurrencyType currency) {
    for (const auto& each : _bar->Currencies) {
      if (*each->CurrencyType == currency) each->CurrencyButton->Click();
    }
  }

  Handle<UncollectedOrbsTopBarCurrencyView> _bar;
};

TEST_F(OrbsCurrencyBarTest, CountsUpFromBeforeTheOrbsWereOpened) {
  using View = wallet::StoredWalletBalanceViewType;
  auto& stored = Get<wallet::IStoredWalletBalanceModel>();
  Earn(CurrencyType::Coins, 1000);
  Open();
  EXPECT_THAT(Shown(), ElementsAre("Coins 1000", "Gems 0", "Diamonds 0", "Zarnel 0"));
  stored.InvokeBalanceValuesChange(View::Seasons);
  EXPECT_EQ(stored.GetStoredAndCurrentBalanceValuesDifferences(View::Seasons).Coins, 0);
  // Stores the current 1000 coins as the balance last seen in this view. The 500 earned after
  // closing then make a difference of 500, from which the bar counts up.
  stored.InvokeBalanceValuesChange(View::UncollectedRewards);
  _stage.Views().CloseCurrentViewOnLayer("Popups");
  _stage.Wait(1);

  Earn(CurrencyType::Coins, 500);
  EXPECT_EQ(stored.GetStoredAndCurrentBalanceValuesDifferences(View::UncollectedRewards).Coins, 500);
  _stage.Views().OpenView(views::ViewDefinitions::UncollectedOrbsView);
  _stage.Step(2);
  _bar = _stage.Engine().GetScene().FindAll<UncollectedOrbsTopBarCurrencyView>().at(0);
  // Two steps after opening, the counter is still on its way from 1000 to 1500.
  EXPECT_LT(_bar->Currencies[0].CurrencyBalance->CurrentBalance(), 1500);
  _stage.Wait(3);
  EXPECT_THAT(Shown(), Contains("Coins 1500"));
  // The stored balance has caught up once the bar has counted, so the next opening would not
  // repeat the run.
  EXPECT_EQ(stored.GetStoredAndCurrentBalanceValuesDifferences(View::UncollectedRewards).Coins, 0);
}

TEST_F(OrbsCurrencyBarTest, FollowsTheBalancesOfItsCurrencies) {
  Open(/*withDiamonds=*/false);
  // Only the gems show up: diamonds are switched off here, and the bar has no place for normal
  // shards.
  for (const auto each : {CurrencyType::Gems, CurrencyType::Diamonds, CurrencyType::NormalShards}) Earn(each, 7);
  _stage.Wait(3);
  EXPECT_THAT(Shown(), ElementsAre("Coins 0", "Gems 7", "Zarnel 0"));
}

TEST_F(OrbsCurrencyBarTest, LeadsToMoreOfEachCurrency) {
  Open();
  // Drops whatever opening the popup has recorded, so that the calls below come from the taps
  // alone.
  _neighbours->Calls.clear();
  for (const auto each : {CurrencyType::Coins, CurrencyType::Gems, CurrencyType::Diamonds, CurrencyType::Zarnel})
    Tap(each);
  EXPECT_THAT(_neighbours->Calls, ElementsAre("shop Coins", "shop Stellar", "shop Diamonds",
                                              "Rewards from UncollectedRewards, closing popups"));
}

TEST_F(OrbsCurrencyBarTest, IsWhereRewardsLandWhileItIsOpen) {
  auto& animations = Get<effects::ICollectionAnimationModel>();
  int removals = 0;
  animations.AnimationTargetsRemoved += [&] { ++removals; };
  _track->Uncollected.Set(2);
  Open();
  // Gems are second in the bar, after coins, hence index 1.
  EXPECT_EQ(animations.GetTarget(effects::CollectionItemType::Gems), &_bar->Currencies[1].CurrencyBalance->Rect());
  EXPECT_TRUE(_bar->RewardsBadge->Badge->Owner().IsActive());
  _track->Uncollected.Set(0);
  EXPECT_FALSE(_bar->RewardsBadge->Badge->Owner().IsActive());

  _stage.Views().CloseCurrentViewOnLayer("Popups");
  _stage.Wait(1);
  // Closing must withdraw the target, as it points into the bar, and must announce this exactly
  // once.
  EXPECT_EQ(animations.GetTarget(effects::CollectionItemType::Gems), nullptr);
  EXPECT_EQ(removals, 1);
}

}  // namespace
}  // namespace qs::rewards
