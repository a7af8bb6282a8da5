#pragma once

#include <memory>
#include <utility>

#include "client/features/seasons/seasons_sub_view.h"
#include "engine/scene/game_object.h"

namespace qs::seasons {

// A tab of the seasons screen. Its view is made when the player first opens it, and is kept until the screen closes.
class SubState {
 public:
  // `created` gets the new view before it is shown.
  SubState(std::shared_ptr<const SeasonsSubView> original, GameObject& parent, Callback<SeasonsSubView&> created,
           Action closeRequested)
      : _original(std::move(original)),
        _parent(&parent),
        _created(std::move(created)),
        _closeRequested(std::move(closeRequested)) {}

  // The state counts only for the first call.
  void OpenState(SeasonsViewState state) {
    _view ? _view->Owner().SetActive(true) : Create(state);
    _view->OnTransitionInFinished();
    _view->OnEnterFocus();
    _view->Show();
  }

  void HideState() {
    if (!_view) return;
    _view->OnExitFocus();
    _view->Hide();
    _view->Owner().SetActive(false);
  }

 private:
  void Create(SeasonsViewState state) {
    _view = &Instantiate(*_original, &*_parent);
    _view->SubViewState = state;
    _view->CloseRequested += _closeRequested;
    _created(*_view);
  }

  const std::shared_ptr<const SeasonsSubView> _original;
  const Handle<GameObject> _parent;
  const Callback<SeasonsSubView&> _created;
  const Action _closeRequested;
  Handle<SeasonsSubView> _view;
};

}  // namespace qs::seasons
