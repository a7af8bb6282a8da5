/*
 * Fills a tile with one product's price, currencies, optional awards and orbs, and reports a tap
 * with the tile's position. The base class does the common steps; its two subclasses call it first
 * and then choose one picture of a coin pile to suit the awards. Orbs go through the virtual
 * ProcessRewardPacks, so a subclass can redirect them in the middle of the base class's steps.
 * Parts whose award is missing are hidden.
 */
#include "client/features/crm/variable/variable_crm_tiles.h"

#include "api/crm/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "client/features/crm/variable/variable_crm_store_product.h"
#include "client/features/rewards/award_extensions.h"
#include "client/features/store/store_product_extensions.h"

template class qs::KnownComponent<qs::crm::VariableCatalogCrmTileView>;
template class qs::KnownComponent<qs::crm::VariableCrmTileViewWithCoinPile>;
template class qs::KnownComponent<qs::crm::VariableCrmTileWithBigButton>;

namespace qs::crm {
namespace {

using api::shared::AwardType;
using rewards::AwardExtensions;
using rewards::CurrencyRewardView;

// The data of the first award of that type. Null if there is none, or if its data are of another kind.
template <class T>
const T* FindAward(const VariableCrmStoreProduct& product, AwardType type) {
  // The first award of the type decides; a later one is not tried, even if the first has data of
  // another kind. The result points into the product and must not outlive it.
  for (const auto& each : product.Product->Awards) {
    if (each->Type != type) continue;
    const auto* typed = dynamic_cast<const api::shared::TypedAward<T>*>(each.get());
    return typed ? typed->Data.get() : nullptr;
  }
  return nullptr;
}

bool HasAward(const VariableCrmStoreProduct& product, AwardType type) {
  return AwardExtensions::HasType(product.Product->Awards, type);
}

void ShowAmount(CurrencyRewardView& view, std::int64_t amount, bool isShown = true) {
  view.Configure(amount);
  view.Owner().SetActive(isShown);
}

// No amount hides the views, whereas an amount of 0 still shows them.
void ShowInAll(const RefList<CurrencyRewardView>& views, std::optional<std::int64_t> amount) {
  for (const auto& each : views) ShowAmount(*each, amount.value_or(0), amount.has_value());
}

// For a part that a template may lack. It is hidden if there is no award.
template <class View, class T>
void ShowIfThere(const Ref<View>& view, const T* award, auto show) {
  // Tests whether the template has the part at all, before the award is considered. The callback
  // runs only with an award, so it need not check for null.
  if (!view) return;
  if (award) show(*view, *award);
  view->Owner().SetActive(award != nullptr);
}

// Hides all but one, which may be null.
void ShowOnly(GameObject* shown, std::initializer_list<GameObject*> all) {
  // With null as the one to show, nothing matches and all are hidden.
  for (GameObject* each : all) each->SetActive(each == shown);
}

}  // namespace

void VariableCrmBonusReadyView::Setup(std::int64_t amount) {
  // An amount of 3 reads "X3" or "x3". For 1 or less the text is set too, but the next line hides
  // it.
  Amount->SetText(Format("{0}{1}", HasSmallX ? "x" : "X", amount));
  Amount->Owner().SetActive(amount > 1);
}

// Subscribes to the button each time it runs, so a second call would make a tap count twice. The
// call to ProcessRewardPacks reaches the subclass's override.
void VariableCatalogCrmTileView::Initialise(const VariableCrmStoreProduct& product, int index) {
  _index = index;
  const std::string price =
      store::StoreProductExtensions::GetLocalizedPrice(product.StoreProduct.get(), *product.Product);
  for (const auto& each : PriceTexts) each->SetText(price);

  ShowCurrencies(product);
  ShowOptionalAwards(product);
  ProcessRewardPacks(product.RewardPacks);
  if (AppChargeCheckoutIndicator) AppChargeCheckoutIndicator->SetActive(product.IsAppChargeCheckoutProduct);
  PurchaseButton->Clicked += {this, &VariableCatalogCrmTileView::OnPurchaseClicked};
}

void VariableCatalogCrmTileView::ShowCurrencies(const VariableCrmStoreProduct& product) {
  const auto& sold = *product.Product;
  // A missing old amount counts as 0, and the old price in coins is then hidden.
  const std::int64_t oldAmount = sold.OldGameAmount.value_or(0);
  ShowAmount(*OldCoinAward, oldAmount, oldAmount > 0);

  // The product's amount is that of its main currency, which is coins if it has both.
  const bool hasCoins = FindAward<api::shared::LongValue>(product, AwardType::Coins) != nullptr;
  ShowInAll(CoinsAwardTexts, hasCoins ? std::optional(sold.GameAmount) : std::nullopt);
  const auto* gems = FindAward<api::shared::LongValue>(product, AwardType::Gems);
  // With coins and 50 gems and a GameAmount of 15000, the coins show 15000 and the gems 50. With
  // gems alone, the gems show GameAmount.
  const std::int64_t gemsAmount = gems && HasAward(product, AwardType::Coins) ? gems->Amount : sold.GameAmount;
  ShowInAll(GemsAwardTexts, gems ? std::optional(gemsAmount) : std::nullopt);

  const auto diamonds = std::ranges::find_if(sold.Awards, AwardExtensions::IsDiamondAward);
  const bool hasDiamonds = diamonds != sold.Awards.end();
  // The iterator is read only if a diamond award was found.
  ShowAmount(*DiamondsAward, hasDiamonds ? AwardExtensions::GetAmount(*diamonds) : 0, hasDiamonds);
}

void VariableCatalogCrmTileView::ShowOptionalAwards(const VariableCrmStoreProduct& product) {
  ShowIfThere(ZarnelAward, FindAward<api::shared::LongValue>(product, AwardType::Zarnel),
              [](auto& view, const auto& award) { view.Configure(award.Amount); });
  ShowIfThere(WildcardAward, FindAward<api::shared::CollectablesBoxAward>(product, AwardType::CollectablesBox),
              [](auto& view, const auto& award) { view.Configure(std::int64_t{award.WildcardShardAmount}); });
  const auto* item = FindAward<api::shared::AllocatedItem>(product, AwardType::AllocatedItem);
  // Allocated items can be of other types as well. Those are passed on as null, which hides the
  // boost.
  const bool isBoost = item && item->ItemType == api::shared::AllocatedItemType::ZarnelMultiplier;
  ShowIfThere(ZarnelBoostAward, isBoost ? item : nullptr, [](auto& view, const auto& award) {
    // The award counts in seconds, so 3600 shows one hour; a missing duration shows zero.
    view.SetTime(TimeSpan::FromSeconds(award.OriginalExpirationInSeconds.value_or(0)));
  });
  ShowIfThere(BonusReadyView, FindAward<api::shared::LongValue>(product, AwardType::ExtraZarnelBonus),
              [](auto& view, const auto& award) { view.Setup(award.Amount); });
}

void VariableCatalogCrmTileView::ProcessRewardPacks(const RewardPacks& packs) {
  // Goes through the views rather than the packs. With 3 views and 1 pack, the last two are
  // hidden; packs beyond the last view are not shown.
  for (std::size_t i = 0; i < RewardPackViews.size(); ++i) {
    if (i < packs.size()) {
      ShowRewardPack(*RewardPackViews[i], *packs[i]);
    } else {
      RewardPackViews[i]->Owner().SetActive(false);
    }
  }
}

void VariableCatalogCrmTileView::ShowRewardPack(rewards::VariableCrmOrbView& view,
                                                const api::crm::ICrmTargetRewardPack& pack) {
  view.ApplyData(pack);
  // This is the one place that sets the flag, which the template reads to decide about the odds
  // button. An orb shown without this method would not count.
  _hasBundle = true;
}

void VariableCrmTileViewWithCoinPile::Initialise(const VariableCrmStoreProduct& product, int index) {
  VariableCatalogCrmTileView::Initialise(product, index);
  // Activates the chosen pile and hides the other four.
  ShowOnly(PileFor(product), {JustCoinsCoinPile.Get(), NoSpecialRewardsCoinPile.Get(), SingleOrbCoinPile.Get(),
                              SingleWildcardCoinPile.Get(), DoubleOrbsCoinPile.Get()});
}

GameObject* VariableCrmTileViewWithCoinPile::PileFor(const VariableCrmStoreProduct& product) const {
  // Tested before the packs are counted, so a product with wildcards and two packs still gets the
  // wildcard pile.
  if (HasAward(product, AwardType::CollectablesBox)) return SingleWildcardCoinPile.Get();
  switch (product.RewardPacks.size()) {
    case 0:
      // Without packs, a single award means the plain pile, and any other number means the pile
      // for ordinary extra rewards.
      return (product.Product->Awards.size() == 1 ? JustCoinsCoinPile : NoSpecialRewardsCoinPile).Get();
    case 1:
      return SingleOrbCoinPile.Get();
    case 2:
      return DoubleOrbsCoinPile.Get();
    default:
      // Three or more packs get no pile at all.
      return nullptr;
  }
}

void VariableCrmTileViewWithCoinPile::ProcessRewardPacks(const RewardPacks& packs) {
  const bool hasSingleOrb = packs.size() == 1;
  // A lone pack is withheld from the base class, which then hides its whole list, and goes to
  // SingleOrbView instead. With two packs the list shows both and the single view is hidden.
  VariableCatalogCrmTileView::ProcessRewardPacks(hasSingleOrb ? RewardPacks() : packs);
  SingleOrbView->Owner().SetActive(hasSingleOrb);
  if (hasSingleOrb) ShowRewardPack(*SingleOrbView, *packs[0]);
}

void VariableCrmSpecialRewardBigIconView::ApplyData(const api::crm::ICrmTargetRewardPack* pack) {
  Owner().SetActive(true);
  // A wildcard has no pack and an icon may have no orb view; in both cases activating the icon is
  // enough.
  if (Orb && pack) Orb->SetReward(pack->AssetId, 1);
}

void VariableCrmTileWithBigButton::Initialise(const VariableCrmStoreProduct& product, int index) {
  VariableCatalogCrmTileView::Initialise(product, index);
  const bool hasWildcards = HasAward(product, AwardType::CollectablesBox);
  const bool isAlone = product.Product->Awards.size() == 1;
  GameObject* pile = NoSpecialRewardsCoinPile.Get();
  // Packs, or wildcards beside another award, need the pile that leaves the most room here.
  // Wildcards as the sole award fall through to the next case.
  if (!product.RewardPacks.empty() || (hasWildcards && !isAlone)) {
    pile = DoubleOrbsCoinPile.Get();
  } else if (isAlone) {
    pile = JustCoinsCoinPile.Get();
  }
  ShowOnly(pile, {JustCoinsCoinPile.Get(), NoSpecialRewardsCoinPile.Get(), DoubleOrbsCoinPile.Get()});
  ShowBigIcons(product.RewardPacks, hasWildcards);
}

void VariableCrmTileWithBigButton::ShowBigIcons(const RewardPacks& packs, bool hasWildcards) {
  using Type = VariableCrmSpecialRewardBigIconView::BigIconType;
  // Counts only the packs already handed out, not the icons. For icons of type RewardPack,
  // Wildcard, RewardPack and two packs, the first icon gets pack 0 and the third pack 1.
  std::size_t next = 0;
  for (const auto& each : BigIcons) {
    // Hidden first, because ApplyData turns on just those icons that have something to show.
    each->Owner().SetActive(false);
    if (each->IconType == Type::Wildcard && hasWildcards) each->ApplyData(nullptr);
    if (each->IconType == Type::RewardPack && next < packs.size()) each->ApplyData(packs[next++].get());
  }
}

}  // namespace qs::crm
