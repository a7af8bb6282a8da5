/*
 * Enables the topbar only while the UI state allows it and the count of running blocking
 * operations is zero. Both inputs lead to the same Update(), which writes the one bindable flag.
 */
#pragma once

#include "base/container.h"
#include "client/core/app/topbar_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/wiring/model.h"

namespace qs::app {

class TopbarModel final : public Model, public ITopbarModel {
 public:
  // The listener is also called at once, so the flag is computed from the current UI state before
  // the first change arrives.
  TopbarModel() { _uiStateModel.State().AddListenerAndCallIt({this, &TopbarModel::OnStateChanged}); }

  collections::IBindableProperty<bool>& IsEnabled() override { return _isEnabled; }

  void StartBlockingOperation() override {
    ++_blockingOperationsInProgress;
    Update();
  }
  void EndBlockingOperation() override {
    // With two overlapping operations the count goes 2, 1, 0, so the topbar comes back only after
    // the last one ends. Each end must match one start.
    --_blockingOperationsInProgress;
    Update();
  }

  void Reset() override {
    _isEnabled.ResetValue();
    _blockingOperationsInProgress = 0;
  }

 private:
  void OnStateChanged(const std::shared_ptr<const StateProperties>&) { Update(); }
  void Update() {
    _isEnabled.Set(_uiStateModel.State().Value()->IsTopbarEnabled && _blockingOperationsInProgress == 0);
  }

  IUIStateModel& _uiStateModel = Inject<IUIStateModel>();
  int _blockingOperationsInProgress = 0;
  collections::ResettableMutableBindableProperty<bool> _isEnabled;
};

}  // namespace qs::app
