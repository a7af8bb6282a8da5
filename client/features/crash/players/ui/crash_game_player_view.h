#pragma once

#include <memory>
#include <string>

#include "client/features/crash/game/crash_game_round.h"
#include "engine/motion/animator.h"
#include "engine/scene/game_object.h"
#include "engine/ui/text.h"

namespace qs::crash {

// What a row shows in one part of the round.
class CrashGamePlayerStateView final : public Component {
 public:
  Ref<Text> PlayerName{"_nameText"};
  Ref<Text> Value{"_valueText"};

  void Show(const std::string& name, const std::string& value) {
    PlayerName->SetText(name);
    Value->SetText(value);
  }
};

// One player in the list of those who play the round.
class CrashGamePlayerView final : public Component {
 public:
  Ref<Animator> Animation{"_animator"};
  Ref<CrashGamePlayerStateView> RoundStart{"_roundStartView"};
  Ref<CrashGamePlayerStateView> RoundInProgress{"_roundInProgressView"};
  Ref<CrashGamePlayerStateView> CashedOut{"_cashedOutView"};

  const CrashGameRoundPlayer& Player() const { return *_player; }
  bool IsCashedOut() const { return _isCashedOut; }

  void ShowRoundStartingView(std::shared_ptr<const CrashGameRoundPlayer> player);
  void ShowRoundInProgressView();
  // Shows the row again if it was hidden.
  void ShowCashedOutView();
  void Hide() { Owner().SetActive(false); }

 private:
  void ForceCashOutState();

  std::shared_ptr<const CrashGameRoundPlayer> _player;
  bool _isCashedOut = false;
};

}  // namespace qs::crash
