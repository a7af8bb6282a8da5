#pragma once

#include "client/gui/widgets/base_container_item.h"
#include "engine/scene/game_object.h"

namespace qs::views {

// The base of small parts that show and hide.
class BaseView : public widgets::BaseContainerItem {
 public:
  bool IsActive() const { return Owner().IsActive(); }
  virtual void Show() { Owner().SetActive(true); }
  virtual void Hide() { Owner().SetActive(false); }
};

}  // namespace qs::views
