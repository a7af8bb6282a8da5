#pragma once

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "base/task.h"
#include "client/features/lobby/data/game_tile_model.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/lobby/tiles/expanded_tile_background_click_receiver.h"
#include "client/features/lobby/tiles/game_tile_sub_views.h"
#include "client/features/missions/tiles/game_tile_mission_badges_view.h"
#include "client/features/missions/tiles/game_tile_missions_panel_provider.h"
#include "client/gui/effects/components/tile_light_controller.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/game_tile_button_effects.h"

namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::effects {
class IAnimatedGameTilePart;
}
namespace qs::utils {
class ITimer;
}

namespace qs::lobby {

struct ExpandedLobbyGameTileAssets;
class SlotMetaView;

// The large form of a tile, from which its game is started. The strip calls Open and Hide, and calls Reset when
// OnHideAnimationComplete is raised. As a part of a screen, it gets an ExpandedGameTilePresenter.
class ExpandedGameTileView final : public views::SubView {
 public:
  static constexpr float kHideSeconds = 0.3f;

  Ref<RawImage> BackgroundImage{"BackgroundImage"};
  Ref<GameTileExtraPanelsSubView> ExtraPanels{"_extraPanelsSubView"};
  Ref<GameTileBodySubView> Body{"_tileBodySubView"};
  Ref<GameObject> FooterParent{"footerParent"};
  Ref<GameObject> HeaderParent{"headerParent"};
  Ref<GameObject> SlotMetaParent{"_slotMetaParent"};
  Asset<AnimationClip> ExpandAnimation{"expandAnimation"};
  Ref<effects::TileLightController> TileLight{"tileLightController"};
  Ref<widgets::GameTileButtonEffects> ButtonEffects{"gameTileButtonEffects"};
  Ref<missions::GameTileMissionBadgesView> MissionBadges{"_gameTileMissionBadgesView", Presence::Optional};
  Ref<GameObject> MissionsPanelParent{"_dailyMissionsPanelParent"};
  Asset<missions::GameTileMissionsPanelProvider> MissionsPanelProvider{"_gameTileMissionsPanelProvider"};
  Asset<missions::GameTileMissionsPanelProvider> TimedMissionsPanelProvider{"_gameTileTimedMissionsPanelProvider"};
  Asset<app::GameTileTemplateConfiguration> TemplateConfiguration{"_gameTileTemplateConfiguration"};
  Ref<ExpandedTileBackgroundClickReceiver> BackgroundClickReceiver{"_expandedTileBackgroundClickReceiver"};

  Event<const std::shared_ptr<lobby::GameTile>&> OnGameTileUpdated;
  // Raised exactly once for each Open: kHideSeconds after Hide, or earlier if the view is deactivated, reset or opened
  // for another tile. So a listener may stay subscribed, and may call Reset.
  Event<> OnHideAnimationComplete;
  Event<> PlayButtonClick;
  Event<> ZarnelLockClick;
  Event<> ShowPremiumMissionInfoPopUp;

  // Null while the view is closed.
  const std::shared_ptr<lobby::GameTile>& GameTile() const { return _gameTile; }
  const GameTileModel& Model() const { return _model; }
  // From Hide until OnHideAnimationComplete.
  bool IsClosing() const { return _hideTimer != nullptr; }

  // Activates the view, shows the tile and loads its large art. A tile that is still open or closing is closed first.
  // The view owns the reference to the art: Reset releases it and drops a result that arrives later.
  void Open(std::shared_ptr<lobby::GameTile> tile, IGameTilesAssetLoader& loader,
            assets::IAssetBundlesService& assetBundles);
  // Starts closing. Does nothing while the view is closed.
  void Hide();
  // Releases the art, destroys what was made for the tile, and deactivates the view. Does nothing without a tile.
  void Reset();
  void Dispose() override;

  // For the presenter. The mission methods configure the panel of the tile's daily mission.
  void AddSlotMetaView(const std::shared_ptr<slots::ISlotMetaCounter>& counter);
  void ConfigurePremiumMission(const lobby::GameTile::MissionPtr& mission);
  void ConfigureDailyMission(const lobby::GameTile::MissionPtr& mission,
                             const std::shared_ptr<const missions::MissionRewardMultiplier>& multiplier);
  void ConfigureMissionChase(const missions::GameTileMissionChaseMissionViewModel& mission,
                             const missions::GameTileMissionChaseObjectiveViewModel& objective);
  void ConfigureTimedMissionObjective(const missions::GameTileTimedObjectiveViewModel& objective);
  void ConfigureMissionBadges();
  void ConfigurePersistenceMissionBadge();
  void ToggleMissionPanels(bool isShown);
  void LockBackgroundClickReceiver() { BackgroundClickReceiver->SetEnabled(false); }
  void UnlockBackgroundClickReceiver() { BackgroundClickReceiver->SetEnabled(true); }

 private:
  // Each is created when it is first needed, and kept for later openings.
  struct MissionPanels {
    Handle<missions::IGameTileMissionsView> Daily, Premium, Chase;
  };

  void OnUpdate(float) override { UpdateView(); }
  void OnDisabled() override { CompleteHide(); }
  void OnDestroyed() override { _art.Release(); }
  void OnPlayClicked() { PlayButtonClick(); }
  void OnZarnelLockClicked() { ZarnelLockClick(); }
  void OnPremiumInfoRequested();

  void Configure();
  void ShowZarnelRequirement();
  void CompleteHide();
  void StopClosingTriggers();  // outside taps and the hide timer
  void SetIsExpanded(bool isExpanded);
  void SetIsMaximized(bool isMaximized);
  void UpdateView();
  void UpdateAnimations();
  void AnimateGameTileParts();

  Task<> LoadAndShowArt(IGameTilesAssetLoader& loader, std::string spriteSheetName);
  void StartLoading();
  void SetConfiguration(const ExpandedLobbyGameTileAssets& art);
  void SetError(GameTileConfigurationStatus status) { Body->SetLoadingFailedAssets(*_gameTile, status); }
  void ShowJackpotBar(const app::LobbyGameTileConfiguration* configuration);

  Handle<missions::IGameTileMissionsView>& PanelOfKind(MissionPanels& panels) const;
  // Null without a daily mission, or if the provider has no template for it.
  template <class Panel = missions::IGameTileMissionsView>
  Panel* GetOrCreateMissionPanel();
  std::vector<missions::IGameTileMissionsView*> ExistingMissionPanels() const;

  Sibling<Animator> _animator;
  assets::IAssetBundlesService* _assetBundles = nullptr;
  std::shared_ptr<lobby::GameTile> _gameTile;
  GameTileModel _model;
  bool _isOpen = false;  // from Open until OnHideAnimationComplete
  bool _isMaximized = false;
  bool _isExpanded = false;
  std::shared_ptr<utils::ITimer> _hideTimer;

  TileArtReference _art;
  Handle<JackpotBarView> _jackpotBar;
  Handle<GameObject> _footer;
  Handle<SlotMetaView> _slotMetaView;
  std::optional<std::vector<Handle<effects::IAnimatedGameTilePart>>> _animatedParts;
  std::array<MissionPanels, 2> _missionPanels;  // without and with timed objectives
  std::optional<int> _missionId;                // of the mission whose panel was chosen last
};

}  // namespace qs::lobby
