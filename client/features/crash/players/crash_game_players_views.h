#pragma once

#include <memory>

namespace qs::crash {

struct CrashGameRound;
struct CrashGameRoundPlayer;

// The list of who plays the round. The crash game's screen drives it; the template names the component.
class ICrashGamePlayersPanel {
 public:
  virtual ~ICrashGamePlayersPanel() = default;

  virtual void Expand() = 0;
  virtual void SetPlayersForRound(std::shared_ptr<CrashGameRound> round) = 0;
  virtual void StartRound() = 0;
  // The screen has already added him to the round.
  virtual void AddPlayerToRound(std::shared_ptr<CrashGameRoundPlayer> player) = 0;
  virtual void CurrentPlayerCashedOut(float multiplier) = 0;
  virtual void PlayersCashedOut(float multiplier) = 0;
  virtual void ShowOnlyPlayersWhoCashedOut() = 0;
  virtual void SetOnNetworkLoss(bool resetSummary) = 0;
  virtual void RefreshAfterNetworkRecovery(bool resetList) = 0;
  virtual void Dispose() = 0;
};

// The badges that slide down the character's trail as players cash out.
class ICrashGameCashedOutPlayersView {
 public:
  virtual ~ICrashGameCashedOutPlayersView() = default;

  // The player himself is added to the round later.
  virtual void SetRound(std::shared_ptr<CrashGameRound> round) = 0;
  virtual void ResetRound() = 0;
  virtual void CurrentPlayerCashedOut(float multiplier) = 0;
  virtual void PlayersCashedOut(float multiplier) = 0;
  virtual void Dispose() = 0;
};

}  // namespace qs::crash
