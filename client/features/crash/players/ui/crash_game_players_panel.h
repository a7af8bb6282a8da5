/*
 * Joins the list of players and a loader behind the ICrashGamePlayersPanel interface. Calls that
 * concern only the rows go straight to the list, while those that change the loader or the
 * remembered round have bodies of their own. SetPlayersForRound must come before
 * CurrentPlayerCashedOut, which looks the player up in that round.
 */
#pragma once

#include "client/features/crash/players/crash_game_players_views.h"
#include "client/features/crash/players/ui/crash_game_players_list_view.h"

namespace qs::crash {

class CrashGamePlayersPanel final : public Component, public ICrashGamePlayersPanel {
 public:
  Ref<GameObject> Loader{"_loader"};
  Ref<CrashGamePlayersListView> List{"_playersListView"};

  void OnCreated() override;

  void Expand() override { List->Expand(); }
  void SetPlayersForRound(std::shared_ptr<CrashGameRound> round) override;
  void StartRound() override { List->StartRound(); }
  void AddPlayerToRound(std::shared_ptr<CrashGameRoundPlayer> player) override;
  void CurrentPlayerCashedOut(float multiplier) override;
  void PlayersCashedOut(float multiplier) override { List->PlayersCashedOut(multiplier); }
  void ShowOnlyPlayersWhoCashedOut() override { List->ShowOnlyPlayersWhoCashedOut(); }
  void SetOnNetworkLoss(bool resetSummary) override;
  void RefreshAfterNetworkRecovery(bool resetList) override;
  void Dispose() override { List->ResetList(); }

 private:
  void OnListVisibilityChanged(bool isVisible);

  // Shared with the caller and not copied, so a multiplier written here is seen by others who hold
  // the round. It is null until the first SetPlayersForRound.
  std::shared_ptr<CrashGameRound> _round;
  bool _isWaitingForNetwork = false;
};

}  // namespace qs::crash
