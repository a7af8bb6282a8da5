#pragma once

#include <memory>
#include <string>

#include "base/task.h"
#include "client/features/charms/in_game/ui/charms_in_game_panel_view.h"
#include "client/features/charms/parts/charm_platform_vfx_provider.h"
#include "client/features/charms/parts/template_charm_downloadable_element.h"

namespace qs::charms {

class CharmCharacterAsset;
enum class CharmStatusType;

// The charm in a game: its figure on a platform, its charge, a tooltip and the quick panel. While the socket is empty,
// a plain icon stands there.
class CharmGameIconView final : public views::SubView {
 public:
  static constexpr const char* CharmCharacterLayer = "Screen_Lower";
  static constexpr const char* TutorialCharmCharacterLayer = "TutorialSubject";

  Ref<Button> EmptySocketButton{"_charmButton"};
  Ref<Button> CharmButton{"_charmButton2"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<Animator> PanelAnimator{"_animator"};
  Ref<CharmsInGamePanelView> QuickPanel{"_charmsInGamePanelView"};
  Ref<GameObject> PlainIcon{"_charmIcon"};
  Ref<GameObject> CharacterContainer{"_charmCharacterContainer"};
  Ref<TemplateCharmDownloadableElement> Character{"_charmDownloadableElement"};
  Ref<widgets::SegmentProgressBar> ChargeBar{"_chargeProgressBar"};
  Ref<CharmInGameToolTipManager> ToolTips{"_charmInGameToolTipManager"};
  Asset<CharmPlatformVfxProvider> PlatformVfxProvider{"_charmPlatformVfxProvider"};
  Ref<GameObject> PlatformVfxParent{"_platformVfxParent"};

  void Initialize() override;

  void ShowCharmCharacter(Task<std::shared_ptr<CharmCharacterAsset>> loading);
  void DeleteCharmCharacter();
  // Null if no charm charges in this game. Call it again after each change of the data.
  void UpdateCharmInGameCharacterData(std::shared_ptr<const CharmInGameCharacterData> data);
  void SetCharmCurrentStatus(CharmStatusType status);
  // Only during the boost, because the charm glows on afterwards.
  void ShowBoostRewardReceivedAnimation();
  void SetCharmLayer(const std::string& layer);

 private:
  bool CanShowTooltip() const;
  void UpdateCharmAnimationState();
  void OnCharacterSpawned(CharmCharacter&);
  void OpenQuickSelectionPanel();
  void OnQuickPanelClosed();
  void OnPanelOpened() { _isAnimationRunning = false; }
  void OnPanelClosed();

  std::shared_ptr<const CharmInGameCharacterData> _data;
  CharmStatusType _status{};
  Handle<GameObject> _platformVfx;
  bool _isAnimationRunning = false;
};

}  // namespace qs::charms
