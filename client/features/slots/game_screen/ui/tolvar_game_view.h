#pragma once

#include "client/features/topbar/top_bar_container_view.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/text.h"

namespace qs::slots {

// Keeps its rectangle clear of notches, the top bar and the bottom bar. The parent must fill the screen.
class GameSafeArea final : public Component {
 public:
  Ref<topbar::TopBarContainerView> TopBarContainer{"_topBarContainer"};
  Ref<RectTransform> BottomBarRect{"_bottomBarRect"};

  // Call it when both bars are laid out.
  void Configure();

 private:
  void OnCreated() override;

  Rectangle _safeArea;
};

// Three panels in a horizontal layout: the game's reels, and room for widgets on either side.
class TolvarGameArea final : public Component {
 public:
  Ref<LayoutElement> LeftPanel{"_leftPanel"};
  Ref<LayoutElement> GameArea{"_gameArea"};
  Ref<LayoutElement> RightPanel{"_rightPanel"};

  // `tolvarRect` is in pixels, `safeAreaRect` in canvas units.
  void Setup(const Rectangle& tolvarRect, const Rectangle& safeAreaRect);
  // Shows or hides the panels' tinted images.
  void SetDebugMode(bool enable);

 private:
  void OnCreated() override;

  float _canvasScaleFactor = 1;
};

// Shows QA the sizes of the screen, the game and the safe area.
class GameInfoView final : public Component {
 public:
  Ref<Text> ScreenResolution{"ScreenResolution"};
  Ref<Text> TOLVARResolution{"TOLVARResolution"};
  Ref<Text> SafeResolution{"SafeResolution"};

  void Show(const Rectangle& tolvarRect, const Rectangle& safeAreaRect);

 private:
  void OnEnabled() override;

  float _canvasScaleFactor = 1;
};

// Fits the room for the game screen's widgets around a native game and into the device's safe area.
class TolvarGameView final : public views::SubView {
 public:
  Ref<RectTransform> FullRect{"_fullRect"};
  Ref<GameSafeArea> SafeArea{"_safeArea"};
  Ref<GameInfoView> InfoView{"_infoView"};
  Ref<TolvarGameArea> GameArea{"_gameArea"};
  Ref<RectTransform> BottomFill{"_bottomFill"};

  using SubView::Initialize;
  // `gameRect` is in screen pixels from the top left. The layout is complete at the end of the frame.
  void Initialize(const Rectangle& gameRect);
  void SetDebugMode(bool enable);

 private:
  Routine FinishLayout();

  Rectangle _tolvarRect;
  Rectangle _safeAreaRect;  // before the bars are cut away
};

}  // namespace qs::slots
