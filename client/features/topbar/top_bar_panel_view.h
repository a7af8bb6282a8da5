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

 private:
  void OnCreated() override;
  void OnScreenChanged();
  float Gap() const;
  void MoveBy(float gap);

  float _gameTop = 0;  // the game's distance from the top, as a share of the screen's height
  bool _isGamePortrait = false;
  bool _isMoved = false;
};

}  // namespace qs::topbar
