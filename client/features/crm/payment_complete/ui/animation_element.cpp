/*
 * Starts a clip and returns a wait of the same length, tied to the component's destroy token.
 */
#include "client/features/crm/payment_complete/ui/animation_element.h"

#include "engine/waits.h"

namespace qs::crm {

Task<> AnimationElement::Play() {
  Animation->Play();
  return Delay(TimeSpan::FromSeconds(Animation->Length()), DestroyToken());
}

}  // namespace qs::crm
