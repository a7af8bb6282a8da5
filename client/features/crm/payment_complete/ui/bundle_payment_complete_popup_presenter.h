#pragma once

#include <optional>
#include <vector>

#include "client/core/utils/collection_item_type.h"
#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/crm/payment_complete/impl/purchase_collection.h"
#include "client/features/crm/payment_complete/ui/bundle_payment_complete_popup_view.h"
#include "client/features/rewards/popups/uncollected_rewards_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
class IBackgroundRestartManager;
}
namespace qs::collectables {
class ICollectablesModel;
class IOpenCollectablesCommand;
}  // namespace qs::collectables

namespace qs::crm {

class IPaymentCompleteEndLocationCommand;

// Shows what a purchase has brought. Once the player has collected it, leads on to the offer after the purchase, to the
// packs or cards that were bought, or to the place that the CRM named.
class BundlePaymentCompletePopupPresenter final
    : public rewards::UncollectedRewardsPresenter<BundlePaymentCompletePopupView>,
      public views::IPayloadReceiver<std::shared_ptr<const store::TransactionResult>> {
 public:
  static constexpr float IncrementAnimationCompleteOffsetTime = 1;  // seconds
  static constexpr const char* CRMSourceLocation = "Crm";

  BundlePaymentCompletePopupPresenter() { IgnoreBackButton = true; }

  void SetPayload(std::shared_ptr<const store::TransactionResult> result) override;
  void Initialize() override;
  void Dispose() override;

 private:
  Task<> Collect(Vector3 claimButtonPosition, CancellationToken token) override;
  // Also takes the player to the place that the CRM named.
  void CloseView() override;

  Task<> FlyRewards(Vector3 from, CancellationToken token);
  // The counter that must have finished before the popup may close.
  std::optional<effects::CollectionItemType> AwaitedCounter() const;
  Task<> LeadOn(CancellationToken token);
  // Only a resumed purchase leads to the charms.
  std::vector<charms::CharmsDestinationView> CharmsDestinations() const;

  app::IBackgroundRestartManager& _backgroundRestarts = Inject<app::IBackgroundRestartManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  const std::shared_ptr<charms::ILoadAndOpenCharmsCommand> _charms = InjectShared<charms::ILoadAndOpenCharmsCommand>();
  collectables::ICollectablesModel& _collectables = Inject<collectables::ICollectablesModel>();
  collectables::IOpenCollectablesCommand& _openCollectables = Inject<collectables::IOpenCollectablesCommand>();
  const std::shared_ptr<IPaymentCompleteEndLocationCommand> _endLocation =
      InjectShared<IPaymentCompleteEndLocationCommand>();
  PurchaseCollection& _purchase = Inject<PurchaseCollection>();
  std::shared_ptr<const store::TransactionResult> _result;
  bool _isCollected = false;
};

}  // namespace qs::crm
