#pragma once

#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::views {

class IBaseClosableView : public virtual IRootView {
 public:
  Event<> CloseClicked;
};

// The base of screens and popups with a close button.
class BaseClosableView : public RootView, public virtual IBaseClosableView {
 public:
  Ref<Button> CloseButton{"_closeButton"};

  void Initialize() override { CloseButton->Clicked += {this, &BaseClosableView::OnCloseButtonClick}; }

 protected:
  virtual void OnCloseButtonClick() { CloseClicked(); }
};

}  // namespace qs::views
