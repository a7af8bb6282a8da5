/*
 * Gives a test harness plain values from the running client. The game provider keeps one snapshot
 * that player, loader, restart and jackpot events update, while the total bet and the user's
 * values are read from the models on each call. The log provider gathers messages from its
 * construction on, and the view provider looks up objects in the current scene.
 */
#include "client/features/qa/automation/automation_providers.h"

#include "api/shared/records.h"
#include "client/core/account/current_user_info_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/device/application_context.h"
#include "client/features/account/user_model.h"
#include "client/features/jackpots/jackpots_model.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/in_game_jackpots_storage_reader.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/engine.h"
#include "engine/log/engine_log.h"
#include "engine/scene/scene.h"

namespace qs::qa {

AutomationGameProvider::AutomationGameProvider() {
  // Wins are cleared at the start of a round and not at its end, so the harness can still read
  // them between rounds.
  _player.SpinStarted +=
      {this, [this](const slots::SpinStartedPayload&) { _game.GameTotalWin = _game.JackpotWin = 0; }};
  _player.SpinEnded += {this, [this](const slots::SpinEndedPayload& spin) { _game.GameTotalWin = spin.WinAmount; }};
  _loader.LoadingSuccessful += {this, [this] { _game.HasGame = true; }};
  _loader.LoadingFailed += {this, [this] { _game.HasGame = false; }};
  // Resets each field to its default except JackpotType, which is moved into the new value before
  // the old one is overwritten.
  const auto leaveGame = [this] { _game = {.JackpotType = std::move(_game.JackpotType)}; };
  _loader.ExitFinished += {this, leaveGame};
  _restartManager.RestartOccured += {this, leaveGame};
  _storage.Updated() += {this, &AutomationGameProvider::OnJackpotsUpdated};
  _jackpots.UserWinsUpdated += {this, &AutomationGameProvider::OnJackpotWon};
}

std::int64_t AutomationGameProvider::TotalBet() const {
  const auto bets = _player.BetConfiguration();
  // Without a bet configuration the bet is 0, and OnJackpotsUpdated then asks the storage for the
  // tiers of bet 0.
  return bets ? bets->TotalBet() : 0;
}

void AutomationGameProvider::OnJackpotsUpdated() {
  const auto types = _storage.TryGetTiersTypeNames(TotalBet());
  const auto tiers = _storage.TryGetTiers(TotalBet());
  // Both lookups must succeed. If either fails, the values are emptied but the type stays.
  _game.HasJackpot = types && tiers;
  _game.JackpotValues = _game.HasJackpot ? tiers->TickerValues : std::vector<std::int64_t>();
  // The check for an empty list protects front(), and leaves the earlier type in place.
  if (_game.HasJackpot && !types->empty()) _game.JackpotType = types->front();
}

void AutomationGameProvider::OnJackpotWon() {
  const auto& wins = _jackpots.UncollectedWins();  // empty if an earlier listener has collected it
  // Takes the last win in the list, and ignores wins reported while no game is open.
  if (_game.HasGame && !wins.empty()) _game.JackpotWin = wins.back()->Value;
}

AutomationLogsProvider::AutomationLogsProvider() { _log.MessageReceived += {this, &AutomationLogsProvider::OnMessage}; }

void AutomationLogsProvider::OnMessage(const LogMessage& message) { _logs.push_back(message.Text); }

std::string AutomationUserProvider::UserApiToken() const { return _context.ApiToken().value_or(""); }

const std::string& AutomationUserProvider::UserGameAccountId() const { return _userInfo.GameAccountId(); }

std::int32_t AutomationUserProvider::UserLevel() const {
  const auto experience = _user.UserExperience().Value();
  // A missing experience record reads as level 0, which the harness can't tell from a real 0.
  return experience ? experience->Level : 0;
}

std::int64_t AutomationUserProvider::UserExperience() const {
  const auto experience = _user.UserExperience().Value();
  return experience ? experience->Xp : 0;
}

std::int64_t AutomationUserProvider::UserBalance() const { return _coins.ServerBalance().Value(); }

std::vector<GameObject*> AutomationViewProvider::GetRootSceneObjects() {
  const Scene& scene = Engine::Current().GetScene();
  return {scene.Find("Root3d"), scene.Find("UILayers"), scene.Find("Orientation")};
}

}  // namespace qs::qa
