#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::analytics {
class IAnalyticsModel;
}
namespace qs::app {
class IBackgroundRestartManager;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::store {

class IStoreModel;

class PaymentResumptionRequiredView final : public views::BaseClosableView {};

// Tells the player that a purchase was left unfinished. The only way out is to finish it.
class PaymentResumptionPresenter final : public views::BasePresenter<PaymentResumptionRequiredView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void Resume();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  analytics::IAnalyticsModel& _analytics = Inject<analytics::IAnalyticsModel>();
  IStoreModel& _store = Inject<IStoreModel>();
};

}  // namespace qs::store
