/*
 * Hangs a copy of the season's costume on a display of the piggy.
 */
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"

#include "base/log/log.h"

template class qs::KnownComponent<qs::piggybank::ZarnelPiggyBankCostumeContainer>;

namespace qs::piggybank {

void ZarnelPiggyBankCostumeContainer::SetCostume(const GameObject* costume) {
  if (costume) Instantiate(*costume, CostumeContainer.Get());
}

void ZarnelPiggyBankCostumeContainer::Dress(GameObject& display, const GameObject* costume) {
  // Without a container the display falls through to the warning, even if the costume is null.
  // With one, a null costume passes silently.
  if (auto* container = display.Get<ZarnelPiggyBankCostumeContainer>()) return container->SetCostume(costume);
  Log::Warn(&display, "Attempting to set a costume to {0} which doesn't support it.", display.Name());
}

}  // namespace qs::piggybank
