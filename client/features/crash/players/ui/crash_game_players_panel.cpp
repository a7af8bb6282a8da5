/*
 * Passes the round's events on to the list and decides when the loader covers for missing players.
 * The loader depends on two facts kept here: whether a round has been set and whether the network
 * is lost.
 */
#include "client/features/crash/players/ui/crash_game_players_panel.h"

#include <utility>

namespace qs::crash {
namespace {

// The comma expression runs UseStandIn while the program's statics are initialised and then yields
// true, which gives the call a variable to hang on. Nothing reads the value.
[[maybe_unused]] const bool kPanelStandsIn =
    (ComponentType::UseStandIn<ICrashGamePlayersPanel, CrashGamePlayersPanel>(), true);

}  // namespace

void CrashGamePlayersPanel::OnCreated() {
  List->VisibilityChanged += {this, &CrashGamePlayersPanel::OnListVisibilityChanged};
}

void CrashGamePlayersPanel::OnListVisibilityChanged(bool isVisible) {
  // An opened list needs the loader if it has no round yet, or if its round may be out of date
  // because the network is lost.
  Loader->SetActive(isVisible && (!_round || _isWaitingForNetwork));
}

void CrashGamePlayersPanel::SetPlayersForRound(std::shared_ptr<CrashGameRound> round) {
  _round = std::move(round);
  Loader->SetActive(false);
  // The round is dereferenced here, so it must not be null.
  List->SetPlayersForRound(*_round);
}

void CrashGamePlayersPanel::AddPlayerToRound(std::shared_ptr<CrashGameRoundPlayer> player) {
  List->AddPlayerToRound(std::move(player));
}

void CrashGamePlayersPanel::CurrentPlayerCashedOut(float multiplier) {
  const auto player = _round->CurrentPlayer();
  if (!player) return;
  // The multiplier has to be stored first, since the list is told only that the player has cashed
  // out. Without a current player in the round there is nothing to store or show.
  player->Multiplier = multiplier;
  List->CurrentPlayerCashedOut();
}

void CrashGamePlayersPanel::SetOnNetworkLoss(bool resetSummary) {
  // Set before Expand, so that OnListVisibilityChanged keeps the loader on when the expansion
  // reports back.
  _isWaitingForNetwork = true;
  List->ShowWaitingForNetwork(resetSummary);
  Loader->SetActive(true);
  List->Expand();
}

void CrashGamePlayersPanel::RefreshAfterNetworkRecovery(bool resetList) {
  _isWaitingForNetwork = false;
  List->ShowRecoveredFromNetwork(resetList);
  // After a reset the loader stays until SetPlayersForRound brings the new players and hides it.
  if (!resetList) Loader->SetActive(false);
}

}  // namespace qs::crash
