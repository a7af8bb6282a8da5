/*
 * Holds the deal button, made from a loaded template or the default one, and forwards its clicks
 * and remaining time. Both ways of creation end in InstantiateDealButton, which removes the old
 * button first, so two never exist side by side.
 */
#include "client/features/lobby/offers/ui/deal_button_view.h"

#include "client/features/crm/crm_item.h"
#include "engine/scene/game_object.h"

namespace qs::lobby {

void DealButtonView::CreateDealButton(const GameObject* original) {
  if (!original) return;
  const auto* variant = original->Get<DealButtonVariant>();
  // DealButtonPresenter catches this while loading and falls back to the default button.
  if (!variant) throw MissingReferenceException(original->Name() + " has no DealButtonVariant");
  InstantiateDealButton(*variant);
}

DealButtonVariant& DealButtonView::InstantiateDealButton(const DealButtonVariant& original) {
  RemoveButton();
  DealButtonVariant& variant = Instantiate(original, &Owner());
  _dealButton = &variant;
  variant.SubscribeToClick({this, [this] { Clicked(); }});
  variant.Show();
  if (Decoration) Decoration->SetActive(true);
  variant.Owner().SetActive(true);
  return variant;
}

void DealButtonView::RemoveButton() {
  const auto variant = std::exchange(_dealButton, nullptr);
  if (!variant) return;
  variant->Hide();
  Destroy(variant->Owner());
  if (Decoration) Decoration->SetActive(false);
  _currentExpiryTime = {};  // the next button has not been given any time yet
}

void DealButtonView::SetExpiry(TimeSpan timeLeft) {
  // Skips times that would change nothing. The presenter ticks four times a second, and it may
  // also call before a remote button exists.
  if (!_dealButton || timeLeft == crm::kNeverExpires || timeLeft == _currentExpiryTime) return;
  _currentExpiryTime = timeLeft;
  _dealButton->SetExpiry(timeLeft);
}

void DealButtonView::Dispose() {
  if (_dealButton) _dealButton->Dispose();
  SubView::Dispose();
}

}  // namespace qs::lobby
