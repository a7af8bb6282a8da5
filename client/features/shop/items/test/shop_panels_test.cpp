/*
 * Opens the shop's tabs on a test stage, feeds them made-up products, sales, perks and piggy
 * banks, and checks what the player then sees and can click. The helpers of the fixture build
 * input with fixed values, so the expected texts follow from them. A typical test opens a tab,
 * fills it, lets a frame pass with _stage.Step() and then clicks or reads the widgets. Several
 * tests fill the same tab twice, because old items, banners and handlers must not pile up.
 */
#include "client/features/piggybank/piggy_bank_stamps_model.h"
#include "client/features/shop/items/catalog_tabs.h"
#include "client/features/shop/items/shop_item_view.h"
#include "client/features/shop/items/test/shop_items_fixture.h"
#include "client/features/shop/shop_sales_model.h"

namespace qs::shop {
namespace {

using api::piggy_banks::ContributionType;
using testing::ElementsAre;

// A sale whose remaining time a test can change after handing it over, since the tab keeps reading
// the same object through the shared pointer. With the defaults it has no end.
class Sale final : public IShopTabSaleData {
 public:
  explicit Sale(TimeSpan left = {}, std::int64_t total = 0) : Left(left), Total(total) {}

  bool HasTimeEnd() const override { return Total > 0; }
  // Also true for a default sale, where Left is zero. HasTimeEnd() is false then, and the tab is
  // expected to go on showing such a sale, so expiry counts only for a sale with an end.
  bool IsExpired() const override { return Left <= TimeSpan(); }
  TimeSpan TimeToSaleEnd() const override { return Left; }
  std::int64_t OriginalExpirationInSeconds() const override { return Total; }
  std::shared_ptr<Texture> PosterTexture() const override { return Poster; }
  bool HasPoster() const override { return Poster != nullptr; }

  TimeSpan Left;
  std::int64_t Total;
  std::shared_ptr<Texture> Poster;
};

// A stamp card that differs from an empty one only in being ready to collect. A test clears IsFull
// to take that away.
class FullCard final : public piggybank::IPiggyBankStampsReader {
 public:
  int PreviousCollectedStamps() const override { return 0; }
  int CurrentCollectedStamps() const override { return 0; }
  int StampsToCollect() const override { return 0; }
  bool IsReadyToCollect() const override { return IsFull; }
  bool IsNextStampGonnaCompleteAllNeededStamps() const override { return false; }
  double PurchaseMultiplier() const override { return 2; }
  rewards::RewardSeq Rewards() const override { return {}; }

  bool IsFull = true;
};

// Counts how often its object is switched on, which makes a repeated layout visible to a test.
class TimesEnabled final : public Component {
 public:
  int Count = 0;
  void OnEnabled() override { ++Count; }
};

class ShopPanelsTest : public ShopItemsFixture {
 protected:
  // The ids count up from zero: Blueprints(3) sells "product0", "product1" and "product2", so an
  // id tells which item was clicked.
  static std::vector<ShopItemBlueprint> Blueprints(int count) {
    std::vector<ShopItemBlueprint> blueprints;
    for (int i = 0; i < count; ++i) {
      blueprints.push_back(Blueprint());
      blueprints.back().StoreProduct = Product("product" + std::to_string(i));
    }
    return blueprints;
  }
  // The tier index picks the banner, while the names and numbers stay the same for each tier. They
  // show up as "2/5" and "+15".
  static ShopPerk Perk(int tier, ShopPerkState state = ShopPerkState::Active) {
    return {.Exists = true,
            .State = state,
            .CurrentTierIndex = tier,
            .CurrentTierName = "Gold",
            .NextPerkTierName = "Platinum",
            .CurrentUses = 2,
            .MaxUses = 5,
            .PerkValue = 15};
  }
  // One full bank of the given type. The maps share that single key, so a tab that sells another
  // type finds nothing in them.
  static PiggyBankPanelConfig Banks(ContributionType type = ContributionType::Coins) {
    return {.PiggyBankCurrentBalanceMap = {{type, 1'234'567}},
            .PiggyBankDisplayLevelMap = {{type, piggybank::DisplayLevelType::Full}},
            .PiggyBankPurchasePriceMap = {{type, "$9.99"}},
            .PiggyBankFullnessMap = {{type, true}},
            .PiggyBankCanExpireMap = {{type, true}},
            .IsAvailable = true};
  }
  // Configures the tab right after opening it, before a test fills it. The defaults stand for
  // landscape without a piggy bank.
  template <class Tab>
  Tab& Open(bool isPortrait = false, bool hasPiggyBank = false) {
    auto& tab = _stage.Open<Tab>();
    tab.Configure(isPortrait, hasPiggyBank);
    return tab;
  }
  // Searches the tree anew at each call. The pointers don't own the items, so fetch them again
  // after a call that may replace items.
  static std::vector<BaseShopListItemProperties*> ItemsOf(const ShopPanelView& tab) {
    return tab.ItemList->Owner().GetAllInChildren<BaseShopListItemProperties>();
  }
  int CountObjects() {
    int count = 0;
    _stage.Canvas().Visit(Search::All, [&](const GameObject&) { ++count; });
    return count;
  }
};

TEST_F(ShopPanelsTest, SellsTheProductOfTheItem) {
  auto& tab = Open<GemsShopTab>();
  tab.PopulateShopItems(Blueprints(3), true);
  std::vector<std::string> events;
  // The gems tab has to name itself as ShopTab::Stellar. Another value would drop the suffix and
  // fail the comparison below.
  tab.Purchase += [&](const auto& product, ShopTab from) {
    events.push_back("buy " + product->ProductId() + (from == ShopTab::Stellar ? " on its tab" : ""));
  };
  tab.InformationButtonClicked += [&](const auto& product) { events.push_back("ask about " + product->ProductId()); };

  ASSERT_EQ(ItemsOf(tab).size(), 3u);
  _stage.Step();
  ItemsOf(tab)[1]->PurchaseButtons[0]->Click();
  ItemsOf(tab)[2]->InformationButton->Click();
  EXPECT_THAT(events, ElementsAre("buy product1 on its tab", "ask about product2"));
}

TEST_F(ShopPanelsTest, AnswersQuestionsAboutShardsItself) {
  auto& tab = Open<ShardsShopTab>();
  tab.PopulateShopItems(Blueprints(1), true);
  tab.InformationButtonClicked += [](const auto&) { ADD_FAILURE() << "nobody else needs to answer"; };
  // Closed beforehand, so that only the click below can account for the popup being visible at the
  // end.
  tab.CatalogInfoPopup->Close();
  _stage.Step();
  ItemsOf(tab)[0]->InformationButton->Click();
  EXPECT_TRUE(tab.CatalogInfoPopup->InfoPopup->IsActiveInHierarchy());
}

TEST_F(ShopPanelsTest, LeavesNothingBehindWhenFilledOrOpenedAgain) {
  // Returns a weak pointer to the first item, so that the test can see the item die without
  // keeping it alive itself.
  const auto fill = [&](CoinsShopTab& tab) {
    tab.Configure(false, true);
    tab.PopulateShopItems(Blueprints(5), true);
    tab.SetupPiggyBankPanel(Banks(), true);
    tab.SetShopPerkData(Perk(1));
    tab.SetSaleData(std::make_shared<Sale>());
    _stage.Step(2);
    return std::weak_ptr(ItemsOf(tab)[0]->shared_from_this());
  };
  // Taken before a tab exists. Each round must come back to this number once its tab is destroyed.
  const int closed = CountObjects();
  for (int i = 0; i < 3; ++i) {
    auto& tab = _stage.Open<CoinsShopTab>();
    const auto first = fill(tab);
    const int open = CountObjects();
    const auto second = fill(tab);
    // The second filling has to replace the items of the first, not add to them: the first item is
    // gone, the object count is unchanged and there are still 5 items.
    EXPECT_TRUE(first.expired());
    EXPECT_EQ(CountObjects(), open);
    EXPECT_EQ(ItemsOf(tab).size(), 5u);
    // Nothing is clicked in this test, so the 1 stands for a single attached handler, although
    // fill() has configured the tab twice by now.
    EXPECT_EQ(tab.PiggyBank->PurchasePiggyBank.Count(), 1u);
    EXPECT_EQ(tab.PiggyBank->OddsInfoButtonClicked.Count(), 1u);

    Destroy(tab.Owner());
    _stage.Step();
    EXPECT_TRUE(second.expired());
    EXPECT_EQ(CountObjects(), closed);
  }
}

TEST_F(ShopPanelsTest, LaysTheProductsOutOnceWhenItOpens) {
  auto& tab = Open<CoinsShopTab>(false, true);
  _stage.Wait(1);
  const auto& layouts = tab.LayoutParent->Owner().Add<TimesEnabled>();
  // Read after the component was added and the opening has settled, so neither counts as a layout
  // of the products.
  const int before = layouts.Count;
  tab.PopulateShopItems(Blueprints(5), true);
  tab.SetupPiggyBankPanel(Banks(), true);
  tab.SetShopPerkData(Perk(1));
  tab.SetSaleData(std::make_shared<Sale>());
  _stage.Step();
  // Four calls change the content, yet the layout may be switched on only once for them together.
  EXPECT_EQ(layouts.Count, before + 1);
}

// A sale can start or end while the shop is open, with another catalog.
TEST_F(ShopPanelsTest, FollowsAReloadOfTheCatalog) {
  auto& tab = Open<CoinsShopTab>();
  auto blueprints = Blueprints(4);
  tab.PopulateShopItems(blueprints, true);
  const auto before = ItemsOf(tab);
  for (auto& each : blueprints) each.CurrencyAmount = "$1.99";
  tab.UpdateItemBlueprints(blueprints);
  // Compares pointers: with an unchanged number of products the items are kept and only their
  // content changes.
  EXPECT_EQ(ItemsOf(tab), before);
  EXPECT_EQ(before[3]->CurrencyAmountText->GetText(), "$1.99");

  std::string bought;
  tab.Purchase += [&](const auto& product, ShopTab) { bought = product->ProductId(); };
  // Goes from 4 items down to 2 and then up to 6, so both removing and adding are covered. The
  // renamed last product proves that the last item sells the new blueprint and not an old one.
  for (const int count : {2, 6}) {
    auto next = Blueprints(count);
    next.back().StoreProduct = Product("last of " + std::to_string(count));
    tab.UpdateItemBlueprints(next);
    _stage.Step();
    ASSERT_EQ(ItemsOf(tab).size(), static_cast<std::size_t>(count));
    // UpdateItemBlueprints() takes no flag for the information button, so the true given to
    // PopulateShopItems() has to outlast the reload, also for the first item.
    EXPECT_TRUE(ItemsOf(tab)[0]->InformationButton->Owner().IsActive());
    ItemsOf(tab).back()->PurchaseButtons[0]->Click();
    EXPECT_EQ(bought, "last of " + std::to_string(count));
  }
}

// With a sale and a perk at once, the items keep the badge of the one that came first, also after a reload.
TEST_F(ShopPanelsTest, ShowsOneBadgeForAPromotion) {
  auto& tab = Open<CoinsShopTab>();
  tab.PopulateShopItems(Blueprints(1), true);
  // Reads both badges, so that showing two at once comes out as "both" instead of passing for one
  // of them.
  const auto badge = [&] {
    const bool isSale = ItemsOf(tab)[0]->SalesBadge->IsActive();
    const bool isPerk = ItemsOf(tab)[0]->ShopPerkBadge->IsActive();
    return std::string(isSale && isPerk ? "both" : isSale ? "sale" : isPerk ? "perk" : "none");
  };
  const auto reload = [&] {
    tab.UpdateItemBlueprints(Blueprints(1));
    _stage.Step();
  };
  EXPECT_EQ(badge(), "none");
  tab.SetSaleData(std::make_shared<Sale>());
  EXPECT_EQ(badge(), "sale");
  tab.SetShopPerkData(Perk(0));
  EXPECT_EQ(badge(), "sale");
  reload();
  EXPECT_EQ(badge(), "sale");
  tab.RemoveSaleData();
  EXPECT_EQ(badge(), "perk");
  // The perk has held the badge since the sale was removed, so it now counts as the first and the
  // returning sale doesn't take over.
  tab.SetSaleData(std::make_shared<Sale>());
  reload();
  EXPECT_EQ(badge(), "perk");
  tab.RemoveSaleData();
  // A perk in the state ReachTier has no uses to offer, so it gives the items no badge.
  tab.SetShopPerkData(Perk(0, ShopPerkState::ReachTier));
  EXPECT_EQ(badge(), "none");
}

TEST_F(ShopPanelsTest, CountsABalanceOnlyWhileItIsSeen) {
  auto& tab = Open<OrbsShopTab>();
  tab.SetInitialCurrency(1'000);
  tab.SetCurrency(5'000);
  // No time has passed since SetCurrency(), so the label still shows the old balance. The count
  // has to arrive within the 1.5 seconds waited next.
  EXPECT_EQ(_stage.TextOf(tab.BalanceText), "1,000");
  _stage.Wait(1.5f);
  EXPECT_EQ(_stage.TextOf(tab.BalanceText), "5,000");
  tab.Owner().SetActive(false);
  tab.SetCurrency(9'000);
  // Nobody sees a hidden tab count, so the new balance must be there at once, without a wait.
  EXPECT_EQ(tab.BalanceText->CurrentBalance(), 9'000);
}

TEST_F(ShopPanelsTest, ShowsAsManyBannersAsFit) {
  // The rows fix an order of perk, sale, piggy bank, with room for one banner in portrait and two
  // in landscape. In the second row the perk and the sale take both places and the bank drops out.
  // A sale or bank that stands alone gets its big form, and beside another banner its small one.
  const struct {
    bool IsPortrait, HasPerk, HasSale, HasPiggyBank;
    std::vector<std::string> Shown;
  } cases[] = {
      {true, true, true, true, {"perk"}},
      {false, true, true, true, {"perk", "small sale"}},
      {false, false, true, true, {"small sale", "small piggy bank"}},
      {false, false, true, false, {"big sale"}},
      {true, false, false, true, {"big piggy bank"}},
      {false, false, false, false, {}},
  };
  for (const auto& each : cases) {
    auto& tab = Open<CoinsShopTab>(each.IsPortrait, each.HasPiggyBank);
    auto banks = Banks();
    banks.IsAvailable = each.HasPiggyBank;
    tab.SetupPiggyBankPanel(banks, true);
    // ReachTier is enough for a banner, although it brings no badge on the items.
    tab.SetShopPerkData(Perk(0, each.HasPerk ? ShopPerkState::ReachTier : ShopPerkState::Hidden));
    each.HasSale ? tab.SetSaleData(std::make_shared<Sale>()) : tab.RemoveSaleData();

    std::vector<std::string> shown;
    const auto note = [&](const GameObject& part, const char* name) {
      if (part.IsActive()) shown.push_back(name);
    };
    note(tab.PerkBanner->Owner(), "perk");
    // The default pictures count only while the poster around them is shown.
    if (tab.SalePoster->Poster->IsActive()) {
      note(*tab.SalePoster->DefaultImageSmall, "small sale");
      note(*tab.SalePoster->DefaultImageBig, "big sale");
    }
    note(*tab.PiggyBank->Properties->SmallPiggyPoster->Panel, "small piggy bank");
    note(*tab.PiggyBank->Properties->BigPiggyPoster->Panel, "big piggy bank");
    EXPECT_EQ(shown, each.Shown);
    EXPECT_EQ(tab.BannersPanel->IsActive(), !each.Shown.empty());
  }
}

TEST_F(ShopPanelsTest, WarnsWhenASaleIsCloseToItsEnd) {
  auto& tab = Open<CoinsShopTab>();
  // 100 minutes are 6,000 seconds, so the sale starts with its full length left. For this length
  // the warning begins at exactly 10 minutes: 11 is still normal, 10 is close.
  const auto sale = std::make_shared<Sale>(TimeSpan::FromMinutes(100), 6'000);
  tab.SetSaleData(sale);
  EXPECT_TRUE(tab.SalePoster->TimersContainer->IsActive());
  const auto isClose = [&](double minutes) {
    sale->Left = TimeSpan::FromMinutes(minutes);
    _stage.Step();
    // Exactly one of the two timers may be visible at a time.
    EXPECT_NE(tab.SalePoster->CloseToEndTimer->IsActive(), tab.SalePoster->NormalTimer->IsActive());
    return tab.SalePoster->CloseToEndTimer->IsActive();
  };
  EXPECT_FALSE(isClose(11));
  EXPECT_TRUE(isClose(10));
  EXPECT_TRUE(isClose(9));

  // Now HasTimeEnd() and IsExpired() are both true and the poster goes. The default sale below is
  // expired as well but has no end, so its poster stays, without timers.
  sale->Left = TimeSpan();
  tab.SetSaleData(sale);
  EXPECT_FALSE(tab.SalePoster->IsAvailable());
  tab.SetSaleData(std::make_shared<Sale>());
  EXPECT_TRUE(tab.SalePoster->IsAvailable());
  EXPECT_FALSE(tab.SalePoster->TimersContainer->IsActive());
}

TEST_F(ShopPanelsTest, ShowsThePerkOfThePlayersTier) {
  auto& tab = Open<CoinsShopTab>();
  const auto banner = [&] { return tab.PerkBanner->TierBannerParent->GetInChildren<ShopPerkTierBanner>(); };
  tab.SetShopPerkData(Perk(1));
  // A handle turns false once its object is destroyed, which the check after the change of tier
  // relies on.
  const Handle<ShopPerkTierBanner> first = banner();
  EXPECT_EQ(_stage.TextOf(first->CurrentTierNameText), "Gold");
  EXPECT_EQ(_stage.TextOf(first->NextTierNameText), "Platinum");
  EXPECT_EQ(_stage.TextOf(first->PerkChargesText), "2/5");
  EXPECT_EQ(_stage.TextOf(first->PerkValueText), "+15");

  // The tier is the same, so the banner object is kept and only switches its panel. Perk(0) below
  // changes the tier and must replace it, leaving one child.
  tab.SetShopPerkData(Perk(1, ShopPerkState::NextSeason));
  EXPECT_EQ(first, banner());
  EXPECT_FALSE(first->ActivePanel->IsActive());
  EXPECT_TRUE(first->NextSeasonPanel->IsActive());

  tab.SetShopPerkData(Perk(0));
  EXPECT_FALSE(first);
  EXPECT_EQ(tab.PerkBanner->TierBannerParent->ChildCount(), 1);
  tab.SetShopPerkData(Perk(7));  // has no template
  EXPECT_TRUE(banner());
}

TEST_F(ShopPanelsTest, SellsThePiggyBank) {
  auto& tab = Open<CoinsShopTab>(false, true);
  auto banks = Banks();
  FullCard card;
  banks.IsPiggyBankStampsAvailable = true;
  banks.PiggyBankStampsData = &card;
  tab.SetupPiggyBankPanel(banks, false);
  // Set up twice on purpose: one click must still buy once, so the second call may not add another
  // handler.
  tab.SetupPiggyBankPanel(banks, false);
  const auto& poster = *tab.PiggyBank->Properties->BigPiggyPoster;
  EXPECT_TRUE(poster.FullMarker->IsActive());
  EXPECT_EQ(poster.DisplayImage->GetSprite(), poster.Icons->Full.Get());
  EXPECT_EQ(poster.BalanceLabel->GetText(), "1,234,567");
  EXPECT_EQ(poster.StorePriceLabel->GetText(), "$9.99");
  EXPECT_TRUE(poster.Stamps->Panel->IsActive());
  EXPECT_FALSE(poster.OddsInfoButton->Owner().IsActive());

  int bought = 0;
  tab.PurchasePiggyBank += [&](ContributionType type) { bought += type == ContributionType::Coins; };
  _stage.Step();
  poster.PurchaseButtons[0]->Click();
  EXPECT_EQ(bought, 1);

  // The config points to the card, so this change reaches the panel with the next setup. That
  // setup also turns on the odds button, through its second argument.
  card.IsFull = false;
  banks.PaymentDisabled = true;
  tab.SetupPiggyBankPanel(banks, true);
  EXPECT_EQ(poster.StorePriceLabel->GetText(), "Not available");
  EXPECT_FALSE(poster.Stamps->Panel->IsActive());
  int asked = 0;
  tab.PiggyBankInformationButtonClicked += [&] { ++asked; };
  _stage.Step();
  poster.OddsInfoButton->Click();
  EXPECT_EQ(asked, 1);
}

TEST_F(ShopPanelsTest, SellsNoGemsPiggyBankWhenTheSeasonEnds) {
  auto& tab = _stage.Open<GemsShopTab>();
  const auto& buttons = tab.PiggyBank->Properties->BigPiggyPoster->PurchaseButtons;
  // Enables the button before each update, so a false result can only come from
  // UpdateCurrentTime(). The season's end is fixed and the current time is counted back from it.
  const auto canBuy = [&](TimeSpan left, PiggyBankPanelConfig banks) {
    banks.SeasonEndTime = DateTime(2030, 1, 1);
    buttons[0]->Interactable = true;
    tab.UpdateCurrentTime(banks, banks.SeasonEndTime - left);
    return *buttons[0]->Interactable;
  };
  const auto banks = Banks(ContributionType::Gems);
  // The limit is two minutes: 120 seconds before the end the bank still sells, at 119 no longer.
  // An empty config or one with only a coin bank leaves the button alone.
  EXPECT_TRUE(canBuy(TimeSpan::FromSeconds(120), banks));
  EXPECT_FALSE(canBuy(TimeSpan::FromSeconds(119), banks));
  EXPECT_TRUE(canBuy(TimeSpan::FromSeconds(119), {}));
  EXPECT_TRUE(canBuy(TimeSpan::FromSeconds(119), Banks(ContributionType::Coins)));
}

}  // namespace
}  // namespace qs::shop
