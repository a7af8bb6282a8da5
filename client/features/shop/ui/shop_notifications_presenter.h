/*
 * Connects the notification model to its view: Initialize subscribes the two private handlers, and
 * the view does the timing and the animation.
 */
#pragma once

#include "client/features/shop/ui/shop_notifications_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::shop {

class IShopNotificationsModel;

class ShopNotificationsPresenter final : public views::BasePresenter<ShopNotificationsView> {
 public:
  void Initialize() override;

 private:
  void OnVisibilityStatusUpdated(bool show);
  void Hide() { View().HideNotification(); }

  IShopNotificationsModel& _model = Inject<IShopNotificationsModel>();
};

}  // namespace qs::shop
