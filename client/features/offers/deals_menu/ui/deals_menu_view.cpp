/*
 * Keeps the button of the offers menu and moves its menu through Opening, Opened, Closing and
 * Closed. OpenMenu and CloseMenu set the state first and then start the window, whose events
 * complete the move. Data that arrives while the menu is busy is stored with a pending flag, and
 * OnWindowClosed applies it. UpdateDealsButton has to come before UpdateMenuItems and
 * SetUnseenNotificationBadge, since both use the button it creates.
 */
#include "client/features/offers/deals_menu/ui/deals_menu_view.h"

#include <utility>

#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"

namespace qs::offers {

bool DealsMenuView::IsBusy() const {
  using enum DealsMenuState;
  const DealsMenuState state = _menuState.Value();
  return state == Opening || state == Opened || state == Closing;
}

void DealsMenuView::UpdateDealsButton(bool isSpecial) {
  _isSpecial = isSpecial;
  _isRecreationPending = IsBusy();
  if (!_isRecreationPending) CreateButton();
}

void DealsMenuView::CreateButton() {
  if (const auto former = std::exchange(_button, nullptr)) {
    former->Dispose();
    Destroy(former->Owner());
  }
  _button = &ButtonProvider->CreateDealsMenuButton(Owner(), _isSpecial);
  _button->WindowOpened += {this, &DealsMenuView::OnWindowOpened};
  _button->WindowClosed += {this, &DealsMenuView::OnWindowClosed};
  _button->ClickedOutside += {this, &DealsMenuView::CloseByUser};
  // A new button knows nothing of the former one, so the badge and the offers are given to it
  // again from the fields.
  _button->SetUnseenNotificationBadge(_hasUnseenOffer);
  ShowButton();
}

void DealsMenuView::UpdateMenuItems(Offers offers) {
  _offers = std::move(offers);
  _isUpdatePending = IsBusy();
  if (!_isUpdatePending) ShowButton();
}

void DealsMenuView::ShowButton() {
  // One offer sets Hidden, so neither a tap nor AutoOpenMenu opens the menu. With several offers
  // or none the state becomes Closed.
  if (_offers.size() == 1) {
    _button->Hide();
    return _menuState.Set(DealsMenuState::Hidden);
  }
  _button->SetViewDisplay(!_offers.empty(), {this, &DealsMenuView::OnButtonClicked});
  _menuState.Set(DealsMenuState::Closed);
}

void DealsMenuView::SetUnseenNotificationBadge(bool isEnabled) {
  _hasUnseenOffer = isEnabled;
  _button->SetUnseenNotificationBadge(isEnabled);
}

void DealsMenuView::OnButtonClicked() {
  Engine::Current().Get<InputSystem>().IgnoreSecondTap();
  if (_menuState.Value() == DealsMenuState::Opened) return CloseByUser();
  // A tap during Opening or Closing does nothing, although TryClose would accept Opening.
  if (_menuState.Value() != DealsMenuState::Closed) return;
  OpenedByUser();
  OpenMenu();
}

bool DealsMenuView::TryClose() {
  const DealsMenuState state = _menuState.Value();
  if (state != DealsMenuState::Opening && state != DealsMenuState::Opened) return false;
  // Raised before the state changes, so listeners still see Opening or Opened.
  ClosedByUser();
  CloseMenu();
  return true;
}

// The open menu keeps popups away. While it closes, a second tap must not open another offer on top.
void DealsMenuView::OnOfferClicked() {
  for (const auto& each : _items) each->OfferButton->Interactable = false;
  CloseByUser();
}

bool DealsMenuView::AutoOpenMenu() {
  if (_menuState.Value() != DealsMenuState::Closed) return false;
  OpenMenu();
  return true;
}

void DealsMenuView::AutoCloseMenu() {
  // Unlike TryClose, this leaves a menu that is still opening alone and does not raise
  // ClosedByUser.
  if (_menuState.Value() == DealsMenuState::Opened) CloseMenu();
}

void DealsMenuView::OpenMenu() {
  _menuState.Set(DealsMenuState::Opening);
  for (const auto& each : _offers) {
    DealsMenuItemView& item = ItemProvider->CreateDealsMenuItem(*_button->ItemsContainer, *each->CrmItem());
    item.SetData(each);
    item.DealsMenuItemClicked += {this, &DealsMenuView::OnOfferClicked};  // before its presenter opens the offer
    _items.push_back(&item);
    AddSubView(item);
  }
  _button->OpenMenuView();
}

void DealsMenuView::CloseMenu() {
  _menuState.Set(DealsMenuState::Closing);
  _button->CloseMenuView();
}

void DealsMenuView::OnWindowOpened() {
  // If the menu was closed while it was opening, the state is Closing by now and a late event must
  // not set it back.
  if (_menuState.Value() == DealsMenuState::Opening) _menuState.Set(DealsMenuState::Opened);
}

void DealsMenuView::OnWindowClosed() {
  if (_menuState.Value() != DealsMenuState::Closing) return;
  RemoveItems();
  _menuState.Set(DealsMenuState::Closed);
  // Creating the button ends in ShowButton, which shows the latest offers too. With both flags
  // set, one CreateButton therefore does for both.
  if (std::exchange(_isRecreationPending, false)) {
    _isUpdatePending = false;
    CreateButton();
  } else if (std::exchange(_isUpdatePending, false)) {
    ShowButton();
  }
}

void DealsMenuView::RemoveItems() {
  // The list is emptied before the items are destroyed, and a handle that has become null is
  // skipped.
  for (const auto& each : std::exchange(_items, {})) {
    if (!each) continue;
    RemoveSubView(*each);
    Destroy(each->Owner());
  }
}

void DealsMenuView::Dispose() {
  if (_button) _button->Dispose();
  SubView::Dispose();
}

}  // namespace qs::offers
