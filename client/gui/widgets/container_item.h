#pragma once

#include "engine/scene/component.h"
#include "engine/scene/game_object.h"

namespace qs::widgets {

// An item that a container can lay out.
class IContainerItem {
 public:
  virtual ~IContainerItem() = default;
  virtual RectTransform& Transform() const = 0;
};

// Lets a container take any object: rewards.PutItem(ContainerItem(*icon)).
class ContainerItem final : public IContainerItem {
 public:
  explicit ContainerItem(GameObject& object) : _transform(object.Rect()) {}
  explicit ContainerItem(const Component& component) : _transform(component.Rect()) {}

  RectTransform& Transform() const override { return _transform; }

 private:
  RectTransform& _transform;
};

}  // namespace qs::widgets
