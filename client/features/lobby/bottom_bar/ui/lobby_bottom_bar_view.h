#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/features/lobby/bottom_bar/ui/bottom_bar_button_view_provider.h"
#include "client/features/lobby/bottom_bar/ui/feature_items_data.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/views/unfolding_menu.h"
#include "engine/assets/asset_field.h"
#include "engine/motion/animator.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/scroll_view.h"

namespace qs::lobby {

// How the header row looks with a certain number of buttons.
struct BottomBarHeaderConfiguration {
  Setting<float> ElementWidth{"ElementWidth"};  // of each of the two side spacers
  Ref<GameObject> VFX{"VFX", Presence::Optional};
};

// The dock along the bottom of the lobby: a row of feature buttons, an overflow menu for the rest, and the bonus
// button.
class LobbyBottomBarView final : public views::SubView, public views::IUnfoldingMenu {
 public:
  static constexpr int kDefaultHeaderCapacity = 5;

  Event<> BonusReadyClicked;
  Event<> OnExpandButtonClicked;
  Event<> ExpandButtonCollapsed;
  // The listener decides whether the new button is shown.
  Event<BottomBarFeatureType> BottomBarButtonCreated;

  Ref<GameObject> BottomBarContainer{"_bottomBarContainer"};
  Ref<Animator> BarAnimator{"_animator"};
  Asset<FeatureItemsData> FeatureItems{"_featureItemsData"};

  Ref<GameObject> HeaderContainer{"_headerContainer"};
  Setting<int> MaxFeatureHeaderCapacity{"_maxFeatureHeaderCapacity", kDefaultHeaderCapacity};
  RecordList<BottomBarHeaderConfiguration> HeaderConfigurations{"_headerConfigurations"};  // for 1, 2, 3... buttons
  Ref<LayoutElement> LeftSpacer{"_layoutElementLeft"};
  Ref<LayoutElement> RightSpacer{"_layoutElementRight"};
  RefList<GameObject> HiddenWithoutButtons{"_hideObjectsforZeroElements"};

  Ref<Button> ExpandButton{"_expandButton"};
  Ref<Animator> MenuAnimator{"_dockContainerAnimator"};
  RefList<RectTransform> MenuAreas{"_rectTransformCheckList"};  // a press anywhere else closes the menu
  Ref<ScrollView> MenuScroll{"_viewScrollRect"};
  Ref<GameObject> ScrollContainer{"_scrollContainer"};
  Ref<GameObject> LeftEdgeIndicator{"_leftScrollEdgeIndicator"};
  Ref<GameObject> RightEdgeIndicator{"_rightScrollEdgeIndicator"};

  Ref<GameObject> BonusReadyOnly{"_bonusReadyOnly"};
  Ref<GameObject> BonusReadyAndDailyWheel{"_bonusReadyAndDailyWheel"};
  Ref<Button> BonusReady1{"_bonusReady1"};
  Ref<Button> BonusReady2{"_bonusReady2"};

  void Initialize() override;

  const std::shared_ptr<BottomBarButtonViewProvider>& ButtonViewProvider() const { return _provider; }

  void DeleteFeatureButtons();
  // Does nothing for a name without a template.
  void CreateNewFeatureButton(const std::string& featureName);
  // Call it after the last button was created.
  void ConfigureView();

  void ToggleBottomBar(bool isShown) { BottomBarContainer->SetActive(isShown); }
  void SetIsLobbyMaximised(bool isMaximised) { BarAnimator->SetBool("IsInFocusMode", isMaximised); }
  void IsAttentionNeededChanged(std::int64_t readyBonuses);
  void ShowBonusReadyAndDailyWheel(bool show);

  bool TryClose() override;

  void OnUpdate(float seconds) override;
  void OnLateUpdate() override;

 private:
  bool TryRegister(BottomBarFeatureButtonBase& button);
  void ConfigureHeader();

  void OnBonusReadyClicked() { BonusReadyClicked(); }
  void ToggleMenu();
  void SetExpanded(bool isExpanded);
  bool IsOnMenu(Vector2 screenPoint) const;
  float ScrollPosition() const { return MenuScroll->NormalizedPosition(Axis::Horizontal); }

  const std::shared_ptr<BottomBarButtonViewProvider> _provider = Make<BottomBarButtonViewProvider>();
  std::vector<Handle<BottomBarFeatureButtonBase>> _buttons;
  int _featureNumber = 0;  // the buttons that are shown
  bool _isExpanded = false;
  bool _scrollEnabled = false;  // stays on once a build needed it
  float _horizontalScrollPosition = 0;
  float _secondsUntilCollapse = 0;
};

}  // namespace qs::lobby
