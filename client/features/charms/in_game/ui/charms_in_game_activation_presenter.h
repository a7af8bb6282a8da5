/*
 * Declares the rule for what a charm allows, as a free function that gets the time passed in, and
 * the presenter that applies it to the selected charm.
 */
#pragma once

#include <memory>

#include "base/task.h"
#include "base/time.h"
#include "client/features/charms/in_game/ui/charms_in_game_activation_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::charms {

class CharmData;
class CharmsModel;
class CharmsSelectedModel;

// What the player can do with the charm in a game.
CharmActivation GetCharmActivation(const CharmData& charm, bool isActiveCharm, DateTime now);

class CharmsInGameActivationPresenter final : public views::BasePresenter<CharmsInGameActivationView> {
 public:
  void Initialize() override;

 private:
  void OnSelectionChanges(std::shared_ptr<CharmData> charm);
  // Judges the same selection again, for when its state or the time has changed.
  void Refresh();
  void ActivateSelectedCharm() { Spawn(ChangeSocket(true)); }
  void DeactivateSelectedCharm() { Spawn(ChangeSocket(false)); }
  // Puts the selected charm into the socket if true, and takes it out if false. It sends nothing
  // without an owned charm or while another request runs.
  Task<> ChangeSocket(bool isActivation);
  void OnPlayStarted() { View().ChangeButtonsInteractable(false); }
  void OnPlayEnded() { View().ChangeButtonsInteractable(true); }

  CharmsSelectedModel& _selected = Inject<CharmsSelectedModel>();
  CharmsModel& _charms = Inject<CharmsModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  slots::IUnifiedPlayer& _player = Inject<slots::IUnifiedPlayer>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  // Shared by both directions, so a removal can't start during an activation.
  bool _isRequestPending = false;
};

}  // namespace qs::charms
