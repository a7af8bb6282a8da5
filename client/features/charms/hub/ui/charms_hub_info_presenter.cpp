/*
 * Adds to the shared charm details what only the hub shows: a logo for where the charm works, its
 * fragment picture and a popup about its uses. Each newly shown charm passes through
 * ShowCharmInfo, which lets the base class go first.
 */
#include "client/features/charms/hub/ui/charms_hub_info_presenter.h"

#include "api/init/records.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/utils/library_paths.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/slots/game_model.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {

void CharmsHubInfoPresenter::Initialize() {
  _tiles = _bundles.LoadAsset<app::GameTileTemplateConfiguration>(utils::LibraryPaths::GameTileTemplatesPath);
  View().UsesInfoButton->Owner().SetActive(false);  // until a charm is selected
  View().UsesInfoButton->Clicked += {this, &CharmsHubInfoPresenter::OpenCharmUsagesInfoPopup};
  // Comes last, so that the tiles are loaded and the button is hidden should the base class show a
  // charm straight away.
  CharmsInfoDetailPresenter::Initialize();
}

void CharmsHubInfoPresenter::ShowCharmInfo(std::shared_ptr<CharmData> charm) {
  CharmsInfoDetailPresenter::ShowCharmInfo(charm);
  // The base class is told of a missing charm too, but the logo and the picture need one.
  if (!charm) return;
  ShowLogo(*charm);
  View().ShowFragmentIcon(*charm, _icons.GetIcon(charm->AssetId()));
}

void CharmsHubInfoPresenter::ShowLogo(const CharmData& charm) {
  if (!charm.IsOwned()) return View().ShowLogo(CharmLogo::NotOwned);
  const auto games = charm.GetEligibleGames();
  // A charm without games of its own gets the missions logo if its boost multiplies rewards, and
  // otherwise the one for any machine.
  if (!games || games->empty()) {
    const bool worksThroughMissions = charm.Boost() && charm.Boost()->Type == WrappedCharmBoostType::REWARDS_MULTIPLIER;
    return View().ShowLogo(worksThroughMissions ? CharmLogo::Missions : CharmLogo::AnyMachine);
  }
  // Only the first game counts, even if the charm has several. Without art or a logo for it, the
  // general logo steps in.
  const auto art = FindArtOfGame(games->front());
  if (!art || !art->GameLogo) return View().ShowLogo(CharmLogo::AnyMachine);
  View().ShowMachineLogo(art->GameLogo);
}

std::shared_ptr<app::TileJackpotBarConfiguration> CharmsHubInfoPresenter::FindArtOfGame(int gameId) const {
  const auto game = _games.GetGame(gameId);
  return game && _tiles ? _tiles->GetJackpotBarConfigurationForTheme(game->Theme, 0) : nullptr;
}

void CharmsHubInfoPresenter::OpenCharmUsagesInfoPopup() {
  // Relies on a selected charm, which holds because the button stays hidden until there is one.
  const int maxUses = _selected.SelectedCharm().Value()->MaxUses();
  _viewManager.OpenView(views::ViewDefinitions::CharmsUsageInfoPopup, {.Payload = views::Payload(maxUses)});
}

}  // namespace qs::charms
