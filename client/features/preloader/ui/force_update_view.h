/*
 * Passes a click on OK to the presenter as OkClicked, beside the close event of the base view, and
 * switches both buttons on or off together.
 */
#pragma once

#include "client/gui/views/closable_view.h"

namespace qs::preloader {

class ForceUpdateView final : public views::BaseClosableView {
 public:
  Event<> OkClicked;

  Ref<Button> OkButton{"_okButton"};

  void Initialize() override {
    BaseClosableView::Initialize();
    OkButton->Clicked += {this, [this] { OkClicked(); }};
  }

  void Configure(bool areButtonsEnabled) {
    CloseButton->SetEnabled(areButtonsEnabled);
    OkButton->SetEnabled(areButtonsEnabled);
  }
};

}  // namespace qs::preloader
