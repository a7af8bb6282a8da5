#pragma once

#include "client/gui/views/closable_view.h"

namespace qs::offers {

// The popup for a player whose coins don't pay a spin, if there is no other help than the shop.
class OutOfCoinsView final : public views::BaseClosableView {
 public:
  Event<> ConfirmClicked;

  Ref<Button> ConfirmButton{"_confirmButton"};

  void Initialize() override {
    BaseClosableView::Initialize();
    ConfirmButton->Clicked += {this, &OutOfCoinsView::OnConfirmClicked};
  }

 private:
  void OnConfirmClicked() { ConfirmClicked(); }
};

}  // namespace qs::offers
