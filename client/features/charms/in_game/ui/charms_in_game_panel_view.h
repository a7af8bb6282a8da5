#pragma once

#include "client/features/charms/in_game/ui/charm_in_game_tool_tip_manager.h"
#include "client/features/charms/in_game/ui/charms_in_game_activation_view.h"
#include "client/features/charms/in_game/ui/charms_in_game_info_view.h"
#include "client/features/charms/parts/charms_panel_view.h"
#include "client/gui/views/unfolding_menu.h"

namespace qs::charms {

// The quick panel over a game: its charms, and the ways to activate one or to go to the hub. It closes after a while,
// or when the player touches something else.
class CharmsInGamePanelView final : public CharmsPanelView, public views::IUnfoldingMenu {
 public:
  static constexpr float TimeToClosePanel = 10;  // seconds without a touch

  Ref<Button> CharmsHubButton{"_charmsHubButton"};
  RefList<RectTransform> PanelAreas{"_rectTransformCheckList"};  // a touch there keeps the panel open
  Ref<CharmsInGameInfoView> InfoView{"_charmsInGameinfoView"};
  Ref<CharmsInGameActivationView> ActivationView{"_charmsInGameActivationView"};
  Ref<CharmInGameToolTipManager> ToolTips{"_charmInGameToolTipManager"};

  Event<> UpdatePanel;  // the panel opens
  Event<> PanelClosed;

  void Initialize() override;
  bool TryClose() override;

  bool IsOpen() const { return _isOpen; }
  void OpenPanel();
  void ClosePanel();
  // For a tutorial that explains the panel. When it is over, the panel closes.
  void HoldOpen(bool isHeldOpen);

 private:
  void OnUpdate(float seconds) override;
  bool IsOnPanel(Vector2 screenPoint) const;
  void OnDeactivateClicked();

  float _secondsSinceTouch = 0;
  bool _isOpen = false;
  bool _isHeldOpen = false;
};

}  // namespace qs::charms
