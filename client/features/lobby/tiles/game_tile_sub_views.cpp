/*
 * Switches the panels and buttons that tiles share between loading, loaded and failed art. Two
 * states are kept apart: how far the art is, which picks the default or real background and one of
 * the notices, and the game's status, which decides between playing and the lock. ShowLoading and
 * ShowLoaded apply both, while a failed load changes only the first.
 */
#include "client/features/lobby/tiles/game_tile_sub_views.h"

#include "api/init/records.h"
#include "client/features/lobby/tiles/ui/jackpot_bar_factory.h"

namespace qs::lobby {

void GameTileBodySubView::ShowLoading(const GameTile& tile) {
  // A reused view would otherwise show the name of an earlier game.
  GameDisplayNameLabel->SetText(tile.GameTileSettings()->DisplayName);
  ApplyGameTileConfigurationStatus(GameTileConfigurationStatus::Pending);
  ToggleDefaultTilePanel(true);
  ApplyGameTileStatus(tile.Status());
}

void GameTileBodySubView::ShowLoaded(const GameTile& tile) {
  ApplyGameTileConfigurationStatus(GameTileConfigurationStatus::Available);
  ToggleDefaultTilePanel(false);
  ApplyGameTileStatus(tile.Status());
}

// Leaves the buttons as the last ShowLoading or ShowLoaded set them, so an enabled game stays
// playable although its art failed.
void GameTileBodySubView::SetLoadingFailedAssets(const GameTile& tile, GameTileConfigurationStatus status) {
  GameDisplayNameLabel->SetText(tile.GameTileSettings()->DisplayName);
  ToggleDefaultTilePanel(true);
  ApplyGameTileConfigurationStatus(status);
}

void GameTileBodySubView::ToggleDefaultTilePanel(bool enable) {
  DefaultBackgroundContainer->SetActive(enable);
  DefaultLogoContainer->SetActive(enable);
  GameTileBackgroundContainer->SetActive(!enable);
}

// At most one of the three panels is on: Pending shows only the first, and Available matches none,
// so it hides them all.
void GameTileBodySubView::ApplyGameTileConfigurationStatus(GameTileConfigurationStatus status) {
  LoadingPanel->SetActive(status == GameTileConfigurationStatus::Pending);
  LoadingErrorContainer->SetActive(status == GameTileConfigurationStatus::NotAvailableDueToStorage);
  MissingAssetErrorContainer->SetActive(status == GameTileConfigurationStatus::NotAvailable);
}

// A status that is neither Enabled nor ZarnelLocked keeps the play panel visible but makes its
// button inert, without a lock.
void GameTileBodySubView::ApplyGameTileStatus(GameTileStatus status) {
  const bool isPlayable = status == GameTileStatus::Enabled;
  const bool needsZarnel = status == GameTileStatus::ZarnelLocked;
  if (PlayButton) PlayButton->Interactable = isPlayable;
  if (ButtonShineEffectAnimator) ButtonShineEffectAnimator->SetEnabled(isPlayable);
  if (LockPanel) LockPanel->SetActive(needsZarnel);
  LockBadge->SetActive(needsZarnel);
  if (PlayPanel) PlayPanel->SetActive(!needsZarnel);
}

void GameTileBodySubView::ClearButtonListeners() {
  for (Button* each : {PlayButton.Get(), ZarnelLockButton.Get(), BackgroundButton.Get()}) {
    if (each) each->Clicked.Clear();
  }
}

// Adds to the listeners already there, so call ClearButtonListeners first when a view is
// configured again.
void GameTileBodySubView::AddPlayButtonListeners(Action play, Action lock) {
  if (PlayButton) PlayButton->Clicked += std::move(play);
  if (ZarnelLockButton) ZarnelLockButton->Clicked += std::move(lock);
}

void GameTileExtraPanelsSubView::ConfigureSubView(const GameTile& tile,
                                                  const app::GameTileTemplateConfiguration& templates,
                                                  const app::LobbyGameTileConfiguration* configuration) {
  // Templates without a built-in bar have nothing to toggle. This method sets only the visibility
  // and does not fill the bar.
  if (!JackpotBarView) return;
  const auto bars = JackpotBarFactory::GetJackpotBarConfiguration(configuration, tile, templates);
  JackpotBarView->Owner().SetActive(bars != nullptr);
}

}  // namespace qs::lobby
