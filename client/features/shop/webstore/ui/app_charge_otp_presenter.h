#pragma once

#include <string>

#include "client/features/shop/webstore/ui/app_charge_otp_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::views {
class IQuellstarOrientationManager;
}

namespace qs::shop {

class AppChargeAnalyticsModel;
class AppChargeModel;

class AppChargeOtpPresenter final : public views::BaseClosablePresenter<AppChargeOtpView> {
 public:
  void Initialize() override;

 private:
  void ShowCode(std::string code) { View().SetOtpDigits(code); }
  void OnOrientationChanged(bool isPortrait) { View().Rotate(isPortrait); }
  void OnCopyClicked();
  void OnCloseClicked();

  AppChargeModel& _model = Inject<AppChargeModel>();
  AppChargeAnalyticsModel& _analytics = Inject<AppChargeAnalyticsModel>();
  views::IQuellstarOrientationManager& _orientation = Inject<views::IQuellstarOrientationManager>();
};

}  // namespace qs::shop
