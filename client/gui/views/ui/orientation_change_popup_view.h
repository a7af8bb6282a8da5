/*
 * Separates what the presenter needs, an event for confirming, from the view that owns the button.
 * The presenter subscribes to the interface and never touches the button.
 */
#pragma once

#include "client/gui/views/closable_view.h"

namespace qs::views {

class IOrientationChangePopup : public virtual IBaseClosableView {
 public:
  // Raised on each click of the OK button. The view does not close itself here.
  Event<> ConfirmClicked;
};

class OrientationChangePopupView final : public BaseClosableView, public virtual IOrientationChangePopup {
 public:
  Ref<Button> OkButton{"_okButton"};

  void Initialize() override;

 private:
  void OnOkButtonClick() { ConfirmClicked(); }
};

}  // namespace qs::views
