#pragma once

#include "base/collections/bindable_property.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::lobby {

// An offer button's view inside a CrmInSlotView.
class ICrmInSlotButton {
 public:
  virtual ~ICrmInSlotButton() = default;

  Event<Button*> CrmButtonCreated;
  Event<> CrmButtonDisposed;
};

// The area of a slot's side panel that holds the deal button or the direct-offer button.
class CrmInSlotView final : public views::SubView {
 public:
  collections::MutableBindableProperty<bool> HasButton;

  void Initialize() override;

  void Show() { SetChildrenActive(true); }
  void Hide() { SetChildrenActive(false); }
  void Enable() { SetInteractable(true); }
  void Disable() { SetInteractable(false); }
  // The side panel calls these when it folds and unfolds. They also apply to a button that is created later.
  void Collapsed() { SetCollapsed(true); }
  void UnCollapsed() { SetCollapsed(false); }

 private:
  void TakeButton(Button* button);
  void DropButton();
  void SetChildrenActive(bool isActive);
  void SetInteractable(bool isInteractable);
  void SetCollapsed(bool isCollapsed);

  Handle<Button> _crmButton;
  bool _isCollapsed = false;
};

}  // namespace qs::lobby
