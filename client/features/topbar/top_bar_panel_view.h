#pragma once

#include "client/gui/views/sub_view.h"
#include "engine/scene/fields.h"

namespace qs::topbar {

// Moves the content of a game's screen down by the gap between the top bar and the game.
class TopBarPanelView final : public views::SubView {
 public:
  Ref<RectTransform> SpaceFillerTransform{"_spaceFillerTransform", Presence::Optional};
  Ref<RectTransform> MainPanelTransform{"_mainPanelTransform"};
  Ref<RectTransform> TopBarTransform{"_topBarTransform"};

  // `gameRect` is in screen pixels.
  void Configure(const Rectangle& gameRect);
};

}  // namespace qs::topbar
