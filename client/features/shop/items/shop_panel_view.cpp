/*
 * Keeps the item views of one shop tab in step with the blueprints it is given and passes their
 * clicks on as the panel's events. UseTemplatesFor has to run before the first item is made,
 * because it creates the factory. Sale and perk data end up as two flags, from which one promotion
 * type for all items is chosen. Layout requests only set a flag, and OnLateUpdate does the work.
 */
#include "client/features/shop/items/shop_panel_view.h"

#include <algorithm>

#include "client/features/shop/items/shop_item_view.h"
#include "client/features/shop/shop_sales_model.h"
#include "engine/engine.h"
#include "engine/motion/timers.h"
#include "engine/ui/layout.h"

namespace qs::shop {
namespace {

constexpr float kOnEnableRebuildDelay = 0.01f;

}  // namespace

void ShopPanelView::OnEnabled() {
  // The timer merely requests a layout, which then runs in the next OnLateUpdate.
  Engine::Current().Get<Timers>().After(kOnEnableRebuildDelay, {this, &ShopPanelView::RebuildLayout}, TimerClock::Real);
}

// Replaces an earlier factory. Items already in the list keep their old template until they are
// populated again.
void ShopPanelView::UseTemplatesFor(bool isPortrait) { _factory.emplace(ItemTemplates, isPortrait); }

void ShopPanelView::PopulateShopItems(const std::vector<ShopItemBlueprint>& blueprints, bool showInformationButton) {
  RemoveItems();
  // Kept for UpdateItemBlueprints, which may have to populate again and is not told this choice.
  _hasInformationButtons = showInformationButton;
  for (const auto& each : blueprints) {
    // Throws std::bad_optional_access if no factory was created before.
    const auto item = _factory.value().GetShopItemView(each, showInformationButton);
    ItemList->PutItem(widgets::ContainerItem(item->Properties()));
    item->PurchaseButtonClicked += {this, &ShopPanelView::OnPurchaseButtonClick};
    item->InformationButtonClicked += {this, &ShopPanelView::OnInformationButtonClick};
    _items.push_back(item);
  }
  // The promotion may have been chosen before these items existed, so they get it here.
  ShowPromotion();
  RebuildLayout();
}

void ShopPanelView::RemoveItems() {
  // _items is emptied before the first item is recycled, so the list never holds recycled items.
  for (const auto& each : std::exchange(_items, {})) ShopViewFactory::Recycle(*each);
}

// An item sells the product that it was created for, so another product needs another item.
void ShopPanelView::UpdateItemBlueprints(const std::vector<ShopItemBlueprint>& blueprints) {
  // Order and length count: A, B does not match B, A. Products are compared by pointer, so an
  // equal product in a new object also leads to new items.
  const bool hasSameProducts = std::equal(
      _items.begin(), _items.end(), blueprints.begin(), blueprints.end(),
      [](const auto& item, const ShopItemBlueprint& next) { return item->StoreProduct() == next.StoreProduct; });
  if (!hasSameProducts) return PopulateShopItems(blueprints, _hasInformationButtons);
  for (std::size_t i = 0; i < _items.size(); ++i) _items[i]->UpdateBlueprint(blueprints[i]);
}

void ShopPanelView::OnPurchaseButtonClick(const ShopItemView& item) { Purchase(item.StoreProduct(), Tab); }

void ShopPanelView::OnInformationButtonClick(const ShopItemView& item) {
  InformationButtonClicked(item.StoreProduct());
}

void ShopPanelView::SetShopPerkData(const ShopPerk& perk) {
  _isPerkActive = perk.State == ShopPerkState::Active;
  UpdatePromotion();
}

void ShopPanelView::SetSaleData(std::shared_ptr<IShopTabSaleData> sale) {
  _hasSale = sale != nullptr;
  UpdatePromotion();
}

void ShopPanelView::RemoveSaleData() {
  _hasSale = false;
  UpdatePromotion();
}

// There is no badge for a sale and a perk at once, so the items keep the badge that they have.
void ShopPanelView::UpdatePromotion() {
  // If a sale starts while a perk is active, the type stays ShopPerk; it turns to Sale once the
  // perk is no longer active.
  if (_hasSale && _isPerkActive) return;
  _promotion = _hasSale        ? ShopPromotionType::Sale
               : _isPerkActive ? ShopPromotionType::ShopPerk
                               : ShopPromotionType::None;
  ShowPromotion();
}

void ShopPanelView::ShowPromotion() {
  for (const auto& each : _items) each->Properties().UpdateShopPromotionType(_promotion);
}

void ShopPanelView::ShowSalesInfoAnimations() {
  for (const auto& each : _items) each->Properties().ShowSalesInfoAnimation();
}

void ShopPanelView::SetSalesAnimationInitialState() {
  for (const auto& each : _items) each->Properties().SetSalesInfoAnimationInitialState();
}

// Nested layouts need the second pass. Switching the list off and on has everything in it measured again.
void ShopPanelView::OnLateUpdate() {
  // The flag is cleared before the work, so a request made during the layout is kept for the next
  // call.
  if (!std::exchange(_needsLayout, false)) return;
  GameObject& list = LayoutParent->Owner();
  // The qualifier is needed: within the class, the plain name means the member that only sets the
  // flag.
  qs::RebuildLayout(list);
  qs::RebuildLayout(list);
  list.SetActive(false);
  list.SetActive(true);
}

}  // namespace qs::shop
