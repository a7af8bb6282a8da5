#pragma once

#include <cstdint>
#include <string>

#include "client/gui/views/closable_view.h"
#include "engine/ui/text.h"

namespace qs::offers {

// Shows what the prize wheel gave: coins, or a free spin in a game.
class OutOfCoinsWinView final : public views::BaseClosableView {
 public:
  Event<> GoToSlotClicked;
  Event<Vector3> CollectJackpotClicked;  // with the place from which the coins fly

  Ref<Button> GoToSlotButton{"_goToSlotButton"};
  Ref<Button> CollectJackpotButton{"_collectJackpotButton"};
  Ref<Text> JackpotAmount{"_jackpotAmmountText"};
  Ref<Text> GameName{"_gameName"};
  Ref<GameObject> JackpotRoot{"_jackpotRoot"};
  Ref<GameObject> TokenRoot{"_tokenRoot"};

  void Initialize() override;

  void ConfigureJackpot(std::int64_t amount);
  void ConfigureGame(std::string gameName);

 private:
  void ShowPart(bool isToken);
  void OnGoToSlotClicked();
  void OnCollectJackpotClicked();
};

}  // namespace qs::offers
