#pragma once

#include <memory>
#include <vector>

#include "base/collections/bindable_property.h"
#include "client/features/offers/deals_menu/ui/deals_menu_button_variant.h"
#include "client/features/offers/deals_menu/ui/deals_menu_item_view.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/views/unfolding_menu.h"
#include "engine/assets/asset_field.h"

namespace qs::offers {

enum class DealsMenuState { Hidden, Opening, Opened, Closing, Closed };

// A button that opens the list of offers. With a single offer it is hidden, because that has a button of its own.
//
// An open menu does not change: new offers, another look of the button and its disappearance wait until it has closed.
class DealsMenuView final : public views::SubView, public views::IUnfoldingMenu {
 public:
  using Offers = std::vector<std::shared_ptr<CrmBannerData>>;

  Event<> OpenedByUser;
  Event<> ClosedByUser;

  Asset<DealsMenuButtonProvider> ButtonProvider{"_buttonProvider"};
  Asset<DealsMenuItemProvider> ItemProvider{"_itemProvider"};

  collections::IBindableProperty<DealsMenuState>& MenuState() { return _menuState; }
  bool IsBusy() const;

  void UpdateDealsButton(bool isSpecial);
  void UpdateMenuItems(Offers offers);
  void SetUnseenNotificationBadge(bool isEnabled);
  // Returns false if the menu cannot open now.
  bool AutoOpenMenu();
  void AutoCloseMenu();
  bool TryClose() override;
  void Dispose() override;

 private:
  void CreateButton();
  void ShowButton();
  void OnButtonClicked();
  void CloseByUser() { TryClose(); }
  void OnOfferClicked();
  void OpenMenu();
  void CloseMenu();
  void OnWindowOpened();
  void OnWindowClosed();
  void RemoveItems();

  collections::MutableBindableProperty<DealsMenuState> _menuState;
  Offers _offers;
  Handle<DealsMenuButtonVariant> _button;
  std::vector<Handle<DealsMenuItemView>> _items;
  bool _isSpecial = false;
  bool _hasUnseenOffer = false;
  bool _isRecreationPending = false;
  bool _isUpdatePending = false;
};

}  // namespace qs::offers
