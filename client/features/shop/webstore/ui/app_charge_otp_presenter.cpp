#include "client/features/shop/webstore/ui/app_charge_otp_presenter.h"

#include "client/features/shop/webstore/impl/app_charge_analytics_model.h"
#include "client/features/shop/webstore/impl/app_charge_model.h"
#include "client/gui/views/orientation_manager.h"
#include "engine/device/device.h"
#include "engine/platform.h"

namespace qs::shop {

void AppChargeOtpPresenter::Initialize() {
  _analytics.LogOtpPopupShown();
  _model.OtpCode().AddListenerAndCallIt({this, &AppChargeOtpPresenter::ShowCode});
  View().CopyButtonClicked += {this, &AppChargeOtpPresenter::OnCopyClicked};
  View().CloseClicked += {this, &AppChargeOtpPresenter::OnCloseClicked};
  View().Rotate(_orientation.IsPortrait());
  _orientation.OrientationChanged += {this, &AppChargeOtpPresenter::OnOrientationChanged};
}

void AppChargeOtpPresenter::OnCopyClicked() {
  Platform::Get<IDevice>().SetClipboard(_model.OtpCode().Value());
  View().ShowCodeCopiedLabel();
  _analytics.LogOtpCodeCopied();
}

void AppChargeOtpPresenter::OnCloseClicked() {
  _analytics.LogOtpPopupClosed();
  CloseView();
}

}  // namespace qs::shop
