#pragma once

#include "client/gui/views/sub_view.h"

namespace qs {
class GameObject;
}

namespace qs::charms {

// The place of the charms in the game screen.
class CharmsInGameWidgetContainerView final : public views::SubView {
 public:
  void CreateWidget(const GameObject& original);
};

}  // namespace qs::charms
