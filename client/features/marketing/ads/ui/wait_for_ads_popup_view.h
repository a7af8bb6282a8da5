#pragma once

#include "client/gui/views/closable_view.h"

namespace qs::marketing {

// Covers the client until an ad has ended. The close button stays hidden as long as the ad can be expected to end.
class WaitForAdsPopupView final : public views::BaseClosableView {
 public:
  void Initialize() override {
    BaseClosableView::Initialize();
    CloseButton->Owner().SetActive(false);
  }
  void ShowAdCancelButton() { CloseButton->Owner().SetActive(true); }
};

}  // namespace qs::marketing
