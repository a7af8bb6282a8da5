#pragma once

#include "base/event.h"
#include "base/token_source_utils.h"
#include "client/gui/views/state_component.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::views {

class RootView;

// A part of a screen that can have a presenter. It tells that what the screen lives through.
class ISubView : public virtual IStateComponent {
 public:
  Event<> TransitionInFinished;
  Event<> EnterFocus;
  Event<> ExitFocus;
  Event<> TransitionOutStarted;

  // Cancelled when the part is disposed; one that is read later never is.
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
  // For parts that are made while the screen is open. They, and the parts in them, get their presenters at once, and
  // live through every later step. Both throw MissingReferenceException outside a screen.
  void AddSubView(SubView& part);
  // Leaves the parts in it alone.
  void RemoveSubView(SubView& part);

 private:
  friend class RootView;
  Handle<RootView> _root;
};

}  // namespace qs::views
