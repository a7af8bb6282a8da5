#pragma once

#include "client/features/topbar/ui/top_bar_part.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IABTestModel;
}
namespace qs::wallet {
class IRefreshWalletCommand;
}

namespace qs::topbar {

// Updates the bar from the models of a dozen features, and opens their screens from its buttons.
class TopBarPresenter final : public views::BasePresenter<TopBarView> {
 public:
  void Initialize() override;
  void Dispose() override { _parts.End(); }

 private:
  void OnTransitionInFinished() override { _parts.OnTransitionInFinished(); }

  TopBarParts _parts{Inject<Container>(), View()};
  wallet::IRefreshWalletCommand& _refreshWallet = Inject<wallet::IRefreshWalletCommand>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
};

}  // namespace qs::topbar
