#pragma once

#include <string>
#include <vector>

#include "base/event.h"
#include "client/features/offers/dial_a_deal/ui/dial_a_deal_view_model.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::offers {

// The price, with the buttons that buy the product or go to the next cheaper or dearer one.
class DialADealPurchaseView final : public Component {
 public:
  Event<int> ProductChanged;  // by the buttons
  Event<std::string, int> PurchaseProduct;
  Event<int> PlusButtonClicked;  // both carry the new index
  Event<int> MinusButtonClicked;

  Ref<Text> ProductPrice{"_productPrice"};
  Ref<Button> PlusButton{"_plusButton"};
  Ref<Button> MinusButton{"_minusButton"};
  Ref<Button> PurchaseButton{"_purchaseButton"};

  void Initialize(const std::vector<DialADealProduct>& products, int defaultIndex, bool purchasesDisabled);
  void SelectProduct(int index);
  void EnablePurchase() { PurchaseButton->Interactable = true; }

 private:
  void OnCreated() override;
  void PlusClicked() { Step(1, PlusButtonClicked); }
  void MinusClicked() { Step(-1, MinusButtonClicked); }
  void Step(int change, Event<int>& clicked);
  void PurchaseClicked();

  std::vector<DialADealProduct> _products;
  int _currentIndex = 0;
  bool _purchasesDisabled = false;
};

}  // namespace qs::offers
