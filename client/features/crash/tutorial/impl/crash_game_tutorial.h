#pragma once

#include "client/features/tutorials/journeys_tutorial.h"

namespace qs::assets {
class IAssetBundlesProviderModel;
}

namespace qs::crash {

class CrashGameModel;

// Invites the player from the lobby to the crash game, and introduces the game when he first opens it. The popups come
// with the game's bundle.
class CrashGameTutorial final : public tutorials::JourneysTutorial {
 public:
  using Interfaces = TypeList<tutorials::IStartupTutorial>;

  CrashGameTutorial();

  void Initialize() override;

  bool IsDue() const { return ShouldShowNoFlagTutorial() && !HasNoActiveJourney(); }
  void LoadCrashGameBundle();
  // These return whether they opened the popup.
  bool TryShowLobbyTutorialIfIsFirstTime();
  bool TryShowGameTutorialIfIsFirstTime(int gameId);

 private:
  enum Step { LobbyTutorial, GameTutorial };

  void OnAvailabilityChanged(bool isAvailable) { ShowTutorial = isAvailable; }
  bool TryShow(Step step);

  CrashGameModel& _game = Inject<CrashGameModel>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
};

}  // namespace qs::crash
