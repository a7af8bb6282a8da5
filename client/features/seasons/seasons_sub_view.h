#pragma once

#include "base/event.h"
#include "client/features/seasons/seasons_view_state.h"
#include "client/gui/views/sub_view.h"
#include "engine/motion/animator.h"

namespace qs::seasons {

// The content of one tab of the seasons screen.
class SeasonsSubView : public views::SubView {
 public:
  Event<> CloseRequested;     // of the whole screen
  Event<> BackButtonClicked;  // leads to the missions

  // The screen sets this when it creates the tab.
  SeasonsViewState SubViewState = SeasonsViewState::None;

  void Close() { CloseRequested(); }
  void Show() { _transitionAnimator->SetTrigger("PlayInAnimation"); }
  bool IsShown() const { return Owner().IsActive(); }  // no other tab covers it
  void Hide() { _transitionAnimator->SetTrigger("PlayOutAnimation"); }

 private:
  Ref<Animator> _transitionAnimator{"_transitionAnimator"};
};

}  // namespace qs::seasons
