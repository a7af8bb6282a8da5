#pragma once

#include "client/gui/widgets/base_container.h"

namespace qs::widgets {

// Holds items but does not lay them out.
class SimpleContainer : public BaseContainer {
 public:
  Ref<RectTransform> ContainerTransform{"ContainerTransform"};

  void PutItem(const IContainerItem& item) override { Hang(item, *ContainerTransform); }
  void Clear() override;  // destroys the items
};

}  // namespace qs::widgets
