#pragma once

#include <memory>

#include "base/event.h"
#include "client/gui/widgets/base_container_item.h"
#include "engine/motion/animator.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::inbox {

class ICrmInboxItem;

// One item in the menu's side bar.
class CrmInboxMenuItemWidgetView final : public Component {
 public:
  Event<int> ButtonClicked;  // the position in the list

  Ref<widgets::BaseContainerItem> ContainerItem{"_containerItem"};
  Ref<Animator> SelectionAnimator{"_animator"};
  Ref<Animator> BadgeAnimator{"_badgeAnimator"};
  Ref<Button> SelectButton{"_button"};
  Ref<Text> Title{"_name"};

  void Initialize(std::shared_ptr<ICrmInboxItem> item, int index);
  // Also clears the badge, whether the item is being selected or left.
  void SetSelected(bool isSelected);
  const std::shared_ptr<ICrmInboxItem>& CrmInboxItem() const { return _item; }

 private:
  std::shared_ptr<ICrmInboxItem> _item;
};

}  // namespace qs::inbox
