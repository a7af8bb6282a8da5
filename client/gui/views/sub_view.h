#pragma once

#include "base/event.h"
#include "base/token_source_utils.h"
#include "client/gui/views/state_component.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::views {

class RootView;

// A part of a screen that can have a presenter. It forwards the screen's lifecycle to that presenter.
class ISubView : public virtual IStateComponent {
 public:
  Event<> TransitionInFinished;
  Event<> EnterFocus;
  Event<> ExitFocus;
  Event<> TransitionOutStarted;

  // Cancelled when the part is disposed. A token obtained after that is never cancelled.
  CancellationToken ViewCancellationToken();

  void OnTransitionInFinished() override { TransitionInFinished(); }
  void OnEnterFocus() override { EnterFocus(); }
  void OnExitFocus() override { ExitFocus(); }
  void OnTransitionOutStarted() override { TransitionOutStarted(); }
  void Dispose() override { TokenSourceUtils::Destroy(_cancellation); }

 private:
  TokenSourceUtils::Source _cancellation;
};

// The base of every part but the root.
class SubView : public Component, public virtual ISubView {
 public:
  // For parts created while the screen is open. They and their nested parts get presenters at once, and receive all
  // later lifecycle calls. Both methods throw MissingReferenceException outside a screen.
  void AddSubView(SubView& part);
  // Does not remove the nested parts.
  void RemoveSubView(SubView& part);

 private:
  friend class RootView;
  Handle<RootView> _root;
};

}  // namespace qs::views
