#pragma once

#include <string>

#include "client/features/slots/game_screen/ui/bottom_bar_button.h"
#include "client/features/slots/game_screen/ui/spin_button_view.h"
#include "client/gui/views/sub_view.h"
#include "engine/ui/text.h"

namespace qs::slots {

// The total bet with the buttons that change it.
class BetView final : public Component {
 public:
  Event<> DecreaseBetClicked;
  Event<> IncreaseBetClicked;
  Event<> MaxBetClicked;

  Ref<BottomBarButton> DecreaseBet{"_decreaseBet"};
  Ref<BottomBarButton> IncreaseBet{"_increaseBet"};
  Ref<BottomBarButton> MaxBet{"_maxBet"};
  Ref<Text> BetValue{"_betValue"};

  void SetDecreaseBetInteractable(bool isInteractable) { DecreaseBet->SetInteractable(isInteractable); }
  void SetIncreaseBetInteractable(bool isInteractable) { IncreaseBet->SetInteractable(isInteractable); }
  void SetMaxBetInteractable(bool isInteractable) { MaxBet->SetInteractable(isInteractable); }
  // The bet turns red if the balance does not cover it.
  void SetHasBalance(bool hasBalance);
  void SetCurrentBetValue(std::string formattedValue);

 private:
  void OnCreated() override;
};

// The bottom bar of a game that does not draw its own. Its parent is a container that Scale lays over the game.
class SlotBottomBarView final : public views::SubView {
 public:
  Event<> OpenRulesClicked;

  Ref<SpinButtonView> SpinButton{"_spinButton"};
  Ref<BetView> Bet{"_betView"};
  Ref<BottomBarButton> OpenGameRules{"_openGameRules"};
  Ref<Text> WinMeter{"_winMeter"};

  // Makes the bar as wide as the game. `slotRect` is in screen pixels from the top left.
  void Scale(const Rectangle& slotRect);
  void SetWinMeterValue(std::string formattedValue);
  void SetOpenGameRulesInteractable(bool isInteractable) { OpenGameRules->SetInteractable(isInteractable); }

 private:
  void OnCreated() override;
};

}  // namespace qs::slots
