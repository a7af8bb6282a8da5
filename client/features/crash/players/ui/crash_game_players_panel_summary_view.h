/*
 * Declares the summary above the players' rows, whose numbers and texts are kept apart. The
 * numbers are the truth and go on changing during a network loss, while _isWaiting decides in
 * Write whether a text gets its number or the placeholder. It therefore has to be set or cleared
 * before the texts are written.
 */
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::crash {

// Counts a round's players and their coins. While the network is lost, whatever changes is shown as "...".
class CrashGamePlayersPanelSummaryView final : public Component {
 public:
  static constexpr const char* WaitingForNetworkValue = "...";

  Ref<Text> TotalPlayers{"_totalPlayersText"};
  Ref<Text> TotalBet{"_totalBetText"};
  Ref<Text> CashedOutPlayers{"_cashedOutPlayersText"};
  Ref<Text> TotalWin{"_totalWinText"};
  Ref<GameObject> CashedOutSection{"_cashedOutSection"};
  Ref<GameObject> TotalBetHeader{"_totalBetHeader"};
  Ref<GameObject> TotalWinHeader{"_totalWinHeader"};

  // Gives the texts zeros and the headers their state before a round, so that nothing from the
  // scene's layout shows until the first round arrives.
  void OnCreated() override { ResetRound(0, 0); }

  void SetRoundStart(int players, std::int64_t bet);
  void SetRoundInProgress(int players);
  void PlayerJoinedRound(std::int64_t bet);
  void PlayerCashedOut(std::int64_t win);
  void ShowWaitingForNetwork(bool resetsView);
  void SetPlayersAfterNetworkRecovery(bool resetsView);

 private:
  void ResetRound(int players, std::int64_t bet);
  void ShowRunningRound(bool isRunning);
  void ShowPlayersAndBet();
  void ShowCashedOutAndWin();
  void Write(Text& text, const std::string& value) { text.SetText(_isWaiting ? WaitingForNetworkValue : value); }

  int _players = 0;
  int _cashedOut = 0;
  std::int64_t _bet = 0;
  std::int64_t _win = 0;
  // Changing it does not touch the texts by itself. They follow at their next Write.
  bool _isWaiting = false;
};

}  // namespace qs::crash
