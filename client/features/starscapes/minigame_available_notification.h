#pragma once

#include <cstdint>
#include <string>

#include "client/gui/widgets/base_display_timer.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::starscapes {

// A badge with the number of mini-game plays. It shows only if there is more than one.
class MinigameAvailableNotification final : public Component {
 public:
  Ref<Text> QuantityOfPlaysDisplay{"quantityOfPlaysDisplay"};
  Ref<GameObject> NotificationIcon{"notificationIcon"};

  void SetQuantityOfPlays(std::int64_t quantity) {
    if (quantity > 1) QuantityOfPlaysDisplay->SetText(std::to_string(quantity));
    NotificationIcon->SetActive(quantity > 1);
  }
};

// The parts of a mini-game's button.
struct MinigameButtonProperties {
  Ref<Button> PlayButton{"PlayButton"};
  Ref<widgets::BaseDisplayTimer> Timer{"Timer"};
  Ref<GameObject> ButtonPanel{"ButtonPanel"};
  Ref<GameObject> TimerPanel{"TimerPanel"};
  Ref<starscapes::MinigameAvailableNotification> MinigameAvailableNotification{"MinigameAvailableNotification"};
};

}  // namespace qs::starscapes
