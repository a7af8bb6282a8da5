#pragma once

#include <string>

#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/tiles/jackpot_bar_view.h"
#include "client/features/lobby/tiles/tile_art_reference.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::app {
class GameTileTemplateConfiguration;
class LobbyGameTileConfiguration;
}  // namespace qs::app

// The parts that the small tile and the expanded tile have in common.
namespace qs::lobby {

// A tile's buttons, and the panels that show its status and how far its art is loaded.
class GameTileBodySubView final : public Component {
 public:
  Ref<Text> GameDisplayNameLabel{"_gameDisplayNameLabel"};
  Ref<Button> PlayButton{"_playButton", Presence::Optional};
  Ref<Button> BackgroundButton{"_bgButton"};
  Ref<Button> ZarnelLockButton{"_zarnelLockButton", Presence::Optional};
  Ref<Animator> ButtonShineEffectAnimator{"_buttonShineEffectAnimator", Presence::Optional};
  Ref<GameObject> LockPanel{"_lockPanel", Presence::Optional};
  Ref<GameObject> LockBadge{"_lockBadge"};
  Ref<GameObject> PlayPanel{"_playPanel", Presence::Optional};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
  Ref<GameObject> LoadingErrorContainer{"_loadingErrorContainer"};  // not enough storage
  Ref<GameObject> MissingAssetErrorContainer{"_missingAssetErrorContainer"};
  Ref<GameObject> DefaultBackgroundContainer{"_defaultBackgroundContainer"};
  Ref<GameObject> DefaultLogoContainer{"_defaultLogoContainer"};
  Ref<GameObject> GameTileBackgroundContainer{"_gameTileBackgroundContainer"};

  void ShowLoading(const GameTile& tile);
  void ShowLoaded(const GameTile& tile);
  void SetLoadingFailedAssets(const GameTile& tile, GameTileConfigurationStatus status);

  void ClearButtonListeners();
  void AddPlayButtonListeners(Action play, Action lock);
  void AddBackgroundButtonListener(Action background) { BackgroundButton->Clicked += std::move(background); }

 private:
  void ToggleDefaultTilePanel(bool enable);
  void ApplyGameTileConfigurationStatus(GameTileConfigurationStatus status);
  void ApplyGameTileStatus(GameTileStatus status);
};

// The Zarnel requirement of a locked game, and a jackpot bar that is part of the tile's own template.
class GameTileExtraPanelsSubView final : public Component {
 public:
  Ref<Text> ZarnelsRequiredText{"zarnelsRequiredText"};
  Ref<lobby::JackpotBarView> JackpotBarView{"_jackpotBarView", Presence::Optional};

  // Shows the bar only if the game has a bar configuration. The tile's configuration may be null.
  void ConfigureSubView(const GameTile& tile, const app::GameTileTemplateConfiguration& templates,
                        const app::LobbyGameTileConfiguration* configuration);
  void SetQuellstarStatus(std::string text) { ZarnelsRequiredText->SetText(std::move(text)); }
  void ToggleQuellstarStatus(bool enable) { ZarnelsRequiredText->Owner().SetActive(enable); }
};

}  // namespace qs::lobby
