#pragma once

#include "client/core/audio/idle_music.h"
#include "client/features/topbar/top_bar_container_view.h"
#include "client/gui/views/root_view.h"

namespace qs::slots {

// The area below the game.
class IGameRectView {
 public:
  virtual ~IGameRectView() = default;
  // `bottom` is the game's distance from the screen's bottom edge, in canvas units.
  virtual void SetRect(float bottom) = 0;
};

class GameRectView final : public Component, public IGameRectView {
 public:
  Ref<RectTransform> BottomBar{"_bottomBar"};

  void SetRect(float bottom) override;
};

class PortraitGameRectView final : public Component, public IGameRectView {
 public:
  Ref<RectTransform> BottomBarFiller{"_bottomBarFiller"};

  void SetRect(float bottom) override;
};

// The frame around an open game. The game draws itself, behind this view.
class GameView final : public views::RootView {
 public:
  static constexpr Vector2 LandscapeCanvasTargetSize{1920, 1080};
  static constexpr Vector2 PortraitCanvasTargetSize{1080, 1920};

  Ref<RectTransform> FullRect{"_fullRect"};
  Ref<RectTransform> Sidebars{"_sidebars"};
  Ref<audio::IdleMusicStop> IdleMusicStop{"_idleMusicStop", Presence::Optional};
  Ref<GameObject> GameRect{"_gameRect"};  // has an IGameRectView
  Ref<topbar::TopBarContainerView> TopBar{"_topBarContainer", Presence::Optional};

  void Initialize() override;

  // `actualRect` is where the game draws, in screen pixels from the top left.
  void Configure(const Rectangle& actualRect);
  void StopBackgroundMusic();

 private:
  Handle<IGameRectView> _gameRectView;
};

}  // namespace qs::slots
