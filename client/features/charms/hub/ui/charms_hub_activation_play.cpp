/*
 * Takes the player from the selected charm into a game. The selection and the socket's status
 * decide whether the button is visible, while every frame decides whether it can be tapped, as a
 * cooldown runs out with time. A tap activates the charm unless it is active already, and then
 * opens a random one of the games that suit it. If the activation fails or no game suits,
 * StayInHub reports the error and lets the player try again.
 */
#include "client/features/charms/hub/ui/charms_hub_activation_play.h"

#include <utility>

#include "api/games/records.h"
#include "api/init/records.h"
#include "base/random_number_generator.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/app/time_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/hub/impl/games_to_play.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "client/features/charms/tutorial/charms_journeys_tutorial_manager.h"
#include "client/features/slots/game_model.h"
#include "client/features/slots/games_storage.h"
#include "client/features/slots/slot_game_loader.h"
#include "engine/scene/game_object.h"

namespace qs::charms {

void CharmsHubActivationPlayPresenter::Initialize() {
  View().LoadingPanel->SetActive(false);
  View().PlayButton->Clicked += {this, &CharmsHubActivationPlayPresenter::OnPlayButtonClicked};
  // Calls the handler at once too, so the button is right before the first change of selection.
  _selected.SelectedCharm().AddListenerAndCallIt({this, &CharmsHubActivationPlayPresenter::OnSelectionChanges});
  _socket.CharmStatusChanged += {this, &CharmsHubActivationPlayPresenter::OnCharmStatusChanged};
  _frames.TimeChanged += {this, &CharmsHubActivationPlayPresenter::OnTimeChange};
}

// A charm whose last use has started a boost can still be played with, until the boost ends.
void CharmsHubActivationPlayPresenter::ShowPlayButton() {
  const auto& charm = _selected.SelectedCharm().Value();
  // The status is that of the socket, whichever charm is in it, so it counts only if the selected
  // charm is the active one.
  const bool isBoosting = charm && _charms.IsActive(*charm) && _socket.CharmStatus() == CharmStatusType::InBoostActive;
  View().PlayButton->Owner().SetActive(charm && charm->IsOwned() && (charm->CurrentUses() > 0 || isBoosting));
}

void CharmsHubActivationPlayPresenter::OnTimeChange(float) {
  const auto& charm = _selected.SelectedCharm().Value();
  if (!charm) return;
  const bool isResting = charm->IsCooldownState(_serverTime.Time().Now(), _charms.IsActive(*charm));
  View().PlayButton->Interactable = !_isLeaving && !isResting;
}

void CharmsHubActivationPlayPresenter::OnPlayButtonClicked() {
  const auto& charm = _selected.SelectedCharm().Value();
  // The flag comes last, so a click that is refused for want of an owned charm does not set it. It
  // stops a second click before the next frame has disabled the button.
  if (!charm || !charm->IsOwned() || std::exchange(_isLeaving, true)) return;
  if (_tutorial.IsTutorialStepActive(tutorials::TutorialEvent::CharmsDisplayOwned)) _tutorial.AdvanceNextJourneyStep();
  if (charm == _charms.ActiveCharm()) return PlayEligibleGame();
  Spawn(ActivateAndPlay(charm->Id()));
}

Task<> CharmsHubActivationPlayPresenter::ActivateAndPlay(int charmId) {
  // Taken before the wait and kept in the coroutine, so it can still be asked when the screen has
  // closed meanwhile. In that case the view must not be touched.
  const CancellationToken isClosed = Token();
  View().LoadingPanel->SetActive(true);
  // Carries the outcome out of the try block, so that success and failure share the check for a
  // closed screen and the hiding of the panel.
  bool isActive = true;
  try {
    co_await _charms.SetActiveCharm(charmId);
  } catch (...) {
    isActive = false;
  }
  if (isClosed.IsCancelled()) co_return;
  View().LoadingPanel->SetActive(false);
  isActive ? PlayEligibleGame() : StayInHub(errors::CharmsError::ActivationError());
}

void CharmsHubActivationPlayPresenter::PlayEligibleGame() {
  // No list and an empty list mean the same to GamesToPlay: the charm is not tied to certain
  // games.
  const auto gamesOfCharm = _selected.SelectedCharm().Value()->GetEligibleGames();
  const std::vector<int> games = GamesToPlay(gamesOfCharm.value_or(std::vector<int>()), GetLandscapeGames());
  if (games.empty()) return StayInHub(errors::Error::GenericError());
  _gameLoader.OpenGame(games[RandomNumberGenerator::RandomNumber(0, static_cast<int>(games.size()))]);
}

void CharmsHubActivationPlayPresenter::StayInHub(const errors::Error& reason) {
  // Reset only here. After a game has been opened the flag stays set, so further clicks open no
  // second one.
  _isLeaving = false;
  _errors.Report(reason);
}

std::vector<int> CharmsHubActivationPlayPresenter::GetLandscapeGames() const {
  std::vector<int> games;
  for (const auto& each : _games.Games()) {
    const auto game = _gamesStorage.GetGameDataByGameId(each->GameId);
    const bool isLandscape =
        game && game->ProviderData && game->ProviderData->DisplayMode == api::games::DisplayModeEnum::Landscape;
    if (isLandscape) games.push_back(each->GameId);
  }
  return games;
}

}  // namespace qs::charms
