#pragma once

#include <memory>
#include <vector>

#include "base/task.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
class Error;
}  // namespace qs::errors
namespace qs::slots {
class IGameModel;
class IGamesStorage;
class ISlotGameLoader;
}  // namespace qs::slots

namespace qs::charms {

class CharmData;
class CharmSocketModel;
class CharmsModel;
class CharmsSelectedModel;
class ICharmsJourneysTutorialManager;
enum class CharmStatusType;

// The button that leads from the selected charm into a game.
class CharmsHubActivationPlayView final : public views::SubView {
 public:
  Ref<Button> PlayButton{"_playButton"};
  Ref<GameObject> LoadingPanel{"_loadingPanel"};
};

class CharmsHubActivationPlayPresenter final : public views::BasePresenter<CharmsHubActivationPlayView> {
 public:
  void Initialize() override;

 private:
  void OnSelectionChanges(std::shared_ptr<CharmData>) { ShowPlayButton(); }
  void OnCharmStatusChanged(CharmStatusType) { ShowPlayButton(); }
  void ShowPlayButton();
  void OnTimeChange(float);
  void OnPlayButtonClicked();
  Task<> ActivateAndPlay(int charmId);
  void PlayEligibleGame();
  void StayInHub(const errors::Error& reason);
  // Those of the lobby that are played in landscape, like the hub.
  std::vector<int> GetLandscapeGames() const;

  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  ICharmsJourneysTutorialManager& _tutorial = Inject<ICharmsJourneysTutorialManager>();
  slots::IGameModel& _games = Inject<slots::IGameModel>();
  slots::IGamesStorage& _gamesStorage = Inject<slots::IGamesStorage>();
  slots::ISlotGameLoader& _gameLoader = Inject<slots::ISlotGameLoader>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _frames = Inject<app::ITimeManager>();
  bool _isLeaving = false;  // the player has tapped, and a game is about to open
};

}  // namespace qs::charms
