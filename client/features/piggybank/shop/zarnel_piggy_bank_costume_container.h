#pragma once

#include "client/gui/views/base_view.h"
#include "engine/scene/fields.h"

namespace qs::piggybank {

// Each display of the Zarnel piggy has one. It holds what the piggy wears this season.
class ZarnelPiggyBankCostumeContainer final : public views::BaseView {
 public:
  Ref<GameObject> CostumeContainer{"_costumeContainer"};

  // A null costume changes nothing.
  void SetCostume(const GameObject* costume);

  // Puts the costume on a display, or logs a warning if it can't wear one.
  static void Dress(GameObject& display, const GameObject* costume);
};

}  // namespace qs::piggybank
