#pragma once

#include "client/gui/widgets/scrollable_pages_main_view.h"

namespace qs::collectables {

// The pages that explain albums and sets. The last one is about wildcards.
class CollectablesScrollableTutorialView final : public widgets::ScrollablePagesMainView {
 public:
  Ref<GameObject> PrestigeTutorialCard{"prestigeTutorialCard"};

  void SetPrestigeTutorialCardAvailability(bool isAvailable) { PrestigeTutorialCard->SetActive(isAvailable); }
  // Call it once, before the first frame.
  void SetWildCardInfoPageAvailability(bool isAvailable) {
    if (!isAvailable) DeleteLastPage();
  }
};

}  // namespace qs::collectables
