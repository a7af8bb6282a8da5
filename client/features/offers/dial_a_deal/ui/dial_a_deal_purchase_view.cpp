/*
 * Shows the price of the selected product and lets the player step through the list or buy.
 * Initialize stores the products and selects the default; later selections come from the buttons
 * or from SelectProduct, which raises no event.
 */
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_purchase_view.h"

#include "client/features/payments/store/store_product.h"
#include "client/features/store/store_product_extensions.h"

namespace qs::offers {

void DialADealPurchaseView::OnCreated() {
  PlusButton->Clicked += {this, &DialADealPurchaseView::PlusClicked};
  MinusButton->Clicked += {this, &DialADealPurchaseView::MinusClicked};
  PurchaseButton->Clicked += {this, &DialADealPurchaseView::PurchaseClicked};
}

void DialADealPurchaseView::Initialize(const std::vector<DialADealProduct>& products, int defaultIndex,
                                       bool purchasesDisabled) {
  _products = products;
  _purchasesDisabled = purchasesDisabled;
  for (Button* each : {PlusButton.Get(), MinusButton.Get(), PurchaseButton.Get()}) {
    each->Interactable = !products.empty();
  }
  SelectProduct(defaultIndex);
}

void DialADealPurchaseView::SelectProduct(int index) {
  const int last = static_cast<int>(_products.size()) - 1;
  // An index outside the list leaves the selection as it was, and with no products that is every
  // index.
  if (index < 0 || index > last) return;
  _currentIndex = index;
  PlusButton->Interactable = index < last;
  MinusButton->Interactable = index > 0;
  ProductPrice->SetText(
      store::StoreProductExtensions::GetLocalizedPrice(*_products[index].Product, _purchasesDisabled));
}

// From index 1 of three products, a change of 1 selects 2, disables plus, and sends 2 through the
// button's event and then ProductChanged.
void DialADealPurchaseView::Step(int change, Event<int>& clicked) {
  SelectProduct(_currentIndex + change);
  clicked(_currentIndex);
  ProductChanged(_currentIndex);
}

void DialADealPurchaseView::PurchaseClicked() {
  // Selecting another product does not turn it on again; that takes EnablePurchase or a new
  // Initialize.
  PurchaseButton->Interactable = false;
  PurchaseProduct(_products.at(_currentIndex).Product->ProductId(), _currentIndex);
}

}  // namespace qs::offers
