#pragma once

namespace qs::views {

// A component that receives its view's lifecycle calls, in the order below. The view calls the root's components first,
// then the others depth first. If a component throws, the failure is reported and the others are still called.
class IStateComponent {
 public:
  virtual ~IStateComponent() = default;

  virtual void Initialize() {}
  virtual void OnTransitionInFinished() {}
  virtual void OnEnterFocus() {}  // always after the opening transition, then whenever the focus returns
  virtual void OnExitFocus() {}
  virtual void OnTransitionOutStarted() {}
  virtual void Dispose() {}
};

}  // namespace qs::views
