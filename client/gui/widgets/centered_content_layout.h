#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// A layout that looks again only when a child says that it changed.
class IOptimizedLayout {
 public:
  virtual ~IOptimizedLayout() = default;
  virtual void NotifyChildChange(const RectTransform& child) = 0;
};

// Tells the nearest such layout above when its object changes its size, comes or goes.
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

// Moves its object so that the children together are centred where its parent is.
class CenteredContentLayout final : public Component, public IOptimizedLayout {
 public:
  void NotifyChildChange(const RectTransform&) override { Reposition(); }

 private:
  void OnEnabled() override { Reposition(); }
  void OnRectChanged() override { Reposition(); }
  void Reposition();
};

}  // namespace qs::widgets
