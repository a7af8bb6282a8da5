#pragma once

#include <cstdint>
#include <memory>

#include "base/event.h"
#include "client/features/crash/ui/crash_game_states.h"
#include "client/gui/widgets/rest_after_tap.h"
#include "engine/scene/component.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::crash {

class CrashGameViewModel;

// The buttons below the game, and the choice of the bet.
class CrashGameBetPanel final : public Component {
 public:
  Event<std::int64_t> BetChanged;  // by the player

  Ref<Button> Home{"_homeButton"};
  Ref<Button> Info{"_infoButton"};
  Ref<Button> PlaceBet{"_placeBetButton"};
  Ref<Button> PlaceNextBet{"_placeNextBetButton"};
  Ref<Button> FreeGame{"_freeGameButton"};
  Ref<Button> NextFreeGame{"_nextFreeGameButton"};
  Ref<Button> CashOut{"_cashOutButton"};
  // These two only tell what is happening.
  Ref<GameObject> BetAccepted{"_betAccepted"};
  Ref<GameObject> Starting{"_starting"};

  Ref<Button> Plus{"_plusButton"};
  Ref<Button> Minus{"_minusButton"};
  Ref<Button> Max{"_maxButton"};
  Ref<Text> BetText{"_betText"};
  Ref<Text> UnaffordableBetText{"_unaffordableBetText"};

  void Initialize(std::shared_ptr<CrashGameViewModel> viewModel);

  std::int64_t Bet() const { return _bet; }
  void SetBet(std::int64_t bet);   // the rung closest to it
  void ResetBet();                 // to the game's current bet
  void ShowBet(std::int64_t bet);  // of a free game, which may be on no rung
  void SetBalance(std::int64_t balance);

  // An open bet is placed for a round that has not begun. The player cannot leave it: a game that closes then gives
  // back a wager, but no free game.
  void ShowState(CrashGameState state, CrashGameBet bet, CashOutState cashOut, bool isBetOpen);

  void OnUpdate(float seconds) override;

 private:
  void RefreshRest();
  void ChooseBet(int index);
  void ChooseMaxBet();
  void RefreshBet();

  std::shared_ptr<CrashGameViewModel> _viewModel;
  std::int64_t _balance = 0;
  std::int64_t _bet = 0;
  int _index = 0;  // of the bet in the ladder
  bool _canChooseBet = false;
  bool _canBet = false;
  widgets::RestAfterTap _rest;  // of the bet on the next round
};

}  // namespace qs::crash
