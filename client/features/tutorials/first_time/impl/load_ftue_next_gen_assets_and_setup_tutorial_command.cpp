/*
 * Loads the templates while a journey is still open, then decides whether a link may lead straight
 * into a game. It also runs again when tutorials start late. A failed load is reported but not
 * passed on, so the decision about links is still made.
 */
#include "client/features/tutorials/first_time/impl/load_ftue_next_gen_assets_and_setup_tutorial_command.h"

#include <utility>

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/marketing/deep_link_redirect_model.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bundle.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_model.h"
#include "client/features/tutorials/first_time/impl/great_to_start_group.h"
#include "client/features/tutorials/initialise_tutorials_command.h"

namespace qs::tutorials {
namespace {

constexpr errors::CataloguedError kAssetLoadError{"FTUE_NEXT_GEN_ASSET_LOAD_ERROR"};

}  // namespace

LoadFtueNextGenAssetsAndSetupTutorialCommand::LoadFtueNextGenAssetsAndSetupTutorialCommand() {
  // The journeys that begin late need their templates too.
  Inject<IInitialiseTutorialsCommand>().StartedLate += {this, [this] { Spawn(Execute({})); }};
}

Task<> LoadFtueNextGenAssetsAndSetupTutorialCommand::Execute(ProgressSink progress) {
  if (!_ftue.IsFeatureEnabled()) {
    // This path leaves the setting for game redirection as it is.
    _tiles.ToggleGameTilesSubCategory(kGreatToStartGroup, false);
    co_return;
  }
  // The model's Startup must have run before: its map would otherwise be empty, AreAllCompleted
  // would be true, and the bundle would not be requested.
  if (!_ftue.AreAllCompleted()) co_await LoadBundle(std::move(progress));
  // A new player first gets to know the lobby.
  _deepLinks.SetIsGameRedirectionAllowed(_ftue.IsCompleted(FtueNextGenTutorialType::FirstAppOpening));
}

Task<> LoadFtueNextGenAssetsAndSetupTutorialCommand::LoadBundle(ProgressSink progress) {
  try {
    co_await _bundles.LoadUntilThere(FtueNextGenBundle::Group, FtueNextGenBundle::Name, std::move(progress));
  } catch (...) {
    // The exception must be taken here, because std::current_exception returns null once the
    // handler has ended.
    _errorReporter.ReportNewRelicHandledException(kAssetLoadError().CloneWithException(std::current_exception()),
                                                  errors::ErrorSeverity::Silent);
  }
}

}  // namespace qs::tutorials
