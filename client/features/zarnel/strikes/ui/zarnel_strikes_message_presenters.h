#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::zarnel {

class IOpenZarnelStrikesCommand;

// Introduces the strikes and leads to them.
class ZarnelStrikesIntroView final : public views::BaseClosableView {
 public:
  Ref<Button> ExploreButton{"_exploreButton"};
};

class ZarnelStrikesIntroPresenter final : public views::BaseClosablePresenter<ZarnelStrikesIntroView> {
 public:
  void Initialize() override;

 private:
  void Explore();

  std::shared_ptr<IOpenZarnelStrikesCommand> _open = InjectShared<IOpenZarnelStrikesCommand>();
};

// Explains the strikes.
class ZarnelStrikesInfoView final : public views::BaseClosableView {};

class ZarnelStrikesInfoPresenter final : public views::BaseClosablePresenter<ZarnelStrikesInfoView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &ZarnelStrikesInfoPresenter::CloseView}; }
};

// Tells the player that the orbs of earlier weeks are being paid.
class ZarnelStrikesAsyncRewardsPopupView final : public views::RootView {
 public:
  Ref<Button> GreatButton{"_greatButton"};
};

class ZarnelStrikesAsyncRewardsPopupPresenter final : public views::BasePresenter<ZarnelStrikesAsyncRewardsPopupView> {
 public:
  void Initialize() override;
};

}  // namespace qs::zarnel
