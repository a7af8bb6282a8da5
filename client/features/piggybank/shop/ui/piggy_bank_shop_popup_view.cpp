/*
 * Creates the shop's items from their templates and passes clicks on the items, the info button
 * and the stamps panel to the view's own events. SetView fills _items, which InitialiseItems and
 * SetCurrentTime then walk through.
 */
#include "client/features/piggybank/shop/ui/piggy_bank_shop_popup_view.h"

namespace qs::piggybank {

void PiggyBankShopPopupView::Initialize() {
  BaseClosableView::Initialize();
  InfoButton->Clicked += {this, [this] { PiggyBankInfoButtonPressed(); }};
  StampsPanel->OddsInfoButtonPressed += {this, [this] { StampsRewardInfoButtonPressed(); }};
}

void PiggyBankShopPopupView::SetLoadingStatus(bool isLoading) {
  LoadingPanel->SetActive(isLoading);
  MainPanel->SetActive(!isLoading);
}

void PiggyBankShopPopupView::SetView(const PiggyBankShopContent& content) {
  AddItem(CoinsItemTemplate, content);
  AddItem(GemsItemTemplate, content);
  AddItem(ZarnelItemTemplate, content);
  AddItem(BundleItemTemplate, content);
  StartRoutine(InitialiseItems());
}

// Asks the template's original whether it suits the content, so an item that isn't offered is
// never created.
template <class Item>
void PiggyBankShopPopupView::AddItem(const TemplateRef<Item>& itemTemplate, const PiggyBankShopContent& content) {
  if (!itemTemplate.Original().IsFor(content)) return;
  Item& item = itemTemplate.Create(ItemContainer.Get());
  item.SetContent(content);
  item.UpdateCurrentTime(content.Now);
  // The list is never emptied, so SetView is meant to be called once per view. A second call would
  // initialise the first items again and forward their purchases twice.
  _items.push_back(&item);
}

Routine PiggyBankShopPopupView::InitialiseItems() {
  co_yield Wait::NextFrame();
  for (const auto& each : _items) {
    each->Initialise();
    each->PurchasePiggyBank += {this, [this](PiggyBankType type) { PurchasePiggyBankItem(type); }};
  }
}

void PiggyBankShopPopupView::SetStampsPanel(const IPiggyBankStampsReader* stamps, bool animatesCompletion) {
  if (stamps) StampsPanel->Initialise(*stamps, false, animatesCompletion);
  StampsPanel->SetActive(stamps != nullptr);
}

void PiggyBankShopPopupView::SetCurrentTime(DateTime now) {
  for (const auto& each : _items) each->UpdateCurrentTime(now);
}

}  // namespace qs::piggybank
