#pragma once

#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::widgets {

// Tells the player that an offer has expired. The screen that shows it decides what the button does.
class GenericExpiryView final : public Component {
 public:
  Event<> OkClicked;
  Ref<Button> OkButton{"_okButton"};

  void SetExpiryButtonVisibility(bool visible) { Owner().SetActive(visible); }
  void CloseView() { OkClicked(); }

 private:
  void OnCreated() override { OkButton->Clicked += {this, &GenericExpiryView::CloseView}; }
};

}  // namespace qs::widgets
