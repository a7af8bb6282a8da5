/*
 * Declares the two commands that ask for confirmation of a diamond trade. They share the way a
 * question is asked and differ in the popup they open.
 */
#pragma once

#include "client/core/app/disposable_command.h"
#include "client/features/wallet/trade/trade_diamond_command.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::wallet {

// The interface is a virtual base because the bonus command also reaches it through
// ITradeDiamondBonusCommand, and both paths must lead to one implementation.
class TradeDiamondCommand : public app::DisposableCommand, public virtual ITradeDiamondCommand {
 public:
  std::shared_ptr<IPromise<DiamondTradeStatus>> Execute(std::int64_t cost, bool shouldShowFooter) override;
  Task<DiamondTradeStatus> ExecuteAsync(std::int64_t cost, CancellationToken token,
                                        std::shared_ptr<const views::ViewDefinition> viewToOpen) override;
  void Dispose() override;

 protected:
  std::shared_ptr<IPromise<DiamondTradeStatus>> Ask(std::shared_ptr<const views::ViewDefinition> popup,
                                                    std::int64_t cost, bool shouldShowFooter);

 private:
  // The popup's payload owns it, because a coroutine that waits for it may own this command.
  std::weak_ptr<Promise<DiamondTradeStatus>> _status;
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Replaces Execute alone. The inherited ExecuteAsync calls Execute virtually, so it opens the
// bonus popup here, and Dispose works unchanged.
class TradeDiamondBonusCommand final : public TradeDiamondCommand, public ITradeDiamondBonusCommand {
 public:
  // This popup has no footer.
  std::shared_ptr<IPromise<DiamondTradeStatus>> Execute(std::int64_t cost, bool shouldShowFooter) override;
};

}  // namespace qs::wallet
