#pragma once

#include <memory>
#include <string>

#include "client/features/store/payment_flow/ui/live_ops_payment_resumption_complete_pop_up_view.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::assets {
class ITextureDownloadModel;
}
namespace qs::liveops {
class ILiveOpsModel;
class IOpenLiveOpsCommand;
}  // namespace qs::liveops

namespace qs::store {

// Shows what the player has bought for a live-ops event, and leads to the event.
class LiveOpsPaymentResumptionCompletePopUpPresenter final
    : public views::BaseClosablePresenter<LiveOpsPaymentResumptionCompletePopUpView>,
      public views::IPayloadReceiver<std::shared_ptr<const TransactionResult>> {
 public:
  void SetPayload(std::shared_ptr<const TransactionResult> result) override;
  void Initialize() override;

 private:
  void CloseView() override;

  liveops::IOpenLiveOpsCommand& _openLiveOps = Inject<liveops::IOpenLiveOpsCommand>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  assets::ITextureDownloadModel& _textures = Inject<assets::ITextureDownloadModel>();
  std::shared_ptr<const TransactionResult> _result;
  int _numberOfItems = 0;
  std::string _eventInternalName;  // empty if the event is over
  std::shared_ptr<assets::ICachedTexture> _eventIcon;
};

}  // namespace qs::store
