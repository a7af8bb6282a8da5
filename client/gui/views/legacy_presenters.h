#pragma once

#include "client/gui/views/back_button_listener.h"
#include "client/gui/views/legacy_view.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/scene/operation.h"
#include "engine/ui/button.h"

namespace qs::views {

// The presenter of a legacy screen whose template wires a control to InvokeClose.
class BasePresenterWithCloseTrigger : public PresenterBehaviour {
 public:
  virtual void InvokeClose() { _viewManager->CloseView(View()); }

 private:
  Operation _invokeClose{"InvokeClose", &BasePresenterWithCloseTrigger::InvokeClose};
  Injected<IQuellstarViewManager> _viewManager;
};

// Also closes on the back key, after SubscribeToBackButton was called.
class BaseClosableViewPresenter : public BasePresenterWithCloseTrigger, public virtual IBackButtonListener {
 public:
  void OnBackButtonPressed() override {
    if (!IgnoreBackButton && _isHardwareButtonSubscribed) InvokeClose();
  }
  void SubscribeToBackButton() { _isHardwareButtonSubscribed = true; }
  void UnsubscribeToBackButton() { _isHardwareButtonSubscribed = false; }

 protected:
  bool IgnoreBackButton = false;

 private:
  bool _isHardwareButtonSubscribed = false;
};

class ScreenBasePresenter : public BaseClosableViewPresenter {
 public:
  void Initialize() override { SubscribeToBackButton(); }
};

class PopupBasePresenter : public BaseClosableViewPresenter {
 public:
  void Initialize() override { SubscribeToBackButton(); }
};

class ICloseButtonProvider {
 public:
  virtual ~ICloseButtonProvider() = default;
  virtual Button& CloseButton() const = 0;
};

// A legacy information popup. Its template component must be an ICloseButtonProvider.
template <class TPresenter, class TProperties>
class InfoPopupView : public LegacyStateMachineView<TPresenter, TProperties> {
 public:
  void Initialize() override {
    this->GetTemplate().CloseButton().Clicked += {&this->GetPresenter(), &TPresenter::InvokeClose};
  }
};

}  // namespace qs::views
