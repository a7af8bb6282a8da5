/*
 * Creates items through the factory on a test stage and checks what a player sees or causes:
 * texts, icons, orbs, badges, the sale animation and click events. Create is the common way in;
 * the tests then read the component's parts directly. Several of them update an item again before
 * they check it, since an update must not add a second icon, orb or listener.
 */
#include "client/features/rewards/packs/reward_pack_icon_source.h"
#include "client/features/shop/items/shop_item_view.h"
#include "client/features/shop/items/shop_view_factory.h"
#include "client/features/shop/items/test/shop_items_fixture.h"

namespace qs::shop {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;
using Kind = ShopBundleItemType;

class ShopItemsTest : public ShopItemsFixture {
 protected:
  std::shared_ptr<ShopItemView> Create(const ShopItemBlueprint& blueprint, bool isPortrait = false) {
    // A temporary factory is enough, since the item keeps no reference to it.
    const auto item = ShopViewFactory(_templates, isPortrait).GetShopItemView(blueprint, true);
    // The factory leaves the item without a parent, so it is put below the canvas by hand.
    item->Properties().Owner().SetParent(&_stage.Canvas(), Placement::Local);
    return item;
  }
  // The visible texts of the item.
  static std::vector<std::string> TextsOf(const ShopItemView& item) {
    std::vector<std::string> texts;
    for (const Text* each : item.Properties().Owner().GetAllInChildren<Text>()) texts.push_back(each->GetText());
    return texts;
  }
  template <class T>
  static std::vector<T*> PartsOf(const ShopItemView& item) {
    // Searches only below the placeholder, because that is where the orb views are created.
    return item.Properties().CoinImagePlaceholder->GetAllInChildren<T>();
  }

  const std::shared_ptr<ShopElementTemplateConfiguration> _templates = GrowData<ShopElementTemplateConfiguration>();
};

TEST_F(ShopItemsTest, ShowsEveryKindInBothOrientations) {
  const struct {
    Kind Type;
    std::string Landscape;
    std::string Portrait;
    // Only what the kind must show, not all of its texts. CoinsAndGems lists no bonus because its
    // component sets none, and Shards lists just 40 because the special shards are 0.
    std::vector<std::string> Texts;
  } kinds[] = {
      {Kind::Coins, "ShopListItem", "PortraitShopListItem", {"1,500,000", "25% more"}},
      {Kind::CoinsAndGems, "ShopListBundleItem", "PortraitShopListBundleItem", {"1,500,000", "2,000"}},
      {Kind::CoinsAndOrbs,
       "ShopListRewardPackBundleItem",
       "PortraitShopListRewardPackBundleItem",
       {"1,500,000", "25% more", "×3"}},
      {Kind::Gems, "ShopListStellarItem", "PortraitShopListStellarItem", {"2,000", "25% more"}},
      {Kind::GemsAndOrbs,
       "ShopListStellarRewardPackBundleItem",
       "PortraitShopListStellarRewardPackBundleItem",
       {"2,000", "25% more", "×3"}},
      {Kind::Diamonds, "ShopListDiamondItem", "PortraitShopListDiamondItem", {"300", "25% more"}},
      {Kind::Orbs,
       "ShopListOrbWithCoinsBundleItem",
       "PortraitShopListOrbWithCoinsBundleItem",
       {"1,500,000", "25% more", "×3"}},
      {Kind::Shards, "ShopListShardsItem", "ShopListShardsItem", {"40", "25% more"}},
  };
  for (const auto& each : kinds) {
    // Names the kind in a failure message, since all kinds run through the same checks.
    SCOPED_TRACE(each.Landscape);
    // Every kind gets the same orb, but only the three kinds with orbs are expected to show its
    // count.
    const auto blueprint = Blueprint(each.Type, {{"gold", 3}});
    const auto item = Create(blueprint);
    EXPECT_EQ(item->Properties().Name(), each.Landscape);
    EXPECT_THAT(TextsOf(*item), AllOf(Contains("$4.99"), IsSupersetOf(each.Texts)));

    const auto portrait = Create(blueprint, true);
    EXPECT_EQ(portrait->Properties().Name(), each.Portrait);
    EXPECT_THAT(TextsOf(*portrait), AllOf(Contains("$4.99"), IsSupersetOf(each.Texts)));
  }
}

TEST_F(ShopItemsTest, TellsTheBonusAndWhetherItCanBeBought) {
  auto blueprint = Blueprint();
  // A bonus of exactly "0" is told in words instead of as a percentage.
  blueprint.DifferencePercentAmount = "0";
  blueprint.PaymentDisabled = true;
  const auto item = Create(blueprint);
  EXPECT_THAT(TextsOf(*item), AllOf(Contains("Good value"), Contains("Not available"), Not(Contains("$4.99"))));

  // The bonus is compared as text, not as a number, so "00" still gives a percentage.
  blueprint.DifferencePercentAmount = "00";
  item->UpdateBlueprint(blueprint);
  EXPECT_THAT(TextsOf(*item), Contains("00% more"));
}

TEST_F(ShopItemsTest, ShowsShardsOnlyOfTheCurrenciesThatAreSold) {
  auto blueprint = Blueprint(Kind::Shards);
  const auto item = Create(blueprint);
  const auto& body = dynamic_cast<const ShopListItemShardsProperties&>(item->Properties());
  EXPECT_TRUE(body.NormalShardsContainer->IsActive());
  EXPECT_FALSE(body.SpecialShardsContainer->IsActive());

  // The amounts trade places on the same item, so one container has to turn off and the other on.
  blueprint.NormalShardsValue = 0;
  blueprint.SpecialShardsValue = 7;
  item->UpdateBlueprint(blueprint);
  EXPECT_FALSE(body.NormalShardsContainer->IsActive());
  EXPECT_TRUE(body.SpecialShardsContainer->IsActive());
}

TEST_F(ShopItemsTest, PicturesUpToTwoKindsOfOrbs) {
  // Describes each orb view in a short text: its count, if visible, followed by the shadow in use.
  // A lone orb with a count of 3 gives "×3 centre".
  const auto counts = [](const ShopItemView& item) {
    std::vector<std::string> shown;
    for (const auto* each : PartsOf<ShopListRewardPackBundleItemView>(item)) {
      const char* shadow = each->RightShadow->Owner().IsActive()    ? " right"
                           : each->CentreShadow->Owner().IsActive() ? " centre"
                                                                    : "";
      shown.push_back((each->CountText->Owner().IsActive() ? each->CountText->GetText() : "") + shadow);
    }
    return shown;
  };
  EXPECT_THAT(counts(*Create(Blueprint(Kind::CoinsAndOrbs))), ElementsAre());
  // A count of 1 is not written out and no shadow is active, which gives one empty text, whereas
  // no orbs at all give an empty list.
  EXPECT_THAT(counts(*Create(Blueprint(Kind::CoinsAndOrbs, {{"gold", 1}}))), ElementsAre(""));
  EXPECT_THAT(counts(*Create(Blueprint(Kind::CoinsAndOrbs, {{"gold", 3}}))), ElementsAre("×3 centre"));
  // Three kinds compete for two places, so bronze is left out.
  const auto blueprint = Blueprint(Kind::GemsAndOrbs, {{"gold", 2}, {"silver", 1}, {"bronze", 5}});
  const auto item = Create(blueprint);
  // Without the guard in ShowOrbs, this second update would leave four views instead of two.
  item->UpdateBlueprint(blueprint);
  // Gold has the right shadow because it shares the layout with a second orb; silver has a count
  // of 1 and so shows neither count nor shadow.
  EXPECT_THAT(counts(*item), ElementsAre("×2 right", ""));

  // The kind with coins has another view class, but the same limit of two applies.
  const auto withCoins = Create(Blueprint(Kind::Orbs, {{"gold", 2}, {"silver", 1}, {"bronze", 5}}));
  const auto orbs = PartsOf<ShopListOrbPackWithCoinsBundleItemView>(*withCoins);
  ASSERT_EQ(orbs.size(), 2u);
  // The coins icon belongs to the first orb alone, so it must not appear again beside the second.
  EXPECT_TRUE(orbs[0]->CoinsIconParent->IsActive());
  EXPECT_EQ(orbs[0]->CountText->GetText(), "×2");
  EXPECT_FALSE(orbs[1]->CoinsIconParent->IsActive());
  EXPECT_FALSE(orbs[1]->CountText->Owner().IsActive());
}

// A catalog may have more products than the template has icons.
TEST_F(ShopItemsTest, PicksTheIconByTheProductsRank) {
  const auto iconAt = [&](int index) {
    auto blueprint = Blueprint();
    blueprint.IconViewIndex = index;
    const auto item = Create(blueprint);
    // Applying the blueprint again must replace the icon or keep it, so the placeholder still has
    // exactly one child.
    item->UpdateBlueprint(blueprint);
    EXPECT_EQ(item->Properties().CoinImagePlaceholder->ChildCount(), 1);
    return item->Properties().CoinImagePlaceholder->Child(0).Name();
  };
  EXPECT_NE(iconAt(0), iconAt(1));
  // Rank 9 lies beyond the template's icons and ends at the same icon as rank 1.
  EXPECT_EQ(iconAt(9), iconAt(1));
}

TEST_F(ShopItemsTest, HighlightsAnItemWithABadge) {
  auto blueprint = Blueprint();
  const auto isHighlighted = [&] {
    // The view is released at the end of this statement, but the component stays in the scene,
    // because the view holds only a handle to it.
    const auto& body = Create(blueprint)->Properties();
    // The two sets of sprites exclude each other, so exactly one of them may be active.
    EXPECT_NE(body.HighlightedSprites[0]->IsActive(), body.DefaultSprites[0]->IsActive());
    return body.HighlightedSprites[0]->IsActive() && body.BadgePlaceholder->ChildCount() == 1;
  };
  blueprint.BadgeType = BadgeType::MostPopular;
  EXPECT_TRUE(isHighlighted());
  blueprint.BadgeType = BadgeType::BestValue;
  EXPECT_TRUE(isHighlighted());
}

TEST_F(ShopItemsTest, FadesInWhatASaleAdds) {
  // Lets each trigger raise an event of the same name, which the listeners below record.
  for (const char* each : {"FadeStart", "FadeIn", "Idle"}) AnimatorScript::Add(AnimatorStimulus::Trigger(each), each);
  std::vector<std::string> triggers;
  // Opens an item, optionally tells it to wait for the animation, and collects the triggers of
  // this one opening.
  const auto open = [&](const ShopItemBlueprint& blueprint, bool waits) {
    triggers.clear();
    const auto item = Create(blueprint);
    // Has to happen before the first step, or the item would already have gone to Idle.
    if (waits) item->Properties().SetSalesInfoAnimationInitialState();
    for (const char* each : {"FadeStart", "FadeIn", "Idle"}) {
      item->Properties().SaleAnimator->AddListener(each, [&triggers, each] { triggers.push_back(each); });
    }
    // The triggers arrive during these steps, so listeners added after the request to wait still
    // hear it.
    _stage.Step(3);
    return item;
  };
  // Nothing was raised, so there is nothing to fade in, and the item goes to Idle even though it
  // was told to wait.
  const auto plain = open(Blueprint(), true);
  EXPECT_FALSE(plain->Properties().StrikeThroughPanel->IsActive());
  EXPECT_THAT(triggers, ElementsAre("Idle"));
  // This one has an increase but was not told to wait, so it goes to Idle at once.
  open(Raised(Blueprint()), false);
  EXPECT_THAT(triggers, ElementsAre("Idle"));

  const auto raised = open(Raised(Blueprint()), true);
  EXPECT_TRUE(raised->Properties().StrikeThroughPanel->IsActive());
  // The old amount, the new amount and the increase are all visible at the same time.
  EXPECT_THAT(TextsOf(*raised), IsSupersetOf({"1,200,000", "1,500,000", "+25%"}));
  raised->Properties().ShowSalesInfoAnimation();
  _stage.Step(3);
  // The list still holds the trigger from the opening, since only open clears it. FadeStart comes
  // from the waiting and FadeIn from the call above, with no Idle between them.
  EXPECT_THAT(triggers, ElementsAre("FadeStart", "FadeIn"));
}

TEST_F(ShopItemsTest, RaisesOneEventForAClick) {
  const auto item = Create(Blueprint());
  // Two extra updates come before the clicks: if an update subscribed to the buttons again, one
  // click would raise several events.
  item->UpdateBlueprint(Blueprint());
  item->UpdateBlueprint(Blueprint());
  int bought = 0, asked = 0;
  item->PurchaseButtonClicked += [&](const ShopItemView&) { ++bought; };
  item->InformationButtonClicked += [&](const ShopItemView&) { ++asked; };
  for (const auto& each : item->Properties().PurchaseButtons) each->Click();
  item->Properties().InformationButton->Click();
  // The component has two purchase buttons, each clicked once, so two events mean one for each
  // click.
  EXPECT_EQ(bought, 2);
  EXPECT_EQ(asked, 1);
}

}  // namespace
}  // namespace qs::shop
