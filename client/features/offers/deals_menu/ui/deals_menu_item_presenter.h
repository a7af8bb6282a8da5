/*
 * Links one menu item view with the notification model and the open command. It keeps no opened
 * flag of its own but asks the model by offer id each time.
 */
#pragma once

#include <memory>

#include "client/features/offers/deals_menu/ui/deals_menu_item_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::offers {

class IDealsMenuNotificationModel;
class IOpenDealsMenuItemCommand;

class DealsMenuItemPresenter final : public views::BasePresenter<DealsMenuItemView> {
 public:
  void Initialize() override;

 private:
  void OnClicked();
  bool IsOpened() const;

  IDealsMenuNotificationModel& _notifications = Inject<IDealsMenuNotificationModel>();
  IOpenDealsMenuItemCommand& _open = Inject<IOpenDealsMenuItemCommand>();
};

}  // namespace qs::offers
