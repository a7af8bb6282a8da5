#pragma once

#include <memory>
#include <utility>

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/bonuses/bonus_wrapper.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::bonuses {

// Collects the bonus on the player's request. The popup has no other exit: it closes after a success, and a failure
// restarts the client.
template <class TView>
class BaseClaimBonusPopupViewPresenter final : public views::BasePresenter<TView>,
                                               public views::IPayloadReceiver<std::shared_ptr<IClaimBonusWrapper>> {
 public:
  void SetPayload(std::shared_ptr<IClaimBonusWrapper> bonus) override { _bonusWrapper = std::move(bonus); }

  void Initialize() override {
    this->View().ClaimButtonClicked += {this, &BaseClaimBonusPopupViewPresenter::OnClaimButtonClicked};
    // The bonus can be withdrawn before its popup opens. Claiming it then fails like any other claim.
    const auto bonus = _bonusWrapper->template GetBonus<typename TView::Bonus>();
    if (bonus) this->View().Configure(*bonus);
  }

 private:
  void OnClaimButtonClicked() { Spawn(CollectAsync()); }

  Task<> CollectAsync() {
    const CancellationToken closed = this->Token();
    try {
      co_await _bonusWrapper->Collect();
      _coinWalletModel.SynchronizeDisplayBalance();
      this->CloseView();
    } catch (...) {
      if (closed.IsCancelled()) co_return;  // by a restart, which must not lead to another one
      _errorReporter.Report(errors::Error::InvalidBonus().CloneWithException(std::current_exception()),
                            _restartManager.RestartAction());
    }
  }

  wallet::ICoinWalletModel& _coinWalletModel = Inject<wallet::ICoinWalletModel>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  std::shared_ptr<IClaimBonusWrapper> _bonusWrapper;
};

}  // namespace qs::bonuses
