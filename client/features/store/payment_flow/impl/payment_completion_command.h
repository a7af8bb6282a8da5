/*
 * Declares the command that takes over once a purchase has succeeded. Execute is the only entry;
 * the private methods split the work by kind of product and end in Open, in Fail or in another
 * feature's flow. The only state that changes between calls is the running refresh of the
 * allocated items, which links Execute to the wheel that was credited earlier.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/features/store/payment_completion_command.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::device {
class IApplicationContext;
}
namespace qs::errors {
class Error;
class IErrorReporter;
}  // namespace qs::errors
namespace qs::golden_cases {
class IResumeGoldenCasesCommand;
}
namespace qs::liveops {
class ILiveOpsModel;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::piggybank {
class IPiggyBankStampsModel;
}
namespace qs::rewards {
class IAllocatedItemsModel;
}
namespace qs::shop {
class IOpenShopCommands;
class IShopPerksModel;
}  // namespace qs::shop
namespace qs::views {
class CataloguedView;
class IQuellstarViewManager;
}  // namespace qs::views
namespace qs::zarnel {
class IZarnelWheelBonusModel;
}

namespace qs::store {

class PurchasePopups;

class PaymentCompletionCommand final : public Object, public IPaymentCompletionCommand {
 public:
  void Execute(std::shared_ptr<const TransactionResult> transactionResult) override;

 private:
  using Result = std::shared_ptr<const TransactionResult>;

  // Expects _itemsRefresh to be set, and may throw: Execute turns the exception into a reported
  // error.
  void Complete(const Result& result);
  void CompleteBundle(const Result& result);
  void CompletePiggyBank(const Result& result);
  void CompleteLiveOps(const Result& result);
  void CompleteAllocatedItem(const Result& result);
  void ResumeZarnelWheel(const TransactionResult& result);
  // Takes the result by value, because the coroutine outlives the call that started it and a
  // reference could dangle after the first wait.
  Task<> ResumeCreditedWheel(Result result);

  bool IsShopPerkPayment(const TransactionResult& result) const;
  // Passes the shared result on as the popup's payload, so the popup can read the purchase after
  // the command has returned.
  void Open(const views::CataloguedView& popup, const Result& result);
  // Reports the error, then closes the popup of the purchase.
  void Fail(const errors::Error& error);

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  shop::IOpenShopCommands& _openShop = Inject<shop::IOpenShopCommands>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  liveops::ILiveOpsModel& _liveOps = Inject<liveops::ILiveOpsModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  piggybank::IPiggyBankStampsModel& _stamps = Inject<piggybank::IPiggyBankStampsModel>();
  zarnel::IZarnelWheelBonusModel& _wheelBonuses = Inject<zarnel::IZarnelWheelBonusModel>();
  rewards::IAllocatedItemsModel& _allocatedItems = Inject<rewards::IAllocatedItemsModel>();
  shop::IShopPerksModel& _shopPerks = Inject<shop::IShopPerksModel>();
  golden_cases::IResumeGoldenCasesCommand& _resumeGoldenCases = Inject<golden_cases::IResumeGoldenCasesCommand>();
  device::IApplicationContext& _application = Inject<device::IApplicationContext>();
  // ProcessPaymentCommand blocks the reloads before the purchase starts, and on success leaves the
  // unblocking to what follows here.
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  PurchasePopups& _popups = Inject<PurchasePopups>();
  // Replaced by each Execute; holds the refresh that the latest purchase started.
  std::shared_ptr<IPromise<>> _itemsRefresh;
};

}  // namespace qs::store
