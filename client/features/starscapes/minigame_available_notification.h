#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/fields.h"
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

}  // namespace qs::starscapes
