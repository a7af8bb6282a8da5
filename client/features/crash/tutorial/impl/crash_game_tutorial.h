#pragma once

#include "client/features/crash/crash_game_tutorial.h"
#include "client/features/tutorials/journeys_tutorial.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::crash {

class CrashGameModel;

// Invites the player from the lobby to the crash game, and introduces the game when he first opens it. The popups come
// with the game's bundle.
class CrashGameTutorial final : public tutorials::JourneysTutorial, public ICrashGameTutorial {
 public:
  using Interfaces = TypeList<ICrashGameTutorial, tutorials::IStartupTutorial>;

  CrashGameTutorial();

  void Initialize() override;

  bool IsDue() const { return ShouldShowNoFlagTutorial() && !HasNoActiveJourney(); }
  void LoadCrashGameBundle();
  bool TryShowLobbyTutorialIfIsFirstTime() override;
  bool TryShowGameTutorialIfIsFirstTime(int gameId) override;

 private:
  enum Step { LobbyTutorial, GameTutorial };

  void OnAvailabilityChanged(bool isAvailable) { ShowTutorial = isAvailable; }
  bool TryShow(Step step);

  CrashGameModel& _game = Inject<CrashGameModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::crash
