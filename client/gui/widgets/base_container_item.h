#pragma once

#include "client/gui/widgets/container_item.h"

namespace qs::widgets {

// The base of the items that a container lays out.
class BaseContainerItem : public Component, public IContainerItem {
 public:
  RectTransform& Transform() const override { return Rect(); }
};

}  // namespace qs::widgets
