#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// A layout whose children report their changes.
class IOptimizedLayout {
 public:
  virtual ~IOptimizedLayout() = default;
  virtual void NotifyChildChange(const RectTransform& child) = 0;
};

// Notifies the nearest parent IOptimizedLayout when its object is resized, enabled or disabled.
class OptimisedLayoutElement final : public Component {
 private:
  void OnCreated() override { FindLayout(); }
  void OnParentChanged() override { FindLayout(); }
  void OnEnabled() override { Notify(); }
  void OnDisabled() override { Notify(); }
  void OnRectChanged() override { Notify(); }
  void FindLayout();
  void Notify();

  Handle<IOptimizedLayout> _layout;
};

// Moves its object so that the children, as a group, are centred on the parent's origin.
class CenteredContentLayout final : public Component, public IOptimizedLayout {
 public:
  void NotifyChildChange(const RectTransform&) override { Reposition(); }

 private:
  void OnEnabled() override { Reposition(); }
  void OnRectChanged() override { Reposition(); }
  void Reposition();
};

}  // namespace qs::widgets
