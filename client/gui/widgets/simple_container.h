#pragma once

#include "client/gui/widgets/base_container.h"

namespace qs::widgets {

// Holds its items and leaves their layout to others.
class SimpleContainer : public BaseContainer {
 public:
  Ref<RectTransform> ContainerTransform{"ContainerTransform"};

  void PutItem(const IContainerItem& item) override { Hang(item, *ContainerTransform); }
  void Clear() override;  // destroys all that it holds
};

}  // namespace qs::widgets
