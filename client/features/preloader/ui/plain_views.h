#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

// Views that only show their template.
namespace qs::preloader {

// Covers the screen until the loading screen's skin is loaded.
class PreloaderTransitionView final : public views::RootView {};
using PreloaderTransitionPresenter = views::BasePresenter<PreloaderTransitionView>;

// Shown while an interrupted round is restored. The game's loader closes it.
class GameRecoveryPopupView final : public views::RootView {};
using GameRecoveryPopupPresenter = views::BasePresenter<GameRecoveryPopupView>;

// Explains the premium edition.
class PremiumSignInInfoView final : public views::BaseClosableView {};

class PremiumSignInInfoPresenter final : public views::BaseClosablePresenter<PremiumSignInInfoView> {
 public:
  void Initialize() override { View().CloseClicked += {this, &PremiumSignInInfoPresenter::CloseView}; }
};

}  // namespace qs::preloader
