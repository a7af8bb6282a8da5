#pragma once

#include <memory>

#include "client/gui/views/view_data.h"
#include "client/gui/views/view_transition.h"
#include "engine/scene/fields.h"

namespace qs::views {

class ViewTransitionDecorator;

// The public interface of a view on a layer.
class IManagedView {
 public:
  virtual ~IManagedView() = default;

  virtual GameObject& Current() const = 0;
  virtual ITransitionHandler& Transition() = 0;
  // Null until the view is added to its layer.
  virtual std::shared_ptr<const ViewDefinition> ViewDef() const = 0;

  // Whether the view accepts input. It does not while it plays in or out.
  virtual bool IsInteractable() const = 0;
  virtual void SetInteractable(bool interactable) = 0;
  virtual bool IsBlackoutNeeded() const = 0;

  // Plays the view out, runs the callback, then leaves the layer. A second call throws InvalidOperationException.
  virtual void CloseView(Action onCompleted = nullptr) = 0;
  virtual bool IsClosing() const = 0;
};

// The root of every template that a layer can show.
class ManagedView : public Component, public virtual IManagedView {
 public:
  Event<> ViewClosed;         // raised when the view has played out
  Event<> DeviceBackClicked;  // raised only while the view has the focus

  GameObject& Current() const override { return Owner(); }
  ITransitionHandler& Transition() override;
  std::shared_ptr<const ViewDefinition> ViewDef() const override { return _data ? _data->Definition : nullptr; }
  bool IsInteractable() const override { return _isInteractable; }
  void SetInteractable(bool interactable) override;
  bool IsBlackoutNeeded() const override { return _isBlackoutNeeded; }
  void CloseView(Action onCompleted = nullptr) override;
  bool IsClosing() const override { return _isClosing; }

  // For use by the view's layer.
  const std::shared_ptr<ViewData>& Data() const { return _data; }
  void SetData(std::shared_ptr<ViewData> data, bool initialFocus);
  bool HasFocus() const { return _hasFocus; }
  void SetFocus(bool hasFocus);
  void StartTransitionIn();
  bool HasPlayedOut() const { return _hasPlayedOut; }

  void OnUpdate(float seconds) override;
  void OnDestroyed() override;

 protected:
  virtual void OnInteractableChanged(bool isInteractable) {}
  virtual void OnFocusChanged(bool isInFocus) {}
  // Override this to subscribe to the transition before the layer does.
  virtual void OnTransitionMade(ITransitionHandler& transition) {}

 private:
  ViewTransitionDecorator& Transitions();
  void OnTransitionStarted() { SetInteractable(false); }
  void OnTransitionInCompleted() { SetInteractable(true); }
  void OnPlayedOut();

  Setting<bool> _isBlackoutNeeded{"_isBlackoutNeeded", true};
  std::shared_ptr<ViewTransitionDecorator> _transition;
  std::shared_ptr<ViewData> _data;
  Action _onCloseCompleted;
  bool _hasFocus = false;
  bool _isClosing = false;
  bool _hasPlayedOut = false;
  bool _isInteractable = true;
};

}  // namespace qs::views
