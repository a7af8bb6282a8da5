#pragma once

namespace qs::views {

// Any component of a view that lives through what the view lives through, in this order. The view drives all of them,
// the root's own first, then depth first; one that throws is reported and doesn't keep the others from their step.
class IStateComponent {
 public:
  virtual ~IStateComponent() = default;

  virtual void Initialize() {}
  virtual void OnTransitionInFinished() {}
  virtual void OnEnterFocus() {}  // always after the transition, then each time that the focus comes back
  virtual void OnExitFocus() {}
  virtual void OnTransitionOutStarted() {}
  virtual void Dispose() {}
};

}  // namespace qs::views
