/*
 * Fills the loading screen in two stages. Until the artwork is there, the default container is
 * active; Configure then sets the background, the feature panels and a new tip before it switches
 * to the game's own container, so that the container is filled when it appears. Progress is
 * independent of this and can be set in either stage.
 */
#include "client/features/slots/session/ui/game_preloader_view.h"

#include <algorithm>

#include "base/format.h"
#include "base/log/log.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/lobby/game_tile_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "engine/device/random.h"
#include "engine/platform.h"

namespace qs::slots {
namespace {

constexpr int kTipsCount = 12;
constexpr const char* kTipKeyPrefix = "TIP:";
// With the game name "alpha" and index 0 the key becomes "alpha:FEATURE_TITLE_0".
constexpr const char* kFeatureTitleKeyFormat = "{0}:FEATURE_TITLE_{1}";
constexpr const char* kFeatureDescriptionKeyFormat = "{0}:FEATURE_DESCRIPTION_{1}";

localisation::ILocalizationManager& Localization() { return *utils::ApplicationFacade::Instance().LocalizationManager; }

}  // namespace

void GamePreloaderView::Configure(const std::string& gameName, const lobby::ExpandedLobbyGameTileAssets& assets) {
  GameBackground->SetTexture(assets.BackgroundTexture);
  ApplyFeatures(gameName, assets);
  ConfigureTip();
  ToggleDefaultPreloaderContainer(false);
}

void GamePreloaderView::SetProgress(float progress) {
  LoadingBar->SetProgress(progress);
  PercentageText->SetText(utils::FloatExtensions::AsPercentage(progress));
}

void GamePreloaderView::ToggleDefaultPreloaderContainer(bool enable) {
  DefaultPreloaderContainer->SetActive(enable);
  // The opposite value keeps exactly one of the two containers active.
  GamePreloaderContainer->SetActive(!enable);
}

void GamePreloaderView::ConfigureTip() {
  const int tip = Platform::Get<IRandom>().Integer(0, kTipsCount);
  TipsText->Translate(*TipsText->TranslationKey, {Localization().Translate(kTipKeyPrefix + std::to_string(tip))});
}

void GamePreloaderView::ApplyFeatures(const std::string& gameName, const lobby::ExpandedLobbyGameTileAssets& assets) {
  // Clears what an earlier call showed, since this one may fill fewer panels.
  for (const auto& panel : GameFeatures) panel->Owner().SetActive(false);

  auto freePanel = GameFeatures.begin();
  // Capped by both lists, so that neither the feature index nor freePanel runs past the end.
  const int count = static_cast<int>(std::min(assets.Features.size(), GameFeatures.size()));
  for (int index = 0; index < count; ++index) {
    const std::string titleKey = Format(kFeatureTitleKeyFormat, gameName, index);
    if (!Localization().HasKey(titleKey)) {
      Log::Warn(this, "Localisation key {0} not found. Game Feature Symbol will not be shown.", titleKey);
      continue;
    }
    // freePanel advances only for features that have a title, so the shown panels have no gaps.
    // With three features, three panels and no title for index 1, features 0 and 2 take the first
    // two panels and the third stays hidden.
    GameFeatureProperties& panel = **freePanel++;
    panel.Title->Translate(titleKey);
    panel.Description->Translate(Format(kFeatureDescriptionKeyFormat, gameName, index));
    if (const auto& sprite = assets.Features[index]) {
      panel.Icon->SetEnabled(true);
      panel.Icon->SetSprite(sprite);
    }
    if (const auto& tile = assets.LobbyGameTileConfiguration) panel.Background->SetColor(tile->PreloaderFeatureColor);
    panel.Owner().SetActive(true);
  }
}

}  // namespace qs::slots
