#pragma once

#include "client/features/payments/receipts/payment_receipt_model.h"
#include "client/features/payments/receipts/ui/payment_receipts_popup_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::localisation {
class ILanguageSelectorModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
class IShowRewardPackRevealCommand;
class IUncollectedRewardsCollectionHelper;
}  // namespace qs::rewards
namespace qs::slots {
class ICurrentGameSession;
}
namespace qs::views {
class IInteractionManager;
}
namespace qs::wallet {
class IWalletsModel;
}

namespace qs::payments {

class IPaymentReceiptsAnalyticsModel;

// Shows one receipt after the other. The player can only leave by collecting them. After a failure the client restarts:
// what was not marked as seen is shown again, and the lobby offers what was marked but not collected.
class PaymentReceiptsPopupPresenter final : public views::BaseClosablePresenter<PaymentReceiptsPopupView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void OnTransitionInFinished() override;
  void UpdateView();
  void OnCollectButtonPressed() { Spawn(CollectRewards(Token())); }
  Task<> CollectRewards(CancellationToken token);
  Task<> MarkAsSeenAndCollect(std::string transactionId, CancellationToken token);
  void TurnPage();
  const char* Location() const;

  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  IPaymentReceiptModel& _receipts = Inject<IPaymentReceiptModel>();
  IPaymentReceiptsAnalyticsModel& _analytics = Inject<IPaymentReceiptsAnalyticsModel>();
  localisation::ILanguageSelectorModel& _language = Inject<localisation::ILanguageSelectorModel>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  rewards::IShowRewardPackRevealCommand& _reveal = Inject<rewards::IShowRewardPackRevealCommand>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  slots::ICurrentGameSession& _gameSession = Inject<slots::ICurrentGameSession>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();

  IPaymentReceiptModel::Payments _payments;  // a copy, because a fetch can replace the model's list
  std::size_t _receiptIndex = 0;
};

}  // namespace qs::payments
