#pragma once

#include "engine/scene/fields.h"

namespace qs::collectables {

// The page of a tutorial that explains the Prestige set, if there is one.
class PrestigeTutorialView final : public Component {
 public:
  Ref<GameObject> PrestigeTutorialCard{"_prestigeTutorialCard"};
  Setting<bool> IsAvailable{"_isPrestigeTutorialCardAvailable"};

  void OnCreated() override { PrestigeTutorialCard->SetActive(IsAvailable); }
  void SetPrestigeTutorialCardAvailability(bool isAvailable) {
    IsAvailable = isAvailable;
    PrestigeTutorialCard->SetActive(isAvailable);
  }
};

}  // namespace qs::collectables
