/*
 * Runs a tutorial of two popups, one in the lobby and one in the game, once the game is available
 * and its bundle is loaded. The availability event switches the tutorial on or off, the bundle is
 * requested ahead of time, and both public attempts end in TryShow. They report whether a popup
 * was shown and can simply be repeated later if not.
 */
#include "client/features/crash/tutorial/impl/crash_game_tutorial.h"

#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/features/crash/impl/crash_game_model.h"
#include "client/gui/views/view_definitions.h"

namespace qs::crash {
namespace {

constexpr const char* kCrashGameBundle = "crashgame";

}  // namespace

CrashGameTutorial::CrashGameTutorial() : JourneysTutorial("crash_game_tutorial") {
  // In the order of Step, whose values TryShow compares with StepIndex: the lobby's popup is 0 and
  // the game's is 1.
  TutorialViewDefinitions = {views::ViewDefinitions::CrashGameLobbyTutorialPopup,
                             views::ViewDefinitions::CrashGameIntroTutorialPopup};
}

void CrashGameTutorial::Initialize() {
  _game.CrashGameAvailabilityInGameSetChanged += {this, &CrashGameTutorial::OnAvailabilityChanged};
}

void CrashGameTutorial::LoadCrashGameBundle() {
  // The outcome is not awaited or handled here. TryShow asks whether the bundle is loaded, so a
  // slow or failed load only means that no popup appears.
  _bundles.LoadBundle(assets::AssetGroups::CrashGame, kCrashGameBundle, {}, {}).Ignore();
}

bool CrashGameTutorial::TryShowLobbyTutorialIfIsFirstTime() { return TryShow(LobbyTutorial); }

bool CrashGameTutorial::TryShowGameTutorialIfIsFirstTime(int gameId) {
  // The comparison comes first, so opening another game never uses up the step.
  return gameId == _game.CrashGameId() && TryShow(GameTutorial);
}

bool CrashGameTutorial::TryShow(Step step) {
  // The order matters, as ShowTutorialStep acts while the tests before it only ask. It must stay
  // last, so that nothing is shown for the wrong step or before the bundle is there.
  return IsDue() && StepIndex() == step && _bundles.IsAssetBundleLoaded(kCrashGameBundle) && ShowTutorialStep();
}

}  // namespace qs::crash
