/*
 * Declares the presenter of the tile that sells the pack and claims its rewards. Its entry point
 * is Initialize, which subscribes the private handlers; from then on events drive it. The two
 * spawned tasks, Buy and TradeAllocatedItemsInObjectives, catch their own exceptions and hand them
 * to Report.
 */
#pragma once

#include "base/task.h"
#include "client/core/errors/error.h"
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_payment_tile_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
class IQuellstarViewManager;
}  // namespace qs::views

namespace qs::missions {

class IMissionProgressPackAnalyticsModel;
class IMissionProgressPackModel;
class IMissionProgressPackStoreModel;

class MissionProgressPackPaymentTilePresenter final : public views::BasePresenter<MissionProgressPackPaymentTileView> {
 public:
  void Initialize() override;

 private:
  // How a purchase ended. The default value means success; at most one of the two fields is set.
  struct PurchaseResult {
    bool IsCancelled = false;
    std::optional<errors::Error> Failure;
  };

  void ConfigureView();
  void OnProgressPackUpdated();
  void OnBuyButtonClicked();
  void OnClaimButtonClicked();
  // Completion callback of both popups, the one after a purchase and the one after a claim.
  void OnUpperPopupClosed();

  Task<> Buy();
  // Completes with a result for a failure as well, instead of throwing it.
  Task<PurchaseResult> PurchaseProduct();
  Task<> TradeAllocatedItemsInObjectives();
  // Closes the pack's screen once the player has dismissed the error.
  void Report(const errors::Error& error);
  void CloseProgressPackView();

  IMissionProgressPackModel& _pack = Inject<IMissionProgressPackModel>();
  IMissionProgressPackStoreModel& _store = Inject<IMissionProgressPackStoreModel>();
  IMissionProgressPackAnalyticsModel& _analytics = Inject<IMissionProgressPackAnalyticsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::missions
