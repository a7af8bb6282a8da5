#pragma once

#include "client/gui/widgets/container_item.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// A container that a screen fills with items. The template decides how they are laid out.
class BaseContainer : public Component {
 public:
  // The container keeps the item's transform, not the item.
  virtual void PutItem(const IContainerItem& item) = 0;
  virtual void Clear() = 0;

 protected:
  static void Hang(const IContainerItem& item, const RectTransform& below) {
    item.Transform().Owner().SetParent(&below.Owner(), Placement::Local);
  }
};

}  // namespace qs::widgets
